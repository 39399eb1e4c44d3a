// The file format of a recorded run: an object graph in NRBF, compressed as one LZF block without a
// header. Only this graph is accepted, so a file can't create any other objects.
#pragma once

#include "game/race/ghost/HbGhostData.h"

#include <optional>
#include <string>

namespace game
{
// Uncompressed; enough for an hour at 50 samples a second.
inline constexpr size_t MaxGhostBytes = 16 << 20;

// Null if the run is too long.
std::optional<std::string> PackGhost(const HbGhostData& run);
// Null if the data is truncated, too large or not a ghost.
std::optional<HbGhostData> UnpackGhost(std::string_view file);
}    // namespace game
