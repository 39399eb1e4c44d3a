// The hub: all traffic with the game server and its UDP relay goes through it. It lives as long as
// the application, as YxGlobals::net_interface.
//
//     socket threads -> queue -> main thread, a few messages per frame -> sign-in, lobby, event bus
//
// Sockets are read on their own threads, which also answer pings, so that round-trip times don't
// include the frame time. Messages are handled on the main thread. Connections are in
// YxNetworkInterface.cpp, the rest in HubDispatch, HubRequests and HubRelay.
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
    // Drops all connections, and registers those in array_connector again.
    void InitializeConnection();
    void SetTCPConnectionInfo(const Connector& info);
    bool ConnectTCP(CONNECTION_TYPE type);    // can block for five seconds
    // Doesn't block; check IsConnected afterwards.
    engine::Routine ConnectAsync(CONNECTION_TYPE type);
    bool IsConnected(CONNECTION_TYPE type);
    void DisconnectTCP(CONNECTION_TYPE type);
    void CloseAll();
    bool CheckSocketConnect(CONNECTION_TYPE type);    // reconnects; returns true if that fails

    // While false, received messages wait in the queue, and lost connections aren't reported.
    bool m_ConnectStatus = false;
    YxNetwork::Postbox<Packet>& tcpPostbox() { return postbox; }

    // --- a lost connection ---
    // How many reads found the connection closed, or 20 after DeclareConnectionLost. At six, the
    // player is notified.
    std::atomic<uint8_t> m_DisconnectCheck = 0;
    bool IsClosed() const { return m_DisconnectCheck > 0; }
    bool m_IsCheckOnce = false;    // a disconnect popup has been shown
    // Notifies the player once all received messages have been handled.
    void DeclareConnectionLost();
    void ShowNetworkDisconnectPopup();
    // Called when the player closes the popup about a lost connection.
    engine::CallbackList<> OnNetworkDisconnectListeners;
    // Called when a write fails or malformed data is received.
    engine::CallbackList<CONNECTION_TYPE> delegate_disconnect;

    // --- received messages. The race gets their raw tables through the event bus ---
    void ProcessTCP(const Packet& message);
    int64_t m_lReSendPing = 0;    // the latest round trip reported by the server, in milliseconds
    // How long a message written at `serverTime` was delayed compared with the fastest recent ping,
    // in seconds.
    float DelayOf(uint64_t serverTime) const;
    void InternetAvailable() { m_LongLatencyCount = 0; }

    // --- sending, on the calling thread. False on failure or without a connection ---
    bool SendPacket(const Packet& packet);
    // Sends to the given server. Unlike SendPacket, it doesn't check the packet type.
    bool SendPacketTCP(CONNECTION_TYPE type, const Packet& packet);

    // The send lock (not a mutex) is set while an answer is awaited. Any answer or command from the
    // game server clears it, and so does reconnecting.
    bool AwaitsAnswer() const { return m_lock; }
    void Unlock() { m_lock = false; }
    engine::Routine CorForceUnlock();    // calls Unlock; can be started by name

    // If an earlier request is still unanswered (the send lock is set), these functions send
    // nothing and clear the lock. A double tap therefore counts once, and a lost answer blocks only
    // one request.
    bool SendPacket_GameLogin(Bytes flatData);
    bool SendPacket_ReqCreateRoom(Bytes flatData);
    bool SendPacket_ReqJoinGameRoom(Bytes flatData);
    bool SendPacket_ReqMasterStart();
    bool SendPacket_RequestHostChange();
    bool SendPacket_ReqCompleteLoading();
    bool SendPacket_ReqStartPlaying();
    bool SendPacket_ReqKickmeatRoom();

    // These requests are sent even if the send lock is set, since the player may have changed their
    // mind or the previous answer may never come. They set the lock, too.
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

    // These requests neither check nor set the send lock.
    void SendPacket_GameLogout();
    void SendPacket_GameRoomListAK();
    void SendPacket_GameLobbyRoomNextView();
    void SendPacket_ReqGameResult(Bytes flatData);
    void SendPacket_ReqKickOtherUserAtRoom(Bytes flatData);
    void SendPacket_ChangeUDPPort(Bytes flatData);
    // Sent to the switch server.
    void SendPacket_ReqGameServerList(YxNetwork::EPacket protocol_id);

    // --- the relay ---
    // Restarts the connection to the current server's relay, and asks the relay for this device's
    // address.
    bool StartUDP(int32_t port);
    void StopUDP();
    void SendUDP_Game_fb() const;    // for a developer test; only logs a line
    // True once StartUDP has been called, even after StopUDP.
    bool IsConnectionUDP() const { return m_ConnectionUDP != nullptr; }
    // Does nothing without a connection to the relay.
    void SendUDP(YxNetwork::EUDPPacket code, Bytes body = {});

    // This device's address as the relay sees it. On a local network, m_UDPPort can be the socket's
    // local port instead.
    std::string m_UDPServerIp;
    int32_t m_UDPPort = 0;

    // Called with the car state of another player, as a raw UDP.SyncData.Response.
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
        Connector connector;    // only used on the main thread
        std::atomic<bool> connected = false;
        // The connection has failed, but delegate_disconnect hasn't been called yet.
        std::atomic<bool> hasFailed = false;
        YxNetwork::TCPClientSocket socket;
        // Declared last, so that the thread ends before its socket is destroyed.
        std::optional<YxNetwork::SocketThread> Socket_Thread;
    };

    struct ConnectionUDP
    {
        YxNetwork::UDPRelaySocket m_SocketObject;
        std::atomic<bool> m_Started = false;
        bool isAnswered = false;
    };

    // --- connections; the last three run on the socket's thread ---
    TCPConnection* FindConnection(CONNECTION_TYPE type);
    bool FinishConnecting(CONNECTION_TYPE type, YxNetwork::ConnectAttempt attempt);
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
    bool ClearStaleLock(std::string_view logMessage);
    bool SendAndLock(const Packet& request, std::optional<eLogIndex> event = std::nullopt);
    bool SendUnlessLocked(std::string_view functionName, const Packet& request,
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
    // Name of the previous request, logged when the send lock blocks the next one.
    std::string m_prevEPacket = "empty";
    int32_t m_LongLatencyCount = 0;    // consecutive slow pings
    std::deque<double> m_PingAges;

    static constexpr char ConnectionLostKey[] = "Msg_UnstableNetwork";
    // Text key of the next disconnect popup. A key other than ConnectionLostKey is a reason given
    // by the server, and its popup is shown at once.
    std::string m_DisconnectTextKey = ConnectionLostKey;

    std::unique_ptr<ConnectionUDP> m_ConnectionUDP;
    YxNetwork::Postbox<YxNetwork::Datagram> postboxUDP;
    bool m_delayCount = false;    // the relay has answered a ping

    // Declared last, so that the threads end before the data they use.
    std::map<CONNECTION_TYPE, TCPConnection> dictionary_connection;
    std::optional<YxNetwork::SocketThread> UdpSocket_Thread;
};
}    // namespace game
