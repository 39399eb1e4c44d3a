/*
 * Shows the icons of the fitted chips and, in the garage, turns a tap on a socket into events for
 * the drawer and perhaps a popup. The icons come from the caller through SetChipInfo, while the
 * popup takes its chip from the set selected in the inventory. The drawer is reached only through
 * events, so this component holds no handle to it.
 */
#include "game/garage/chips/YxEquipChipInfo.h"

#include "engine/widget/control/Button.h"
#include "game/garage/GarageEvents.h"
#include "game/garage/ItemIcons.h"
#include "game/garage/chips/ItemDetailInfoPopupUI.h"
#include "game/player/YxInventory.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
static bool IsGarageOpen()
{
    // The UI manager can be null here, which counts as the garage not being open.
    const MenuUI* const menu = YxUIMgr::Get() ? YxUIMgr::Get()->CurrentMenu() : nullptr;
    return menu && menu->ID() == ManagedUI::ViewID::MyRoomUI;
}

DESCRIBE(YxEquipChipSlot, iconImage)

void YxEquipChipSlot::SetIconImage(int32_t chipIndex)
{
    ShowChipIcon(iconImage.Get(), chipIndex);
}

DESCRIBE(YxEquipChipInfo, m_TitleInfo, m_SlotInfo, m_ArrEquipChip)
REQUIRED(YxEquipChipInfo, m_TitleInfo, m_SlotInfo, m_ArrEquipChip)

void YxEquipChipInfo::OnCreate()
{
    for (size_t i = 0; i < ChipSockets.size(); ++i)
        m_ArrEquipChip.at(i)->Get<engine::Button>()->m_OnClick.Set(
            [this, i] { OnPressButton_Chip(ChipSockets[i]); });
}

void YxEquipChipInfo::SetActiveInfo(bool active)
{
    m_TitleInfo->SetActive(active);
    m_SlotInfo->SetActive(active);
    // These arguments shut an open drawer and leave a shut one as it is.
    if (!active && IsGarageOpen())
        ChipListToggleRequested.Send(true, false);
}

void YxEquipChipInfo::SetChipInfo(const std::array<const YxItemData*, 4>& chips)
{
    for (size_t i = 0; i < chips.size(); ++i)
        m_ArrEquipChip[i]->SetIconImage(chips[i] ? chips[i]->Index() : NoChip);
}

void YxEquipChipInfo::OnPressButton_Chip(eRESOURCE_INDEX socket)
{
    if (!IsGarageOpen())
        return;
    // Forces the drawer open instead of toggling it, so that tapping a second socket while it is
    // open only changes the tab.
    ChipListToggleRequested.Send(false, true);
    ChipSocketChosen.Send(socket);
    OpenItemDetailInfoPopup(socket);
}

void YxEquipChipInfo::OpenItemDetailInfoPopup(eRESOURCE_INDEX socket)
{
    const Equipments* const set = YxInventory::Get().GetSelectedEquipments();
    const InvenItem chip = set ? set->GetEquipment(socket) : nullptr;
    // An empty socket has nothing to describe, so only the drawer opens.
    if (!chip)
        return;
    // The popup unselects this chip again when it is closed, finding it by the socket passed
    // below.
    YxInventory::Get().SelectItem(chip);
    ItemDetailInfoPopupUI::PopupInfo settings;
    settings.PopUIState = ItemDetailInfoPopupUI::ITEMDETAIL_POPUI_STATE::EQUIP_STATE;
    settings.Chip_rIndex = socket;
    settings.EquipChipID = chip->ItemDataIndex();
    YxUIMgr::Get()->ShowPopup<ItemDetailInfoPopupUI>(settings);
}
}    // namespace game
