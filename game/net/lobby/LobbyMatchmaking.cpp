// Matchmaking, from the search for opponents to a room with six drivers.
#include "game/context/YxPlayerManager.h"
#include "game/core/YxRealTime.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/login/YxLogin.h"
#include "game/net/socket/WireLog.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/player/YxUserInfo.h"
#include "game/wire/Results.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Matching.h"

namespace game
{
using namespace YxNetwork;

namespace
{
constexpr int MaxConnectAttempts = 3;
constexpr float SecondsBeforeConnect = 1;
constexpr int MaxListsWithoutRoom = 4;
constexpr int MaxPlayerChecks = 7;

void ReportLeaguePlay(bool isSpeedMode)
{
    using enum eLogIndex;
    LogManager& analytics = LogManager::Get();
    const YxInventory& inventory = YxInventory::Get();
    analytics.SendLog(isSpeedMode ? LEAGUE_SPEED_PLAY : LEAGUE_ITEM_PLAY);
    analytics.SendLog(isSpeedMode ? LEAGUE_SPEED_VEHICLE : LEAGUE_ITEM_VEHICLE,
                      std::to_string(inventory.GetEquippedVehicleParts()[0]));
    if (const auto character = inventory.GetEquippedCharacterItem())
        analytics.SendLog(isSpeedMode ? LEAGUE_SPEED_CHARACTER : LEAGUE_ITEM_CHARACTER,
                          std::to_string(character->ItemDataIndex()));
}

// A missing room info or member list counts as not being the host. The player then waits for the
// room to be listed instead of creating it.
bool IsOwnAccountHost(const TRVNetwork::Room::Parameter::MatchingComplete::RoomCreateInfo* info)
{
    if (info && info->Members())
        for (const auto* const member : *info->Members())
            if (member->IsHost() && member->Uuid() == YxUserInfo::Get().Account().AccountUID())
                return true;
    return false;
}
}    // namespace

// --- the queue ---

void YxNetworkLobby::RequestStartMatchmaking(eGameMode mode)
{
    namespace Start = TRVNetwork::Room::Parameter::MatchingStart;
    // Set before sending, because OnResponseStartMatchMaking only moves a room on from this
    // status. Without a room, the request is still sent.
    if (YxRoomData* const room = YxPlayerManager::ActiveRoom())
        room->SetCurrentStatus(YxRoomData::Status::MatchmakingRequested);
    ReportLeaguePlay(mode == eGameMode::SPEED);

    TableBuilder request;
    // At most one of the two flags is true; for any mode other than SPEED and ITEMTEAM, both are
    // false.
    const auto attribute =
        Start::CreateAttribute(request, mode == eGameMode::SPEED, mode == eGameMode::ITEMTEAM);
    YxGlobals::net_interface->SendPacket_ReqStartMatchmaking(
        request.Finish(Start::CreateRequest(request, attribute)));
}

void YxNetworkLobby::OnResponseStartMatchMaking()
{
    // If the player has cancelled before this answer arrives, the status must stay
    // MatchmakingCancelled, or a late match would be accepted. The listeners are called in either
    // case.
    if (YxRoomData* const room = YxPlayerManager::ActiveRoom();
        room && room->CurrentStatus() == YxRoomData::Status::MatchmakingRequested)
        room->SetCurrentStatus(YxRoomData::Status::MatchmakingQueued);
    OnResponseStartMatchmakingListeners();
}

// A match may already be on its way from the server. The status set here makes
// OnReceiveMatchmakingComplete ignore it.
void YxNetworkLobby::RequestCancelMatchmaking()
{
    StopMatchmakingRoutines();
    if (YxRoomData* const room = YxPlayerManager::ActiveRoom())
        room->SetCurrentStatus(YxRoomData::Status::MatchmakingCancelled);
    YxGlobals::net_interface->SendPacket_ReqCancelLeagueMatchmaking();
}

// False without a room, so callers that need a room must check for null themselves.
static bool HasCancelled(const YxRoomData* room)
{
    return room && room->CurrentStatus() == YxRoomData::Status::MatchmakingCancelled;
}

// Ignores the response if another search has started in the meantime.
void YxNetworkLobby::OnResponseCancelMatchmaking()
{
    if (HasCancelled(YxPlayerManager::ActiveRoom()))
        OnResponseCancelMatchmakingListeners();
}

// Goes further than a cancelled search: it also stops a move to another server. Clearing
// IsLoginFromLobby keeps a later sign-in answer from being taken for the one that the move was
// waiting for.
void YxNetworkLobby::ResetServerState()
{
    StopMatchmakingRoutines();
    m_ServerMoveRoutine.Stop();
    IsUdpConnected = IsLoginFromLobby = false;
}

void YxNetworkLobby::StopMatchmakingRoutines()
{
    Stop(&YxNetworkLobby::OnReceiveMatchmakingCompleteRequestRoutine);
    Stop(&YxNetworkLobby::WaitJoinRoomPlayer);
    // Waiting for the room list is a registered listener, not a routine, so it has to be ended
    // separately.
    StopLookingForRoom();
}

// --- the match ---

void YxNetworkLobby::OnReceiveMatchmakingComplete(ByteView body)
{
    const VerifiedTable<TRVNetwork::Room::Parameter::MatchingComplete::Request> result{body};
    const auto* const attribute = result ? result->MatchingAttribute() : nullptr;
    // At least one seat must be left for a human. With six seats, a match with five bots is
    // accepted and one with six is dropped. A match without an attribute passes.
    if (!result || (attribute && attribute->BotCount() >= YxRoomData::s_MaxPlayerCount))
        return LogDropped("a match");
    YxLog::Nor("Stop Coroutine: OnReceiveMatchmakingComplete");
    // A new match replaces an earlier one that is still being entered, so two routines never try
    // to enter rooms side by side.
    StopMatchmakingRoutines();
    YxLog::Nor("Start Coroutine: OnReceiveMatchmakingComplete");
    YxLog::Nor("Start  OnReceiveMatchmakingComplete");
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room || HasCancelled(room))    // the player has cancelled the search or left
        return;
    // Values above EMatchmakingSuccess are failures, and only the wrong version is told apart from
    // the others.
    if (const EMatchmakingResult outcome{result->MatchingResult()};
        outcome > EMatchmakingResult::EMatchmakingSuccess)
        return OnMatchmakingFailed(*room, outcome == EMatchmakingResult::EMatchmakingWrongVersion);

