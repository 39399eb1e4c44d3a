/*
 * Keeps the room screen in step with the game server. Initialize subscribes to the server's
 * notices and draws the cards; after that, button presses and item choices send requests, and the
 * ready state and equipment change when the notices arrive. Once all players are ready,
 * StartCountdown runs the CountDown routine, at whose end the host sends the start. Leaving works
 * the same way: DoClose sends a request, and OnLeaveRoomComplete removes the room and destroys the
 * menu.
 */
#include "game/league/room/MatchRoomMenuUI.h"

#include "engine/tween/ObjectTweens.h"
#include "engine/widget/control/Button.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/garage/GarageEvents.h"
#include "game/garage/inventory/YxInventoryScrollView.h"
#include "game/league/room/MatchRoomPlayerUI.h"
#include "game/league/room/RoomEquipment.h"
#include "game/league/room/RoomPlaces.h"
#include "game/player/YxInventory.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(MatchRoomMenuUI, playerInfo, inventoryParent, inventoryTemplate, countdownParent,
         countdownLabel, readyButton, readyLabel, teamBorder, iconSelf, CountDown)
REQUIRED(MatchRoomMenuUI, inventoryParent, inventoryTemplate, countdownParent, countdownLabel,
         readyButton, readyLabel, teamBorder, iconSelf)

void MatchRoomMenuUI::OnCreate()
{
    Super::OnCreate();
    s_Instance = this;
    readyButton->m_OnClick.Set({this, &MatchRoomMenuUI::OnPressButton_Ready});
}

void MatchRoomMenuUI::RegisterEventListeners()
{
    if (YxGlobals::DisplayModelController)
        YxGlobals::DisplayModelController->OnUpdateDisplayModels(YxDisplayModelInfo::Disable);
    ItemSelected.Subscribe(*this, &MatchRoomMenuUI::OnInventoryScrollItemSelected);
}

void MatchRoomMenuUI::Initialize()
{
    using Self = MatchRoomMenuUI;
    Super::Initialize();
    // Pairs with RevertEquipmentIndex in OnLeaveRoomComplete, so it has to run before anything in
    // the room can change the index.
    YxInventory::Get().BackupEquipmentIndex();
    teamBorder->SetActive(CurrentRoom().CurrentGameMode() == eGameMode::ITEMTEAM);
    if (!m_InventoryScrollView)
        m_InventoryScrollView =
            YxUIMgr::Get()->LoadUI<YxInventoryScrollView>(inventoryTemplate, inventoryParent.Get());
    if (m_InventoryScrollView)
        m_InventoryScrollView->Initialize(YxInventoryScrollView::SetInventoryCallback());

    YxNetworkLobby* const server = ServerWait::GameServer();
    m_Subscriptions.Add(server, &YxNetworkLobby::OnNotifyJoinGameRoomListeners,
                        {this, &Self::AddRoomPlayer});
    m_Subscriptions.Add(server, &YxNetworkLobby::OnNotifyEquipItemInRoomListeners,
                        {this, &Self::OnChangeItemComplete});
    m_Subscriptions.Add(server, &YxNetworkLobby::OnNotifyUserReadyListeners,
                        {this, &Self::OnNotifyUserReady});
    m_Subscriptions.Add(server, &YxNetworkLobby::OnLeaveRoomCompleteListeners,
                        {this, &Self::OnLeaveRoomComplete});    // if the server removes the player
    RefreshAllPlayers();
}

// --- leaving ---

void MatchRoomMenuUI::PreClose()
{
    Super::PreClose();
    // The callbacks point to this menu, so they must be gone before it is.
    m_Subscriptions.Clear();
}

// Normally the menu stays open until OnLeaveRoomComplete destroys it. Once the countdown has
// started, or without a valid room or a server, the base class closes it at once and no request to
// leave is sent.
void MatchRoomMenuUI::DoClose()
{
    // If the menu is hidden, its scene is being destroyed, so it can't wait for the server.
    if (m_IsGameStarting || !Object().IsActiveInTree() || !CurrentRoom().IsValid() ||
        !ServerWait::GameServer())
        return Super::DoClose();
    const engine::Callback<> close(this, &MatchRoomMenuUI::OnLeaveRoomComplete);
    // The wait is registered before the request goes out, so a quick reply can't be missed. If
    // ForGameServer returns null, nothing is sent.
    if (auto* const server =
            m_Wait.ForGameServer(&YxNetworkLobby::OnLeaveRoomCompleteListeners, close, close))
        server->RequestLeaveGameRoom();
}

void MatchRoomMenuUI::OnLeaveRoomComplete()
{
    YxGlobals::PlayerM->RemoveGameRoom();
    YxInventory::Get().RevertEquipmentIndex();
    if (m_InventoryScrollView)
        m_InventoryScrollView->CloseUI();
    DestroyUI();
}

// --- the cards; a leaving player's card stays until all are refreshed ---

MatchRoomPlayerUI* MatchRoomMenuUI::CardOf(int slot) const
{
    // In a team race, slot 3 maps to card 1 plus half the slot count, as the odd slots fill the
    // second half. In other modes it is card 3.
    return CardOfSlot(playerInfo, slot, CurrentRoom().CurrentGameMode());
}

void MatchRoomMenuUI::RefreshAllPlayers()
{
    // Goes over the slots, not the players, so that the card of a slot that has become free is
    // cleared too.
    for (int slot = 0; slot < YxRoomData::s_MaxPlayerCount; ++slot)
        if (MatchRoomPlayerUI* const card = CardOf(slot))
            card->SetInfo(CurrentRoom().GetRoomPlayerBySlot(slot));
    SetSelfInfo();
}

