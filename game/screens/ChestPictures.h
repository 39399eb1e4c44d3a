// Pictures for a kind of chest: a plain one if it has no row or picture of its own.
#pragma once

#include "engine/render/Texture.h"

namespace game
{
class YxChestItemData;

std::shared_ptr<engine::Texture> ClosedChestPicture(const YxChestItemData* kind);
std::shared_ptr<engine::Texture> OpenChestPicture(const YxChestItemData* kind);
}    // namespace game
