// The size of a download as the player reads it: 1.5 KB.
#pragma once

#include <cstdint>
#include <string>

namespace game
{
std::string FormatBytes(int64_t bytes);
}
