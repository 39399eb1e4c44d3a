// Icons by name alone, as tables and servers give them.
#pragma once

#include "engine/widget/picture/Sprite.h"

namespace game
{
// Switches the sprite to the atlas that has `name`. Returns false, and changes nothing, if none
// has.
bool SetSpriteOfAnyAtlas(engine::Sprite& sprite, const std::string& name);
}    // namespace game
