/*
 * Redraws a list cell from its chip's data row and the inventory's selection, and turns taps into
 * events. The cell never changes the selection itself: OnPressRow only announces which chip was
 * tapped.
 */
#include "game/garage/enchant/YxEnchantChipInventoryScrollViewInvenItemContents.h"

#include "engine/base/Text.h"
#include "game/garage/ItemIcons.h"
#include "game/garage/enchant/EnchantEvents.h"
#include "game/player/YxInventory.h"
#include "game/ui/widgets/TableText.h"

namespace game
{
DESCRIBE(YxEnchantChipInventoryScrollViewInvenItemContents, m_Button, m_IconImage, m_SelectedImage,
         m_IconText)
REQUIRED(YxEnchantChipInventoryScrollViewInvenItemContents, m_Button, m_IconText)

void YxEnchantChipInventoryScrollViewInvenItemContents::OnCreate()
{
    m_Button->m_OnClick.Set([this] { OnPressRow(); });
}

void YxEnchantChipInventoryScrollViewInvenItemContents::SetInfo(std::optional<InvenItem> info)
{
    Super::SetInfo(std::move(info));
    // The row is null both for an empty cell and for a chip without a data row. The button depends
    // only on the chip, the icon and text on the row.
    const tagEquipMent* const row = Item() ? FindChipRow(Item()->ItemDataIndex()) : nullptr;
    ShowPart(m_Button, Item() != nullptr);
    ShowPart(m_SelectedImage, YxInventory::Get().IsSelectedItem(Item()));
    ShowItemIcon(m_IconImage.Get(), row ? row->s_Icon : "");
    ShowPart(m_IconText, row != nullptr);

    // A comment "a:b" becomes the TableText of "a" and of "b" on two lines. Without a row the text
    // stays empty, which clears what an earlier chip left behind.
    std::string effects;
    if (row)
        for (const std::string_view line : engine::Split(row->s_Comment, ':'))
            effects += (effects.empty() ? "" : "\n") + TableText(std::string(line));
    m_IconText->SetUntrustedText(effects);
}

void YxEnchantChipInventoryScrollViewInvenItemContents::OnPressRow()
{
    const InvenItem chip = Item();
    if (!chip)
        return;
    if (YxInventory::Get().IsSelectedItem(chip))
        EnchantChipDeselected.Send(chip);
    else
        EnchantChipSelected.Send(chip);
}
}    // namespace game
