// Formats the size of a download for display: 1.5 KB.
#pragma once

#include <cstdint>
#include <string>

namespace game
{
std::string FormatBytes(int64_t bytes);
}
