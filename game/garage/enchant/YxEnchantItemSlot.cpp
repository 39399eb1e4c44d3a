/*
 * Ties a slot to the inventory's selection: filling the slot selects its chip, emptying it
 * deselects the chip, and both icons follow.
 */
#include "game/garage/enchant/YxEnchantItemSlot.h"

#include "engine/tween/Tween.h"
#include "game/garage/ItemIcons.h"
#include "game/player/YxInventory.h"

namespace game
{
DESCRIBE(YxEnchantItemSlot, m_IconImage, m_AnimatedImage)

bool YxEnchantItemSlot::IsExistItem() const
{
    return YxInventory::Get().IsSelectedItem(m_Info);
}

void YxEnchantItemSlot::SetInfo(InvenItem chip)
{
    m_Info = std::move(chip);
    SetIconImage(m_Info->ItemDataIndex());
    // The chip may already be selected, so it is only selected if needed.
    if (!IsExistItem())
        YxInventory::Get().MultiSelectItem(m_Info);
    engine::RestartTweens(Object(), "Punch");
}

void YxEnchantItemSlot::UnSelectSlot()
{
    // The exchange empties m_Info before UnselectItem runs, so the slot already counts as empty
    // during that call.
    YxInventory::Get().UnselectItem(std::exchange(m_Info, nullptr));
    SetIconImage(NoChip);
}

void YxEnchantItemSlot::SetIconImage(int32_t chipIndex)
{
    ShowChipIcon(m_IconImage.Get(), chipIndex);
    ShowChipIcon(m_AnimatedImage.Get(), chipIndex);
}
}    // namespace game
