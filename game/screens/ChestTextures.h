// Textures of chests. Both functions return a plain chest if `kind` is null or has no image.
#pragma once

#include "engine/render/Texture.h"

namespace game
{
class YxChestItemData;

std::shared_ptr<engine::Texture> ClosedChestTexture(const YxChestItemData* kind);
std::shared_ptr<engine::Texture> OpenChestTexture(const YxChestItemData* kind);
}    // namespace game
