/*
 * Scales a byte count to the largest fitting unit, in steps of 1024.
 */
#include "game/core/text/FormatBytes.h"

#include "engine/base/Format.h"

#include <cstdlib>

namespace game
{
std::string FormatBytes(int64_t bytes)
{
    constexpr const char* units[] = {"KB", "MB", "GB", "TB", "PB", "EB"};
    if (std::abs(bytes) < 1024)
        return engine::Format("{0}Byte", bytes);
    size_t unit = 0;
    // Stops one step early, so the final division keeps the fraction: 1572864 becomes 1536, then
    // 1.5 MB.
    while (std::abs(bytes) >= 1024 * 1024)
    {
        bytes >>= 10;
        ++unit;
    }
    return engine::Format("{0:0.##} {1}", static_cast<double>(bytes) / 1024, units[unit]);
}
}    // namespace game
