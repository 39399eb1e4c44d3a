// Where things lie.
#pragma once

#include <filesystem>
#include <string>

namespace game
{
// In the content. All editions of the game share them.
inline std::string GetModelPathForLocale()
{
    return "Actors/Vehicles/";
}
inline std::string GetVehicleTextureForLocale()
{
    return GetModelPathForLocale() + "Play/Textures/";
}

// Where a file lies that the player may come across: among his documents on a phone, beside the
// content folder on a desktop.
std::filesystem::path PathForDocumentsFile(const std::string& fileName);
}    // namespace game
