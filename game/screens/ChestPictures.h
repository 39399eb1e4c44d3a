// The pictures of a kind of chest. One without a row or a picture of its own gets a plain one.
#pragma once

#include "engine/render/Texture.h"

namespace game
{
class YxChestItemData;

std::shared_ptr<engine::Texture> ClosedChestPicture(const YxChestItemData* kind);
std::shared_ptr<engine::Texture> OpenChestPicture(const YxChestItemData* kind);
}    // namespace game
