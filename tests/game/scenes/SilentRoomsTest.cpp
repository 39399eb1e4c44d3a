// Requests in rooms and during matchmaking while the server is frozen or stopped. In the first
// part, other players are present; in the second, the player returns after an absence.
#include "game/league/room/MatchRoomMenuUI.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/scenes/SilentServer.h"
#include "tests/server/Guest.h"
#include "tests/server/ScriptedClient.h"

using namespace engine;
using namespace game;
using namespace game::YxNetwork;
using enum EPacket;
using enum ERoomCommand;

// --- with other players ---

namespace
{
// The message only matters for a frozen server. After a stop, ExpectGracefulFailure waits for
// ConnectionLost whatever the row says.
struct RoomStep : Case
{
    const char* button;    // null: the back key
    const char* message = ConnectionLost;
};
// GetReady keeps the default message, so both of its tests go on until the game ends. After the
// other two steps, a frozen server must let the player return to the lobby.
const RoomStep MatchRoomSteps[] = {{"ChangeCar", "Cards/Card:Wedge", NoAnswer},
                                   {"GetReady", "MatchRoomMenuUI/Ready"},
                                   {"Leave", nullptr, NoAnswer}};

class WithOthers : public SilentServer
{
protected:
    WithOthers()
    {
        // With these timeouts, a match waits for six players, and only the host starts a race.
        m_Settings.insert(m_Settings.end(),
                          {"match_seconds=200", "room_list_seconds=2", "ready_seconds=200"});
    }
    // The count is a total, not an increment: with one client already signed in, SignInOthers(5)
    // adds four. Each client signs in with the session of a new guest.
    void SignInOthers(size_t count)
    {
        const ServerSettings& settings = Server().Settings();
        while (m_Others.size() < count)
        {
            m_Others.push_back(std::make_unique<server::ScriptedClient>(settings));
            m_Others.back()->SignInWithUdp(
                server::Guest(settings, server::SocketHandler(settings.web_port)).sessionId);
        }
    }

    // The car is bought first, because the ChangeCar step later taps its card in the room.
    void MeetInMatchRoom()
    {
        ASSERT_TRUE(Steps(ToOfferOfWedge + PaymentSteps + R"({ "wait": 0 })"));
        YxGlobals::netLobby->RequestQuickJoin(eGameMode::SPEED);
        // The player must be in the room before the menu opens and before the other client asks to
        // join, so the order in which the two enter is fixed.
        RunUntil([] { return Room().LocalPlayer() != nullptr; });
        YxUIMgr::Get()->ShowMenu<MatchRoomMenuUI>();
        SignInOthers(1);
        m_Others.front()->Send(server::ask::QuickJoin());
        // The second card proves that the game has learned of the other player. Failing the server
        // earlier would test an incomplete room.
        RunUntil([] { return IsShown("Card2/Nickname") && PixelOf("MatchRoomMenuUI/Ready"); });
    }

    std::vector<std::unique_ptr<server::ScriptedClient>> m_Others;
};

class OnlineRoom : public WithOthers, public testing::WithParamInterface<Failure>
{
};
class MatchRoom : public WithOthers,
                  public testing::WithParamInterface<std::tuple<RoomStep, Failure>>
{
};
}    // namespace

TEST_P(OnlineRoom, MatchedPlayerWithoutARoomGetsAMessage)
{
    // Five clients and the player make up the six that a match waits for, so the match can't be
    // complete before the player taps.
    SignInOthers(5);
    for (const auto& other : m_Others)
    {
        // Waiting for each acknowledgement puts the clients into the queue in the order of
        // m_Others. The test relies on the first one being asked to create the room.
        other->Send(server::ask::Match(true));
        other->Await(PKT_GAME_MATCHING_START_AK);
    }
    ASSERT_TRUE(Steps(ToLeague + R"({ "wait": 0 })"));
    Tap(*PixelOf("LeaguePlay"));

    server::ScriptedClient& host = *m_Others.front();
    const VerifiedTable<server::ask::RoomParameters::MatchingComplete::Request> match(
        host.Await(PKT_GAME_MATCHING_COMPLETE_RQ).Table());
    // The room is created with the number from the server's request, which ties it to this match.
    host.Send(server::ask::Create(match->MatchingAttribute()->MatchingNumber()));
    host.Await(PKT_GAME_CREATE_GAME_AK);
    // The room list has reached the game's postbox by the time the server fails, but the game only
    // reads it afterwards. Whatever the game then asks for gets no answer.
    FailAfterSending(PKT_GAME_LOBBY_GAMEROOMLIST_NT, GetParam());
    ExpectGracefulFailure(GetParam(), NoAnswer);
}
TEST_P(OnlineRoom, QuickJoinIsSentOnceAndAFailureShowsAMessage)
{
    // The server fails before the request, so no answer can arrive and hide a repeated request.
    Fail(GetParam());
    const SentMessages sent;
    YxGlobals::netLobby->RequestQuickJoin(eGameMode::SPEED);
    EXPECT_EQ(sent.Count(), 1u);
    ExpectGracefulFailure(GetParam(), ConnectionLost);
}