    room->SetCurrentStatus(YxRoomData::Status::MatchmakingSuccess);
    LogManager::Get().SendLog(room->CurrentGameMode() == eGameMode::SPEED
                                  ? eLogIndex::MATCHING_SUCCESS_SPEED
                                  : eLogIndex::MATCHING_SUCCESS_ITEM);
    OnReceiveMatchmakingCompleteListeners();

    // The server id is copied into a string, because the routine runs over later frames, when the
    // message behind `body` may be gone.
    Match match{.serverId = std::string(TextOf(result->GameServerId())),
                .isHost = IsOwnAccountHost(result->RoomCreateInfo())};
    if (attribute)
    {
        match.group = attribute->MatchingGroup();
        match.number = attribute->MatchingNumber();
        match.botCount = attribute->BotCount();
    }
    Start(&YxNetworkLobby::OnReceiveMatchmakingCompleteRequestRoutine, std::move(match));
}

// With a wrong version, the cancel listeners end the search at once and closing the message does
// nothing more. For other failures, the error listeners wait until the player closes the message.
void YxNetworkLobby::OnMatchmakingFailed(YxRoomData& room, bool isWrongVersion)
{
    room.SetCurrentStatus(YxRoomData::Status::MatchmakingFailed);
    LogManager::Get().SendLog(room.CurrentGameMode() == eGameMode::SPEED
                                  ? eLogIndex::MATCHING_FAILED_SPEED
                                  : eLogIndex::MATCHING_FAILED_ITEM);
    if (isWrongVersion)
    {
        OnResponseCancelMatchmakingListeners();
        return m_Callbacks->ShowLobbyMessage("Msg_MatchmakingFailed_WrongVersion", [] {});
    }
    m_Callbacks->ShowLobbyMessage(
        "Msg_MatchmakingFailed_Default",
        [lobby = engine::Handle<YxNetworkLobby>(this)]
        {
            // Do nothing if another search has started before the player closed the message.
            const YxRoomData* const activeRoom = YxPlayerManager::ActiveRoom();
            if (lobby && activeRoom &&
                activeRoom->CurrentStatus() == YxRoomData::Status::MatchmakingFailed)
                lobby->OnReceiveMatchmakingErrorListeners();
        });
}

