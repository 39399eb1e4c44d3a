// Paths of kart models, and of files that the game saves for the player.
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

// Where to put files that the player may look for: in the documents folder on iOS, in the game's
// data folder on Android, and elsewhere next to the content folder.
std::filesystem::path PathForDocumentsFile(const std::string& fileName);
}    // namespace game
