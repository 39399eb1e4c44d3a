/*
 * Plays the server's side of a conversation with the game's hub and checks what comes back, from
 * the sign-in through lost connections, requests and race messages to the relay's datagrams.
 * SendToGame returns once the game has handled a message, so its effects can be checked at once;
 * whatever depends on a socket or a timeout needs Await or Wait. The helpers that return messages,
 * analytics or popups also take them away, so each check sees what has happened since the one
 * before. Clearing m_ConnectStatus holds back the handling of messages while they are still being
 * received, which lets a test build up a backlog. The last tests use the real server process.
 */
#include "engine/base/Device.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/settings/YxServerTime.h"
#include "game/wire/schema/Relay.h"
#include "game/wire/schema/Session.h"
#include "tests/game/net/GameServerTest.h"
#include "tests/server/ScriptedClient.h"

#include <csignal>
#include <deque>

using enum EUDPPacket;
using ConnectionType = YxNetworkInterface::CONNECTION_TYPE;
namespace Login = TRVNetwork::Login::Parameter;

// Receives the hub's events for the title screen and for races.
class BusListener : public engine::Component
{
    COMPONENT(BusListener, engine::Component)

public:
    void OnLoginSuccess() { events.push_back("signed in"); }
    void OnStartCountDownNT() { events.push_back("countdown"); }
    void OnGameFinishNT() { events.push_back("finish"); }
    // Handlers with a body record it in hex beside a short label, so that a test can tell which of
    // several similar messages arrived.
    void OnKickNotify(Bytes body) { RecordMessage("kick", body); }
    void OnRoomCompleteLoadingNT(Bytes body) { RecordMessage("loaded", body); }
    void OnStartPlaying(Bytes body) { RecordMessage("start", body); }
    void OnGoalInNT(Bytes body) { RecordMessage("goal", body); }
    void OnShowingResultNT(Bytes body) { RecordMessage("result", body); }
    void OnChangeUdpPort(Bytes body) { RecordMessage("port", body); }
    void OnSkillNT(Bytes body) { RecordMessage("skill", body); }
    void OnOtherUserGetItemInfoNT(Bytes body) { RecordMessage("items", body); }
    void OnShowLeagueResultUINT(Bytes body) { RecordMessage("league", body); }
    void OnLeaveGameNT(Bytes body) { RecordMessage("leave", body); }
    void OnTimeAttackFinish(Bytes body) { RecordMessage("record", body); }

    // Kept in order of arrival. Tests compare the whole list, so a repeated or misplaced event
    // fails as surely as a missing one.
    Texts events;

private:
    void RecordMessage(const std::string& what, const Bytes& body)
    {
        // A body with the single byte 11 under the label "loaded" becomes "loaded 0b".
        events.push_back(what + " " + ToHex(body));
    }
};
// Listen refers to the handlers by their names as text, so a new handler has to be added both here
// and there, with the same spelling.
DESCRIBE(BusListener, OnLoginSuccess, OnStartCountDownNT, OnGameFinishNT, OnKickNotify,
         OnRoomCompleteLoadingNT, OnStartPlaying, OnGoalInNT, OnShowingResultNT, OnChangeUdpPort,
         OnSkillNT, OnOtherUserGetItemInfoNT, OnShowLeagueResultUINT, OnLeaveGameNT,
         OnTimeAttackFinish)

class HubTest : public GameServerTest
{
protected:
    // Call this before the message whose events matter, because nothing is recorded until the
    // listener is registered.
    static BusListener& Listen()
    {
        auto& listener = engine::SceneObject::Create("Listener").Add<BusListener>();
        YxEventManager::Init().AddEventListener("OnLoginSuccess", listener);
        for (const char* const event :
             {"OnStartCountDownNT", "OnGameFinishNT", "OnKickNotify", "OnRoomCompleteLoadingNT",
              "OnStartPlaying", "OnGoalInNT", "OnShowingResultNT", "OnChangeUdpPort", "OnSkillNT",
              "OnOtherUserGetItemInfoNT", "OnShowLeagueResultUINT", "OnLeaveGameNT",
              "OnTimeAttackFinish"})
            YxEventManager::Init().AddListener(listener, event);
        return listener;
    }
    // The first value is the ping time that the game is told, which it shows and judges. The
    // second is the server's clock, which the game sends back in its answer and uses to measure
    // delays.
    static Packet Ping(int64_t milliseconds, uint64_t serverTime = 0)
    {
        return {PKT_GAME_PING_RQ,
                TableOf(TRVNetwork::Ping::CreateResponse, milliseconds, serverTime)};
    }
    // Call this only when no response is pending, or a slow server would count as lost.
    void ShortenTimeout(float seconds)
    {
        // The login hands out its settings as read-only. Changing them in place lets a test sign
        // in with the normal timeout and shorten it afterwards, without another sign-in.
        const_cast<ServerSettings&>(m_Login->Settings()).lost_seconds = seconds;
    }
    // For popups that come from a socket or a timeout rather than from a message passed to
    // SendToGame. It returns every popup shown so far, not just the number waited for, so an
    // unexpected extra one makes the comparison fail.
    Texts AwaitPopups(size_t count = 1)
    {
        Await([&] { return m_Screens->popups.size() >= count; });
        return PressOk();
    }
};

// --- signing in ---

