// A recorded run as its file holds it: the object graph in MS-NRBF, packed as one LZF block without
// a header. Only this one graph is known, so a file can't ask for any other object to be built.
#pragma once

#include "game/race/ghost/HbGhostData.h"

#include <optional>
#include <string>

namespace game
{
inline constexpr size_t LargestGhost = 16
                                       << 20;    // bytes, unpacked: an hour at 50 samples a second

// None for a run that is too long.
std::optional<std::string> PackGhost(const HbGhostData& run);
// None for bytes that are cut short, too many, or anything but a ghost.
std::optional<HbGhostData> UnpackGhost(std::string_view file);
}    // namespace game
