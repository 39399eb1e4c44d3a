// The pictures of a driver, by his index.
#pragma once

#include <string>

namespace engine
{
class Sprite;
}

namespace game
{
// As the server names them. For a driver that it hasn't told of they are made of his index.
std::string CharacterIconName(int characterIndex);
inline std::string ProfileIconName(int characterIndex)
{
    return CharacterIconName(characterIndex) + "_Profile";
}

// A picture that no atlas has is shown as a blank head.
void ShowCharacterIcon(engine::Sprite& sprite, const std::string& iconName);
inline void ShowProfileIcon(engine::Sprite& sprite, int characterIndex)
{
    ShowCharacterIcon(sprite, ProfileIconName(characterIndex));
}
}    // namespace game
