// Finds and shows a driver's icon by the driver's index.
#pragma once

#include <string>

namespace engine
{
class Sprite;
}

namespace game
{
// Also returns a name for drivers that YxDataManager doesn't know.
std::string CharacterIconName(int characterIndex);
inline std::string ProfileIconName(int characterIndex)
{
    return CharacterIconName(characterIndex) + "_Profile";
}

// Shows a generic head if no atlas has the icon.
void ShowCharacterIcon(engine::Sprite& sprite, const std::string& iconName);
inline void ShowProfileIcon(engine::Sprite& sprite, int characterIndex)
{
    ShowCharacterIcon(sprite, ProfileIconName(characterIndex));
}
}    // namespace game
