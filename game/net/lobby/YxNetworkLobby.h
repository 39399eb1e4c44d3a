// Finding opponents, rooms, and the way into a time attack. It lives as long as the application, as
// YxGlobals::netLobby, and keeps the player manager's room as the game server tells.
//
//     YxGlobals::PlayerM->CreateGameRoom(mode).OnGameRoomFullListener.Add({this, &Menu::OnFull});
//     YxGlobals::netLobby->RequestStartMatchmaking(mode);
//
// From there it goes on alone: to the match's server if that is another, the host creates the room,
// the others join it, and computer drivers take the seats that stay empty. The menu sends
// SendReadyStatus, and the server's start changes the scene.
//
// A request is dropped while the hub's send lock is set, a notice that can't be read after one
// line. The steps stand in two files: this one's own (rooms, time attack) and LobbyMatchmaking.
#pragma once

#include "engine/base/Callback.h"
#include "engine/object/Component.h"
#include "game/context/GameMode.h"
#include "game/net/lobby/RoomNeighbours.h"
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
    void Initialize(YxLogin& login, std::shared_ptr<RoomNeighbours> neighbours);

    // The server knows this device's UDP address. Start no race and no time attack before.
    bool IsUdpConnected = false;

    // --- matchmaking, for the room that the player manager has just made ---
    void RequestStartMatchmaking(eGameMode mode);
    void RequestCancelMatchmaking();    // from now on no match leads into a room
    void StopMatchmakingRoutines();     // a move to another server runs on
    void ForgetGameServer();            // ends that, too
    engine::CallbackList<> OnResponseStartMatchmakingListeners;
    engine::CallbackList<> OnResponseCancelMatchmakingListeners;
    engine::CallbackList<> OnReceiveMatchmakingCompleteListeners;    // there are opponents
    engine::CallbackList<> OnReceiveMatchmakingErrorListeners;       // make a new room, ask again

    // --- into a room, and out ---
    void RequestQuickJoin(eGameMode mode);
    void RequestCreateGameRoom(uint8_t matchingGroup, uint16_t matchingNumber, uint8_t botCount);
    void RequestJoinGameRoom(const ListedRoom& info);
    void RequestLeaveGameRoom();    // at once, whatever answer is still awaited
    engine::CallbackList<> OnGameRoomListNTListeners;    // YxShareData::roomList is new
    // True in a room that expects no computer drivers; false if none could be created.
    engine::CallbackList<bool> OnResponseCreateOrJoinGameRoomListeners;
    engine::CallbackList<> OnLeaveRoomCompleteListeners;

    // --- in a room. Listeners get slots, which count from 0 ---
    void SendReadyStatus(bool isReady);
    void SendStart();
    engine::Routine CorAllUserReadyStatus();    // sends it after five seconds
    void ChangeEquipment(uint16_t bodyID, uint16_t spoilerID, uint16_t wheelID,
                         uint16_t characterID);
    engine::CallbackList<const YxRoomPlayer&> OnNotifyJoinGameRoomListeners;
    engine::CallbackList<int> OnNotifyLeaveGameRoomListeners;    // a computer driver has it now
    engine::CallbackList<int> OnNotifyUserReadyListeners;
    engine::CallbackList<> OnNotifyRoomHostChangeListeners;
    engine::CallbackList<> OnNotifyEquipItemInRoomListeners;

    // --- time attack ---
    void RequestCreateTimeAttackMode();
    void RequestTimeAttackModeStart(int32_t trackID);
    void RequestLeaveTimeAttackMode();
    engine::CallbackList<>
        OnResponseCreateTimeAttackModeListeners;    // called once, then forgotten
    engine::CallbackList<> OnResponseTimeAttackModeStartListeners;
    engine::CallbackList<> OnResponseLeaveTimeAttackModeListeners;
    engine::CallbackList<int32_t> OnTimeAttackRankingInitListeners;    // the web has ranked a track

    // --- for the hub and the sign-in ---
    bool IsLoginFromLobby = false;    // the next answer to a sign-in belongs to a move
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
    // What the server has found.
    struct Match
    {
        std::string serverId;
        uint8_t group = 0;
        uint16_t number = 0;
        uint8_t botCount = 0;
        bool isHost = false;    // this player is to create the room
    };

    void OnRoomEntered(YxRoomData& room);
    void RecountBotsOnceFull();
    void OnAIPlayerList(bool areSeated) { RecountBotsOnceFull(); }
    void OnUTimeAttackRankingInit(int32_t track) { OnTimeAttackRankingInitListeners(track); }

    // --- LobbyMatchmaking.cpp ---
    // With the wrong version the search is over; else it may go on.
    void OnMatchmakingFailed(YxRoomData& room, bool isWrongVersion);
    engine::Routine OnReceiveMatchmakingCompleteRequestRoutine(Match match);
    engine::Routine MoveToWorkingServer();
    engine::Routine SignInAndSetUpUdp();
    engine::Routine WaitForServer(bool YxNetworkLobby::*flag, bool awaited);    // or too long
    void EnterMatchedRoom(const Match& match);
    void CheckAvailableRoomList();
    void StopLookingForRoom();
    engine::Routine WaitJoinRoomPlayer();
    void RequestBots(YxRoomData& room, int count);

    engine::Handle<YxLogin> m_Login;
    std::shared_ptr<RoomNeighbours> m_Neighbours;
    engine::RoutineHandle m_Move;
    bool IsLoginSuccess = false;
    int m_RoomlistRefreshCount = 0;    // lists without the matched room
};
}    // namespace game