TEST_F(HubTest, TheSignInSendsTheWebSessionWithoutLoggingIt)
{
    // Has to be on before Connect, so that the sign-in itself goes through the log. Otherwise the
    // absence of the session from the log would prove nothing.
    engine::Switch::Find("wire")->Set(true);
    Connect();
    const BusListener& title = Listen();
    const VerifiedTable<Login::Request> request(OnlyMessage().Table());
    const Login::Arguments& sent = *request->Argument();
    EXPECT_EQ(sent.LoginKind(), 0);
    EXPECT_EQ(TextOf(sent.SessionId()), m_Login->m_Credentials.m_sessiond_id);
    EXPECT_EQ(TextOf(sent.PublisherPrivateKey()), m_Settings.publisher_private_key);
    EXPECT_EQ(TextOf(sent.ClientGameId()), m_Settings.client_game_id);
    EXPECT_EQ(TextOf(sent.ClientVersionType()), "1000000001");
    EXPECT_EQ(m_Screens->progress.back(), 0.95f);

    // A value that the successful sign-in has to replace with the account's own.
    m_Login->m_uuid = 36;
    SendToGame(SignInAnswer(0));
    EXPECT_EQ(title.events, Texts{"signed in"});
    EXPECT_TRUE(YxGlobals::is_logined && YxGlobals::is_UdpConnected);
    EXPECT_EQ(m_Login->m_uuid, OwnUuid());
    // Compares no further than the tens of minutes, because the clock may have moved on since the
    // answer.
    EXPECT_TRUE(ToDateText(YxServerTime::Get().Current()).starts_with("2031-05-04 13:3"));
    EXPECT_EQ(Analytics(), (Texts{"E_GAME_LOGIN", "E_LOADING_END"}));

    // Copied first, because the login isn't used once the world is gone. The log is searched after
    // that, so that lines written while the game shuts down are covered too.
    const std::string session = m_Login->m_Credentials.m_sessiond_id;
    m_World.reset();
    engine::Switch::Find("wire")->Set(false);
    EXPECT_TRUE(m_Log.Has("SendPacket : "));
    EXPECT_FALSE(m_Log.Has(session) || m_Log.Has(m_Settings.publisher_private_key));
}

TEST_F(HubTest, SuccessfulSignInAllowsARetryAfterTheNextRejection)
{
    Connect();
    ReceivedMessages();
    // Two refusals in a row would end the game, as the test with the wrong session shows. Here a
    // success lies between them, so the second round must get its retry just like the first.
    for (int round = 0; round < 2; ++round)
    {
        SendToGame(SignInAnswer(3));
        EXPECT_EQ(VerifiedTable<Login::Request>(OnlyMessage().Table())->Argument()->LoginKind(), 1);
        EXPECT_EQ(PressOk(), Texts{"Msg_LoginError_RequestAgain"});
        SendToGame(SignInAnswer(0));
    }
    EXPECT_FALSE(m_Screens->hasExited);

    // Result 14 ends the game at once, although the success before it would have allowed a retry
    // after result 3. No further sign-in may follow.
    SendToGame(SignInAnswer(14));
    EXPECT_EQ(PressOk(), Texts{"Msg_CommonError_ExitGame"});
    EXPECT_TRUE(m_Screens->hasExited);
    EXPECT_EQ(ReceivedNames(), Texts{});
}

// The sign-in from Connect has no answer yet, so the lock is still set when the delayed one falls
// due, about two seconds after the routine starts. An ordinary sign-in request would be dropped in
// that state.
TEST_F(HubTest, DelayedSignInIsSentDespiteTheSendLock)
{
    Connect();
    ReceivedMessages();
    m_Login->Start(&YxLogin::ReqAgainSecondStep);
    Wait(1.9);
    EXPECT_EQ(ReceivedNames(), Texts{});
    // Stops the test here if the lock isn't set, since the sign-in below would then show nothing
    // about it.
    ASSERT_TRUE(Hub().AwaitsAnswer());
    Wait(0.2);
    EXPECT_EQ(VerifiedTable<Login::Request>(OnlyMessage().Table())->Argument()->LoginKind(), 0);

    Hub().Start("CorForceUnlock");
    EXPECT_FALSE(Hub().AwaitsAnswer());
    // Sets the lock again, because the forced unlock has just cleared it and OnDisconnect has to
    // be seen clearing it by itself.
    SetLock(true);
    m_Login->OnDisconnect();
    EXPECT_FALSE(Hub().AwaitsAnswer() || Hub().m_ConnectStatus);
}

TEST_F(HubTest, EachRefusalHasItsPopup)
{
    for (const auto& [message, popup] :
         {std::pair(PKT_GAME_EXCEED_MAX_SESSION_NT, "Msg_ServerConnectError_Full"),
          {PKT_GAME_SERVER_SIDE_CLEANUP_RQ, "Msg_CommonError"}})
    {
        Connect();
        SendToGame(message);
        EXPECT_EQ(PressOk(), Texts{popup});
        EXPECT_FALSE(m_Screens->hasExited);
    }

    // The false in this answer means that the server refused the UDP setup, so the lobby must not
    // count as connected.
    SendToGame({PKT_GAME_SETUP_UDP_AK, TableOf(TRVNetwork::UDP::Setup::CreateResponse, false)});
    EXPECT_EQ(PressOk(), Texts{"Msg_CommonError"});
    EXPECT_FALSE(Lobby().IsUdpConnected);

    Server().StopListening();
    // Discards the events of the earlier sign-ins, so that the comparison below sees just the
    // failed attempt to connect.
    Analytics();
    m_Login->ReLogin();
    EXPECT_EQ(PressOk(), Texts{"Msg_ServerConnectError_GameServer"});
    EXPECT_EQ(Analytics(), Texts{"E_FAILED_CONNECT_GAME_SERVER"});
}

