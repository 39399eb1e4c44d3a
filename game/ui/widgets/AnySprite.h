// Icons that tables and servers name, without their atlas.
#pragma once

#include "engine/widget/picture/Sprite.h"

namespace game
{
// Changes to the atlas that has the name. False, and nothing changes, if none has.
bool SetSpriteOfAnyAtlas(engine::Sprite& sprite, const std::string& name);
}    // namespace game
