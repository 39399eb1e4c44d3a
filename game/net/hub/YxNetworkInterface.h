// The hub: all that goes to the game server and its UDP relay, and all that comes from them. It
// lives as long as the application, as YxGlobals::net_interface.
//
//     sockets' threads -> postbox -> what is due a frame -> sign-in, lobby, or the race's event bus
//
// Apart from the reading threads, everything happens on the main thread, every send included
// but the answer to a ping: that measures the line, and not how long a frame takes. The steps stand
// in a file for each topic: this one's own (connections), HubDispatch, HubRequests and HubRelay.
#pragma once

#include "engine/base/Callback.h"
#include "engine/object/Component.h"
#include "game/core/logs/eLogIndex.h"
#include "game/net/socket/Postbox.h"
#include "game/net/socket/TCPClientSocket.h"
#include "game/net/socket/UDPRelaySocket.h"

#include <deque>
#include <map>

namespace game
{
class YxLogin;

class YxNetworkInterface : public engine::Component
{
    COMPONENT(YxNetworkInterface, engine::Component)

public:
    using Packet = YxNetwork::Packet;

    DESCRIBED_NESTED_ENUM(CONNECTION_TYPE, Switch_Server, Game_Server)

    struct Connector
    {
        CONNECTION_TYPE type = CONNECTION_TYPE::Game_Server;
        std::string address;
        int32_t port = 0;
    };

    void Initialize(YxLogin& login);

    // --- connections ---
    std::vector<Connector> array_connector;
    void InitializeConnection();    // forgets all but those
    void SetTCPConnectionInfo(const Connector& info);
    bool ConnectTCP(CONNECTION_TYPE type);    // may hold up the frame for five seconds
    engine::Routine ConnectMeanwhile(CONNECTION_TYPE type);    // doesn't; then ask IsConnected
    bool IsConnected(CONNECTION_TYPE type);
    void DisconnectTCP(CONNECTION_TYPE type);
    void CloseAll();
    bool CheckSocketConnect(CONNECTION_TYPE type);    // connects anew; true if that has failed

    bool m_ConnectStatus = false;    // without it all messages wait, and no loss is noticed
    YxNetwork::Postbox<Packet>& tcpPostbox() { return postbox; }

    // --- a lost connection ---
    // Looks that have found it closed. From six on the player is told, once.
    std::atomic<uint8_t> m_DisconnectCheck = 0;
    bool IsClosed() const { return m_DisconnectCheck > 0; }
    bool m_IsCheckOnce = false;    // he has been told
    void GiveUpConnection();       // tells him in the next frame
    void ShowNetworkDisconnectPopup();
    engine::CallbackList<> OnNetworkDisconnectListeners;          // at its OK
    engine::CallbackList<CONNECTION_TYPE> delegate_disconnect;    // a read or a write has failed

    // --- what has come. The race hears of it on the event bus, with the table's bytes, unread ---
    void ProcessTCP(const Packet& message);
    int64_t m_lReSendPing = 0;    // the last round trip that the server has told, milliseconds
    // Seconds by which what the server has written at that time of its clock comes later now than
    // the quickest of the latest pings.
    float DelayOf(uint64_t serverTime) const;
    void InternetAvailable() { m_LongLatencyCount = 0; }

    // --- sending, at once. False if it didn't go out, as without a connection ---
    bool SendPacket(const Packet& packet);
    bool SendPacketTCP(CONNECTION_TYPE type, const Packet& packet);    // of whatever kind

    // The send lock, and no lock between threads, is set while an answer is awaited. The answer
    // clears it, as does any command of the server, and a new connection.
    bool AwaitsAnswer() const { return m_lock; }
    void Unlock() { m_lock = false; }
    engine::Routine CorForceUnlock();    // the same, by name

    // These are dropped while it is set, and clear it: a second tap must not count.
    bool SendPacket_GameLogin(Bytes flatData);
    bool SendPacket_ReqCreateRoom(Bytes flatData);
    bool SendPacket_ReqJoinGameRoom(Bytes flatData);
    bool SendPacket_ReqMasterStart();
    bool SendPacket_RequestHostChange();
    bool SendPacket_ReqCompleteLoading();
    bool SendPacket_ReqStartPlaying();
    bool SendPacket_ReqKickmeatRoom();

    // These overtake it, and set it: the player has thought better of what he asked before, or no
    // answer to that may come.
    bool SendPacket_ReqSetupUDP(Bytes flatData);
    bool SendPacket_ReqStartMatchmaking(Bytes flatData);
    bool SendPacket_ReqCancelLeagueMatchmaking();
    bool SendPacket_ReqQuickJoinRoom(Bytes flatData);
    bool SendPacket_ReqChangeEquipment(Bytes flatData);
    bool SendPacket_ReqUserReady(Bytes flatData);
    bool SendPacket_ReqLeaveRoom();
    bool SendPacket_ReqCreateTimeAttackMode();
    bool SendPacket_ReqTimeAttackCommandStart(Bytes flatData);
    bool SendPacket_ReqLeaveTimeAttackMode();
    bool SendPacket_ReqTimeAttackCommandPlayingNow();
    bool SendPacket_ReqTimeAttackCommandUpdateLapCount();
    bool SendPacket_ReqTimeAttackCommandFinish(Bytes flatData);

