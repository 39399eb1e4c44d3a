// Paths of shared files.
#pragma once

#include <filesystem>
#include <string>

namespace game
{
// Paths in the content folder, the same for all editions of the game.
inline std::string GetModelPathForLocale()
{
    return "Actors/Vehicles/";
}
inline std::string GetVehicleTextureForLocale()
{
    return GetModelPathForLocale() + "Play/Textures/";
}

// Where to put files that the player may look for: among the documents on a phone, next to the
// content folder on a desktop.
std::filesystem::path PathForDocumentsFile(const std::string& fileName);
}    // namespace game