engine::Routine YxNetworkLobby::OnReceiveMatchmakingCompleteRequestRoutine(Match match)
{
    std::optional<NWorkingServer>& current = YxShareData::CurrentWorkingServer;
    YxLog::Nor("req matcing ", match.serverId);
    YxLog::Nor("current ", current ? current->server_id : "");
    // Having no current server counts as being on a different one, so this case also starts a
    // move.
    if (!current || current->server_id != match.serverId)
    {
        const NWorkingServer* const server = YxShareData::TryGetWorkingServer(match.serverId);
        if (!server)
        {
            YxLog::War("OnReceiveMatchmakingCompleteRequestCoroutine: No working server");
            OnReceiveMatchmakingErrorListeners();
            co_return;
        }
        current = *server;
        // Two moves would both reconnect the same game server connection, so the old one must stop
        // before the next starts.
        m_ServerMoveRoutine.Stop();
        m_ServerMoveRoutine = Start(&YxNetworkLobby::MoveToWorkingServer);
    }
    // A move can be running even if the server matches. If a match on server A is cancelled during
    // the move, the move goes on; a second match on A then finds A as the current server, starts
    // nothing, and waits here for the first move.
    if (m_ServerMoveRoutine.IsRunning())
    {
        while (m_ServerMoveRoutine.IsRunning())
            co_await engine::NextFrame();
        // The failed move has already declared the connection lost, so this routine ends without a
        // second message. The flag is only looked at after a move.
        if (!IsUdpConnected)
            co_return;
    }
    EnterMatchedRoom(match);
}

// --- the move to another server ---

// Keeps running when the search is cancelled: stopped halfway, it would leave the player without a
// server.
engine::Routine YxNetworkLobby::MoveToWorkingServer()
{
    // Cleared first, so that the old relay connection can't be mistaken for the new one.
    IsUdpConnected = false;
    YxGlobals::net_interface->DisconnectTCP(YxNetworkInterface::CONNECTION_TYPE::Game_Server);
    YxGlobals::net_interface->StopUDP();
    m_Login->SetGameServerAddress();
    co_await SignInAndSetUpUdp();
    // SignInAndSetUpUdp just returns when something fails. This one check covers a failed
    // connection, a refused sign-in, a relay that didn't start, and a timeout.
    if (!IsUdpConnected)
        YxGlobals::net_interface->DeclareConnectionLost();
}

engine::Routine YxNetworkLobby::SignInAndSetUpUdp()
{
    bool isConnected = false;
    for (int attempts = 0; attempts < MaxConnectAttempts && !isConnected; ++attempts)
    {
        YxLog::Nor("connecting game server ", attempts);
        // The pause comes before every attempt, including the first, so three failed attempts take
        // at least three seconds.
        co_await engine::RealSeconds(SecondsBeforeConnect);
        co_await m_Login->ConnectGameServer();
        isConnected =
            YxGlobals::net_interface->IsConnected(YxNetworkInterface::CONNECTION_TYPE::Game_Server);
    }
    if (!isConnected)
    {
        YxLog::War("OnReceiveMatchmakingCompleteRequestCoroutine: Server reconnect failed");
        co_return;
    }

    // ConnectGameServer has already requested the sign-in. IsLoginFromLobby routes the answer to
    // LoginComplete.
    IsLoginFromLobby = true;
    // Reset so that a sign-in without an answer counts as failed once the wait times out.
    IsLoginSuccess = false;
    // Waits for the flag to become false, which LoginComplete does for success and failure alike.
    // IsLoginSuccess tells the two apart.
    co_await WaitForServer(&YxNetworkLobby::IsLoginFromLobby, false);
    if (!IsLoginSuccess)
    {
        YxLog::Nor("ReLogin failed");
        co_return;
    }

    YxLog::Nor("*******Start re UDP*******");
    if (!YxGlobals::net_interface->StartUDP(m_Login->Settings().relay_port))
    {
        YxLog::Nor("udp start failed");
        co_return;
    }
    // The outcome isn't checked here, since MoveToWorkingServer reads IsUdpConnected itself.
    co_await WaitForServer(&YxNetworkLobby::IsUdpConnected, true);
}

