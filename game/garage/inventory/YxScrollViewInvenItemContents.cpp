/*
 * Fills one cell from an inventory item and turns a tap into a selection. SetInfo handles filled
 * and empty cells alike: it passes the item's data, or null, to the helpers, which hide their part
 * on null. What is selected or equipped is asked of YxInventory, not kept in the card.
 */
#include "game/garage/inventory/YxScrollViewInvenItemContents.h"

#include "game/garage/GarageEvents.h"
#include "game/garage/ItemIcons.h"
#include "game/garage/filters/YxCommonUIDefine.h"
#include "game/player/YxInventory.h"
#include "game/ui/widgets/TableText.h"

namespace game
{
DESCRIBE(YxScrollViewInvenItemContents, button, iconImage, typeIconImage, selectedImage,
         equippedImage, itemText)

void YxScrollViewInvenItemContents::OnCreate()
{
    if (button)
        button->m_OnClick.Add({this, &YxScrollViewInvenItemContents::OnPressButton_Select});
}

void YxScrollViewInvenItemContents::SetInfo(std::optional<InvenItem> info)
{
    // Has to come first, as Item() reads the info that the base keeps.
    Super::SetInfo(std::move(info));
    // Also null for an item without data. Such a card keeps its button but loses its name and type
    // icon.
    const YxItemData* const kind = Item() ? Item()->ItemData() : nullptr;
    ShowPart(button, Item() != nullptr);
    ShowPart(selectedImage, YxInventory::Get().IsSelectedItem(Item()));
    ShowPart(equippedImage, YxInventory::Get().IsEquippedItem(Item()));
    SetIconName(kind);
    ShowItemIcon(iconImage.Get(), kind ? kind->Icon() : "");
    SetTypeIconImage(kind);
}

void YxScrollViewInvenItemContents::SetIconName(const YxItemData* kind)
{
    ShowPart(itemText, kind != nullptr);
    if (itemText && kind)
        ShowTableText(*itemText, kind->Name());
}

void YxScrollViewInvenItemContents::SetTypeIconImage(const YxItemData* kind)
{
    using enum YxCommonUIDefine::UIScrollViewListType;
    ShowPart(typeIconImage, kind != nullptr);
    if (!typeIconImage || !kind)
        return;
    // A type of 0 clears the sprite name. Item() can't be null here, since `kind` came from it.
    if (kind->Type() == 0)
        typeIconImage->SetSpriteName("");
    else if (Item()->Slot() == eRESOURCE_INDEX::CAR)
        typeIconImage->SetSpriteName(TypeIcon(Car, kind->Type()));
    else if (Item()->Slot() == eRESOURCE_INDEX::CHARACTER)
        typeIconImage->SetSpriteName(TypeIcon(Character, kind->Type()));
}

void YxScrollViewInvenItemContents::OnPressButton_Select()
{
    YxInventory& inventory = YxInventory::Get();
    if (!Item() || inventory.IsSelectedItem(Item()))
        return;
    // The selection, including the dropping of selected chips, is complete before ItemSelected
    // goes out, so listeners see the new state.
    inventory.SelectItem(Item());
    inventory.UnselectItemsBySlot(eRESOURCE_INDEX::CHIP);
    ItemSelected.Send();
}
}    // namespace game
