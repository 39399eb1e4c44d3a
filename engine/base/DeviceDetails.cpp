/*
 * Holds the graphics limits and finds the battery among the system's power supplies, each a
 * directory of small text files.
 */
#include "engine/base/DeviceDetails.h"

#include <fstream>

namespace engine
{
// Returns an empty string if the file can't be read.
static std::string FirstLineOf(const std::filesystem::path& path)
{
    std::string line;
    std::ifstream file(path);
    std::getline(file, line);
    return line;
}

GraphicsLimits& ThisGraphics()
{
    static GraphicsLimits limits;
    return limits;
}

std::optional<Battery> FindBattery(const std::filesystem::path& supplies)
{
    std::error_code error;
    // With `error`, a missing directory yields an empty loop instead of an exception.
    for (const auto& supply : std::filesystem::directory_iterator(supplies, error))
        if (FirstLineOf(supply.path() / "type") == "Battery")
            return Battery{FirstLineOf(supply.path() / "capacity"),
                           FirstLineOf(supply.path() / "status")};
    return std::nullopt;
}
}    // namespace engine
