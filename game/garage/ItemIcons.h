// The pictures of what tables name.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/data/tables/EquipmentTables.h"

namespace game
{
inline constexpr int32_t NoChip = -1;

// From whichever atlas has it. A sprite without a picture is hidden; none is passed over.
void ShowItemIcon(engine::Sprite* sprite, const std::string& name);
void ShowChipIcon(engine::Sprite* sprite, int32_t chipId);

// None for an unknown chip, without a line: lists ask whenever they draw.
const tagEquipMent* FindChipRow(int32_t chipId);
}    // namespace game
