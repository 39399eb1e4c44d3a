/*
 * Runs the room before a race: draws the players and the track, counts down, and sends the local
 * player's ready state to the server. Server notices arrive through the subscriptions made in
 * Listen and update the cards from CurrentRoom(). When all are ready, the buttons are locked and a
 * short countdown replaces the current one; if the time runs out first, PrepareGameStart makes the
 * local player ready. While the game is in the background, Frame, LeaveIfStartMissed and OnResumed
 * decide whether the player has to leave for the lobby.
 */
#include "game/league/room/GameRoomMenuUI.h"

#include "engine/widget/control/Button.h"
#include "game/core/YxRealTime.h"
#include "game/core/text/UtilEnum.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/flow/YxSceneMgr.h"
#include "game/league/room/GameRoomInventoryPopupUI.h"
#include "game/league/room/GameRoomPlayerUI.h"
#include "game/league/room/RoomPlaces.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/player/YxInventory.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/TrackIcons.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(GameRoomMenuUI, playerList, trackNameLabel, trackDescLabel, remainingTimeLabel, readyLabel,
         trackIcon, trackMinimapIcon, trackDifficultyIcons, showInventoryButton, readyButton,
         StartCountdown)
REQUIRED(GameRoomMenuUI, trackNameLabel, trackDescLabel, remainingTimeLabel, readyLabel,
         showInventoryButton, readyButton)

namespace
{
bool AreAllReady()
{
    return CurrentRoom().ReadyCount() == CurrentRoom().PlayerCount();
}

void ShowModelViewerRow(bool show)
{
    if (engine::Component* const row = YxUIMgr::Get()->gameRoomModelViewer.Get())
        row->Object().SetActive(show);
}

bool IsStartNoticeWaiting()
{
    using namespace YxNetwork;
    // The start command can already have been received but not yet handled, in which case it is
    // still in the postbox. Without a network interface there is no such notice.
    return YxGlobals::net_interface &&
           YxGlobals::net_interface->tcpPostbox().Contains(
               EPacket::PKT_GAME_ROOM_COMMAND, int8_t(ERoomCommand::ERoomCommandStartNotify));
}
}    // namespace

ManagedUI::ViewID GameRoomMenuUI::ID() const
{
    const eGameMode mode = CurrentRoom().CurrentGameMode();
    return mode == eGameMode::SPEED      ? ViewID::SpeedModeReadyUI
           : mode == eGameMode::ITEMTEAM ? ViewID::ItemModeReadyUI
                                         : ViewID::None;
}

void GameRoomMenuUI::OnCreate()
{
    Super::OnCreate();
    s_Instance = this;
    readyButton->m_OnClick.Set({this, &GameRoomMenuUI::OnPressButton_Ready});
    showInventoryButton->m_OnClick.Set({this, &GameRoomMenuUI::OnPressButton_ShowInventory});
}

void GameRoomMenuUI::Initialize()
{
    Super::Initialize();
    CurrentRoom().SetCurrentStatus(YxRoomData::Status::InGameRoomMenu);
    // Must come before Listen, because from then on a notice can change the equipment through
    // OnChangeItemComplete.
    YxInventory::Get().BackupEquipmentIndex();
    Listen();

    ShowModelViewerRow(true);
    RefreshRoomPlayers();
    RefreshTrackInfo();
    SetTaskbarText();
    RestartCountdown(
        float(YxGlobals::s_ScriptCSVDataPool().IfConstValueInfo.GetValue("League_Countdown_Time")));
}

void GameRoomMenuUI::Listen()
{
    using Self = GameRoomMenuUI;
    using Lobby = YxNetworkLobby;
    Lobby* const server = ServerWait::GameServer();
    m_Subscriptions.Add(server, &Lobby::OnNotifyJoinGameRoomListeners,
                        {this, &Self::OnRoomPlayerJoin});
    m_Subscriptions.Add(server, &Lobby::OnNotifyLeaveGameRoomListeners,
                        {this, &Self::OnRoomPlayerLeave});
    m_Subscriptions.Add(server, &Lobby::OnNotifyEquipItemInRoomListeners,
                        {this, &Self::OnChangeItemComplete});
    m_Subscriptions.Add(server, &Lobby::OnNotifyUserReadyListeners,
                        {this, &Self::OnNotifyUserReady});
    m_Subscriptions.Add(server, &Lobby::OnNotifyRoomHostChangeListeners,
                        {this, &Self::OnHostChange});
    m_Subscriptions.Add(server, &Lobby::OnLeaveRoomCompleteListeners,
                        {this, &Self::ReturnToLobby});    // if the server removes the player

    YxApplicationMgr* const application = YxApplicationMgr::Get();
    m_Subscriptions.Add(application, &YxApplicationMgr::AppPauseListeners, {this, &Self::OnPaused});
    m_Subscriptions.Add(application, &YxApplicationMgr::AppResumeListeners,
                        {this, &Self::OnResumed});
}

