// Handles matchmaking and rooms, and starts time attacks. It lives as long as the application, as
// YxGlobals::netLobby, and keeps the player manager's room in sync with the game server.
//
//     YxGlobals::PlayerM->CreateGameRoom(mode).OnGameRoomFullListener.Add({this, &Menu::OnFull});
//     YxGlobals::netLobby->RequestStartMatchmaking(mode);
//
// Then the client moves to the match's server if necessary, the host creates the room, the others
// join it, and computer drivers take the empty seats. The menu calls SendReadyStatus, and the
// server's start message changes the scene.
//
// While the hub's send lock is set, RequestCreateGameRoom, RequestJoinGameRoom and SendStart only
// clear the lock. Unreadable notices are logged and dropped. Matchmaking is in
// LobbyMatchmaking.cpp, everything else in YxNetworkLobby.cpp.
#pragma once

#include "engine/base/Callback.h"
#include "engine/object/Component.h"
#include "game/context/GameMode.h"
#include "game/net/lobby/RoomCallbacks.h"
#include "game/protocol/ciphers/Bytes.h"

namespace game
{
struct ListedRoom;
class YxLogin;
class YxRoomData;
struct YxRoomPlayer;

class YxNetworkLobby : public engine::Component
{
    COMPONENT(YxNetworkLobby, engine::Component)

public:
    void Initialize(YxLogin& login, std::shared_ptr<RoomCallbacks> callbacks);

    // True once the server knows this device's UDP address. Don't start a race or time attack
    // earlier.
    bool IsUdpConnected = false;

    // --- matchmaking, for the room that the player manager has just created ---
    void RequestStartMatchmaking(eGameMode mode);
    void RequestCancelMatchmaking();    // matches found later are ignored
    void StopMatchmakingRoutines();     // doesn't stop a move to another server
    void ResetServerState();            // stops matchmaking and any move to another server
    engine::CallbackList<> OnResponseStartMatchmakingListeners;
    engine::CallbackList<> OnResponseCancelMatchmakingListeners;
    // Called when opponents have been found.
    engine::CallbackList<> OnReceiveMatchmakingCompleteListeners;
    // Called when matchmaking has failed. Listeners should create a new room and retry.
    engine::CallbackList<> OnReceiveMatchmakingErrorListeners;

    // --- entering and leaving a room ---
    void RequestQuickJoin(eGameMode mode);
    void RequestCreateGameRoom(uint8_t matchingGroup, uint16_t matchingNumber, uint8_t botCount);
    void RequestJoinGameRoom(const ListedRoom& info);
    void RequestLeaveGameRoom();    // sent even while another answer is awaited
    engine::CallbackList<> OnGameRoomListNTListeners;    // called after an update of roomList
    // Called with true after entering a room, but not if computer drivers are expected there.
    // Called with false if no room could be created.
    engine::CallbackList<bool> OnResponseCreateOrJoinGameRoomListeners;
    engine::CallbackList<> OnLeaveRoomCompleteListeners;

    // --- in a room. Listeners get slots, which start at 0 ---
    void SendReadyStatus(bool isReady);
    void SendStart();
    engine::Routine CorAllUserReadyStatus();    // calls SendStart after five seconds
    void ChangeEquipment(uint16_t bodyID, uint16_t spoilerID, uint16_t wheelID,
                         uint16_t characterID);
    engine::CallbackList<const YxRoomPlayer&> OnNotifyJoinGameRoomListeners;
    // Called when a player has left. A computer driver takes over the slot.
    engine::CallbackList<int> OnNotifyLeaveGameRoomListeners;
    engine::CallbackList<int> OnNotifyUserReadyListeners;
    engine::CallbackList<> OnNotifyRoomHostChangeListeners;
    engine::CallbackList<> OnNotifyEquipItemInRoomListeners;

    // --- time attack ---
    void RequestCreateTimeAttackMode();
    void RequestTimeAttackModeStart(int32_t trackID);
    void RequestLeaveTimeAttackMode();
    engine::CallbackList<> OnResponseCreateTimeAttackModeListeners;    // called once, then removed
    engine::CallbackList<> OnResponseTimeAttackModeStartListeners;
    engine::CallbackList<> OnResponseLeaveTimeAttackModeListeners;
    // Forwards OnUTimeAttackRankingInit of the web client.
    engine::CallbackList<int32_t> OnTimeAttackRankingInitListeners;

    // --- for the hub and the sign-in ---
    bool IsLoginFromLobby = false;    // the lobby is signing in to another game server
    void LoginComplete(bool success);
    void UdpSetInfo();
    void StartUdpComplete(ByteView body);

    void OnResponseStartMatchMaking();
    void OnResponseCancelMatchmaking();
    void OnReceiveMatchmakingComplete(ByteView body);
    void OnGameRoomListNT(ByteView body);

    void OnResponseQuickJoin(ByteView body);
    void OnResponseCreateGameRoom(ByteView body);
    void OnResponseJoinGameRoom(ByteView body);
    void OnResponseLeaveGameRoom();

    void OnNotifyJoinGameRoom(ByteView body);
    void OnNotifyLeaveGameRoom(ByteView body);
    void OnNotifyUserReady(ByteView body);
    void OnNotifyEquipItemInRoom(ByteView body);
    void OnRoomChangeHostNT(ByteView body);
    void OnRoomGameStartNT();

    void OnResponseCreateTimeAttackMode();
    void OnResponseTimeAttackModeStart() { OnResponseTimeAttackModeStartListeners(); }
    void OnResponseLeaveTimeAttackMode() { OnResponseLeaveTimeAttackModeListeners(); }

protected:
    void OnCreate() override;

private:
    struct Match
    {
        std::string serverId;
        uint8_t group = 0;
        uint16_t number = 0;
        uint8_t botCount = 0;
        bool isHost = false;    // this player creates the room
    };

    void OnRoomEntered(YxRoomData& room);
    void RecountBotsOnceFull();
    void OnAIPlayerList(bool isRoomFull) { RecountBotsOnceFull(); }
    void OnUTimeAttackRankingInit(int32_t track) { OnTimeAttackRankingInitListeners(track); }

    // --- LobbyMatchmaking.cpp ---
    // With the wrong client version, the search ends. After other failures, the search restarts
    // when the player closes the message.
    void OnMatchmakingFailed(YxRoomData& room, bool isWrongVersion);
    engine::Routine OnReceiveMatchmakingCompleteRequestRoutine(Match match);
    engine::Routine MoveToWorkingServer();
    engine::Routine SignInAndSetUpUdp();
    // Waits until the flag has the awaited value, or until the timeout.
    engine::Routine WaitForServer(bool YxNetworkLobby::*flag, bool awaited);
    void EnterMatchedRoom(const Match& match);
    void CheckAvailableRoomList();
    void StopLookingForRoom();
    engine::Routine WaitJoinRoomPlayer();
    void RequestBots(YxRoomData& room, int count);

    engine::Handle<YxLogin> m_Login;
    std::shared_ptr<RoomCallbacks> m_Callbacks;
    engine::RoutineHandle m_ServerMoveRoutine;
    bool IsLoginSuccess = false;
    int m_RoomlistRefreshCount = 0;    // room lists received without the matched room
};
}    // namespace game