TEST_P(OnlineRoom, HostSendsStartOnceAndAFailureShowsAMessage)
{
    MeetInMatchRoom();
    // The other player gets ready first, so the player's own tap is enough to bring up the
    // countdown.
    m_Others.front()->Send(server::ask::Ready());
    ASSERT_TRUE(Steps(Taps({"MatchRoomMenuUI/Ready"}) + R"({ "shown": "Countdown" })"));
    Fail(GetParam());
    // A stopped server would be noticed during the countdown, and the message would come before
    // the start request. The hub therefore stays disabled until the messages are counted.
    Hub().SetEnabled(GetParam() == Failure::Frozen);
    // Recording begins after the tap on Ready, so that request isn't counted. Pings aren't counted
    // either, which leaves the start request.
    const SentMessages sent;
    m_World.RunSeconds(6);
    EXPECT_EQ(sent.Count(), 1u);
    Hub().SetEnabled(true);
    ExpectGracefulFailure(GetParam(), ConnectionLost);
}

INSTANTIATE_TEST_SUITE_P(SilentServer, OnlineRoom, EitherFailure,
                         testing::PrintToStringParamName());

TEST_P(MatchRoom, DoubleTapSendsOneRequestAndAFailureNeverBlocksThePlayer)
{
    const auto& [step, failure] = GetParam();
    MeetInMatchRoom();
    Fail(failure);
    // RequestsOfDoubleTap needs a position on the screen. The back key has none, so its two
    // presses are counted here, from the messages to the game server alone.
    if (step.button)
        EXPECT_EQ(RequestsOfDoubleTap(PixelOf(step.button).value(), failure), 1u);
    else
    {
        const SentMessages sent;
        PressBackKey();
        PressBackKey();
        EXPECT_EQ(sent.Count(), 1u);
    }
    ExpectGracefulFailure(failure, step.message);
}
// Three steps with two failures each give six tests, with names such as ChangeCarFrozen.
INSTANTIATE_TEST_SUITE_P(SilentServer, MatchRoom, WithEachFailure(MatchRoomSteps),
                         NameOf<MatchRoom::ParamType>);

// --- after an absence ---

namespace
{
// A row takes one of two ways. With a button, the server fails as soon as the button shows.
// Without one, the test taps LeaguePlay, waits for `request`, and lets the server fail once
// `answer` is in the postbox.
struct BackgroundCase : Case
{
    std::string route;
    // The server fails once this button shows; if null, it fails after sending `answer`.
    const char* button;
    Packet request;
    Packet answer;
    Packet nextRequest;    // sent by the game before the player goes away
    const char* message = NoAnswer;
};
// In AskingForASeat, the game still reads the completed match after the failure and sends its
// request for a room into the void. Only then does the player go away.
const BackgroundCase BackgroundCases[] = {
    {"InQueue", ToRoom, "MatchmakingProgressPopupUI/Cancel"},
    {"AskingForASeat", ToLeague, nullptr, PKT_GAME_MATCHING_START_RQ, PKT_GAME_MATCHING_COMPLETE_RQ,
     PKT_GAME_CREATE_GAME_RQ},
    {"Seated", ToLeague, nullptr, PKT_GAME_CREATE_GAME_RQ, PKT_GAME_CREATE_GAME_AK},
    {"InRoom", ToRoom, "GameRoomMenuUI/Ready", {}, {}, {}, ConnectionLost},
    {"InRace", ToRace, "Pad/Option", {}, {}, {}, ConnectionLost}};

class ReturnFromBackground : public SilentServer,
                             public testing::WithParamInterface<std::tuple<BackgroundCase, Failure>>
{
protected:
    ReturnFromBackground()
    {
        // The setting is added in the constructor because SetUp passes the settings to the server.
        // The long wait keeps the search running, and with it the Cancel button. The name is
        // compared as a std::string, since comparing two char pointers would compare addresses.
        if (std::get<0>(GetParam()).name == std::string("InQueue"))
            m_Settings.push_back("match_seconds=200");
    }
};
}    // namespace

TEST_P(ReturnFromBackground, FailureShowsAMessageAndNeverBlocksThePlayer)
{
    const auto& [absence, failure] = GetParam();
    ASSERT_TRUE(Steps(absence.route + R"({ "wait": 0 })"));
    if (absence.button)
    {
        RunUntil([&] { return PixelOf(absence.button).has_value(); });
        Fail(failure);
    }
    else
    {
        // Recording must begin before the tap, or RunUntil could wait for a request that has
        // already gone out.
        const SentMessages sent;
        Tap(*PixelOf("LeaguePlay"));
        RunUntil([&] { return sent.Has(absence.request); });
        FailAfterSending(absence.answer, failure);
        // A default Packet means that there is no further request to wait for.
        if (absence.nextRequest != Packet())
            RunUntil([&] { return sent.Has(absence.nextRequest); });
    }

    m_World.NotifyApplicationPause(true);
    m_World.NotifyApplicationPause(false, 60);
    // Here the player is first told to queue again. That popup has to be confirmed before the
    // message of the row can appear.
    if (!absence.button && failure == Failure::Frozen)
    {
        RunUntil([] { return IsShown("", "Msg_Matchmaking_QueueAgain"); });
        AwaitAndTap("BasicPopupUI/Ok");
    }
    ExpectGracefulFailure(failure, absence.message);
}
INSTANTIATE_TEST_SUITE_P(SilentServer, ReturnFromBackground, WithEachFailure(BackgroundCases),
                         NameOf<ReturnFromBackground::ParamType>);
