// Kinds of items, as used in notifications. Tables and network messages use skill codes.
#pragma once

#include <cstdint>

namespace game
{
enum class DqItemType : int32_t
{
    NITRO,
    MISSILE,
    HAMMER,
    ICEBALL,
    TURTLE,
    GUARD,
    BANANA,
    WARP,
    THUNDER,
    PAINT,
    DRAGON_RUSH,
    GOD_SHIELD,
    BALLON,
    MAGNETIC_FIELD,
    END,
    MAGNET_RUSH,
    BIND_TARGET,
    INVISIBLE,
    TEAM_GUARD,
    SLIPSTREAM_SPIN,
    TIME_BOMB,
    SEAL,
    NONE = 200
};
}    // namespace game