    // These leave it alone.
    void SendPacket_GameLogout();
    void SendPacket_GameRoomListAK();
    void SendPacket_GameLobbyRoomNextView();
    void SendPacket_ReqGameResult(Bytes flatData);
    void SendPacket_ReqKickOtherUserAtRoom(Bytes flatData);
    void SendPacket_ChangeUDPPort(Bytes flatData);
    void SendPacket_ReqGameServerList(YxNetwork::EPacket protocol_id);    // to the switch server

    // --- the relay ---
    // Starts anew with the relay of the working server, and asks it for this device's address.
    bool StartUDP(int32_t port);
    void StopUDP();
    void SendUDP_Game_fb() const;    // for the developers' test: it only writes a line
    bool IsConnectionUDP() const { return m_ConnectionUDP != nullptr; }    // it was ever started
    void SendUDP(YxNetwork::EUDPPacket code, Bytes body = {});    // nothing while it is stopped

    // This device as the relay sees it.
    std::string m_UDPServerIp;
    int32_t m_UDPPort = 0;

    // Get another player's car: a UDP.SyncData.Response, unread.
    engine::CallbackList<const Bytes&> OnRelayedStateListeners;

protected:
    void OnCreate() override;
    void Frame(float seconds) override;
    void OnQuit() override;
    void OnDestroy() override;

private:
    struct TCPConnection
    {
        explicit TCPConnection(Connector to) : type(to.type), connector(std::move(to)) {}

        const CONNECTION_TYPE type;
        Connector connector;    // for the main thread alone
        std::atomic<bool> connected = false;
        std::atomic<bool> hasBroken = false;    // and nobody has been told
        YxNetwork::TCPClientSocket socket;
        std::optional<YxNetwork::SocketThread> Socket_Thread;    // last: it ends before the socket
    };

    struct ConnectionUDP
    {
        YxNetwork::UDPRelaySocket m_SocketObject;
        std::atomic<bool> m_Started = false;
        bool isAnswered = false;
    };

    // --- connections; the last three run on their socket's thread ---
    TCPConnection* FindConnection(CONNECTION_TYPE type);
    bool Take(CONNECTION_TYPE type, YxNetwork::ConnectAttempt attempt);
    void SocketThreadStart(TCPConnection& connection);
    void CheckQueue();
    void ReadWhileHealthy(TCPConnection& connection, const YxNetwork::SocketThread& thread);
    YxNetwork::ClientSocketCodes ProcessSocketcode(TCPConnection& connection);
    void AnswerPing(TCPConnection& connection, ByteView body);

    // --- HubDispatch.cpp ---
    void ProcessRoomCommand(const Packet& message);
    void ProcessTimeAttackCommand(const Packet& message);
    void OnLeaveGameAk();
    void OnPing(ByteView body);
    engine::Routine RememberPingAge(uint64_t serverTime);
    void InternetIsNotAvailable();

    // --- HubRequests.cpp ---
    bool m_lock = false;
    bool WasLocked(std::string_view complaint);
    bool SendAndLock(const Packet& request, std::optional<eLogIndex> event = std::nullopt);
    bool SendUnlessLocked(std::string_view builder, const Packet& request,
                          std::optional<eLogIndex> event = std::nullopt);

    // --- HubRelay.cpp ---
    void ReceiveUDP(ConnectionUDP& connection, const YxNetwork::SocketThread& thread);
    void CheckUDPQueue();
    void ProcessPacketUDP(const YxNetwork::Datagram& datagram);
    void OnRelayConnectAk(ByteView body);
    void OnRelayPingAk();
    engine::Routine CoroutineUDPConnecttionReq();
    engine::Routine CoroutineUDPPing();

    engine::Handle<YxLogin> m_Login;
    YxNetwork::Postbox<Packet> postbox;
    std::string m_prevEPacket = "empty";    // the request that has last set the lock
    int32_t m_LongLatencyCount = 0;         // in a row
    std::deque<double> m_PingAges;

    static constexpr char LostOnTheWay[] = "Msg_UnstableNetwork";
    // What the player is told of a lost connection. The server's own word for it is told at once.
    std::string m_WhyLost = LostOnTheWay;

    std::unique_ptr<ConnectionUDP> m_ConnectionUDP;
    YxNetwork::Postbox<YxNetwork::Datagram> postboxUDP;
    bool m_delayCount = false;    // the relay has answered a ping

    // Last, so that they end before what they work on.
    std::map<CONNECTION_TYPE, TCPConnection> dictionary_connection;
    std::optional<YxNetwork::SocketThread> UdpSocket_Thread;
};
}    // namespace game
