/*
 * Lets a test play the servers that the game connects to. The set-up steps build on each other:
 * SignInWithUdp calls Connect, which calls SignInAtWeb. After that, SendToGame delivers a packet
 * and runs the frame that handles it, and ReceivedMessages drains what the game has sent so far.
 * Await is limited by real time, while the frames it runs take no game time.
 */
#include "tests/game/net/GameServerTest.h"

#include "game/core/logs/LogManager.h"
#include "game/wire/schema/Relay.h"
#include "game/wire/schema/Session.h"

namespace
{
// Writes each call as its arguments joined by spaces, without the method name. It keeps a
// reference, so the list must outlive it.
struct AnalyticsRecorder : PublisherSdk
{
    explicit AnalyticsRecorder(Texts& events) : events(events) {}
    void Call(std::string_view method, std::span<const engine::Value> arguments) override
    {
        std::string event;
        for (const engine::Value& argument : arguments)
            event += (event.empty() ? "" : " ") + argument.Get<std::string>();
        events.push_back(event);
    }
    Texts& events;
};
}    // namespace

GameServerTest::GameServerTest()
{
    m_Settings.socket_pause_seconds = 0.01f;
    YxGlobals::is_logined = YxGlobals::is_UdpConnected = YxGlobals::is_Ingame = false;
}

void GameServerTest::SignInAtWeb()
{
    // Destroys the servers of an earlier sign-in; references that AddServer returned for them are
    // no longer valid.
    m_Servers.clear();
    SignIn();
    LogManager::Get().SetSdk(std::make_unique<AnalyticsRecorder>(m_Analytics));
    LogManager::Get().SetSdkSwitch(true);
}

ScriptedServer& GameServerTest::AddServer(const std::string& id, const std::string& host)
{
    // A known id keeps its existing server, since try_emplace does nothing for it.
    ScriptedServer& server =
        m_Servers.try_emplace(id, host, m_Login->Settings().relay_port).first->second;
    NWorkingServer& listed = YxShareData::ActiveWorkingServerList[id];
    listed.server_id = id;
    listed.binding_ip = host;
    listed.binding_port = server.port;
    return server;
}

void GameServerTest::Connect()
{
    SignInAtWeb();
    AddServer("first", "127.0.0.2");
    YxShareData::CurrentWorkingServer = YxShareData::ActiveWorkingServerList["first"];
    m_Login->StartConnectServer();
    Server().Accept();
}

void GameServerTest::SignInWithUdp()
{
    Connect();
    SendToGame(SignInAnswer(0));
    SetUpUdp(Server());
    ReceivedMessages();
    Analytics();
}

void GameServerTest::SetUpUdp(ScriptedServer& server)
{
    Wait(3.1);
    server.NextDatagram();
    server.Relay(UdpConnectRequest());
    // Clears an older lock, so that the wait below ends only for a request the hub makes after
    // this point.
    SetLock(false);
    Await([] { return Hub().AwaitsAnswer(); });
    SendToGame({PKT_GAME_SETUP_UDP_AK, TableOf(TRVNetwork::UDP::Setup::CreateResponse, true)});
}

void GameServerTest::SetLock(bool isSet)
{
    if (isSet && Hub().SendPacket_ReqTimeAttackCommandPlayingNow())
        ReceivedMessages();
    else if (Hub().AwaitsAnswer())
        Hub().SendPacket_ReqMasterStart();    // the hub drops this request and clears its lock
}

Packet GameServerTest::SignInAnswer(int32_t result)
{
    namespace Login = TRVNetwork::Login::Parameter;
    TableBuilder builder;
    const auto account = Login::CreateAccount(builder, false, 0, OwnUuid());
    return {PKT_GAME_LOGIN_AK, builder.Finish(Login::CreateResponseDirect(
                                   builder, result, "2031-05-04 13:30:00", 0, 0, account))};
}

Datagram GameServerTest::UdpConnectRequest(int32_t port)
{
    return {EUDPPacket::PKTUDP_CONNECT_AK,
            TableOf(TRVNetwork::UDP::Connect::CreateResponseDirect, 0, "192.0.2.7", port)};
}

void GameServerTest::Await(const std::function<bool()>& condition)
{
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(120);
    while (!condition())
    {
        if (std::chrono::steady_clock::now() > deadline)
            throw std::runtime_error("timed out");
        std::this_thread::sleep_for(std::chrono::microseconds(200));
        m_World->RunFrame(0);
    }
}

void GameServerTest::SendToGame(const Packet& packet)
{
    // With the flag down, the packet stays in the queue for Await to see, although Await runs
    // frames. The flag is restored before the one frame that handles the packet.
    const bool wasConnected = std::exchange(Hub().m_ConnectStatus, false);
    Server().Send(packet);
    Await([] { return Hub().tcpPostbox().GetPacketQueueSize() > 0; });
    Hub().m_ConnectStatus = wasConnected;
    m_World->RunFrame(0);
}

std::vector<Packet> GameServerTest::ReceivedMessages()
{
    Hub().SendPacket_GameLobbyRoomNextView();    // the loop below stops at this message
    std::vector<Packet> messages;
    for (Packet packet; (packet = Server().Next()).protocol_id != PKT_GAME_LOBBY_ROOM_NEXT_VIEW_RQ;)
        messages.push_back(packet);
    return messages;
}

Texts GameServerTest::ReceivedNames()
{
    Texts names;
    // The sub id is added unless it is negative: 12 with sub id 3 becomes "12/3", with -1 just
    // "12".
    for (const Packet& packet : ReceivedMessages())
        names.push_back(std::to_string(int(packet.protocol_id)) +
                        (packet.sub_id < 0 ? "" : "/" + std::to_string(packet.sub_id)));
    return names;
}

Packet GameServerTest::OnlyMessage()
{
    const std::vector<Packet> messages = ReceivedMessages();
    // Throws instead of using an expectation, since without exactly one message there is nothing
    // sensible to return.
    if (messages.size() != 1)
        throw std::runtime_error("expected one message, but the game sent " +
                                 std::to_string(messages.size()));
    return messages.front();
}