TEST_F(HubTest, SignInOnAnotherDeviceShowsOnlyThatMessage)
{
    Connect();
    SendToGame(PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN);
    EXPECT_EQ(PressOk(), Texts{"Msg_LoginError_OtherLogin"});
    EXPECT_FALSE(m_Screens->hasExited) << "the server keeps the connection";

    // This time the server closes the connection right after the notice. The player must see the
    // reason and not a second popup about an unstable network, and now the game also ends.
    SendToGame(PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN);
    Server().Close();
    // Waits until the game would also have reported the lost connection.
    Await([] { return Hub().m_DisconnectCheck > 6; });
    Wait(1);
    EXPECT_EQ(PressOk(), Texts{"Msg_LoginError_OtherLogin"});
    EXPECT_TRUE(m_Screens->hasExited);

    // The silence about a lost connection must not outlast the one that received the notice. On a
    // new connection, a plain close is reported as usual.
    Connect();
    Server().Close();
    EXPECT_EQ(AwaitPopups(), Texts{"Msg_UnstableNetwork"});
}

TEST_F(HubTest, TheGameGoesOnWhileItsServerIsSlowToAnswer)
{
    SignInAtWeb();
    ScriptedServer& busyServer = AddServer("crowded", "127.0.0.2");
    YxShareData::CurrentWorkingServer = YxShareData::ActiveWorkingServerList["crowded"];
    // Fills the queue of connections that the server hasn't accepted yet, so that the game gets no
    // answer when it tries to connect.
    std::deque<ConnectAttempt> crowd;
    // Each attempt gets 200 ms. The first one that fails shows that the queue is full, and the
    // game's own attempt will then hang in the same way.
    do
    {
        crowd.emplace_back(busyServer.host, busyServer.port, std::chrono::milliseconds(200)).Wait();
    } while (crowd.back().Failure().empty());

    m_Login->StartConnectServer();
    // The attempt to connect must neither block the frames during this second nor be taken for a
    // failure.
    Wait(1);
    EXPECT_FALSE(Hub().IsConnected(ConnectionType::Game_Server));
    EXPECT_EQ(PressOk(), Texts{});

    // Accepting makes room in the queue, so the attempt that is still pending can succeed without
    // a new one.
    busyServer.Accept();
    Await([] { return Hub().IsConnected(ConnectionType::Game_Server); });
    EXPECT_TRUE(Hub().AwaitsAnswer()) << "it must have sent its sign-in";
}

TEST_F(HubTest, ARelayThatCannotStartEndsTheGame)
{
    Connect();
    // Without an address to bind to, the relay can't start. The sign-in itself succeeds, so the
    // failure comes after the game server has already let the player in.
    YxShareData::CurrentWorkingServer->binding_ip.clear();
    SendToGame(SignInAnswer(0));
    EXPECT_EQ(PressOk(), Texts{"Msg_Error_Common_ExitGame"});
    EXPECT_TRUE(m_Screens->hasExited);
    EXPECT_FALSE(YxGlobals::is_UdpConnected);
}

// --- a lost connection ---

TEST_F(HubTest, EveryLostConnectionIsReportedToThePlayerOnce)
{
    const Bytes negativeKey{0, 8, 0, 0, 0, 0x80, 0, 0, 0, 0, 0, 0, 0, 0};
    // An orderly close, a reset and a frame that can't be read reach the hub in different ways,
    // but must look the same to the player.
    const std::pair<const char*, std::function<void()>> losses[] = {
        {"closed", [&] { Server().Close(); }},
        {"reset", [&] { Server().Reset(); }},
        {"broken frame", [&] { Server().SendBytes(negativeKey); }}};
    for (const auto& [how, lose] : losses)
    {
        SCOPED_TRACE(how);
        Connect();
        // Takes the game's sign-in out of the server's socket. Closing a socket that holds unread
        // data can send a reset, and the first case would then be the same as the second.
        ReceivedMessages();
        lose();
        EXPECT_EQ(AwaitPopups(), Texts{"Msg_UnstableNetwork"});
        EXPECT_TRUE(m_Screens->hasExited);
        // Leaves time for a second report of the same loss, which must not come.
        Wait(1);
        EXPECT_EQ(PressOk(), Texts{});
    }
}

