/*
 * Fills two chip panels from one PopupInfo and acts on the player's answer. Initialize copies the
 * settings into m_Info, and the later steps work from that copy: its state decides what the Equip
 * button does, and its socket tells which selected chip to fit. The close and OK buttons go
 * through HandleBackButton, which unselects the chip. Equip closes with DestroyUI instead and
 * leaves the chip selected, because EquipChipItem finds it through the selection.
 */
#include "game/garage/chips/ItemDetailInfoPopupUI.h"

#include "engine/widget/touch/Triggers.h"
#include "game/garage/GarageEvents.h"
#include "game/garage/chips/ChipDetailInfoUI.h"
#include "game/player/YxInventory.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(ItemDetailInfoPopupUI, m_EquipItemPopup, m_InvenItemPopup, m_Celebration)
REQUIRED(ItemDetailInfoPopupUI, m_EquipItemPopup, m_InvenItemPopup, m_Celebration)

void ItemDetailInfoPopupUI::Initialize(const BasePopupInfo* settings)
{
    // If Read gives no value, the defaults apply: EQUIP_STATE with no socket and no chips.
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    SetPopupInfo();
    RegisterButtonEvents();
}

void ItemDetailInfoPopupUI::SetPopupInfo()
{
    m_EquipItemPopup->SetInfo(m_Info.EquipChipID, m_Info.PopUIState);
    m_InvenItemPopup->SetInfo(m_Info.InvenChipID, m_Info.PopUIState);
    m_Celebration->SetActive(m_Info.PopUIState == ITEMDETAIL_POPUI_STATE::ENCHANT_STATE);

    // If neither chip is shown, there is no close button, so a tap anywhere closes the popup.
    if (!m_EquipItemPopup->Object().IsActive() && !m_InvenItemPopup->Object().IsActive())
        engine::CallbackTrigger::On(Object()).Clicked.Add([this](engine::SceneObject&)
                                                          { HandleBackButton(); });
}

void ItemDetailInfoPopupUI::RegisterButtonEvents()
{
    m_InvenItemPopup->m_BtnEquip->m_OnClick.Set(
        {this, &ItemDetailInfoPopupUI::OnPressButton_Equip});
    for (const auto& button :
         {m_EquipItemPopup->m_BtnClose, m_InvenItemPopup->m_BtnClose, m_InvenItemPopup->m_BtnOK})
        button->m_OnClick.Set([this] { HandleBackButton(); });
}

void ItemDetailInfoPopupUI::OnPressButton_Equip()
{
    if (IsClosing())    // ignores a second tap
        return;
    // INVEN_STATE means that no chip has to make room, so the spare one is fitted at once. If one
    // would be replaced, the player is asked first.
    if (m_Info.PopUIState == ITEMDETAIL_POPUI_STATE::INVEN_STATE)
        EquipChipItem(m_Info.Chip_rIndex);
    else if (m_Info.PopUIState == ITEMDETAIL_POPUI_STATE::EQUIP_AND_INVEN_STATE)
    {
        BasicPopupUI::PopupInfo warning;
        warning.buttonLayout = ButtonLayout::OK_Cancel;
        warning.mainText = "Text_EquipWarning";
        // Copies the socket, because the answer arrives after this popup has closed.
        warning.buttonResponseCallback = [socket = m_Info.Chip_rIndex](ButtonReponse response)
        {
            if (response == ButtonReponse::OK)
                EquipChipItem(socket);
        };
        YxUIMgr::Get()->ShowPopup<BasicPopupUI>(warning);
    }
    // Doesn't wait for the answer to the warning. HandleBackButton would be wrong here, because it
    // unselects the chip that EquipChipItem still has to look up after OK.
    DestroyUI();
}

void ItemDetailInfoPopupUI::EquipChipItem(eRESOURCE_INDEX socket)
{
    YxInventory& inventory = YxInventory::Get();
    const InvenItem chip = inventory.GetSelectedItem(socket);
    const Equipments* const set = inventory.GetSelectedEquipments();
    // The selection is looked up only now, and it can have changed while the warning was open.
    // Nothing is sent without a selected chip and set, or if the chip is already equipped.
    if (chip && set && !inventory.IsEquippedItem(chip))
        EquipRequested.Send(chip, set->Index());
}

bool ItemDetailInfoPopupUI::HandleBackButton()
{
    if (IsClosing())    // keeps the chip selected, because the server may be equipping it
        return true;
    YxInventory::Get().UnselectItem(YxInventory::Get().GetSelectedItem(m_Info.Chip_rIndex));
    return Super::HandleBackButton();
}
}    // namespace game
