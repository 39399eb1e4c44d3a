/*
 * Opens and closes the TCP connections, reads each on its own thread, and turns a lost connection
 * into a popup on the main thread. Initialize comes first, since it sets m_Login and registers the
 * connectors. Both ways of connecting end in FinishConnecting, which starts the reading thread;
 * that thread puts messages into postbox, and Frame takes them out through CheckQueue. Failures
 * cross between the threads as atomics: hasFailed tells Frame to call delegate_disconnect, and
 * m_DisconnectCheck tells CheckQueue to show the popup.
 */
#include "game/net/hub/YxNetworkInterface.h"

#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/net/login/YxLogin.h"
#include "game/net/socket/WireLog.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Session.h"

namespace game
{
DESCRIBE(YxNetworkInterface, RememberPingAge, CorForceUnlock, CoroutineUDPConnecttionReq,
         CoroutineUDPPing)

using namespace YxNetwork;

namespace
{
// The reads are one socket pause apart, so with one closed connection the popup is due about five
// pauses after the first closed read.
constexpr uint8_t ClosedReadsUntilPopup = 6;
// The limit keeps the 8-bit counter from wrapping round to 0, which would make IsClosed return
// false again.
constexpr uint8_t MaxClosedReads = 20;

void LogConnector(std::string_view what, const YxNetworkInterface::Connector& connector)
{
    LogWire("{0} - IP:{1} Port:{2} {3}", what, connector.address, connector.port,
            engine::EnumName(connector.type));
}
}    // namespace

void YxNetworkInterface::OnCreate()
{
    // The lobby uses this pointer without a null check, so the component must exist before the
    // first request.
    YxGlobals::net_interface = this;
}

// Must run before connecting and before m_ConnectStatus is set, because SocketThreadStart and
// Frame read their settings through m_Login.
void YxNetworkInterface::Initialize(YxLogin& login)
{
    m_Login = login;
    InitializeConnection();
}

void YxNetworkInterface::OnQuit()
{
    for (auto& [type, connection] : dictionary_connection)
    {
        // The thread ends first, so that nothing else is using the socket when its timeout
        // changes.
        connection.Socket_Thread.reset();
        connection.socket.SetTimeout({});    // the logout is sent at once or not at all
    }
    SendPacket_GameLogout();
    StopUDP();
}

void YxNetworkInterface::OnDestroy()
{
    CloseAll();
    StopUDP();
}

// --- connections ---

void YxNetworkInterface::InitializeConnection()
{
    // Destroying the entries also ends their threads. Pointers from FindConnection are invalid
    // from here on.
    dictionary_connection.clear();
    m_IsCheckOnce = false;
    m_DisconnectTextKey = ConnectionLostKey;
    for (const Connector& connector : array_connector)
        SetTCPConnectionInfo(connector);
}

void YxNetworkInterface::SetTCPConnectionInfo(const Connector& info)
{
    // try_emplace creates an entry only for a new type, and the assignment then covers both cases.
    // For an existing type the open socket is kept, and the new address counts from the next
    // connect.
    dictionary_connection.try_emplace(info.type, info).first->second.connector = info;
}

YxNetworkInterface::TCPConnection* YxNetworkInterface::FindConnection(CONNECTION_TYPE type)
{
    const auto entry = dictionary_connection.find(type);
    return entry == dictionary_connection.end() ? nullptr : &entry->second;
}

bool YxNetworkInterface::ConnectTCP(CONNECTION_TYPE type)
{
    const TCPConnection* const connection = FindConnection(type);
    return connection && FinishConnecting(type, ConnectAttempt(connection->connector.address,
                                                               connection->connector.port));
}

engine::Routine YxNetworkInterface::ConnectAsync(CONNECTION_TYPE type)
{
    const TCPConnection* const connection = FindConnection(type);
    if (!connection)
        co_return;
    ConnectAttempt attempt(connection->connector.address, connection->connector.port);
    // Polls once per frame, so that FinishConnecting receives an attempt that is already over and
    // has nothing to wait for.
    while (!attempt.IsOver())
        co_await engine::NextFrame();
    FinishConnecting(type, std::move(attempt));
}

bool YxNetworkInterface::FinishConnecting(CONNECTION_TYPE type, ConnectAttempt attempt)
{
    // Looked up again, because InitializeConnection may have rebuilt the map while ConnectAsync
    // was waiting. `at` throws if the type is no longer registered.
    TCPConnection& connection = dictionary_connection.at(type);
    // The previous thread reads from the same socket, so it must end before the socket takes over
    // the new attempt.
    connection.Socket_Thread.reset();
    connection.connected = connection.socket.FinishConnecting(std::move(attempt));
    if (connection.connected)
    {
        m_DisconnectCheck = 0;
        m_DisconnectTextKey = ConnectionLostKey;
    }
    if (type == CONNECTION_TYPE::Game_Server)
    {
        m_lock = false;        // earlier requests won't be answered any more
        m_PingAges.clear();    // another server has a different clock
    }
    LogConnector(connection.connected ? "NetInterface.ConnectTCP() - TCP Connection Success"
                                      : "NetInterface.ConnectTCP() - can not connect",
                 connection.connector);
    // Started last, so that closed reads counted by the new thread aren't wiped out by the reset
    // above.
    if (connection.connected)
        SocketThreadStart(connection);
    return connection.connected;
}

bool YxNetworkInterface::IsConnected(CONNECTION_TYPE type)
{
    const TCPConnection* const connection = FindConnection(type);
    return connection && connection->connected;
}

// Also returns false for a type that isn't registered, so false alone doesn't prove that there is
// a connection.
bool YxNetworkInterface::CheckSocketConnect(CONNECTION_TYPE type)
{
    return FindConnection(type) && !ConnectTCP(type);
}

void YxNetworkInterface::DisconnectTCP(CONNECTION_TYPE type)
{
    TCPConnection* const connection = FindConnection(type);
    if (!connection)
        return;
    connection->Socket_Thread.reset();
    // The exchange lets the rest run once per connection. ProcessSocketcode may already have
    // closed the socket and cleared the flag.
    if (!connection->connected.exchange(false))
        return;
    connection->socket.Disconnect();
    LogConnector("NetInterface.DisconnectTCP() - TCP Disconnected", connection->connector);
}

void YxNetworkInterface::CloseAll()
{
    for (const auto& [type, connection] : dictionary_connection)
        if (connection.connected)
            DisconnectTCP(type);
}

// --- the sockets' threads ---

// Each connection has its own thread, so a silent server doesn't delay the other server's messages.
void YxNetworkInterface::SocketThreadStart(TCPConnection& connection)
{
    // Copied here on the main thread, so that the socket's thread doesn't need m_Login.
    const float pause = m_Login->Settings().socket_pause_seconds;
    connection.Socket_Thread.emplace(
        [this, &connection, pause](const SocketThread& thread)
        {
            // Messages never wait for the pause: ReadWhileHealthy only returns once the socket
            // fails or closes.
            for (; !thread.IsStopped(); thread.Sleep(pause))
                ReadWhileHealthy(connection, thread);
        });
}

void YxNetworkInterface::ReadWhileHealthy(TCPConnection& connection, const SocketThread& thread)
{
    while (connection.connected)
    {
        const ClientSocketCodes code = connection.socket.ReceiveBuffer(thread);
        // A read that ends because the thread is being stopped doesn't count as a closed
        // connection.
        if (code == ClientSocketCodes::NO_DATA && !thread.IsStopped() &&
            m_DisconnectCheck < MaxClosedReads)
            ++m_DisconnectCheck;
        if (code != ClientSocketCodes::SUCCESS)
            return;
        // One read can bring several messages. REMAIN means that another is waiting in the buffer,
        // so all are taken out before the next read.
        while (ProcessSocketcode(connection) == ClientSocketCodes::REMAIN)
            continue;
    }
}

ClientSocketCodes YxNetworkInterface::ProcessSocketcode(TCPConnection& connection)
{
    Packet message;
    const ClientSocketCodes code = connection.socket.Receive(message);
    if (code == ClientSocketCodes::SUCCESS || code == ClientSocketCodes::REMAIN)
    {
        // Answered before PushData moves the message away. The ping is still queued, because
        // OnPing handles it on the main thread.
        if (message.protocol_id == EPacket::PKT_GAME_PING_RQ)
            AnswerPing(connection, message.Table());
        postbox.PushData(std::move(message));
    }
    if (code == ClientSocketCodes::ERROR)
    {
        YxLog::Err("TCP ClientSocketCodes.ERROR - Error occured... ", connection.type);
        connection.socket.Disconnect();
        connection.connected = false;
        // Only marks the failure. Frame calls delegate_disconnect, so its listeners run on the
        // main thread rather than here.
        connection.hasFailed = true;
        DeclareConnectionLost();
    }
    return code;
}

void YxNetworkInterface::AnswerPing(TCPConnection& connection, ByteView body)
{
    const VerifiedTable<TRVNetwork::Ping::Response> ping{body};
    if (!ping)
        return;    // OnPing logs the unreadable ping
    // Sends back the server's own time, so the round trip can be measured without this device's
    // clock.
    TableBuilder answer;
    const Packet packet(EPacket::PKT_GAME_PING_AK,
                        answer.Finish(TRVNetwork::Ping::CreateRequest(answer, ping->ServerTime())));
    if (connection.socket.Send(packet))
        return;
    // `connected` stays true, to read what the server has already sent.
    connection.hasFailed = true;
    DeclareConnectionLost();
}

// --- the main thread ---

bool YxNetworkInterface::SendPacketTCP(CONNECTION_TYPE type, const Packet& packet)
{
    TCPConnection* const connection = FindConnection(type);
    // A missing connection isn't reported as a new loss. Only a failed write is.
    if (!connection || !connection->connected)
        return false;
    if (connection->socket.Send(packet))
        return true;
    YxLog::Err("<Send Packet> -> Error!  Protocol ID: ", int(packet.protocol_id));
    delegate_disconnect(type);
    DeclareConnectionLost();
    return false;
}

void YxNetworkInterface::Frame(float)
{
    if (!m_ConnectStatus)
        return;
    // During a long silence, DeclareConnectionLost runs every frame. That is harmless: it stores
    // the same value again, and m_IsCheckOnce keeps the popup from being repeated.
    for (auto& [type, connection] : dictionary_connection)
    {
        // Give up after a long silence: a running game server sends pings, and one that crashed may
        // never close the connection.
        if (type == CONNECTION_TYPE::Game_Server && connection.connected &&
            connection.socket.SecondsOfSilence() > m_Login->Settings().lost_seconds)
            DeclareConnectionLost();
        if (connection.hasFailed.exchange(false))
            delegate_disconnect(type);
    }
    CheckQueue();
    CheckUDPQueue();
}

void YxNetworkInterface::CheckQueue()
{
    // Handle the server's last messages first: they may say why the connection was lost.
    const bool isLost =
        m_DisconnectCheck >= ClosedReadsUntilPopup && postbox.GetPacketQueueSize() == 0;
    // m_ConnectStatus is tested again for each message, because handling one may turn it off. The
    // others then stay in the queue.
    for (size_t due = postbox.MessageCountForThisFrame(); due > 0 && m_ConnectStatus; --due)
        if (const std::optional<Packet> message = postbox.GetPacketData())
            ProcessTCP(*message);
    // isLost was determined before the loop. If three last messages are waiting, it is false in
    // the frame that handles them, and the popup comes in a later frame that starts with an empty
    // queue.
    const bool mustReport = isLost || m_DisconnectTextKey != ConnectionLostKey;
    if (mustReport && !m_IsCheckOnce)
    {
        if (isLost)
            YxLog::Err("OnNetworkDisconnectListeners");
        m_IsCheckOnce = true;
        ShowNetworkDisconnectPopup();
    }
}

void YxNetworkInterface::DeclareConnectionLost()
{
    // 20 is above the popup's threshold of 6, so no further closed reads are needed. The socket
    // itself isn't closed here.
    m_DisconnectCheck = MaxClosedReads;
}

void YxNetworkInterface::ShowNetworkDisconnectPopup()
{
    // The popup can stay open for long, so it holds a handle in case the hub is destroyed, and
    // remembers now which kind of text it shows.
    const auto onOk = [hub = engine::Handle<YxNetworkInterface>(this),
                       isLost = m_DisconnectTextKey == ConnectionLostKey]
    {
        if (!hub)
            return;
        // IsClosed is asked when the player closes the popup. A connection lost while a server
        // message was showing got no popup of its own, so it is treated as a loss here.
        if (isLost || hub->IsClosed())
            return hub->OnNetworkDisconnectListeners();
        // The popup only showed a message from the server. The connection is still open, so a later
        // loss must be reported, too.
        hub->m_IsCheckOnce = false;
        hub->m_DisconnectTextKey = ConnectionLostKey;
    };
    m_Login->Callbacks().ShowMessage(m_DisconnectTextKey, onOk);
}
}    // namespace game