TEST_F(HubTest, AFailedReadOrWriteIsAnnouncedWithItsConnection)
{
    // Waits until the hub has noticed the reset, so that the write meets a connection already
    // known to be dead. The logout suits this because the send lock doesn't hold it back.
    const auto writeIntoNothing = [&]
    {
        Server().Reset();
        Await([] { return Hub().m_DisconnectCheck > 0; });
        Hub().SendPacket_GameLogout();
    };
    const auto readNonsense = [&] { Server().SendBytes(Bytes(14, 0xFF)); };
    Texts broken;
    // Prevents more attempts to read, because they could report the loss before the failed write
    // does.
    m_Settings.socket_pause_seconds = 3600;
    for (const auto& fail : {std::function(writeIntoNothing), std::function(readNonsense)})
    {
        Connect();
        broken.clear();
        // The listener is added after Connect in each round, and has to be called exactly once per
        // loss, whether the read or the write finds it.
        Hub().delegate_disconnect.Add([&](ConnectionType type)
                                      { broken.push_back(engine::EnumName(type)); });
        fail();
        EXPECT_EQ(AwaitPopups(), Texts{"Msg_UnstableNetwork"});
        EXPECT_EQ(broken, Texts{"Game_Server"});
    }
    // The listener holds a reference to the local list of broken connections, so the world has to
    // go while that list still exists.
    m_World.reset();
}

// Follows a second connection through its whole life beside the game server's, and checks after
// each step that the first one is undisturbed.
TEST_F(HubTest, TheSwitchServerHasAConnectionOfItsOwn)
{
    SignInWithUdp();
    ScriptedServer listServer("127.0.0.3");
    EXPECT_FALSE(Hub().ConnectTCP(ConnectionType::Switch_Server)) << "it has no address yet";
    EXPECT_FALSE(Hub().CheckSocketConnect(ConnectionType::Switch_Server));
    Hub().SetTCPConnectionInfo({ConnectionType::Switch_Server, listServer.host, listServer.port});
    // The result isn't a sign of success: it is false here, although the list server can then
    // accept the connection. At the end of the test, when nobody listens any more, it is true.
    EXPECT_FALSE(Hub().CheckSocketConnect(ConnectionType::Switch_Server));
    listServer.Accept();

    Hub().SendPacket_ReqGameServerList(PKT_LOGIN_SERVER_DELIVER_RQ);
    EXPECT_EQ(listServer.Next().protocol_id, PKT_LOGIN_SERVER_DELIVER_RQ);
    EXPECT_EQ(Analytics(), Texts{"E_SWITCH_SERVER_REFRESH_SERVERLIST"});
    listServer.Send(Ping(7));
    EXPECT_EQ(listServer.Next().protocol_id, PKT_GAME_PING_AK);
    // The pings of both servers share this field. The hub must have handled the 7 before the game
    // server sends its 8, so that the second answer shows that neither ping holds up the other.
    Await([] { return Hub().m_lReSendPing == 7; });
    SendToGame(Ping(8));
    EXPECT_EQ(ReceivedNames(), Texts{"6"}) << "one server's ping must not delay the other's";

    m_Login->OnSwitchServerExceedMaxSession();
    // An empty read means that the game has closed this connection.
    EXPECT_EQ(listServer.ReadBytes(), Bytes());
    SendToGame(Ping(8));
    EXPECT_EQ(ReceivedNames(), Texts{"6"}) << "the game server's is still open";
    EXPECT_EQ(PressOk(), Texts{});

    listServer.StopListening();
    EXPECT_TRUE(Hub().CheckSocketConnect(ConnectionType::Switch_Server));
}

TEST_F(HubTest, ClosingAConnectionIsNeverReportedAsALoss)
{
    SignInWithUdp();
    // Starts as if a loss were already being counted. The game reports a loss once the count is
    // above 6, so two closes counted by mistake would be enough: 5 + 2 = 7.
    Hub().m_DisconnectCheck = 5;
    for (int disconnects = 0; disconnects < 8; ++disconnects)
    {
        Hub().DisconnectTCP(ConnectionType::Game_Server);
        // Gives the closed connection time to make itself felt before the next one opens. A late
        // notice from the old socket must not be charged to the new connection.
        Wait(0.1);
        ASSERT_TRUE(Hub().ConnectTCP(ConnectionType::Game_Server));
        Server().Accept();
        SendToGame(Ping(1));
    }
    EXPECT_EQ(Hub().m_DisconnectCheck, 0);
    EXPECT_EQ(PressOk(), Texts{});
}

TEST_F(HubTest, ReconnectAndExitDoNotWaitForSleepingSocketThreads)
{
    // The socket threads now sleep for an hour between attempts. A reconnect or an exit that
    // waited for them to wake up would hang the test.
    m_Settings.socket_pause_seconds = 3600;
    SignInWithUdp();
    Server().Close();
    // At a count of 1 the loss has been noticed but not yet reported, so the new sign-in comes in
    // the middle of the count.
    Await([] { return Hub().m_DisconnectCheck == 1; });
    m_Login->ReLogin();
    Server().Accept();
    SendToGame(SignInAnswer(0));
    ReceivedMessages();

    // Destroying the world is the exit. The logout must still reach the server before the
    // connection closes, which the two reads below show in that order.
    m_World.reset();
    EXPECT_EQ(Server().Next().protocol_id, PKT_GAME_LOGOUT_RQ);
    EXPECT_EQ(Server().ReadBytes(), Bytes());
}