void GameRoomMenuUI::PreClose()
{
    Super::PreClose();
    // Comes before the cards are closed, so that a late notice can't update them.
    m_Subscriptions.Clear();
    ShowModelViewerRow(false);
    YxInventory::Get().ClearSelectedItems();
    CloseInventory();
    for (const auto& card : playerList)
        card->CloseUI();
}

// --- display ---

GameRoomPlayerUI* GameRoomMenuUI::CardOf(int slot) const
{
    return CardOfSlot(playerList, slot, CurrentRoom().CurrentGameMode());
}

void GameRoomMenuUI::RefreshRoomPlayers()
{
    // Visits every slot, filled or not, and skips those that have no card in this mode.
    for (int slot = 0; slot < YxRoomData::s_MaxPlayerCount; ++slot)
        if (GameRoomPlayerUI* const card = CardOf(slot))
        {
            card->ShowUI();
            card->SetPlayerInfo(CurrentRoom().GetRoomPlayerBySlot(slot));
        }
}

void GameRoomMenuUI::RefreshTrackInfo()
{
    const std::optional<YxTrackData>& track = CurrentRoom().TrackData();
    SetTrackIcon(trackIcon.Get(), track ? track->TrackIcon() : "");
    SetMinimapIcon(trackMinimapIcon.Get(), track ? track->TrackMinimpap() : "");
    trackNameLabel->SetUntrustedText(track ? track->Name() : "");
    trackDescLabel->SetUntrustedText(track ? track->Description() : "");
    SetTrackDifficultyIcons(track ? track->Difficulty() : 0, trackDifficultyIcons);
}

void GameRoomMenuUI::SetTaskbarText() const
{
    if (CurrentRoom().IsValid())
        UIServices::taskBar->SetTitleText(UtilEnum::GetString(CurrentRoom().CurrentGameMode()));
}

// --- getting ready and the countdown ---

void GameRoomMenuUI::RestartCountdown(float seconds)
{
    // The time is kept twice: the timer drives the label and drops in steps, while m_CountdownEnd
    // is a fixed moment that Frame() compares with the real time. The old routine is stopped
    // first, or two routines would count down the same timer.
    m_CurrentCountdownTimer = seconds;
    m_CountdownEnd = YxRealTime::realtime() + seconds;
    Stop(&GameRoomMenuUI::StartCountdown);
    Start(&GameRoomMenuUI::StartCountdown);
}

engine::Routine GameRoomMenuUI::StartCountdown()
{
    // The first wait lasts only for the fraction, so that the label then changes on whole seconds.
    // 7.3 shows 8 for 0.3 seconds, then 7 to 1 for a second each, 7.3 seconds in all. A whole
    // number such as 5 starts with a full second.
    const float fraction = std::fmod(m_CurrentCountdownTimer, 1.0f);
    m_CurrentCountdownTimer = std::ceil(m_CurrentCountdownTimer);
    for (float wait = fraction > 0 ? fraction : 1; m_CurrentCountdownTimer > 0; wait = 1)
    {
        remainingTimeLabel->SetText("FText_Seconds", m_CurrentCountdownTimer);
        if (m_InventoryPopup && !m_InventoryPopup->IsClosed())
            m_InventoryPopup->SetCountdownLabel(remainingTimeLabel->Text());
        co_await engine::RealSeconds(wait);    // real seconds, like the server's countdown
        m_CurrentCountdownTimer -= 1;
    }
    // A countdown that starts at zero or less skips the loop and gets here without waiting.
    PrepareGameStart();
}

void GameRoomMenuUI::PrepareGameStart()
{
    // If someone isn't ready yet, the flag stays false and the local player is made ready if
    // necessary. Once the server reports that all are ready, OnNotifyUserReady starts another
    // countdown, and its end comes back here to set the flag. LeaveIfStartMissed and OnResumed
    // then no longer take the player out because of the countdown.
    if (AreAllReady())
        m_IsGameStartCountDownComplete = true;
    else
        EnsureReady();
    LockButtons();
}

