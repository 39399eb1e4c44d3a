/*
 * Runs the list of spare chips: the socket it shows, its "new" marks and the sliding drawer.
 * ChipSocketChosen only switches a tab on; the tab's change handler then calls SetChipInventory,
 * and GetScrollListData supplies the sorted rows. The socket in m_CurrentChipInventory is shared
 * by the rows, the detail popup and the upgrade menu. A tapped row comes back as ChipTapped, which
 * selects the chip in the inventory before the popup opens.
 */
#include "game/garage/chips/YxChipInventoryScrollView.h"

#include "game/garage/GarageEvents.h"
#include "game/garage/LayoutTweens.h"
#include "game/garage/chips/ChipOrder.h"
#include "game/garage/chips/ItemDetailInfoPopupUI.h"
#include "game/garage/enchant/EnchantMenuUI.h"
#include "game/player/YxInventory.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(YxChipInventoryToggle, m_Toggle, m_NewImage)
REQUIRED(YxChipInventoryToggle, m_Toggle)

void YxChipInventoryToggle::SetNewImage(bool value)
{
    if (m_NewImage)
        m_NewImage->Object().SetActive(value);
}

DESCRIBE(YxChipInventoryScrollView, m_NewImage, m_BtnShow, m_BtnClose, m_BtnEnChant, m_LableEmpty,
         m_ChipInvenFilter)
REQUIRED(YxChipInventoryScrollView, m_NewImage, m_BtnShow, m_BtnClose, m_BtnEnChant, m_LableEmpty,
         m_ChipInvenFilter)

void YxChipInventoryScrollView::OnCreate()
{
    Super::OnCreate();
    m_BtnShow->m_OnClick.Set([this] { OnAnmationChipInventory(false, false); });
    m_BtnClose->m_OnClick.Set([this] { OnAnmationChipInventory(true, false); });
    m_BtnEnChant->m_OnClick.Set({this, &YxChipInventoryScrollView::OnPressButton_Enchant});
    // The index ties each tab to its socket. at() throws here if there are fewer tabs than
    // sockets, which matters because SetNewImage later indexes the tabs without a check.
    for (size_t i = 0; i < ChipSockets.size(); ++i)
        m_ChipInvenFilter.at(i)->m_Toggle->m_OnChange.Add(
            [this, i] { OnPressButton_ChipFilter(ChipSockets[i]); });
    // Comes after the handlers are attached, so that OnPressButton_ChipFilter can hear of the
    // change.
    OnFilterChipInventory(eRESOURCE_INDEX::CHIP_1);
    m_LableEmpty->Object().SetActive(false);
}

void YxChipInventoryScrollView::RegisterEventListeners()
{
    ChipListToggleRequested.Subscribe(*this, &YxChipInventoryScrollView::OnAnmationChipInventory);
    ChipSocketChosen.Subscribe(*this, &YxChipInventoryScrollView::OnFilterChipInventory);
    ChipTapped.Subscribe(*this, &YxChipInventoryScrollView::OnItemDetailInfoPopup);
}

// --- the list ---

void YxChipInventoryScrollView::InitScrollView()
{
    SetNewImage();
    // A socket that was chosen earlier is kept. Only a view still at NONE starts with CHIP_1.
    if (m_CurrentChipInventory == eRESOURCE_INDEX::NONE)
        SetChipInventory(eRESOURCE_INDEX::CHIP_1);
}

void YxChipInventoryScrollView::RefreshChipInventory()
{
    SetNewImage();
    SetScrollView(true);
}

void YxChipInventoryScrollView::SetChipInventory(eRESOURCE_INDEX socket)
{
    // std::exchange stores the new socket and returns the old one, so choosing the same socket
    // again doesn't rebuild the list. The member must be set first, because GetScrollListData
    // reads it.
    if (std::exchange(m_CurrentChipInventory, socket) != socket)
        SetScrollView(true);
}

InvenItems YxChipInventoryScrollView::GetScrollListData()
{
    InvenItems chips =
        YxInventory::Get().GetInventoryItemListExceptEquipped(m_CurrentChipInventory);
    // The sort is stable, so chips with the same grade and data index keep the order they have in
    // the inventory's list.
    std::ranges::stable_sort(chips, ChipCompare);
    m_LableEmpty->Object().SetActive(chips.empty());
    return chips;
}

void YxChipInventoryScrollView::SetNewImage()
{
    const auto hasNew = [](eRESOURCE_INDEX slot)
    {
        return YxInventory::Get().ExistsInventoryItemWithStateExceptEquipped(
            slot, YxInvenItem::State::New);
    };
    // The mark on the opening button asks about the general slot CHIP, and the mark on each tab
    // about its own socket.
    m_NewImage->Object().SetActive(hasNew(eRESOURCE_INDEX::CHIP));
    for (size_t i = 0; i < ChipSockets.size(); ++i)
        m_ChipInvenFilter[i]->SetNewImage(hasNew(ChipSockets[i]));
}