TEST_F(HubTest, PingsAreAnsweredAndFourSlowOnesInARowEndTheGame)
{
    // Stands in for the race display and keeps the latest value given to each label.
    struct PingLabels : RaceHud
    {
        void SetTcpPing(int64_t ping) override { tcp = ping; }
        void SetUdpPing(int64_t ping) override { udp = ping; }
        int64_t tcp = 0, udp = 0;
    } labels;
    SignInWithUdp();
    YxGameGlobals::Use(&labels);
    // Sends without running a frame, unlike SendToGame. The answer can then come only from the
    // code that reads the socket.
    Server().Send(Ping(3300, 0xFEDCBA9876543210));
    EXPECT_EQ(VerifiedTable<TRVNetwork::Ping::Request>(Server().Next().Table())->SentTime(),
              0xFEDCBA9876543210)
        << "the answer must not wait for a frame";
    // The labels, unlike the answer, are filled in by a frame, so this has to run some.
    Await([&] { return labels.udp != 0; });
    // The display is a local object and must be withdrawn before it goes out of scope. The cast
    // gives the null pointer the type that says which display is meant.
    YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
    EXPECT_TRUE(labels.tcp == 3300 && labels.udp == 3300 && Hub().m_lReSendPing == 3300);
    EXPECT_EQ(Analytics(), Texts{});

    // A ping is slow from 3301 on, since 3300 left no event above. The -1 isn't slow and ends the
    // row after three, so the three that follow start a new row and the game goes on. The six slow
    // pings still leave one event each.
    for (const int64_t ping : {3301, 3301, 3301, -1, 3301, 3301, 3301})
        SendToGame(Ping(ping));
    EXPECT_EQ(ReceivedNames(), Texts(7, "6"));
    EXPECT_EQ(PressOk(), Texts{});
    EXPECT_EQ(Analytics(), Texts(6, "E_PING_RATE 3301"));
    // These two bring the row to five, one more than it takes to end the game, and yet the popup
    // appears once.
    SendToGame(Ping(3301));
    SendToGame(Ping(3301));
    EXPECT_EQ(PressOk(), Texts{"Msg_CommonError_Latency"});
    EXPECT_TRUE(m_Screens->hasExited);
}

TEST_F(HubTest, MessageDelayIsMeasuredAgainstTheFastestRecentPing)
{
    // Returns the server's time that many seconds ago, in milliseconds.
    const auto ago = [this](double seconds)
    { return uint64_t((m_World->Time().RealTime() + 100 - seconds) * 1000); };
    // Placeholder
    SignInWithUdp();
    EXPECT_EQ(Hub().DelayOf(ago(3)), 0) << "no ping has arrived yet";
    // The two pings took 1 s and 2 s by these clocks, so the faster one sets the base of 1 s. A
    // message from 1 s ago then has no delay, and one from 4 s ago has 4 - 1 = 3 s.
    Hub().ProcessTCP(Ping(20, ago(1)));
    Hub().ProcessTCP(Ping(20, ago(2)));    // this ping took a second longer than the first
    m_World->RunFrame(0.01);
    EXPECT_NEAR(Hub().DelayOf(ago(1)), 0, 0.1f);
    EXPECT_NEAR(Hub().DelayOf(ago(4)), 3, 0.1f);

    // Simulates a ping that the server sends 3 s into a frame of 5 s. The game's clock only
    // advances between frames.
    Hub().ProcessTCP(Ping(20, ago(-3)));
    // Measured with the clock from before the frame, this ping would seem to have arrived 3 s
    // before it was sent. It would become the fastest, and the message below would get a delay of
    // 1 + 3 = 4 s instead of 0.
    m_World->RunFrame(5);
    EXPECT_NEAR(Hub().DelayOf(ago(1)), 0, 0.1f);

    // Enough pings to push the faster ones out of the recent ones. The base is then 4 s, and a
    // message that took just as long counts as punctual.
    for (int ping = 0; ping < 24; ++ping)
        Hub().ProcessTCP(Ping(20, ago(4)));
    m_World->RunFrame(0.01);
    EXPECT_NEAR(Hub().DelayOf(ago(4)), 0, 0.1f) << "the server's clock was stopped for a while";
}

// --- requests and what comes back ---

