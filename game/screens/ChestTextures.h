// Textures for a kind of chest. If `kind` is null or has no image of its own, returns a plain
// chest.
#pragma once

#include "engine/render/Texture.h"

namespace game
{
class YxChestItemData;

std::shared_ptr<engine::Texture> ClosedChestTexture(const YxChestItemData* kind);
std::shared_ptr<engine::Texture> OpenChestTexture(const YxChestItemData* kind);
}    // namespace game
