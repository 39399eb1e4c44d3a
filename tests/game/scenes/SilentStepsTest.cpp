// From matchmaking to the end of a race, with a game server that freezes or stops at each step.
#include "tests/game/scenes/SilentServer.h"

using namespace engine;
using namespace game;
using namespace game::YxNetwork;
using enum EPacket;
using enum ERoomCommand;

namespace
{
// A row without a request fails the server before the player acts. With one, the player acts
// first, and the server fails once its answer has arrived but is still unread.
struct Step : Case
{
    std::string route;
    const char* button;    // null: the player finishes the race instead
    // The server fails after answering this request; without a request, it fails immediately.
    Packet request;
    Packet answer;
    // Null means that a frozen server must not cause any message: the player has to get back to
    // the lobby without waiting.
    const char* message = ConnectionLost;
};

// In LoadTrack, for example, the tap on Ready sends ERoomCommandUserReadyReq. The server fails
// when ERoomCommandStartNotify is in the postbox, so the game loads the track without a server.
const Step AllSteps[] = {
    {"MakeRoom", ToLeague, "LeaguePlay", PKT_GAME_MATCHING_START_RQ, PKT_GAME_MATCHING_COMPLETE_RQ,
     NoAnswer},
    {"SeatComputerDrivers", ToLeague, "LeaguePlay", PKT_GAME_CREATE_GAME_RQ,
     PKT_GAME_CREATE_GAME_AK, NoAnswer},
    {"GetReady", ToRoom, "GameRoomMenuUI/Ready"},
    {"LoadTrack", ToRoom, "GameRoomMenuUI/Ready", ERoomCommandUserReadyReq,
     ERoomCommandStartNotify},
    {"StartPlaying", ToRoom, "GameRoomMenuUI/Ready", ERoomCommandCompleteLoadingReq,
     ERoomCommandStartCountDownNotify},
    {"ReachGoal", ToRace, nullptr},
    {"LeaveRace", ToRace, nullptr, ERoomCommandGameResultReq, ERoomCommandGameFinishNotify},
    {"EndTimeAttack", ToTimeAttackRace, nullptr},
    {"LeaveTimeAttack", ToTimeAttack, "TaskBarUI/Back", {}, {}, nullptr}};

class StepTest : public SilentServer, public testing::WithParamInterface<std::tuple<Step, Failure>>
{
};
}    // namespace

TEST_P(StepTest, FailureShowsAMessageAndNeverBlocksThePlayer)
{
    const auto& [step, failure] = GetParam();
    ASSERT_TRUE(Steps(step.route + R"({ "wait": 0 })"));
    // Without a button, the race itself must be running before SkipToFinish can end it.
    RunUntil([&] { return step.button ? PixelOf(step.button).has_value() : IsRacing(); });

    const bool failsAtOnce = step.request == Packet();
    // This must come before the tap or the finish, so that the server can't answer the first
    // request.
    if (failsAtOnce)
        Fail(failure);
    // Only a tap can be doubled. Finishing a race, or a failure later in the exchange, is handled
    // below with a single action.
    if (failsAtOnce && step.button)
        EXPECT_EQ(RequestsOfDoubleTap(*PixelOf(step.button), failure), 1u);
    else
    {
        const SentMessages sent;
        if (step.button)
            Tap(*PixelOf(step.button));
        else
            SkipToFinish();
        // Rows that fail at once name no request, so any message except a ping shows that the game
        // has reacted to the finish.
        RunUntil([&] { return failsAtOnce ? sent.Count() > 0 : sent.Has(step.request); });
        if (!failsAtOnce)
            FailAfterSending(step.answer, failure);
    }
    ExpectGracefulFailure(failure, step.message);
}
// Nine steps with two failures each give eighteen tests, with names such as MakeRoomStopped.
INSTANTIATE_TEST_SUITE_P(SilentServer, StepTest, WithEachFailure(AllSteps),
                         NameOf<StepTest::ParamType>);

// --- after a race ---