TEST_F(HubTest, SendLockBlocksOnlyCertainRequests)
{
    using H = YxNetworkInterface;
    // Says what a request does about the lock. Dropped requests aren't sent while it is set,
    // Always ones are sent regardless, and both set it when they are sent. Untouched ones are sent
    // regardless and leave it as it was.
    enum LockEffect
    {
        Dropped,
        Always,
        Untouched
    };
    // Adapts the requests that take a body to the same form as those without one. The content
    // doesn't matter here, so four zero bytes will do.
    const auto with = [](auto send) { return [send](H& hub) { (hub.*send)(Bytes(4)); }; };
    // Each row holds the call, the name of the message it sends, its effect on the lock, and the
    // analytics event, which is empty if there is none. A name such as "25/3" is a message number
    // followed by the command inside it.
    const std::tuple<std::function<void(H&)>, std::string, LockEffect, std::string> requests[] = {
        {with(&H::SendPacket_GameLogin), "1", Dropped, "E_GAME_LOGIN"},
        {with(&H::SendPacket_ReqCreateRoom), "15", Dropped, "E_GAME_CREATE_GAME"},
        {with(&H::SendPacket_ReqJoinGameRoom), "17", Dropped, "E_GAME_JOIN_GAME"},
        {&H::SendPacket_ReqLeaveRoom, "20", Always, "E_GAME_LEAVE_GAME"},
        {with(&H::SendPacket_ReqChangeEquipment), "25/1", Always, ""},
        {with(&H::SendPacket_ReqUserReady), "25/3", Always, ""},
        {&H::SendPacket_ReqMasterStart, "25/8", Dropped, ""},
        {&H::SendPacket_RequestHostChange, "25/8", Dropped, ""},
        {&H::SendPacket_ReqCompleteLoading, "25/10", Dropped, "E_COMPLETE_LOADING"},
        {&H::SendPacket_ReqStartPlaying, "25/13", Dropped, ""},
        {&H::SendPacket_ReqLeaveTimeAttackMode, "47", Always, ""},
        {with(&H::SendPacket_ReqTimeAttackCommandStart), "49/1", Always, ""},
        {with(&H::SendPacket_ReqStartMatchmaking), "59", Always, "E_MATCHING_REQUEST"},
        {&H::SendPacket_ReqCancelLeagueMatchmaking, "62", Always, ""},
        {with(&H::SendPacket_ReqSetupUDP), "7", Always, "E_GAME_SETUP_UDP"},
        {with(&H::SendPacket_ReqQuickJoinRoom), "13", Always, "E_GAME_QUICK_JOIN"},
        {&H::SendPacket_ReqCreateTimeAttackMode, "45", Always, "E_TIME_ATTACK_CREATE"},
        {&H::SendPacket_ReqTimeAttackCommandPlayingNow, "49/3", Always, ""},
        {&H::SendPacket_ReqTimeAttackCommandUpdateLapCount, "49/4", Always, ""},
        {with(&H::SendPacket_ReqTimeAttackCommandFinish), "49/6", Always, ""},
        {&H::SendPacket_GameLogout, "3", Untouched, ""},
        {&H::SendPacket_GameRoomListAK, "10", Untouched, ""},
        {with(&H::SendPacket_ReqKickOtherUserAtRoom), "25/6", Untouched, ""},
        {with(&H::SendPacket_ReqGameResult), "25/16", Untouched, ""},
        {with(&H::SendPacket_ChangeUDPPort), "25/20", Untouched, ""}};

    SignInWithUdp();
    for (const auto& [send, name, lockEffect, event] : requests)
        for (const bool wasLocked : {false, true})
        {
            SCOPED_TRACE(name + (wasLocked ? " under the lock" : ""));
            // Set anew for every call, since the request before may have changed it.
            SetLock(wasLocked);
            send(Hub());
            // A request that is dropped sends nothing and records no event, but it does clear the
            // lock. For the sign-in under the lock, the last check therefore expects false, and
            // the next attempt would get through.
            const bool isSent = lockEffect != Dropped || !wasLocked;
            EXPECT_EQ(ReceivedNames(), Texts(isSent, name));
            EXPECT_EQ(Analytics(), Texts(isSent && !event.empty(), event));
            EXPECT_EQ(Hub().AwaitsAnswer(), lockEffect == Untouched ? wasLocked : isSent);
        }
    const std::string awaited = "ETimeAttackModeCommandPlayingNowReq";
    EXPECT_TRUE(m_Log.Has("-- Still Lock --SendPacket_GameLogin" + awaited));
    EXPECT_TRUE(m_Log.Has("Lock-NotSend --SendPacket_ReqCreateRoom" + awaited));

    Hub().SendPacket({ERoomCommandStartReq, Bytes(4)});
    Hub().SendPacket(ERoomCommandSkillReq);
    EXPECT_EQ(ReceivedNames(), Texts{});
    EXPECT_TRUE(m_Log.Has("alert rematching packet_type & protocol_id : PKT_GAME_ROOM_COMMAND"));
}

TEST_F(HubTest, OnlyAnswersAndCommandsClearTheSendLock)
{
    SignInWithUdp();
    std::vector<int> clearing;
    // Tries every message number in the range with an empty body, so a number that starts or stops
    // clearing the lock shows up in the list below.
    for (int id = 0; id <= 65; ++id)
    {
        if (EPacket(id) == PKT_GAME_EXCEED_MAX_SESSION_NT)
            continue;    // this message closes the connection
        // Needed in each round, because a message that clears the lock would otherwise make all
        // the later ones seem to do so.
        SetLock(true);
        Hub().ProcessTCP(EPacket(id));
        if (!Hub().AwaitsAnswer())
            clearing.push_back(id);
    }
    // Numbers 25 and 49 carry the room and time attack commands. Each of the others is one above a
    // request in the table of the test before, such as 2 for the sign-in 1 and 63 for the
    // cancellation 62.
    EXPECT_EQ(clearing, (std::vector{2, 8, 14, 16, 18, 21, 25, 46, 48, 49, 60, 63}));
}