void GameRoomMenuUI::OnPressButton_Ready()
{
    const YxRoomPlayer* const player = CurrentRoom().LocalPlayer();
    YxNetworkLobby* const server = ServerWait::GameServer();
    if (YxGlobals::is_Ingame || !player || !server)
        return;
    const bool becomesReady = !player->m_IsReadyInRoom;
    // The label names what the next press will do, so a player who is getting ready sees the text
    // for cancelling. It changes at once, without waiting for the server.
    readyLabel->SetText(becomesReady ? "Text_Cancel" : "Text_Ready");
    showInventoryButton->SetUsable(!becomesReady);
    readyButton->SetEnabled(false);    // until the server confirms
    server->SendReadyStatus(becomesReady);
}

void GameRoomMenuUI::EnsureReady()
{
    // OnPressButton_Ready is a toggle, so calling it for a player who is already ready would
    // cancel that.
    if (const YxRoomPlayer* const player = CurrentRoom().LocalPlayer();
        player && !player->m_IsReadyInRoom)
        OnPressButton_Ready();
}

void GameRoomMenuUI::OnPressButton_ShowInventory()
{
    if (m_InventoryPopup)
        return;
    GameRoomInventoryPopupUI::PopupInfo info;
    info.localPlayer = CurrentRoom().LocalPlayer();
    info.remainingTimeText = remainingTimeLabel->Text();
    m_InventoryPopup = YxUIMgr::Get()->ShowPopup<GameRoomInventoryPopupUI>(std::move(info));
}

void GameRoomMenuUI::CloseInventory()
{
    // The member is already null when DestroyUI runs, so the countdown no longer writes to the
    // popup.
    YxUIMgr::Get()->DestroyUI(std::exchange(m_InventoryPopup, nullptr).Get());
}

void GameRoomMenuUI::LockButtons()
{
    showInventoryButton->SetUsable(false);
    readyButton->SetUsable(false);
    UIServices::taskBar->ShowBackButton(false);
}

// --- what the other players do ---

void GameRoomMenuUI::OnNotifyUserReady(int slot)
{
    // Updates the card of each player in the room; the slot only matters for the local player's
    // step below.
    for (const std::optional<YxRoomPlayer>& player : CurrentRoom())
        if (GameRoomPlayerUI* const card = player ? CardOf(player->m_Slot) : nullptr)
            card->SetReadyStatus(player->m_IsReadyInRoom);

    if (const YxRoomPlayer* const own = CurrentRoom().LocalPlayer(); own && own->m_Slot == slot)
    {
        readyButton->SetEnabled(true);
        if (m_CurrentCountdownTimer <= 0)    // the player cancelled at the last moment
            EnsureReady();
    }
    if (!AreAllReady())
        return;
    // Keeps OnRoomPlayerLeave from locking the buttons and restarting the countdown again if
    // someone leaves during the last seconds.
    m_IsGameStarting = true;
    CloseInventory();
    LockButtons();
    // Replaces whatever time was left: if the last player gets ready with 30 seconds to go, the
    // countdown drops to 5.
    RestartCountdown(SecondsWhenAllReady);
}

void GameRoomMenuUI::OnRoomPlayerJoin(const YxRoomPlayer& player)
{
    if (GameRoomPlayerUI* const card = CardOf(player.m_Slot))
        card->SetPlayerInfo(&player);
}

// A computer driver takes the player's slot and is ready immediately.
void GameRoomMenuUI::OnRoomPlayerLeave(int slot)
{
    if (GameRoomPlayerUI* const card = CardOf(slot))
        card->SetReadyStatus(true);
    // Unlike OnNotifyUserReady, this doesn't set m_IsGameStarting, and in the foreground the
    // countdown runs on with the time it had.
    if (!AreAllReady() || m_IsGameStarting)
        return;
    CloseInventory();
    LockButtons();
    // If the game is in the background, restart the countdown, so that Frame() leaves the room a
    // second before the race starts.
    if (m_SecondsRunInBackground)
        RestartCountdown(SecondsWhenAllReady);
}

void GameRoomMenuUI::OnHostChange()
{
    for (const std::optional<YxRoomPlayer>& player : CurrentRoom())
        if (GameRoomPlayerUI* const card = player ? CardOf(player->m_Slot) : nullptr)
            card->SetHostIcon(player->m_IsHost);
}

