// How menus show a track.
#pragma once

#include "engine/widget/picture/Sprite.h"

#include <span>

namespace game
{
// A difficulty counts half stars. The stars are filled sprites; the empty ones are hidden.
void SetTrackDifficultyIcons(int difficulty, std::span<const engine::Handle<engine::Sprite>> stars);

// For a name that the sprite's atlas lacks it shows the first track's.
void SetTrackIcon(engine::Sprite* sprite, const std::string& name);
void SetMinimapIcon(engine::Sprite* sprite, const std::string& name);
}    // namespace game