TEST_F(HubTest, RaceMessagesArriveInOrderAndAtMostFiveStayQueued)
{
    SignInWithUdp();
    const BusListener& race = Listen();
    YxGlobals::is_Ingame = true;
    // Holds back the handling, so that the frames run by Await below let the queue grow to its
    // full length.
    Hub().m_ConnectStatus = false;
    // The kick notice without a body must be logged and skipped, so the "kick 07" expected below
    // comes from the loop, where each command carries its own number. The leave notice has the
    // body 22, which is 16 in hex.
    std::vector<Packet> messages{ERoomCommandKickNotify, {PKT_GAME_LEAVE_GAME_NT, Bytes{22}}};
    for (uint8_t command = 0; command <= 27; ++command)
        messages.emplace_back(ERoomCommand(command), Bytes{command});
    messages.emplace_back(ETimeAttackModeCommandFinishAck, Bytes{7});
    for (const Packet& message : messages)
        Server().Send(message);
    auto& waiting = Hub().tcpPostbox();
    // All 31 messages have to be queued before the first one is handled, or the count for the
    // first frame would depend on the network's timing.
    Await([&] { return waiting.GetPacketQueueSize() == messages.size(); });
    // The message number and the command must both match: command 9 is waiting as a room command,
    // but not as a time attack command.
    EXPECT_TRUE(waiting.Contains(PKT_GAME_ROOM_COMMAND, 9));
    EXPECT_FALSE(waiting.Contains(PKT_GAME_TIMEATTACK_MODE_COMMAND, 9));

    Hub().m_ConnectStatus = true;
    // The first frame handles many messages, the others one each.
    for (size_t left = 6; left-- > 0;)
    {
        // The loop expects 5, 4, 3, 2, 1 and 0 messages after successive frames. The first frame
        // therefore handles 26 of the 31, and each later one takes a single message.
        m_World->RunFrame(0);
        ASSERT_EQ(waiting.GetPacketQueueSize(), left);
    }
    EXPECT_EQ(race.events, (Texts{"leave 16", "kick 07", "loaded 0b", "countdown", "start 0e",
                                  "goal 0f", "result 11", "finish", "port 15", "skill 17",
                                  "items 19", "league 1a", "record 07"}));
    EXPECT_TRUE(m_Log.Has("FlatBuffer Body Null"));
}

// --- the relay ---

TEST_F(HubTest, TheRelayIsAskedUntilItAnswersAndOnlyItsFirstAnswerCounts)
{
    Connect();
    SendToGame(SignInAnswer(0));
    ReceivedMessages();
    // The server leaves two requests unanswered, as if they had been lost. The game asks every
    // three seconds: nothing has come after 2.8 s, and one request has come after 3.05 s.
    for (int lost = 0; lost < 2; ++lost)
    {
        Wait(2.8);
        EXPECT_FALSE(Server().HasDatagram());
        Wait(0.25);
        const Datagram request = Server().NextDatagram();
        EXPECT_EQ(VerifiedTable<TRVNetwork::UDP::Connect::Request>(request.body)->UdpVersion(),
                  101);
    }
    EXPECT_GE(ntohs(Server().game.sin_port), 20000);
    EXPECT_LE(ntohs(Server().game.sin_port), 29999);

    YxGlobals::is_Ingame = true;
    // An answer that can't be read must not count as the first one, or the valid answer after it
    // would be ignored.
    Server().Relay({PKTUDP_CONNECT_AK, Bytes{1, 2, 3}});
    Server().Relay(UdpConnectRequest(4321));
    // The UDP setup request sets the send lock, which shows that the game has accepted the relay's
    // answer.
    Await([] { return Hub().AwaitsAnswer(); });
    const VerifiedTable<TRVNetwork::UDP::Setup::Request> setUp(OnlyMessage().Table());
    EXPECT_EQ(TextOf(setUp->UdpEnviroment()->PublicSecondIp()), "192.0.2.7");
    EXPECT_EQ(setUp->UdpEnviroment()->PublicMainPort(), 4321);

    EXPECT_TRUE(YxGlobals::is_Ingame) << "a time attack may have started in the meantime";

    bool hasReceivedState = false;
    Hub().OnRelayedStateListeners.Add([&](const Bytes&) { hasReceivedState = true; });
    // A second answer with another port must change nothing. The relayed state sent after it
    // serves as a marker: once that has been handled, the answer before it has had its turn.
    Server().Relay(UdpConnectRequest(9));
    Server().Relay({PKTUDP_SERVER_RELAY_NT, Bytes{1}});
    Await([&] { return hasReceivedState; });
    EXPECT_TRUE(YxGlobals::is_Ingame);
    EXPECT_EQ(ReceivedNames(), Texts{});

    // Three pings and nothing else may arrive in this time. Requests to connect, which came every
    // three seconds before, would show up among them.
    Wait(6.5);
    for (int pings = 0; pings < 3; ++pings)
        EXPECT_EQ(Server().NextDatagram().protocol_id, PKTUDP_PING_RQ);
    EXPECT_FALSE(Server().HasDatagram());
}

TEST_F(HubTest, RepeatedPublicPortIsReplacedByTheLocalPortOnLocalNetworks)
{
    using enum engine::Reachability;
    SignInWithUdp();
    // The relay reports port 4321 for each new socket, the same as at the first sign-in. On a
    // carrier's network the game passes that on, but on a local network it gives the port of its
    // own socket instead.
    for (const engine::Reachability network : {Carrier, LocalNetwork})
    {
        engine::ThisDevice().reachability = network;
        while (Server().HasDatagram())    // skips pings from the old socket
            Server().NextDatagram();
        ASSERT_TRUE(Hub().StartUDP(Server().relayPort));
        SetUpUdp(Server());
        const VerifiedTable<TRVNetwork::UDP::Setup::Request> setUp(OnlyMessage().Table());
        EXPECT_EQ(setUp->UdpEnviroment()->PublicMainPort(),
                  network == LocalNetwork ? ntohs(Server().game.sin_port) : 4321);
    }
}