// Ends on the awaited value or on the timeout without saying which, so the caller must look at the
// flags. Each call has its own time limit: with move_seconds at 10, the sign-in and the relay can
// take up to about 20 seconds together.
engine::Routine YxNetworkLobby::WaitForServer(bool YxNetworkLobby::*flag, bool awaited)
{
    for (float waited = 0; this->*flag != awaited && waited < m_Login->Settings().move_seconds;
         waited += YxRealTime::deltaTime())
        co_await engine::NextFrame();
}

// Clearing IsLoginFromLobby ends the wait in SignInAndSetUpUdp, which then reads IsLoginSuccess.
// Both must therefore be set in the same call.
void YxNetworkLobby::LoginComplete(bool success)
{
    IsLoginFromLobby = false;
    IsLoginSuccess = success;
}

// --- the match's room ---

void YxNetworkLobby::EnterMatchedRoom(const Match& match)
{
    // Fetched again, because the move to another server may have taken many frames and the room
    // may be gone.
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room)
        return;
    room->SetBotPlayerCount(match.botCount);
    room->SetMatchRoomNumber(match.number);
    // Only the host creates the room. The others check each room list that arrives until the match
    // number appears in it.
    if (!match.isHost)
        return OnGameRoomListNTListeners.Add({this, &YxNetworkLobby::CheckAvailableRoomList});

    room->SetCurrentStatus(YxRoomData::Status::RequestCreateRoom);
    RequestCreateGameRoom(match.group, match.number, match.botCount);
    YxLog::War("OnReceiveMatchmakingCompleteRequestCoroutine: Request Create GameRoom");
}

void YxNetworkLobby::CheckAvailableRoomList()
{
    YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room)
        return StopLookingForRoom();

    const auto listed = YxShareData::roomList.find(uint16_t(room->MatchRoomNumber()));
    if (listed != YxShareData::roomList.end())
    {
        // Stops listening before the join request, so that the next list doesn't trigger a second
        // one.
        StopLookingForRoom();
        room->SetCurrentStatus(YxRoomData::Status::RequestJoinRoom);
        RequestJoinGameRoom(listed->second);
        YxLog::War("OnReceiveMatchmakingCompleteRequestCoroutine: Request Join GameRoom");
    }
    else if (++m_RoomlistRefreshCount == MaxListsWithoutRoom)
    {
        // The first three lists without the room are let pass, and the fourth ends the search with
        // an error.
        StopLookingForRoom();
        OnReceiveMatchmakingErrorListeners();
    }
}

// Also resets the count, so that the next match gets its full four lists. It is called even when
// no listener was added.
void YxNetworkLobby::StopLookingForRoom()
{
    m_RoomlistRefreshCount = 0;
    OnGameRoomListNTListeners.Remove({this, &YxNetworkLobby::CheckAvailableRoomList});
}

engine::Routine YxNetworkLobby::WaitJoinRoomPlayer()
{
    const YxRoomData* const before = YxPlayerManager::ActiveRoom();
    // Keeps the number rather than the pointer, because the room can be replaced during the waits.
    // A different number later means that the player has moved on.
    const uint64_t roomNumber = before ? before->ServerRoomNumber() : 0;
    for (int checks = 0;; ++checks)
    {
        YxRoomData* const room = YxPlayerManager::ActiveRoom();
        if (!room || room->ServerRoomNumber() != roomNumber)    // the player has left the room
            co_return;
        const int emptySeats = YxRoomData::s_MaxPlayerCount - room->PlayerCount();
        if (emptySeats == 0)
            co_return;
        // With six seats and two planned bots, bots are requested as soon as four players are in.
        // If players are still missing at the last check, bots take all the empty seats.
        if (emptySeats == room->BotPlayerCount() || checks == MaxPlayerChecks)
            co_return RequestBots(*room, emptySeats);
        // Seven waits lie between the eight checks. With players_seconds at 14, the room is
        // checked every 2 seconds, and the last check comes after 14.
        co_await engine::RealSeconds(m_Login->Settings().players_seconds / MaxPlayerChecks);
    }
}

void YxNetworkLobby::RequestBots(YxRoomData& room, int count)
{
    // Replaces the planned number with the actual one: if two bots were planned but one more
    // player is missing, it becomes three.
    room.SetBotPlayerCount(count);
    m_Login->m_LoadData->RequestAIPlayerList(room.CurrentGameMode(), count, room.MatchRoomNumber());
}
}    // namespace game
