// Textures for a type of chest. A missing type, or one without its own image, gets a plain chest.
#pragma once

#include "engine/render/Texture.h"

namespace game
{
class YxChestItemData;

std::shared_ptr<engine::Texture> ClosedChestTexture(const YxChestItemData* kind);
std::shared_ptr<engine::Texture> OpenChestTexture(const YxChestItemData* kind);
}    // namespace game
