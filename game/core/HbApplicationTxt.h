// Switches of the content server, from its text "common/_application.txt".
#pragma once

#include "engine/reflect/Json.h"

namespace game
{
struct HbApplicationTxt
{
    static inline std::string global_cdn_url;    // in place of the usual address of packages ...
    static inline bool global_cdn_enable = false;    // ... if this is set
    static inline bool guest_warring_window = true;
    static inline std::string setzone;
    static inline std::string market_url;

    // No server sets it. While it is off, each start deletes the enciphered picture cache.
    static inline bool hash_cache_enable = false;

    // What the object lacks, or holds as another type, keeps its value.
    static void Initialize(const engine::Json& dictionary);
};
}    // namespace game
