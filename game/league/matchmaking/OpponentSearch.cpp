#include "game/league/matchmaking/OpponentSearch.h"

#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"
#include "game/league/matchmaking/MatchmakingProgressPopupUI.h"
#include "game/league/room/GameRoomMenuUI.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/login/YxLogin.h"
#include "game/session/YxApplicationMgr.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(OpponentSearch, FollowStatus, LeaveGrantedRoom, WaitOnResumed)

namespace
{
using Status = YxRoomData::Status;

// Only valid once a search has begun.
YxRoomData& GetSearchRoom()
{
    return *YxGlobals::PlayerM->GameRoomData();
}

bool IsInQueue(Status status)
{
    return status == Status::MatchmakingRequested || status == Status::MatchmakingQueued;
}

bool IsInRoom(Status status)
{
    return status == Status::ResponseRoomCreated || status == Status::ResponseRoomJoined ||
           status == Status::RoomJoinedNT;
}

bool IsJoiningRoom(Status status)
{
    return status == Status::RequestCreateRoom || status == Status::RequestJoinRoom;
}

// Timeout in seconds for this step of the search. There is none while the player waits in the
// queue, or after the search was cancelled or failed.
float TimeoutAt(Status status)
{
    const ServerSettings& settings = YxGlobals::login->Settings();
    if (status == Status::MatchmakingQueued || status == Status::MatchmakingCancelled ||
        status == Status::MatchmakingFailed)
        return engine::Until::Forever;
    if (status == Status::MatchmakingSuccess)    // the client may have to move to another server
        return ServerWait::GameServerTimeoutSeconds + 2 * settings.move_seconds;
    return ServerWait::GameServerTimeoutSeconds + (IsInRoom(status) ? settings.players_seconds : 0);
}
}    // namespace

void OpponentSearch::Begin(eGameMode mode)
{
    using Self = OpponentSearch;
    if (m_MatchmakingPopupUI)
        return;
    m_GameMode = mode;
    MatchmakingProgressPopupUI::PopupInfo info;
    info.gameMode = mode;
    info.onCancel = {this, &Self::RequestCancel};
    m_MatchmakingPopupUI = YxUIMgr::Get()->ShowPopup<MatchmakingProgressPopupUI>(std::move(info));

    YxNetworkLobby* const server = ServerWait::GameServer();
    YxApplicationMgr* const application = YxApplicationMgr::Get();
    m_Subscriptions.Add(server, &YxNetworkLobby::OnResponseCancelMatchmakingListeners,
                        {this, &Self::OnResponseCancelMatchmaking});
    m_Subscriptions.Add(server, &YxNetworkLobby::OnReceiveMatchmakingErrorListeners,
                        {this, &Self::OnResponseMatchmakingError});
    m_Subscriptions.Add(ServerWait::WebClient(), &Web::OnResponseAIPlayerListListeners,
                        {this, &Self::OnResponseAIPlayerList});
    m_Subscriptions.Add(application, &YxApplicationMgr::AppPauseListeners, {this, &Self::OnPaused});
    m_Subscriptions.Add(application, &YxApplicationMgr::AppResumeListeners,
                        {this, &Self::OnResumed});
    Queue();
}

void OpponentSearch::Queue()
{
    // Doesn't queue while the player is in another application. When they return, OnResumed shows a
    // popup that lets them queue.
    if (engine::World::Get().IsInBackground())
        return;
    wasCancelled = false;
    m_Wait.End();
    YxGlobals::PlayerM->CreateGameRoom(m_GameMode)
        .OnGameRoomFullListener.Add({this, &OpponentSearch::OnResponseGameReadyToStart});
    YxGlobals::netLobby->RequestStartMatchmaking(m_GameMode);
    Stop(&OpponentSearch::FollowStatus);
    Start(&OpponentSearch::FollowStatus);
}

engine::Routine OpponentSearch::FollowStatus()
{
    for (bool hasStatusChanged = true; hasStatusChanged;)
    {
        const Status status = GetSearchRoom().CurrentStatus();
        if (m_MatchmakingPopupUI)
            m_MatchmakingPopupUI->Show(status);
        hasStatusChanged = co_await engine::Until(
            [status] { return GetSearchRoom().CurrentStatus() != status; }, TimeoutAt(status));
    }
    YxGlobals::login->Callbacks().ShowError("Msg_CommonError_NoAnswer");
    AbortSearch();
}

