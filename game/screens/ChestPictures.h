// Textures for a type of chest. A missing type, or one without its own image, gets a plain chest.
#pragma once

#include "engine/render/Texture.h"

namespace game
{
class YxChestItemData;

std::shared_ptr<engine::Texture> ClosedChestPicture(const YxChestItemData* kind);
std::shared_ptr<engine::Texture> OpenChestPicture(const YxChestItemData* kind);
}    // namespace game