TEST_F(HubTest, ForeignAndInvalidDatagramsAreIgnoredAndABacklogIsProcessed)
{
    SignInWithUdp();
    Bytes states;
    Hub().OnRelayedStateListeners.Add([&](const Bytes& state) { states.push_back(state.at(0)); });
    // Has the same host as the real server but another port, so the game has to compare more than
    // the host to reject it.
    ScriptedServer stranger(Server().host);
    stranger.game = Server().game;
    stranger.Relay({PKTUDP_SERVER_RELAY_NT, Bytes{99}});

    // Atomic because the log line may be written by a thread other than the one that waits for it.
    std::atomic<bool> hasReadAll = false;
    engine::ObserveLog(
        [&](const engine::LogLine& line)
        {
            // Belongs to the last datagram sent below, so once this line is logged, the earlier
            // ones have been read as well.
            if (line.text.ends_with("invalid body packet size 40"))
                hasReadAll = true;
        });
    Hub().m_ConnectStatus = false;
    Server().RelayBytes(Bytes{1, 2, 3});
    for (uint8_t state = 0; state < 20; ++state)
        Server().Relay({PKTUDP_SERVER_RELAY_NT, Bytes{state}});
    Server().RelayBytes(Bytes{40, 0, 0, 0, 0, 0, 6, 0});    // the announced bytes are missing
    Await([&] { return hasReadAll.load(); });
    // Removes the observer, which refers to a local variable of this test.
    engine::ObserveLog({});

    Hub().m_ConnectStatus = true;
    // Of 20 waiting states, the first frame handles all but five, as with the messages over TCP,
    // and then one frame handles one. The repeated 20 shows that nothing else was accepted; the
    // stranger's 99 would spoil both the count and the order.
    for (const size_t expectedCount : {15, 16, 17, 18, 19, 20, 20})
    {
        m_World->RunFrame(0);
        ASSERT_EQ(states.size(), expectedCount);
    }
    EXPECT_TRUE(std::ranges::is_sorted(states));
}

// --- the real server ---

TEST_F(HubTest, TheRealServerRefusesAWrongSession)
{
    SignInAtWeb();
    m_Login->m_Credentials.m_sessiond_id = "guessed";
    m_Login->StartConnectServer();
    // The first refusal leads to a retry with the same wrong session, so two popups have to be
    // awaited before they can be compared.
    EXPECT_EQ(AwaitPopups(2), (Texts{"Msg_LoginError_RequestAgain", "Msg_LoginError_ReloginFail"}));
    EXPECT_TRUE(m_Screens->hasExited);
    EXPECT_FALSE(YxGlobals::is_logined);
}

TEST_F(HubTest, OfTwoDevicesWithOneAccountTheLaterOneStays)
{
    SignInAtWeb();
    // Holds the account first, so the game's own sign-in is refused once and succeeds on the
    // retry. That retry is what pushes the earlier client out.
    server::ScriptedClient earlier(m_Server->Settings());
    earlier.SignInWithUdp(m_Login->m_Credentials.m_sessiond_id);
    m_Login->StartConnectServer();
    Await([] { return YxGlobals::is_logined; });
    EXPECT_EQ(PressOk(), Texts{"Msg_LoginError_RequestAgain"});
    earlier.Await(PKT_LOGIN_SERVER_OTHER_PLACE_LOGIN);

    // Now the game is the earlier device, and has to be told in the same way when the next one
    // takes over the account.
    server::ScriptedClient later(m_Server->Settings());
    later.Send(server::ask::SignIn(m_Settings, m_Login->m_Credentials.m_sessiond_id, 1));
    Await([&] { return std::ranges::count(m_Screens->popups, "Msg_LoginError_OtherLogin") == 1; });
}

TEST_F(HubTest, LongFrameIsNotMistakenForALostConnection)
{
    SignInWithUdp();
    SendToGame(Ping(1));
    ShortenTimeout(1.5f);
    // Sleeps in real time without running a frame, for longer than the timeout of 1.5 s. Wait
    // would run frames and so wouldn't imitate one long frame.
    std::this_thread::sleep_for(std::chrono::seconds(2));
    m_World->RunFrame(0);
    EXPECT_EQ(Hub().m_DisconnectCheck, 0);
}

TEST_F(HubTest, AKilledOrFrozenServerIsALostConnection)
{
    m_Settings.ping_seconds = 0.05f;
    // The system closes the sockets of a killed process, so that loss is visible at once. A
    // stopped process keeps its sockets open and just falls silent, which can be noticed only by
    // the timeout.
    for (const int signal : {SIGKILL, SIGSTOP})
    {
        SignInAtWeb();
        // Cleared so that the wait below is for this round's sign-in and not satisfied by the one
        // before.
        YxGlobals::is_logined = false;
        m_Login->StartConnectServer();
        Await([] { return YxGlobals::is_logined; });
        kill(m_Server->ProcessId(), signal);
        // Shortened after the sign-in, so that a slow start of the server isn't taken for a loss.
        if (signal == SIGSTOP)
            ShortenTimeout(2);
        EXPECT_EQ(AwaitPopups(), Texts{"Msg_UnstableNetwork"});
        // A stopped process doesn't end by itself, so it has to be killed before the next round or
        // the end of the test.
        m_Server->Kill();
    }
}
