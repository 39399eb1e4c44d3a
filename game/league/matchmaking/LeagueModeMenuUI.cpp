#include "game/league/matchmaking/LeagueModeMenuUI.h"

#include "engine/widget/control/Button.h"
#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/league/matchmaking/MatchmakingProgressPopupUI.h"
#include "game/league/modes/GameModeSelectPopupUI.h"
#include "game/league/room/GameRoomMenuUI.h"
#include "game/league/standing/UserLeagueInfoUI.h"
#include "game/league/tracks/UserLeagueTrackInfoUI.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/YxLogin.h"
#include "game/screens/Spinner.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(LeagueModeMenuUI, playButton, userLeagueInfoUI, userLeagueTrackInfoUI, WatchServer,
         WaitOnResumed)
REQUIRED(LeagueModeMenuUI, playButton, userLeagueInfoUI, userLeagueTrackInfoUI)

namespace
{
using Status = YxRoomData::Status;

// There is one from the first press on Play.
YxRoomData& SoughtRoom()
{
    return *YxGlobals::PlayerM->GameRoomData();
}

bool IsSeated(Status status)
{
    return status == Status::ResponseRoomCreated || status == Status::ResponseRoomJoined ||
           status == Status::RoomJoinedNT;
}

// Or the request for a seat is on its way.
bool MayBeSeated()
{
    const Status status = SoughtRoom().CurrentStatus();
    return IsSeated(status) || status == Status::RequestCreateRoom ||
           status == Status::RequestJoinRoom;
}

// The request goes out whatever answer is still awaited.
YxNetworkLobby& UnlockedLobby()
{
    YxGlobals::net_interface->m_lock = false;
    return *YxGlobals::netLobby;
}

// How long a search may stand at this step.
float PatienceAt(Status status)
{
    const ServerSettings& settings = YxGlobals::login->Settings();
    if (status == Status::MatchmakingSuccess)    // it may be on another server
        return ServerWait::SecondsForGameServer + 2 * settings.move_seconds;
    return ServerWait::SecondsForGameServer + (IsSeated(status) ? settings.players_seconds : 0);
}
}    // namespace

LeagueModeMenuUI* LeagueModeMenuUI::Open(eGameMode mode)
{
    LeagueModeMenuUI* const menu = YxUIMgr::Get()->ShowMenu<LeagueModeMenuUI>();
    if (menu)
        menu->Initialize(mode);
    return menu;
}

ManagedUI::ViewID LeagueModeMenuUI::ID() const
{
    return m_GameMode == eGameMode::SPEED      ? ViewID::SpeedModeUI
           : m_GameMode == eGameMode::ITEMTEAM ? ViewID::ItemModeUI
                                               : ViewID::None;
}

void LeagueModeMenuUI::OnCreate()
{
    Super::OnCreate();
    playButton->m_OnClick.Set({this, &LeagueModeMenuUI::OnPressButton_Play});
}

void LeagueModeMenuUI::Initialize()
{
    using Self = LeagueModeMenuUI;
    Super::Initialize();
    YxNetworkLobby* const server = ServerWait::GameServer();
    YxApplicationMgr* const application = YxApplicationMgr::Get();
    m_Subscriptions.Add(server, &YxNetworkLobby::OnResponseStartMatchmakingListeners,
                        {this, &Self::OnResponseStartMatchmaking});
    m_Subscriptions.Add(server, &YxNetworkLobby::OnResponseCancelMatchmakingListeners,
                        {this, &Self::OnResponseCancelMatchmaking});
    m_Subscriptions.Add(server, &YxNetworkLobby::OnReceiveMatchmakingErrorListeners,
                        {this, &Self::OnResponseMatchmakingError});
    m_Subscriptions.Add(ServerWait::WebClient(), &Web::OnResponseAIPlayerListListeners,
                        {this, &Self::OnResponseAIPlayerList});
    m_Subscriptions.Add(application, &YxApplicationMgr::AppPauseListeners, {this, &Self::OnPaused});
    m_Subscriptions.Add(application, &YxApplicationMgr::AppResumeListeners,
                        {this, &Self::OnResumed});
    if (m_GameMode != eGameMode::NONE)
        ShowTitle();
}

void LeagueModeMenuUI::Initialize(eGameMode mode)
{
    m_GameMode = mode;
    ShowTitle();
    userLeagueInfoUI->Initialize(mode);
    userLeagueTrackInfoUI->Initialize(mode);
    YxUIMgr::Get()->CheckBgm();    // which goes by the mode
}

void LeagueModeMenuUI::ShowTitle() const
{
    UINeighbours::taskBar->SetTitleText(m_GameMode == eGameMode::SPEED ? "Text_GameModeSpeed"
                                                                       : "Text_GameModeItem");
}

void LeagueModeMenuUI::PreClose()
{
    Super::PreClose();
    m_Subscriptions.Clear();
}

// --- the search ---

void LeagueModeMenuUI::OnPressButton_Play()
{
    if (m_MatchmakingPopupUI)
        return;
    if (!ServerWait::GameServer())
        return engine::Warn("A league race needs a server, and nobody is signed in");
    if (!GameModeSelectPopupUI::CheckHours(m_GameMode))
        return;
    RequestMatch();

    MatchmakingProgressPopupUI::PopupInfo info;
    info.gameMode = m_GameMode;
    info.onCancelUnanswered = {this, &LeagueModeMenuUI::GiveUp};
    m_MatchmakingPopupUI = YxUIMgr::Get()->ShowPopup<MatchmakingProgressPopupUI>(std::move(info));
}