void OpponentSearch::OnResponseGameReadyToStart()
{
    End();
    YxUIMgr::Get()->ShowMenu<GameRoomMenuUI>();
}

// Queues again, except while the player is away: then a popup lets them queue when they return.
void OpponentSearch::OnResponseMatchmakingError()
{
    if (!wasCancelled)
        Queue();
}

// Gives up if the computer drivers can't be added, because the room would never fill.
void OpponentSearch::OnResponseAIPlayerList(bool isRoomFull)
{
    if (!isRoomFull && IsInRoom(GetSearchRoom().CurrentStatus()))
        AbortSearch();
}

// --- ending the search early ---

void OpponentSearch::RequestCancel()
{
    if (auto* const server =
            m_Wait.ForGameServer(&YxNetworkLobby::OnResponseCancelMatchmakingListeners, {},
                                 {this, &OpponentSearch::AbortSearch}))
        server->RequestCancelMatchmaking();
}

void OpponentSearch::OnResponseCancelMatchmaking()
{
    if (!wasCancelled)
        End();
    GetSearchRoom().Reset();
}

// Also cancels on the server, which might otherwise still match the player.
void OpponentSearch::AbortSearch()
{
    const Status status = GetSearchRoom().CurrentStatus();
    YxGlobals::netLobby->StopMatchmakingRoutines();
    if (IsInRoom(status) || IsJoiningRoom(status))
        YxGlobals::netLobby->RequestLeaveGameRoom();
    else
        YxGlobals::netLobby->RequestCancelMatchmaking();
    End();
    GetSearchRoom().Reset();
}

void OpponentSearch::End()
{
    StopAllRoutines();
    m_Subscriptions.Clear();
    m_Wait.End();
    YxUIMgr::Get()->DestroyUI(std::exchange(m_QueueAgainPopup, nullptr).Get());
    YxUIMgr::Get()->DestroyUI(std::exchange(m_MatchmakingPopupUI, nullptr).Get());
}

// --- in the background ---

void OpponentSearch::OnPaused(float)
{
    if (m_Wait.IsWaiting())    // the search is already being cancelled
        return;
    wasCancelled = true;
    Stop(&OpponentSearch::FollowStatus);
    YxGlobals::netLobby->StopMatchmakingRoutines();
    GetSearchRoom().OnGameRoomFullListener.Clear();
    if (IsInQueue(GetSearchRoom().CurrentStatus()))
        RequestCancel();
    else
        Start(&OpponentSearch::LeaveGrantedRoom);
}

// Runs while the game is in the background. Leaves the room as soon as joining it has finished,
// because the race would otherwise start without the player.
engine::Routine OpponentSearch::LeaveGrantedRoom()
{
    while (IsJoiningRoom(GetSearchRoom().CurrentStatus()))
        co_await engine::NextFrame();
    if (IsInRoom(GetSearchRoom().CurrentStatus()))
    {
        YxGlobals::netLobby->RequestLeaveGameRoom();
        GetSearchRoom().Reset();
    }
}

void OpponentSearch::OnResumed(float)
{
    const bool hasPlayerCancelled = m_Wait.IsWaiting() && !wasCancelled;
    if (hasPlayerCancelled || m_QueueAgainPopup)
        return;
    Stop(&OpponentSearch::LeaveGrantedRoom);
    Stop(&OpponentSearch::WaitOnResumed);
    Start(&OpponentSearch::WaitOnResumed);
}

engine::Routine OpponentSearch::WaitOnResumed()
{
    if (IsJoiningRoom(GetSearchRoom().CurrentStatus()))
    {
        YxGlobals::netLobby->StopMatchmakingRoutines();
        YxGlobals::net_interface->tcpPostbox().Clear();
        if (auto* const server =
                m_Wait.ForGameServer(&YxNetworkLobby::OnLeaveRoomCompleteListeners, {}))
            server->RequestLeaveGameRoom();
        co_await engine::Seconds(1);
        m_Wait.End();
    }
    BasicPopupUI::PopupInfo info;
    info.mainText = "Msg_Matchmaking_QueueAgain";
    info.buttonResponseCallback = [again = engine::Callback<>(this, &OpponentSearch::Queue)](
                                      PopupUI::ButtonReponse) { again(); };
    m_QueueAgainPopup = YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info));
}
}    // namespace game
