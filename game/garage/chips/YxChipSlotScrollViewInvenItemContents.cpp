/*
 * Draws one cell of the chip list and turns a tap into an event, so that the cell needn't know its
 * list.
 */
#include "game/garage/chips/YxChipSlotScrollViewInvenItemContents.h"

#include "game/garage/GarageEvents.h"
#include "game/garage/ItemIcons.h"

namespace game
{
DESCRIBE(YxChipSlotScrollViewInvenItemContents, m_Button, m_IconImage, m_NewImage)
REQUIRED(YxChipSlotScrollViewInvenItemContents, m_Button)

void YxChipSlotScrollViewInvenItemContents::OnCreate()
{
    m_Button->m_OnClick.Set(
        {this, &YxChipSlotScrollViewInvenItemContents::OnPressButton_ChipSelect});
}

void YxChipSlotScrollViewInvenItemContents::SetInfo(std::optional<InvenItem> info)
{
    // Has to run before Item() is read, or the cell would be drawn with its previous chip.
    Super::SetInfo(std::move(info));
    const InvenItem chip = Item();
    ShowPart(m_Button, chip != nullptr);
    ShowChipIcon(m_IconImage.Get(), chip ? chip->ItemDataIndex() : NoChip);
    ShowPart(m_NewImage, chip && chip->IsState(YxInvenItem::State::New));
}

void YxChipSlotScrollViewInvenItemContents::OnPressButton_ChipSelect()
{
    // Looks the chip up at the moment of the tap, because SetInfo can give the cell another one at
    // any time.
    if (const InvenItem chip = Item())
        ChipTapped.Send(chip);
}
}    // namespace game