// Also updates the inventory, because the popup that requested the change may already be closed.
void GameRoomMenuUI::OnChangeItemComplete()
{
    if (const YxRoomPlayer* const own = CurrentRoom().LocalPlayer())
        RoomEquipment::Of(*own).EquipInInventory();
    // The notice doesn't say whose equipment has changed, so all cards are filled again.
    RefreshRoomPlayers();
}

// --- in the background ---

void GameRoomMenuUI::OnPaused(float)
{
    m_SecondsRunInBackground = 0;
    // The 1 is the local player. With a maximum of 6, 5 bots make 6 and nobody else is there; 4
    // bots make only 5, so the local player is made ready before going away.
    const bool hasOtherPlayers = CurrentRoom().BotPlayerCount() + 1 != YxRoomData::s_MaxPlayerCount;
    if (hasOtherPlayers)
        EnsureReady();
}

void GameRoomMenuUI::Frame(float seconds)
{
    Super::Frame(seconds);
    // In the foreground the value is null, and the player is not taken out from here. In the
    // background, with a countdown that ends at real time 100, a frame at 98.9 stays and one at 99
    // leaves.
    if (!m_SecondsRunInBackground || YxGlobals::is_Ingame)
        return;
    *m_SecondsRunInBackground += YxRealTime::deltaTime();
    // Leaves in the last second, before the server starts the race. Uses the real time, because
    // long frames delay the countdown on the screen, but not the server's.
    if (m_CurrentCountdownTimer > 0 && YxRealTime::realtime() >= m_CountdownEnd - 1)
        LeaveGameRoom();
}

// Leaves the room if the race starts while the player is away. Frame() normally leaves it earlier,
// but a long frame can prevent that.
bool GameRoomMenuUI::LeaveIfStartMissed()
{
    if (m_SecondsRunInBackground && !m_IsGameStartCountDownComplete)
    {
        AlreadyStarted = true;
        LeaveGameRoom();
    }
    // OnResumed can also have set this, so the result is true even if the player has already left
    // the room that way.
    return AlreadyStarted;
}

void GameRoomMenuUI::OnResumed(float secondsInBackground)
{
    const float secondsRunInBackground =
        std::exchange(m_SecondsRunInBackground, std::nullopt).value_or(0);
    // The part of the absence in which no frames ran. After 20 seconds away, 12 of them counted by
    // Frame(), 8 were missed, and the timer has to be corrected by those 8.
    const float secondsMissed = secondsInBackground - secondsRunInBackground;
    // If the game kept running in the background and missed less than a second, the countdown is
    // still right and goes on. If Frame() counted nothing, even a short absence is checked below.
    if (YxGlobals::is_Ingame || (secondsRunInBackground > 0 && secondsMissed < 1))
        return;
    // Checked before the timer, because a waiting start command means that the race has begun,
    // whatever the countdown still shows.
    if (IsStartNoticeWaiting())
    {
        AlreadyStarted = true;
        return LeaveGameRoom();
    }
    if (m_IsGameStartCountDownComplete)
        return;
    // Keeps the same one-second margin as Frame(). A timer of 10 with 8 seconds missed restarts at
    // 2; with 9 missed only 1 is left, and the player leaves.
    if (const float left = m_CurrentCountdownTimer - secondsMissed; left > 1)
        RestartCountdown(left);
    else
        LeaveGameRoom();
}

void GameRoomMenuUI::LeaveGameRoom()
{
    YxNetworkLobby* const server = ServerWait::GameServer();
    // ReturnToLobby sets the leaver status, so the request isn't sent again if this is called once
    // more before the scene has changed.
    if (server && !CurrentRoom().IsLeaver())
    {
        server->RequestLeaveGameRoom();
        ReturnToLobby();
    }
}

void GameRoomMenuUI::ReturnToLobby()
{
    // Stops the countdown first, so that it can't reach PrepareGameStart while the scene is
    // changing. When the server has removed the player, this runs without LeaveGameRoom, and no
    // leave request is sent.
    Stop(&GameRoomMenuUI::StartCountdown);
    CurrentRoom().SetLeaverStatus(true);
    if (YxSceneMgr* const scenes = YxSceneMgr::Get())
        scenes->ChangeScene(SceneType::Lobby);
}
}    // namespace game
