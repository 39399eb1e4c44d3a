// The connection to the UDP relay. The relay reports this device's address, the game forwards it to
// the game server, and the server sends it to the other players in the room. Pings keep the
// connection open.
#include "engine/base/Device.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/net/login/YxLogin.h"
#include "game/net/socket/WireLog.h"
#include "game/player/YxShareData.h"
#include "game/wire/Results.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Relay.h"

#include <random>

namespace game
{
using namespace YxNetwork;

namespace
{
constexpr float ConstPingInterval = 3;    // seconds
constexpr size_t LocalPortCount = 20;

// Returns a random port. Doesn't use the game's random generator, because two games with the same
// seed would pick the same port.
uint16_t NewNumber()
{
    std::random_device source;
    return std::uniform_int_distribution<uint16_t>(20000, 29999)(source);
}
}    // namespace

bool YxNetworkInterface::StartUDP(int32_t port)
{
    YxLog::Nor("StartUDP");
    StopUDP();
    postboxUDP.Clear();
    m_ConnectionUDP = std::make_unique<ConnectionUDP>();
    ConnectionUDP& connection = *m_ConnectionUDP;
    UDPRelaySocket& socket = connection.m_SocketObject;
    const auto& server = YxShareData::CurrentWorkingServer;
    const std::string address = server ? server->binding_ip : "";

    std::vector<uint16_t> localPorts(LocalPortCount);
    std::ranges::generate(localPorts, NewNumber);
    connection.m_Started = socket.Start(address, port, localPorts);
    LogWire("YxNetwork.StartUDP() - IP:{0} PORT SERVER:{1} PORT BIND:{2} {3}", address, port,
            socket.LocalPort(), connection.m_Started ? "Success!" : "Fail!");
    if (!connection.m_Started)
        return false;

    // Reset is_Ingame here and not when the relay answers: a late answer may arrive in the middle
    // of a time attack.
    YxGlobals::is_Ingame = false;
    YxGlobals::is_UdpConnected = true;
    UdpSocket_Thread.emplace([this, &connection](const SocketThread& thread)
                             { ReceiveUDP(connection, thread); });
    Start(&YxNetworkInterface::CoroutineUDPConnecttionReq);
    return true;
}

void YxNetworkInterface::StopUDP()
{
    Stop(&YxNetworkInterface::CoroutineUDPConnecttionReq);
    Stop(&YxNetworkInterface::CoroutineUDPPing);
    UdpSocket_Thread.reset();
    if (!m_ConnectionUDP)
        return;
    m_ConnectionUDP->m_SocketObject.Stop();
    if (m_ConnectionUDP->m_Started.exchange(false))
        YxLog::Nor("StopUDP()");
}

void YxNetworkInterface::SendUDP(EUDPPacket code, Bytes body)
{
    if (m_ConnectionUDP && m_ConnectionUDP->m_Started &&
        !m_ConnectionUDP->m_SocketObject.SendTo({code, std::move(body)}))
        YxLog::Err("SendUDP() -> Error! InCode:", code);
}

// Runs on UdpSocket_Thread.
void YxNetworkInterface::ReceiveUDP(ConnectionUDP& connection, const SocketThread& thread)
{
    while (!thread.IsStopped())
    {
        Datagram datagram;
        const ClientSocketCodes code = connection.m_SocketObject.ReceiveFrom(thread, datagram);
        if (code == ClientSocketCodes::SUCCESS)
            postboxUDP.PushData(std::move(datagram));
        if (code == ClientSocketCodes::ERROR)
        {
            connection.m_Started = false;
            return engine::LogError("PwNetwork.ReceiveUDP - Receive Error");
        }
    }
}

void YxNetworkInterface::CheckUDPQueue()
{
    for (size_t due = postboxUDP.MessageCountForThisFrame();
         due > 0 && m_ConnectionUDP && m_ConnectionUDP->m_Started; --due)
        if (const std::optional<Datagram> datagram = postboxUDP.GetPacketData())
            ProcessPacketUDP(*datagram);
}

void YxNetworkInterface::ProcessPacketUDP(const Datagram& datagram)
{
    switch (datagram.protocol_id)
    {
    case EUDPPacket::PKTUDP_PING_AK:
        return OnRelayPingAk();
    case EUDPPacket::PKTUDP_CONNECT_AK:
        return OnRelayConnectAk(datagram.body);
    case EUDPPacket::PKTUDP_SERVER_RELAY_NT:
        return OnRelayedStateListeners(datagram.body);
    default:
        return;
    }
}

// Repeats the request until it is answered, since the request or its answer may be lost.
engine::Routine YxNetworkInterface::CoroutineUDPConnecttionReq()
{
    while (true)
    {
        co_await engine::RealSeconds(m_Login->Settings().relay_request_seconds);
        TableBuilder request;
        SendUDP(EUDPPacket::PKTUDP_CONNECT_RQ,
                request.Finish(TRVNetwork::UDP::Connect::CreateRequest(request, UdpVersion)));
    }
}

void YxNetworkInterface::OnRelayConnectAk(ByteView body)
{
    // Ignore repeated answers: they contain the same address.
    if (m_ConnectionUDP->isAnswered)
        return;
    const VerifiedTable<TRVNetwork::UDP::Connect::Response> answer{body};
    if (!answer || TextOf(answer->Ip()).empty() || !std::in_range<uint16_t>(answer->Port()))
        return LogDropped("the relay's answer");
    m_ConnectionUDP->isAnswered = true;
    Stop(&YxNetworkInterface::CoroutineUDPConnecttionReq);

    const bool isOnLocalNetwork =
        engine::ThisDevice().reachability == engine::Reachability::LocalNetwork;
    m_UDPServerIp = TextOf(answer->Ip());
    m_UDPPort = isOnLocalNetwork && m_UDPPort == answer->Port()
                    ? m_ConnectionUDP->m_SocketObject.LocalPort()
                    : answer->Port();
    LogWire("-- [PKTUDP_CONNECT_AK]-- relayServerIp : {0} relayServerUdpPort : {1} -- END "
            "[PKTUDP_CONNECT_AK] --",
            m_UDPServerIp, m_UDPPort);
    LogOnScreen("[CONNECT_AK]- relayServerIp : {0} relayServerUdpPort : {1} -END", m_UDPServerIp,
                m_UDPPort);
    YxGlobals::netLobby->UdpSetInfo();
    Start(&YxNetworkInterface::CoroutineUDPPing);
}

engine::Routine YxNetworkInterface::CoroutineUDPPing()
{
    while (true)
    {
        SendUDP(EUDPPacket::PKTUDP_PING_RQ);
        co_await engine::RealSeconds(ConstPingInterval);
    }
}

// Logs if a router has mapped the socket to a different port.
void YxNetworkInterface::OnRelayPingAk()
{
    const bool isFirst = !std::exchange(m_delayCount, true);
    const int32_t localPort = m_ConnectionUDP->m_SocketObject.LocalPort();
    if (localPort == m_UDPPort)
        return;
    if (YxGlobals::PlayerM->GetRoomPlayerLocal())
    {
        LogWire("ping req room LocalBindPort:{0}", localPort);
        LogOnScreen("png req room LocalBindPort{0}", localPort);
    }
    else if (isFirst)
    {
        YxLog::Err("ping udp start failed");
        LogWire("req noroom Local Bind LocalBindPort:{0}", localPort);
        LogOnScreen("req noroom LocalBindPort{0}", localPort);
    }
}

void YxNetworkInterface::SendUDP_Game_fb() const
{
    YxLog::Nor("---SendUDP_Game_fb");
}
}    // namespace game