namespace
{
struct Rating : Case
{
    // If true, the game server rates the race; otherwise, the game sends the finishing order to the
    // web server.
    bool isRatedByServer;
};
const Rating Ratings[] = {{"AmongComputerDrivers", false}, {"AmongPeople", true}};

class AfterRace : public SilentServer,
                  public testing::WithParamInterface<std::tuple<Rating, Failure>>
{
};
class AfterTimeAttack : public SilentServer, public testing::WithParamInterface<Failure>
{
};
}    // namespace

TEST_P(AfterRace, TheResultIsShownWithoutItsRewardWhichIsNotLost)
{
    const auto& [rating, failure] = GetParam();
    ASSERT_TRUE(Steps(ToRace + R"({ "wait": 0 })"));
    RunUntil(IsRacing);
    SkipToFinish();

    // The game leaves the room and, after the response, requests rating and reward.
    {
        // The block ends the recording as soon as the request to leave is seen.
        const SentMessages sent;
        RunUntil([&] { return sent.Has(PKT_GAME_LEAVE_GAME_RQ); });
    }
    // Without computer drivers, the game treats the race as one among people. This must happen
    // before it reads the answer to its request to leave, which FailAfterSending makes possible at
    // its end.
    if (rating.isRatedByServer)
        Room().SetBotPlayerCount(0);
    FailAfterSending(PKT_GAME_LEAVE_GAME_AK, failure);

    AwaitMessage(ConnectionLost);
    // The result has to open although its requests have failed, and it does so while the message
    // is still unconfirmed.
    RunUntil([] { return IsWebIdle() && IsShown("GameResultPopupUI"); });
    EXPECT_EQ(Gold(), StartGold);
    if (failure == Failure::Frozen)
    {
        Thaw();
        // The gold shown so far lacks the reward. Once the server is awake, asking it again must
        // reveal more than the player started with.
        EXPECT_GT(SettledGold(), StartGold);
    }
    ExpectEndOfGame();
}
INSTANTIATE_TEST_SUITE_P(SilentServer, AfterRace, WithEachFailure(Ratings),
                         NameOf<AfterRace::ParamType>);

TEST_P(AfterTimeAttack, TheTimeAttackOpensBehindTheSpinnerAndTheNextRunCanStart)
{
    const glm::vec2 back = FinishTimeAttack();
    // Freezing shortens the web timeout to half a second, so the longer one must be set
    // afterwards.
    Fail(GetParam());
    // Leaves time for the menu to open before the request times out.
    Web().Transport().m_TimeoutSeconds = 3;
    Tap(back);
    if (GetParam() == Failure::Stopped)
    {
        AwaitMessage(ConnectionLost);
        return ExpectEndOfGame();
    }

    AwaitScene(SceneType::Lobby);
    // One more frame lets the menu and the spinner appear, well before the request times out.
    m_World.RunFrame(1.0 / 60);
    EXPECT_TRUE(IsShown("TimeAttackModeMenuUI") && IsShown("Spinner")) << WhatIsOpen();
    AwaitMessage(NoAnswer);
    // The server must be awake before the next run is started, because that needs an answer.
    Thaw();
    AwaitAndTap("System/Ok");
    AwaitAndTap("TimeAttackModeMenuUI/Play");
    RunUntil(IsRacing);
}
INSTANTIATE_TEST_SUITE_P(SilentServer, AfterTimeAttack, EitherFailure,
                         testing::PrintToStringParamName());

TEST_F(SilentServer, ConnectionErrorReappearsAfterASceneChange)
{
    StartRace();
    Stop();
    AwaitMessage(ConnectionLost);
    // The message is never confirmed between the scenes, as its OK would end the game. Each new
    // scene has to show it again.
    for (const SceneType next : {SceneType::Ingame, SceneType::Lobby})
    {
        Scenes().ChangeScene(next);
        AwaitScene(next);
        AwaitMessage(ConnectionLost);
    }
    ExpectEndOfGame();
}