void LeagueModeMenuUI::RequestMatch()
{
    YxGlobals::PlayerM->CreateGameRoom(m_GameMode)
        .OnGameRoomFullListener.Add({this, &LeagueModeMenuUI::OnResponseGameReadyToStart});
    m_IsQueued = wasCancelled = false;
    UnlockedLobby().RequestStartMatchmaking(m_GameMode);
    Stop(&LeagueModeMenuUI::WatchServer);
    Start(&LeagueModeMenuUI::WatchServer);
}

void LeagueModeMenuUI::QueueAgain()
{
    if (!m_MatchmakingPopupUI)
        return;
    RequestMatch();
    m_MatchmakingPopupUI->ShowProgress();
}

void LeagueModeMenuUI::OnResponseGameReadyToStart()
{
    if (!m_MatchmakingPopupUI)
        return;
    ClosePopup();
    YxUIMgr::Get()->ShowMenu<GameRoomMenuUI>();
}

void LeagueModeMenuUI::OnResponseCancelMatchmaking()
{
    if (!m_MatchmakingPopupUI)
        return;
    // A match may have been made while the request was on its way.
    YxGlobals::netLobby->StopMatchmakingRoutines();
    if (MayBeSeated())
        YxGlobals::netLobby->RequestLeaveGameRoom();
    if (!wasCancelled)
        ClosePopup();
    SoughtRoom().Reset();
}

void LeagueModeMenuUI::ClosePopup()
{
    Stop(&LeagueModeMenuUI::WatchServer);
    YxUIMgr::Get()->DestroyUI(std::exchange(m_MatchmakingPopupUI, nullptr).Get());
}

// --- when the servers fail ---

// Only in the queue can the player cancel, so every other step has its limit.
engine::Routine LeagueModeMenuUI::WatchServer()
{
    for (bool hasMovedOn = true; hasMovedOn;)
    {
        const Status status = SoughtRoom().CurrentStatus();
        const bool isQueued = m_IsQueued;
        const bool isUpToPlayer = (status == Status::MatchmakingRequested && isQueued) ||
                                  status == Status::MatchmakingFailed;
        const auto movesOn = [this, status, isQueued]
        { return SoughtRoom().CurrentStatus() != status || m_IsQueued != isQueued; };
        hasMovedOn = co_await engine::Until(movesOn, isUpToPlayer ? engine::Until::ForEver
                                                                  : PatienceAt(status));
    }
    YxGlobals::login->Neighbours().ShowError("Msg_CommonError");
    GiveUp();
}

// Without its computer drivers the room never fills.
void LeagueModeMenuUI::OnResponseAIPlayerList(bool areSeated)
{
    if (!areSeated && m_MatchmakingPopupUI && IsSeated(SoughtRoom().CurrentStatus()))
        GiveUp();
}

// A server that wakes up later must not count on the player.
void LeagueModeMenuUI::GiveUp()
{
    YxGlobals::netLobby->StopMatchmakingRoutines();
    if (MayBeSeated())
        YxGlobals::netLobby->RequestLeaveGameRoom();
    else
        UnlockedLobby().RequestCancelMatchmaking();
    HideSpinner();
    SoughtRoom().Reset();
    YxUIMgr::Get()->DestroyUI(std::exchange(m_QueueAgainPopup, nullptr).Get());
    ClosePopup();
}

// --- in the background ---

void LeagueModeMenuUI::OnPaused(float)
{
    if (!m_MatchmakingPopupUI)
        return;
    Stop(&LeagueModeMenuUI::WatchServer);
    YxGlobals::netLobby->StopMatchmakingRoutines();
    SoughtRoom().OnGameRoomFullListener.Clear();

    const Status status = SoughtRoom().CurrentStatus();
    wasCancelled = status == Status::MatchmakingRequested;
    if (IsSeated(status))
    {
        YxGlobals::netLobby->RequestLeaveGameRoom();
        SoughtRoom().Reset();
    }
    else if (wasCancelled)
    {
        YxGlobals::net_interface->m_lock = false;
        m_MatchmakingPopupUI->RequestCancel();
    }
}

void LeagueModeMenuUI::OnResumed(float)
{
    if (!m_MatchmakingPopupUI || m_QueueAgainPopup)
        return;
    Stop(&LeagueModeMenuUI::WaitOnResumed);
    Start(&LeagueModeMenuUI::WaitOnResumed);
}

engine::Routine LeagueModeMenuUI::WaitOnResumed()
{
    if (MayBeSeated())
    {
        ShowSpinner();
        YxGlobals::netLobby->StopMatchmakingRoutines();
        YxGlobals::net_interface->tcpPostbox().Clear();
        YxGlobals::netLobby->ForgetCancels();
        YxGlobals::netLobby->RequestLeaveGameRoom();
        co_await engine::Seconds(1);
        HideSpinner();
    }
    BasicPopupUI::PopupInfo info;
    info.mainText = "Msg_Matchmaking_QueueAgain";
    info.buttonResponseCallback = [again = engine::Callback<>(this, &LeagueModeMenuUI::QueueAgain)](
                                      PopupUI::ButtonReponse) { again(); };
    m_QueueAgainPopup = YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info));
}
}    // namespace game
