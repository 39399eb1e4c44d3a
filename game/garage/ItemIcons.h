// Shows item icons, which the tables refer to by name.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/data/tables/EquipmentTables.h"

namespace game
{
inline constexpr int32_t NoChip = -1;

// Finds the icon in any atlas. The sprite is hidden if there is no such icon; a null sprite is
// ignored.
void ShowItemIcon(engine::Sprite* sprite, const std::string& name);
void ShowChipIcon(engine::Sprite* sprite, int32_t chipId);

// Returns null for an unknown chip. Logs no error, because lists call this on every refresh.
const tagEquipMent* FindChipRow(int32_t chipId);
}    // namespace game
