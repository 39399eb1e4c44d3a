// Finds icons by name alone, because tables and servers don't name the atlas.
#pragma once

#include "engine/widget/picture/Sprite.h"

namespace game
{
// Shows the icon `name`, if necessary from another atlas. Returns false, changing nothing, if no
// atlas has it.
bool SetSpriteFromAnyAtlas(engine::Sprite& sprite, const std::string& name);
}    // namespace game
