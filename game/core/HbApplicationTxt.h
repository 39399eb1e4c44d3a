// Settings from the content server's file "common/_application.txt".
#pragma once

#include "engine/reflect/Json.h"

namespace game
{
struct HbApplicationTxt
{
    static inline std::string global_cdn_url;        // root of the asset manager's URLs
    static inline bool global_cdn_enable = false;    // whether global_cdn_url is used
    // Read from the file, but never used.
    static inline bool guest_warring_window = true;
    static inline std::string setzone;
    static inline std::string market_url;

    // Always false, so the patcher deletes the encrypted image cache.
    static inline bool hash_cache_enable = false;

    // Values that are missing or of another type change nothing, but null empties a text.
    static void Initialize(const engine::Json& dictionary);
};
}    // namespace game
