// Settings from the content server's text "common/_application.txt".
#pragma once

#include "engine/reflect/Json.h"

namespace game
{
struct HbApplicationTxt
{
    static inline std::string global_cdn_url;        // replaces the default address of packages ...
    static inline bool global_cdn_enable = false;    // ... if this is set
    static inline bool guest_warring_window = true;
    static inline std::string setzone;
    static inline std::string market_url;

    // No server sets it. While it is off, each start deletes the encrypted image cache.
    static inline bool hash_cache_enable = false;

    // Missing values, and those of another type, stay unchanged.
    static void Initialize(const engine::Json& dictionary);
};
}    // namespace game