void MatchRoomMenuUI::SetSelfInfo()
{
    // Without a local player or a card for them, the icon and the button stay as they were.
    const YxRoomPlayer* const own = CurrentRoom().LocalPlayer();
    MatchRoomPlayerUI* const card = own ? CardOf(own->m_Slot) : nullptr;
    if (!card)
        return;
    // Keeping the local placement puts the icon at the same spot on whichever card it moves to.
    iconSelf->SetParent(&card->Object(), engine::Keep::LocalPlacement);
    iconSelf->SetActive(true);
    readyButton->SetUsable(CurrentRoom().PlayerCount() > 1 && !m_IsGameStarting);
}

void MatchRoomMenuUI::AddRoomPlayer(const YxRoomPlayer& player)
{
    MatchRoomPlayerUI* const card = CardOf(player.m_Slot);
    if (!card)
        return;
    card->SetInfo(&player);
    // A newcomer can make the room large enough to play: with one player the button is off, with
    // two it is on, unless the countdown has started.
    readyButton->SetUsable(CurrentRoom().PlayerCount() > 1 && !m_IsGameStarting);
}

// --- getting ready and the countdown ---

void MatchRoomMenuUI::OnPressButton_Ready()
{
    if (YxNetworkLobby* const server = ServerWait::GameServer())
    {
        // Asks for the opposite of the last confirmed state. m_IsReady changes in
        // OnNotifyUserReady, not here, so a second press before the reply would send the same
        // value again.
        server->SendReadyStatus(!m_IsReady);
        readyButton->SetUsable(false);    // until the server confirms
    }
}

void MatchRoomMenuUI::OnNotifyUserReady(int)
{
    const YxRoomData& room = CurrentRoom();
    // Updates the ready icons of all players from the room data, so the slot in the notice isn't
    // needed.
    for (const std::optional<YxRoomPlayer>& player : room)
        if (MatchRoomPlayerUI* const card = player ? CardOf(player->m_Slot) : nullptr)
            card->SetReadyIcon(player->m_IsReadyInRoom);
    if (const YxRoomPlayer* const own = room.LocalPlayer())
    {
        m_IsReady = own->m_IsReadyInRoom;
        readyButton->SetUsable(true);
        readyLabel->SetText(m_IsReady ? "Text_Cancel" : "Text_Ready");
    }

    // Team races need an even number of players: with three, all ready, no countdown starts; with
    // four, it does.
    const bool areTeamsUneven =
        room.CurrentGameMode() == eGameMode::ITEMTEAM && room.PlayerCount() % 2 != 0;
    if (!areTeamsUneven && room.ReadyCount() == room.PlayerCount())
        StartCountdown();
}

void MatchRoomMenuUI::StartCountdown()
{
    readyButton->SetUsable(false);
    MarkClosing();
    // Without this flag, SetSelfInfo and AddRoomPlayer could enable the button again, and DoClose
    // would ask to leave the room.
    m_IsGameStarting = true;
    countdownParent->SetActive(true);
    // Stopping first makes a repeated notice restart the count at 5. Otherwise two counts could
    // run, and each would send a start.
    Stop(&MatchRoomMenuUI::CountDown);
    Start(&MatchRoomMenuUI::CountDown);
}

engine::Routine MatchRoomMenuUI::CountDown()
{
    // Shows 5, 4, 3, 2 and 1 for a second each, so the start goes out about five seconds after the
    // routine begins. Each number grows from nothing to full size in its first half second.
    for (int seconds = 5; seconds > 0; --seconds)
    {
        countdownLabel->SetRawText(std::to_string(seconds));
        countdownLabel->Object().SetLocalScale(glm::vec3(0));
        engine::ScaleTo(countdownLabel->Object(), glm::vec3(1), 0.5f).With(engine::Ease::CubicOut);
        co_await engine::Seconds(1);
    }
    // The countdown isn't limited to the host, but the sending is, so the players' menus don't
    // each send a start. The server is fetched after the waits, because the connection may have
    // gone meanwhile.
    if (YxNetworkLobby* const server = ServerWait::GameServer();
        server && YxGlobals::PlayerM->IsHost)
        server->SendStart();
}

// --- cars and drivers ---

void MatchRoomMenuUI::OnInventoryScrollItemSelected()
{
    const YxRoomPlayer* const own = CurrentRoom().LocalPlayer();
    if (!own || !m_InventoryScrollView)
        return;
    const InvenItem item =
        YxInventory::Get().GetSelectedItem(m_InventoryScrollView->CurrentInventory());
    // The request carries the whole equipment, so the choice is merged with what the player has
    // now: picking a driver keeps the car.
    const std::optional<RoomEquipment> chosen = RoomEquipment::Of(*own).With(item);
    if (!chosen)
        return;
    // The callback is empty because the subscription made in Initialize already calls
    // OnChangeItemComplete for this notice.
    if (auto* const server =
            m_Wait.ForGameServer(&YxNetworkLobby::OnNotifyEquipItemInRoomListeners, {}))
        chosen->Request(*server);
}

void MatchRoomMenuUI::OnChangeItemComplete()
{
    // Equips what the room data now holds, not what was clicked, so the inventory follows the
    // server. The scroll view is refreshed afterwards, to show the result.
    if (const YxRoomPlayer* const own = CurrentRoom().LocalPlayer())
        RoomEquipment::Of(*own).EquipInInventory();
    if (m_InventoryScrollView)
        m_InventoryScrollView->Refresh();
    RefreshAllPlayers();
}
}    // namespace game