void YxChipInventoryScrollView::OnFilterChipInventory(eRESOURCE_INDEX socket)
{
    // Only moves the tab; the list follows through the toggle's change handler. A value that isn't
    // a chip socket gives index 0 and so picks the first tab.
    m_ChipInvenFilter[GetChangeFilterNum(socket)]->SetToggle(true);
}

void YxChipInventoryScrollView::OnPressButton_ChipFilter(eRESOURCE_INDEX socket)
{
    // A tab can also report that it was switched off. Without this check, the tab being left could
    // put its own socket back.
    if (engine::Toggle::Current()->IsOn())
        SetChipInventory(socket);
}

void YxChipInventoryScrollView::OnPressButton_Enchant()
{
    // The upgrade menu takes an empty selection to mean that no chip has been chosen yet. A chip
    // left selected here would make it treat the player's first choice as a further one.
    YxInventory::Get().UnselectItemsBySlot(eRESOURCE_INDEX::CHIP);
    if (EnchantMenuUI* const tuning = YxUIMgr::Get()->ShowMenu<EnchantMenuUI>())
        tuning->ShowSocket(m_CurrentChipInventory);
}

void YxChipInventoryScrollView::OnItemDetailInfoPopup(InvenItem chip)
{
    YxInventory& inventory = YxInventory::Get();
    // The mark goes as soon as the chip is tapped, even if no set is selected and no popup
    // follows.
    chip->RemoveState(YxInvenItem::State::New);
    inventory.SelectItem(chip);
    Refresh();
    SetNewImage();

    const Equipments* const set = inventory.GetSelectedEquipments();
    if (!set)
        return;
    using enum ItemDetailInfoPopupUI::ITEMDETAIL_POPUI_STATE;
    ItemDetailInfoPopupUI::PopupInfo settings;
    settings.PopUIState = INVEN_STATE;
    settings.Chip_rIndex = m_CurrentChipInventory;
    settings.InvenChipID = chip->ItemDataIndex();
    // With CHIP_2 listed and a chip of the same slot fitted there, the popup shows both chips, and
    // Equip asks before replacing one. With the socket empty, the state stays INVEN_STATE and
    // Equip needs no question.
    if (const InvenItem fitted = set->GetEquipment(m_CurrentChipInventory);
        fitted && fitted->Slot() == chip->Slot())
    {
        settings.PopUIState = EQUIP_AND_INVEN_STATE;
        settings.EquipChipID = fitted->ItemDataIndex();
    }
    YxUIMgr::Get()->ShowPopup<ItemDetailInfoPopupUI>(settings);
}

// --- the drawer ---

void YxChipInventoryScrollView::SetChipInventoryShowState(eRESOURCE_INDEX inventory)
{
    m_BtnShow->Object().SetActive(inventory == eRESOURCE_INDEX::CAR);
}

void YxChipInventoryScrollView::OnAnmationChipInventory(bool bForceClose, bool bForceOpen)
{
    // An open drawer ignores a request to force it open, and a shut one a request to force it
    // shut. For example, (true, false) shuts an open drawer but leaves a shut one alone, while
    // (false, false) gets past this check in both cases.
    if (m_bInvenOpen ? bForceOpen : bForceClose)
        return;
    m_bInvenOpen = !m_bInvenOpen;
    // Resets the item states for the listed socket when the drawer shuts. This has to come before
    // SetNewImage, which reads the states again.
    if (!m_bInvenOpen)
        YxInventory::Get().ResetStateForInventoryItemList(m_CurrentChipInventory);
    SetNewImage();
    PlayInventoryAnimation();
}

void YxChipInventoryScrollView::PlayInventoryAnimation()
{
    SwitchDrawerTweens(*Object().Parent())
        .WhenComplete({this, &YxChipInventoryScrollView::OnInventoryAnimationEnd});
    // Listeners hear about opening when the slide starts, but about shutting only when it has
    // ended, in OnInventoryAnimationEnd.
    if (m_bInvenOpen)
        ChipListOpenChanged.Send(true);
}

void YxChipInventoryScrollView::OnInventoryAnimationEnd()
{
    SwitchDrawerTweens(m_BtnShow->Object());
    if (m_bInvenOpen)
        return;
    // Sent only if the drawer is still meant to be shut now that the slide is over. The rows are
    // refreshed here because their item states were reset when the slide began.
    ChipListOpenChanged.Send(false);
    Refresh();
}

engine::Tween YxChipInventoryScrollView::SwitchDrawerTweens(const engine::SceneObject& object) const
{
    return m_bInvenOpen ? SwitchTweens(object, "Shut", "Open")
                        : SwitchTweens(object, "Open", "Shut");
}
}    // namespace game
