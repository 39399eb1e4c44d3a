/*
 * Shows an icon by its name or by a chip's id, which FindChipRow resolves to a table row.
 */
#include "game/garage/ItemIcons.h"

#include "game/data/YxCSVDataPool.h"
#include "game/ui/widgets/AnySprite.h"

namespace game
{
void ShowItemIcon(engine::Sprite* sprite, const std::string& name)
{
    if (sprite)
        sprite->Object().SetActive(!name.empty() && SetSpriteFromAnyAtlas(*sprite, name));
}

void ShowChipIcon(engine::Sprite* sprite, int32_t chipId)
{
    const tagEquipMent* const row = FindChipRow(chipId);
    // An unknown chip passes an empty name, which hides the sprite instead of leaving the previous
    // icon.
    ShowItemIcon(sprite, row ? row->s_Icon : "");
}

const tagEquipMent* FindChipRow(int32_t chipId)
{
    return YxCSVDataPool::Init().IfEquipMent.data().Find(chipId);
}
}    // namespace game
