/*
 * Shows the cars and drivers the player can pick and asks the game server to equip the chosen one.
 * A new selection or a change of slot leads to ShowChoice, which redraws the panels and makes the
 * equip button usable only if ChosenEquipment finds a difference from the player's equipment in
 * the room. Pressing the button just sends a request. The inventory is updated in
 * OnChangeItemComplete, once the server's notice has arrived.
 */
#include "game/league/room/GameRoomInventoryPopupUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/assets/ResourceLoader.h"
#include "game/data/YxLocalization.h"
#include "game/garage/GarageEvents.h"
#include "game/garage/ItemIcons.h"
#include "game/garage/inventory/YxInventoryScrollView.h"
#include "game/garage/panels/YxCarStatUIInfo.h"
#include "game/garage/panels/YxCharacterSkillUIInfoManager.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(GameRoomInventoryPopupUI, m_InventoryScrollView, equipButton, closeButton, vehicleStatInfo,
         vehicleStatInfoParent, characterSkillInfo, characterSkillInfoParent, countdownTitleLabel,
         countdownLabel, vehicleButtonLabel, characterButtonLabel, selectedLabelColor,
         unselectedLabelColor, m_CarPicture, m_DriverPicture)
REQUIRED(GameRoomInventoryPopupUI, m_InventoryScrollView, equipButton, closeButton, vehicleStatInfo,
         vehicleStatInfoParent, characterSkillInfo, characterSkillInfoParent, countdownTitleLabel,
         countdownLabel, vehicleButtonLabel, characterButtonLabel, m_CarPicture, m_DriverPicture)

void GameRoomInventoryPopupUI::Initialize(const BasePopupInfo* settings)
{
    // Without readable settings localPlayer is null. The popup still opens, but ChosenEquipment
    // returns null and the equip button stays unusable.
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    countdownTitleLabel->SetRawText(YxLocalization::Get().GetFormattedText("Text_RemainingTime") +
                                    ":");
    SetCountdownLabel(m_Info.remainingTimeText);

    m_InventoryScrollView->Initialize({this, &GameRoomInventoryPopupUI::OnInventoryChange});
    RegisterButtonEvents();
    ItemSelected.Subscribe(*this, &GameRoomInventoryPopupUI::OnInventoryScrollItemSelected);
    m_Subscriptions.Add(ServerWait::GameServer(), &YxNetworkLobby::OnNotifyEquipItemInRoomListeners,
                        {this, &GameRoomInventoryPopupUI::OnChangeItemComplete});
}

void GameRoomInventoryPopupUI::RegisterButtonEvents()
{
    equipButton->m_OnClick.Set({this, &GameRoomInventoryPopupUI::OnPressButton_Equip});
    closeButton->m_OnClick.Set({this, &GameRoomInventoryPopupUI::DestroyUI});
}

void GameRoomInventoryPopupUI::PreClose()
{
    Super::PreClose();
    m_Subscriptions.Clear();
    m_Wait.End();
}

void GameRoomInventoryPopupUI::SetCountdownLabel(const std::string& text)
{
    countdownLabel->SetRawText(text);
}

// --- selecting ---

void GameRoomInventoryPopupUI::OnInventoryScrollItemSelected()
{
    // The event doesn't say what was selected, so this asks the inventory about the slot on
    // display and ignores the event if nothing is selected there.
    if (!YxInventory::Get().GetSelectedItem(m_InventoryScrollView->CurrentInventory()))
        return;
    m_InventoryScrollView->Refresh();
    ShowChoice();
}

void GameRoomInventoryPopupUI::ShowChoice()
{
    const eRESOURCE_INDEX slot = m_InventoryScrollView->CurrentInventory();
    const bool isCar = slot == eRESOURCE_INDEX::CAR;
    // Until something is selected, the panels show the equipped item. If there is none either,
    // item is null and both panels stay hidden.
    InvenItem item = YxInventory::Get().GetSelectedItem(slot);
    if (!item)
        item = YxInventory::Get().GetEquippedItem(slot);

    vehicleButtonLabel->SetColour(isCar ? selectedLabelColor : unselectedLabelColor);
    characterButtonLabel->SetColour(isCar ? unselectedLabelColor : selectedLabelColor);
    vehicleStatInfoParent->SetActive(item && isCar);
    characterSkillInfoParent->SetActive(item && !isCar);
    // Clears both pictures first, because at most one is filled again below. A car without set
    // data makes ShowCarPanel return early, and the previous car's picture must not stay.
    m_CarPicture->Object().SetActive(false);
    m_DriverPicture->SetTexture(nullptr);
    if (item)
        isCar ? ShowCarPanel(*item) : ShowCharacterPanel(*item);
    SetEquipButton();
}

void GameRoomInventoryPopupUI::SetEquipButton()
{
    equipButton->SetUsable(ChosenEquipment().has_value());
}

void GameRoomInventoryPopupUI::ShowCarPanel(const YxInvenItem& car)
{
    // The icon and the stats belong to the whole car set that contains this body, not to the body
    // alone.
    const auto set = YxDataManager::Get().GetCarSetDataWithBodyIndex(car.ItemDataIndex());
    if (!set)
        return;
    ShowItemIcon(m_CarPicture.Get(), set->Icon());
    vehicleStatInfo->SetCarPartsStatInfo(eSHARE_INDEX::CAR_SET, set->Index());
    vehicleStatInfo->SetLabelColor(engine::Colour());
}

void GameRoomInventoryPopupUI::ShowCharacterPanel(const YxInvenItem& driver)
{
    if (const auto* const kind = driver.GetItemData<YxCharacterItemData>())
        m_DriverPicture->SetTexture(
            ResourceLoader::Find<engine::Texture>("Sprites/Portraits/" + kind->RewardIcon()));
    characterSkillInfo->SetSkillInfo(driver.ItemDataIndex(), false);
    characterSkillInfo->SetLabelColor(engine::Colour());
}

std::optional<RoomEquipment> GameRoomInventoryPopupUI::ChosenEquipment() const
{
    if (!m_Info.localPlayer)
        return std::nullopt;
    const RoomEquipment now = RoomEquipment::Of(*m_Info.localPlayer);
    const std::optional<RoomEquipment> chosen =
        now.With(YxInventory::Get().GetSelectedItem(m_InventoryScrollView->CurrentInventory()));
    // If the room has body 3 and character 7, a choice that still has 3 and 7 is no change and
    // gives null, while one with 3 and 9 is returned.
    const bool isChange =
        chosen && (chosen->body != now.body || chosen->character != now.character);
    return isChange ? chosen : std::nullopt;
}

// --- equipping ---

void GameRoomInventoryPopupUI::OnPressButton_Equip()
{
    // Works out the choice again instead of relying on the button's state, because the room's data
    // may have changed since the last ShowChoice.
    const std::optional<RoomEquipment> chosen = ChosenEquipment();
    if (!chosen)
        return;
    // The callback is empty because OnChangeItemComplete already handles the same notice through
    // m_Subscriptions.
    if (auto* const server =
            m_Wait.ForGameServer(&YxNetworkLobby::OnNotifyEquipItemInRoomListeners, {}))
        chosen->Request(*server);
}

// Called when any player in the room has changed their equipment.
void GameRoomInventoryPopupUI::OnChangeItemComplete()
{
    // Must come before Refresh and ShowChoice, which read the inventory and would otherwise still
    // show the old equipment.
    if (m_Info.localPlayer)
        RoomEquipment::Of(*m_Info.localPlayer).EquipInInventory();
    m_InventoryScrollView->Refresh();
    ShowChoice();
}
}    // namespace game
