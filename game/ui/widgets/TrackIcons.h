// Track icons and difficulty stars in menus.
#pragma once

#include "engine/widget/picture/Sprite.h"

#include <span>

namespace game
{
// `difficulty` is in half stars. Unused stars are hidden.
void SetTrackDifficultyIcons(int difficulty, std::span<const engine::Handle<engine::Sprite>> stars);

// These show a default icon if the sprite's atlas lacks `name`.
void SetTrackIcon(engine::Sprite* sprite, const std::string& name);
void SetMinimapIcon(engine::Sprite* sprite, const std::string& name);
}    // namespace game
