// How an online race reacts to messages from the server.
#include "engine/math/Random.h"
#include "game/items/YxItemBase.h"
#include "game/items/YxItemPool.h"
#include "game/patterns/banana/YxPatternBanana.h"
#include "game/player/YxDataManager.h"
#include "game/race/RaceEvents.h"
#include "game/wire/schema/TimeAttack.h"
#include "game/wire/schema/Waiting.h"
#include "tests/game/race/OnlineFixture.h"

using namespace engine;
using namespace game;
namespace Wire = TRVNetwork::Room;

namespace
{
// Records whether the retire count would be visible. A RetireCount event turns it on whatever its
// number is, and RetireCountShown sets it to the given state, so m_IsShown reflects the latest of
// the two events.
class RetireCountDisplay : public Component
{
    COMPONENT(RetireCountDisplay, Component)

public:
    void OnCreate() override
    {
        RetireCount.Subscribe(*this, &RetireCountDisplay::Count);
        RetireCountShown.Subscribe(*this, &RetireCountDisplay::Show);
    }
    void Count(int32_t) { m_IsShown = true; }
    void Show(bool shown) { m_IsShown = shown; }

    bool m_IsShown = false;
};
DESCRIBE(RetireCountDisplay)
}    // namespace

// The helpers build server messages in the shared m_Table and take slots that count from zero. The
// messages themselves differ: goals, results and item uses carry slot + 1, while held items carry
// the plain slot. Keep that difference when adding a helper, or the message refers to the
// neighbouring car.
class OnlineRaceTest : public OnlineFixture
{
protected:
    using TargetResponse = Packet_SkillUse::eRecievePass;

    // Passing slot -1 sends seat number 0, which the tests use to acknowledge the finish of a
    // computer driver.
    void NotifyGoal(int slot, uint64_t milliseconds, bool isFirst)
    {
        SendEvent("OnGoalInNT", Wire::Result::Client::CreateResponse(m_Table, uint8_t(slot + 1),
                                                                     milliseconds, isFirst));
    }

    // Returns the server's result message. `order` contains the slots from first to last place,
    // with their times in milliseconds; 0 means not finished. In team races, the winner's whole
    // team wins.
    Bytes Results(const std::vector<std::pair<int, int>>& order)
    {
        // The row vector stays alive until CreateResponseDirect has copied the offsets into the
        // message.
        std::vector<flatbuffers::Offset<Wire::Result::Server::Arguments>> rows;
        for (const auto& [slot, milliseconds] : order)
        {
            // The rank is the number of rows added so far, so the first place has rank 0.
            const auto rank = uint8_t(rows.size());
            // The front entry is read inside the loop, so an empty order produces a message
            // without rows. A best time of 0 means that nobody finished, and then no row is marked
            // as a winner.
            const auto& [best, bestTime] = order.front();
            // Teams follow from whether the slot is even or odd. If slot 0 is first in a team
            // race, slots 0, 2 and 4 get the winner flag; without teams, only slot 0 does.
            const bool isWinner =
                bestTime != 0 && (m_Master->IsTeamMode() ? slot % 2 == best % 2 : slot == best);
            rows.push_back(Wire::Result::Server::CreateArguments(
                m_Table, uint8_t(slot + 1), true, 0, uint64_t(milliseconds), 0, 0, 0, isWinner,
                false, rank, 0, 0, false, milliseconds != 0));
        }
        return BytesOf(Wire::Result::Server::CreateResponseDirect(m_Table, &rows));
    }

    Bytes Ratings(uint64_t uuid, int speed, int item)
    {
        namespace League = Wire::Result::League;
        const std::vector rows{League::CreateArguments(m_Table, uuid,
                                                       League::CreateLeague(m_Table, 1, speed),
                                                       League::CreateLeague(m_Table, 1, item))};
        return BytesOf(League::CreateResponseDirect(m_Table, &rows));
    }

    // The last entry of `skill` is the item, and the entries before it are the targets' responses.
    // `targets` and `rates` run in parallel: {5, 3} with {70, 40} means 70 for car 5 and 40 for
    // car 3.
    Bytes Use(int slot, std::vector<int16_t> skill, std::vector<uint8_t> targets,
              std::vector<uint8_t> rates)
    {
        return BytesOf(Wire::Skill::CreateResponseDirect(m_Table, true, int8_t(slot + 1), &skill,
                                                         &rates, &targets));
    }
    // The slot isn't raised by one here, unlike in the item use message.
    Bytes HeldItemsMessage(int slot, std::vector<int16_t> items)
    {
        return BytesOf(Wire::SkillItemGet::CreateResponseDirect(m_Table, uint8_t(slot), &items));
    }

    // Clears the scene so that a test can run several races in a row. The object with m_Players
    // must survive, because the next race takes its room from it.
    void LeaveScene()
    {
        for (SceneObject* root : m_World.ActiveScene().Roots())
            if (root != &m_Players.Object())
                root->DestroyNow();
    }

    // Returns the slots from first to last place as this device currently ranks them.
    std::vector<int> Order()
    {
        std::vector<int> slots;
        for (const auto& car : m_Master->GetCurrentRankList())
            slots.push_back(car->m_PlayerSlot);
        return slots;
    }
};

// --- the start ---

TEST_F(OnlineRaceTest, ServerEndsTheWaitAndTheCountdown)
{
    Seat(eGameMode::SPEED, 4);
    Load();
    // Five seconds without a message show that the race doesn't leave the waiting state by itself;
    // it only reports once that it has loaded.
    m_World.RunSeconds(5);
    EXPECT_EQ(m_Master->GetGameState(), GameState::WAITING);
    EXPECT_EQ(TakeSent(), Texts{"loaded"});
    EXPECT_EQ(m_Master->GatRemotePlayerCount(), 3);

    // This player isn't the host yet, so the countdown runs out without a start request, and the
    // race stays in START_COUNT.
    SendEvent("OnStartCountDownNT");
    m_World.RunSeconds(5);
    EXPECT_EQ(m_Master->GetGameState(), GameState::START_COUNT);
    EXPECT_EQ(TakeSent(), Texts{});

    m_Players.IsHost = true;    // the old host left without handing over
    SendEvent("OnRoomHostChange");
    EXPECT_EQ(TakeSent(), Texts{"start"});
    SendStartMessage();
    m_World.RunSeconds(2);
    // Once the race is running, a host change must not request another start, and a repeated start
    // message must not reset the clock. That is why the clock still shows the 2 seconds since the
    // first one.
    SendEvent("OnRoomHostChange");
    SendStartMessage();
    EXPECT_NEAR(m_Master->GetRaceTime(), 2, 0.05f);
    EXPECT_EQ(TakeSent(), Texts{});
    EXPECT_EQ(m_Analytics.at(0), "GAME_START");
}

TEST_F(OnlineRaceTest, HostAsksForTheStartAtTheEndOfAForcedCountdown)
{
    Seat(eGameMode::SPEED);
    m_Players.IsHost = true;
    Load();
    m_Master->Start(&OnlineRace::ForceStartCountDownNT);
    // The forced countdown begins after 10 seconds of waiting and takes about 3 more. At 9.9 s the
    // race still waits, at 12.9 s nothing has been requested, and by 13.2 s the host has asked for
    // the start.
    m_World.RunSeconds(9.9);
    EXPECT_EQ(m_Master->GetGameState(), GameState::WAITING);
    m_World.RunSeconds(3);
    EXPECT_EQ(TakeSent(), Texts{"loaded"});
    m_World.RunSeconds(0.3);
    EXPECT_EQ(TakeSent(), Texts{"start"});

    // The game doesn't force a countdown that the server has already started.
    m_Master->Start(&OnlineRace::ForceStartCountDownNT);
    // The server's countdown arrives while the forced one is still waiting its 10 seconds. Running
    // 11 seconds gets past that point, and the race must still be in progress instead of falling
    // back into a countdown.
    SendEvent("OnStartCountDownNT");
    SendStartMessage();
    m_World.RunSeconds(11);
    EXPECT_EQ(m_Master->GetGameState(), GameState::ON_GAME);
}

TEST_F(OnlineRaceTest, LeaverSeesHisResultAtOnceAndReportsNothing)
{
    Seat(eGameMode::ITEMTEAM);
    // The status has to be set before loading, because the race reacts to it while it loads. It
    // then doesn't even send the "loaded" message.
    Room().SetLeaverStatus(true);
    Load();
    EXPECT_EQ(std::ranges::count(m_ShownTexts, "result"), 1);
    EXPECT_EQ(m_SentMessages, Texts{});
}

TEST_F(OnlineRaceTest, UnknownKartsAndDriversAreLoggedAndReplacedByDefaults)
{
    Seat(eGameMode::SPEED);
    // Slot 2 gets an unknown part and an unknown driver, which makes two log lines. The driver of
    // slot 3 exists, so he is kept and adds no line.
    Room().GetRoomPlayerBySlot(2)->m_ArrayVehicleParts[0] = 60000;
    Room().GetRoomPlayerBySlot(2)->m_CharacterTopID = 60001;
    Room().GetRoomPlayerBySlot(3)->m_CharacterTopID = 2;
    // The capture begins before Prepare so that it also contains what is logged while the race
    // loads.
    const LogCapture log;
    Prepare();
    RunUntil(GameState::WAITING);
    EXPECT_EQ(log.Lines(), 2) << log.Text();
    EXPECT_TRUE(Car(2).m_CarPartsInfo && Car(2).m_CharacterInfo);
    EXPECT_EQ(Car(3).m_AvatarTopID, 2);
}

TEST_F(OnlineRaceTest, RaceClockIncludesTheDelayOfALateStart)
{
    // The clock normally advances by the driven time, which is the frame length but at most 0.1 s.
    // If delay and frame together are clearly longer, their sum counts instead: 1 + 2 gives 3 and
    // -0.5 + 2 gives 1.5, but -1.5 + 2 = 0.5 still gives 0.1. An absurd delay such as 1e9 is
    // ignored.
    constexpr float Frame = 1.0f / 60, MaxDrivenSeconds = 0.1f;
    // The delay of the start message, the length of the frame that reads it, and the race clock
    // afterwards.
    for (const auto& [delay, frame, clock] : {std::tuple{0.4f, Frame, Frame},
                                              {3.6f, Frame, 3.6f + Frame},
                                              {1e9f, Frame, Frame},
                                              {0.0f, 0.4f, MaxDrivenSeconds},
                                              {1.0f, 2.0f, 3.0f},
                                              // A negative delay simulates a message that is sent
                                              // during the frame that reads it.
                                              {-1.5f, 2.0f, MaxDrivenSeconds},
                                              {-0.5f, 2.0f, 1.5f}})
    {
        m_Delay = delay;
        Seat(eGameMode::SPEED);
        Load();
        SendEvent("OnStartCountDownNT");
        m_World.RunSeconds(3.1);
        SendStartMessage();
        m_World.RunFrame(frame);
        EXPECT_NEAR(m_Master->GetRaceTime(), clock, 0.001f) << delay << " " << frame;
        LeaveScene();
    }
}

// --- the end ---

TEST_F(OnlineRaceTest, WithoutComputerDriversTheServersRankingApplies)
{
    Race(eGameMode::SPEED);
    // Only the local player's finish is reported. The finish of car 0 sends nothing, because its
    // own device does that.
    Finish(0);
    Finish(Me);
    EXPECT_EQ(TakeSent(), Texts{"result 1"});
    EXPECT_NEAR(float(m_ReportedMilliseconds), Car(Me).m_Progress->m_FinalRecord * 1000, 1);
    // Longer than the ten seconds of the retire count, so a count started by the local finishes
    // would have ended the race by now.
    m_World.RunSeconds(11);
    EXPECT_EQ(m_Master->GetGameState(), GameState::GOAL_IN)
        << "only the server starts the countdown";

    // The time on screen comes from the server's answer: 1500 ms are shown as 1.5, whatever this
    // device measured.
    NotifyGoal(Me, 1500, true);
    EXPECT_EQ(TakeShownTexts().back(), "time 1.5");
    // The player of car 5 has left, and the computer finishes the race with that car.
    Controller(5).ReplacePlayer();
    Finish(5);
    TakeSent();
    TakeShownTexts();
    // Cars 3 and 0 have equal times, so only the order of the rows can put 3 ahead. Car 5 has a
    // finish time on this device, but the server's 0 replaces it with Infinity.
    SendEvent("OnShowingResultNT",
              Results({{Me, 1500}, {3, 83456}, {0, 83456}, {5, 0}, {2, 0}, {4, 0}}));
    EXPECT_EQ(Order(), (std::vector{Me, 3, 0, 5, 2, 4}));
    EXPECT_FLOAT_EQ(Car(3).m_Progress->m_FinalRecord, 83.456f);
    EXPECT_EQ(Car(5).m_Progress->m_FinalRecord, Infinity);
    EXPECT_EQ(m_Analytics, (Texts{"GAME_START", "GAME_END", "LEAGUE_SPEED_WIN"}));

    // The message identifies players by uuid; 103 belongs to slot 3. In a speed race, the first of
    // the two ratings applies.
    SendEvent("OnShowLeagueResultUINT", Ratings(103, 1234, 999));
    EXPECT_EQ(Room().GetRatingInfo(3), 1234);
    RunUntil(GameState::RECORD_TIME);
    m_World.RunSeconds(1);
    SendEvent("OnGameFinishNT");
    EXPECT_EQ(TakeSent(), Texts{"leave"});
    EXPECT_EQ(TakeShownTexts(), Texts{}) << "only the server's answer opens the result";
}

TEST_F(OnlineRaceTest, WithComputerDriversOnlyTheServersTimesApply)
{
    m_Settings.isPlayerComputerDriven = true;
    // Three people take the first slots, which leaves cars 3 to 5 to computer drivers.
    Race(eGameMode::SPEED, 3);
    Finish(4);
    EXPECT_EQ(TakeSent(), Texts{"bot 0"});
    // Acknowledges the finish of car 4. After this, the finish of car 5 isn't reported any more,
    // as the next check of the sent messages shows.
    NotifyGoal(-1, m_ReportedMilliseconds, true);
    Finish(5);
    Finish(Me);
    Finish(0);
    EXPECT_EQ(TakeSent(), Texts{"result 1"})
        << "the player's result counts even if the computer drives";

    // The server lists only people, so car 4 keeps the first place that it reached on this device.
    // The people still get the server's 7 and 8 seconds.
    SendEvent("OnShowingResultNT", Results({{0, 7000}, {Me, 8000}, {2, 0}}));
    EXPECT_EQ(Order().at(0), 4);
    EXPECT_EQ(Car(Me).m_Progress->m_FinalRecord, 8);
    EXPECT_EQ(Car(0).m_Progress->m_FinalRecord, 7);
    // With computer drivers in the race, the rating message changes nothing, and the rating stays
    // 0.
    SendEvent("OnShowLeagueResultUINT", Ratings(100, 1234, 999));
    EXPECT_EQ(Room().GetRatingInfo(0), 0);
}

TEST_F(OnlineRaceTest, UnfinishedDriversAreRankedInTheServersOrder)
{
    Race(eGameMode::SPEED, 4);
    Finish(3);    // the server's result below doesn't contain this finish yet
    SendEvent("OnShowingResultNT", Results({{Me, 7000}, {2, 0}, {3, 0}, {0, 0}}));
    // Leaves out the computer drivers in slots 4 and 5, so that the people's order can be compared
    // alone.
    const auto people = [this]
    {
        std::vector<int> slots = Order();
        std::erase_if(slots, [](int slot) { return slot > 3; });
        return slots;
    };
    EXPECT_EQ(people(), (std::vector{Me, 2, 3, 0}));
    // Car 0 also finishes on this device now, but it must stay behind 2 and 3, because the
    // server's list had it last.
    Finish(0);
    Finish(5);
    EXPECT_EQ(people(), (std::vector{Me, 2, 3, 0}));
    EXPECT_EQ(Order()[1], 5) << "a computer driver who has finished ranks above them";
}

TEST_F(OnlineRaceTest, ACloseFinishHasTheSameWinnerAndTimesOnEachDevice)
{
    Race(eGameMode::ITEMTEAM, 3);
    Finish(4);
    EXPECT_EQ(m_Master->m_TeamWin, DqTeamColor::NONE)
        << "on other devices, this computer driver may be slower";
    // The first human finisher decides the team for the time being, although car 4 of the other
    // team was faster here.
    for (const int slot : {Me, 0})
        Finish(slot);
    EXPECT_EQ(m_Master->m_TeamWin, DqTeamColor::BLUE);
    // The server saw car 0 ahead of the local player, so its result replaces the provisional
    // winner.
    SendEvent("OnShowingResultNT", Results({{0, 300}, {2, 300}, {Me, 700}}));
    EXPECT_EQ(m_Master->m_TeamWin, DqTeamColor::RED);
    Finish(5);
    m_World.RunSeconds(1);
    // Car 4 keeps its early finish, the people follow in the server's order, car 5 finished after
    // them, and car 3 hasn't finished at all.
    EXPECT_EQ(Order(), (std::vector{4, 0, 2, Me, 5, 3}));
}

TEST_F(OnlineRaceTest, WinnersStandAboveAComputerDriverWhoWasFirst)
{
    Race(eGameMode::ITEMTEAM, 3);
    Finish(4);
    Finish(Me);
    NotifyGoal(Me, m_ReportedMilliseconds, true);
    SendEvent("OnShowingResultNT", Results({{Me, 60000}, {0, 70000}, {2, 0}}));
    EXPECT_EQ(Order().at(0), 4);
    // The order changes only for the final standings. The three cars of the winning team move to
    // the front, so car 4 drops from index 0 to index 3 as the best of the losing team.
    RunUntil(GameState::RECORD_TIME);
    m_World.RunSeconds(1);
    EXPECT_EQ(Order().at(0), Me);
    EXPECT_EQ(Order().at(3), 4);
}

TEST_F(OnlineRaceTest, NoTeamWinsWithoutFinishersUnlessThePlayerIsAlone)
{
    // With other people in the race, a result without finishers has no winning team. If the local
    // player is the only human, the computer drivers count, and car 4 wins for RED.
    for (const auto& [people, winners] : {std::pair{3, DqTeamColor::NONE}, {2, DqTeamColor::RED}})
    {
        Race(eGameMode::ITEMTEAM, people);
        if (people == 2)
            Car(0).m_IsUserPlayer = false;    // now the local player is the only human
        Finish(4);
        SendEvent("OnShowingResultNT", Results({{Me, 0}}));
        // A later finisher of the other team must not change the decision that came with the
        // result.
        Finish(5);
        EXPECT_EQ(m_Master->m_TeamWin, winners);
        LeaveScene();
    }

    Race(eGameMode::ITEMTEAM, 2);
    Car(0).m_IsUserPlayer = false;    // the other player left while the race was loading
    // Car 4 is first again, but this time the server reports that the local player finished, and
    // that outweighs the computer driver.
    Finish(4);
    SendEvent("OnShowingResultNT", Results({{Me, 700}, {0, 0}}));
    EXPECT_EQ(m_Master->m_TeamWin, DqTeamColor::BLUE);
}

TEST_F(OnlineRaceTest, ComputerDriversOfTheServersListDrift)
{
    Race(eGameMode::SPEED, 2);
    for (const int slot : {2, 3, 4, 5})
    {
        // Looks every 0.1 s, for up to 60 s per car, because the moment of the first drift isn't
        // known in advance. The race goes on between the cars, so each one is observed in a later
        // part of it.
        float waited = 0;
        for (; !Car(slot).m_Drift->m_OnDriftState && waited < 60; waited += 0.1f)
            m_World.RunSeconds(0.1);
        EXPECT_LT(waited, 60) << slot;
    }
}

TEST_F(OnlineRaceTest, ServersTimesApplyToCarsThatFinishLaterOnThisDevice)
{
    Race(eGameMode::SPEED, 4);
    // This player left after finishing, but on this device, the car hasn't reached the finish yet.
    Controller(3).ReplacePlayer();
    // The result arrives before any car has finished here. The times must therefore be kept and
    // applied to each car when it reaches the finish.
    SendEvent("OnShowingResultNT", Results({{0, 7000}, {3, 7100}, {2, 0}, {Me, 0}}));
    // The cars finish in a different order from the server's list, which shows that rank 2 of car
    // 3 comes from the list and not from this device.
    for (const int slot : {3, 0, 2, Me, 5})
        Finish(slot);
    EXPECT_EQ(Car(0).m_Progress->m_FinalRecord, 7);
    EXPECT_EQ(Car(3).m_Progress->m_FinalRecord, 7.1f);
    EXPECT_EQ(Car(3).m_Progress->m_FinalRank, 2);
    EXPECT_EQ(Car(2).m_Progress->m_FinalRecord, Infinity);
    EXPECT_EQ(Car(Me).m_Progress->m_FinalRecord, Infinity);
    // Car 5 is a computer driver and isn't in the list, so it gets the local race time.
    EXPECT_NEAR(Car(5).m_Progress->m_FinalRecord, m_Master->GetRaceTime(), 0.32f);
    // Even the local player's own finish is no longer reported once the result is there.
    EXPECT_EQ(TakeSent(), Texts{});
}

TEST_F(OnlineRaceTest, DriversRetireTenSecondsAfterTheWinnerFinishes)
{
    Race(eGameMode::SPEED);
    NotifyGoal(3, 5000, true);
    // 9.9 s and then 0.3 s more enclose the limit of ten seconds from both sides.
    m_World.RunSeconds(9.9);
    EXPECT_EQ(TakeSent(), Texts{});
    m_World.RunSeconds(0.3);
    EXPECT_EQ(TakeSent(), Texts{"result 1"});
    // The largest 32-bit number is reported in place of a time when the player hasn't finished.
    EXPECT_EQ(m_ReportedMilliseconds, 4294967295u);
    EXPECT_EQ(m_Master->GetGameState(), GameState::ENDING);
    // The server sends that number back, and it must not appear on the screen as a time.
    NotifyGoal(Me, m_ReportedMilliseconds, false);
    EXPECT_EQ(
        std::ranges::count_if(m_ShownTexts, [](auto& line) { return line.starts_with("time"); }),
        0);
}

TEST_F(OnlineRaceTest, RetireCountEndsWithTheRaceEvenIfAllMessagesArriveTogether)
{
    for (const bool hasFinished : {true, false})
    {
        Race(eGameMode::SPEED);
        // Each round needs a new display, because LeaveScene destroys the objects of the previous
        // race.
        const auto& count = SceneObject::Create("Count").Add<RetireCountDisplay>();
        if (hasFinished)
            Finish(Me);
        NotifyGoal(0, 5000, true);
        m_World.RunSeconds(0.1);
        EXPECT_TRUE(count.m_IsShown);
        // No frame runs between these two messages, so the end of the race has to hide the count
        // even though the result hasn't been processed in a frame of its own.
        SendEvent("OnShowingResultNT", Results({{0, 5000}, {Me, 0}}));
        SendEvent("OnGameFinishNT");
        m_World.RunSeconds(1.5);
        EXPECT_EQ(m_Master->GetGameState(), GameState::ENDING) << hasFinished;
        EXPECT_FALSE(count.m_IsShown);
        LeaveScene();
    }
}

TEST_F(OnlineRaceTest, OnlyAnItemRaceEndsWithoutItsServer)
{
    // Each row has the mode, whether the connection is given up, the seconds after the finish and
    // the expected state. An item race ends at once when the connection is given up and otherwise
    // between 9 and 10.5 seconds. A speed race keeps waiting in both respects.
    for (const auto& [mode, isLost, seconds, state] :
         {std::tuple{eGameMode::ITEM, true, 0.5, GameState::ENDING},
          {eGameMode::ITEM, false, 9, GameState::GOAL_IN},
          {eGameMode::ITEM, false, 10.5, GameState::ENDING},
          {eGameMode::SPEED, true, 10.5, GameState::GOAL_IN}})
    {
        Race(mode);
        OnlineRace& online = m_Master->m_Online;
        // Goes through a disconnection and a reconnection first, so that the finish below happens
        // in a race that has lost contact before.
        online.OnNETErrorDisconnected();
        online.CheckResponsePairEnd();
        EXPECT_TRUE(online.IsOnTryReconnect() && online.m_Disconnected);
        online.OnNETReconnected();
        if (isLost)
            m_Master->Start("CoroutineRequestEndFail");
        Finish(Me);
        m_World.RunSeconds(seconds);
        EXPECT_EQ(m_Master->GetGameState(), state) << EnumName(mode) << seconds;
        if (state == GameState::ENDING)
        {
            // Leaves enough time for the result to open, and for a second one to show up if it
            // were opened twice.
            m_World.RunSeconds(6);
            EXPECT_EQ(std::ranges::count(TakeShownTexts(), "result"), 1);
        }
        LeaveScene();
    }
}

TEST_F(OnlineRaceTest, OlderLapCountOfItemRacesAlsoReportsMilliseconds)
{
    Race(eGameMode::ITEM, 3);
    m_World.RunSeconds(2);
    for (const int slot : {0, Me, 4})
        SetLaps(slot, 3);
    // Looks twice, so that both cars are handled and none is reported a second time.
    for (int look = 0; look < 2; ++look)
        m_Master->m_ItemRace.UpdateAICheckGoal_ITEM();
    // The sum 3 accepts ranks 1 and 2 in either order, since both cars completed their laps at the
    // same moment.
    EXPECT_EQ(Car(0).m_Progress->m_FinalRank + Car(4).m_Progress->m_FinalRank, 3);
    EXPECT_EQ(TakeSent(), (Texts{"bot 0", "bot 0"}));
    EXPECT_NEAR(float(m_ReportedMilliseconds), Car(4).m_Progress->m_FinalRecord * 1000, 1);

    TakeShownTexts();
    m_Master->m_ItemRace.UpdateLocalLapCount_ITEM();
    EXPECT_EQ(m_Master->GetGameState(), GameState::GOAL_IN);
    EXPECT_EQ(Car(Me).m_Progress->m_FinalRank, 3);
    // This way of counting sets the rank and the record but leaves m_IsGoal unset.
    EXPECT_FALSE(Car(Me).m_Progress->m_IsGoal);
    EXPECT_EQ(TakeSent(), Texts{"result 1"});
    EXPECT_NEAR(float(m_ReportedMilliseconds), Car(Me).m_Progress->m_FinalRecord * 1000, 1);
    EXPECT_EQ(TakeShownTexts(), Texts{Format("time {0}", Car(Me).m_Progress->m_FinalRecord)});
}

// --- players who leave ---

TEST_F(OnlineRaceTest, KicksCountSeatsFromOneAndPortMessagesFromZero)
{
    Race(eGameMode::SPEED);
    SendEvent("OnChangeUdpPort", Wire::UpdateUdp::CreateResponse(m_Table, 2, 4711));
    EXPECT_EQ(Room().GetRoomPlayerBySlot(2)->UdpPort(), 4711);
    m_Master->Start(&OnlineRace::CorSetKickOthers);
    // The kicks go from the highest seat to the lowest and leave out seat 2, which is the local
    // player's own.
    EXPECT_EQ(TakeSent(), Texts{"kick 65431"});
    // Seat number Me belongs to the player one slot below, so the local player must not react to
    // it.
    SendEvent("OnKickNotify", Wire::Kick::CreateResponse(m_Table, Me));
    EXPECT_FALSE(Room().IsLeaver());
    SendEvent("OnKickNotify", Wire::Kick::CreateResponse(m_Table, Me + 1));
    EXPECT_TRUE(Room().IsLeaver());
}

// --- items ---

TEST_F(OnlineRaceTest, OnlyATeamMatesItemsAreShownUntilHeLeaves)
{
    Race(eGameMode::ITEMTEAM);
    TakeShownTexts();
    // Slot 0 is an opponent, Me is the player himself, and slot 200 doesn't exist. Only the items
    // of team mate 3 may reach the screen.
    for (const int slot : {0, Me, 3, 200})
        SendEvent("OnOtherUserGetItemInfoNT", HeldItemsMessage(slot, {0, 7}));
    // The unknown item is ignored.
    SendEvent("OnOtherUserGetItemInfoNT", HeldItemsMessage(3, {9999, 0}));
    EXPECT_EQ(TakeShownTexts(), (Texts{"3 holds 0:0", "3 holds 1:7", "3 holds 1:0"}));
    // Both item places are emptied when the computer takes over, hence the two texts with item 0.
    Controller(3).ReplacePlayer();
    EXPECT_EQ(TakeShownTexts(), (Texts{"3 holds 0:0", "3 holds 1:0"}));
}

TEST_F(OnlineRaceTest, ReceivedItemUseRestoresTheSendersTargetsInOrder)
{
    using Targets = std::vector<Packet_SkillUse::TargetInfo>;
    constexpr int16_t Missile = 7;
    Race(eGameMode::ITEMTEAM);
    // Sends the message and returns the targets of the item that it created. Comparing with the
    // items from before is necessary because those of earlier calls may still be in the scene. No
    // new item gives nullopt.
    const auto replayed = [&](const Bytes& notice) -> std::optional<Targets>
    {
        const auto before = m_World.FindComponents<YxItemBase>();
        SendEvent("OnSkillNT", notice);
        for (YxItemBase* item : m_World.FindComponents<YxItemBase>())
            if (std::ranges::count(before, item) == 0 && item->PacketSkillUse())
                return item->PacketSkillUse()->m_TargetInfo;
        return std::nullopt;
    };
    // The message lists the targets in reverse: 5 with 70 and 3 with 40 come out as 3 first and 5
    // second, each with its own rate and response.
    EXPECT_EQ(
        replayed(Use(0, {1, 2, Missile}, {5, 3}, {70, 40})),
        (Targets{{3, 40, TargetResponse::Shield_Defence_Block}, {5, 70, TargetResponse::Reflect}}));
    EXPECT_EQ(replayed(Use(0, {Missile}, {3}, {100})), (Targets{{3, 100, TargetResponse::None}}));
    EXPECT_EQ(replayed(Use(0, {0, 1}, {255}, {33})), (Targets{{255, 33, TargetResponse::None}}));
    // The player's own use isn't repeated on his device, and slot 40 has no car.
    EXPECT_EQ(replayed(Use(Me, {Missile}, {3}, {100})), std::nullopt);
    EXPECT_EQ(replayed(Use(40, {Missile}, {3}, {100})), std::nullopt);

    const LogCapture log;
    // Four kinds of bad content, each worth one log line: no item at all, two targets with only
    // one rate, an unknown response 9, and the negative item -5.
    for (const Bytes& bad : {Use(0, {}, {}, {}), Use(0, {0, 0, Missile}, {3, 5}, {1}),
                             Use(0, {9, Missile}, {3}, {1}), Use(0, {-5}, {}, {})})
        EXPECT_EQ(replayed(bad), std::nullopt);
    EXPECT_EQ(log.Lines(), 4);

    // After a race result, even an empty one, item uses are no longer replayed.
    SendEvent("OnShowingResultNT", Wire::Result::Server::CreateResponse(m_Table));
    EXPECT_EQ(replayed(Use(0, {Missile}, {3}, {100})), std::nullopt);
}

TEST_F(OnlineRaceTest, RemoteBananasHitOnlyLocallySimulatedCars)
{
    Race(eGameMode::ITEMTEAM);
    m_World.RunSeconds(2);
    SendEvent("OnSkillNT", Use(0, {0, 1}, {255}, {33}));
    // Puts the car onto the banana, if there is one, and tells whether the banana still exists 0.1
    // s later. The handle becomes empty when the banana is destroyed.
    const auto isBananaIntactAfter = [this](int opponent)
    {
        const Handle<BananaPeel> banana = m_World.FindComponent<BananaPeel>();
        if (banana)
            Car(opponent).Object().SetPosition(banana->Object().Position());
        m_World.RunSeconds(0.1);
        return bool(banana);
    };
    // Moves these cars away from the banana.
    for (const int slot : {Me, 3, 5})
        Car(slot).Object().SetPosition(Car(0).BodyPosition() +
                                       Car(0).Object().ForwardDirection() * (6.0f * slot));
    m_World.RunSeconds(1);
    // The remote car has to go first. It must leave the banana in place, and the local car then
    // needs that same banana to hit.
    EXPECT_TRUE(isBananaIntactAfter(3));
    EXPECT_FALSE(isBananaIntactAfter(Me));
}

TEST_F(OnlineRaceTest, DamagedNotificationsAreHarmless)
{
    Race(eGameMode::ITEMTEAM);
    const std::pair<const char*, Bytes> notices[] = {
        {"OnSkillNT", Use(0, {1, 2, 7}, {5, 3}, {70, 40})},
        {"OnOtherUserGetItemInfoNT", HeldItemsMessage(3, {1, 7})},
        {"OnShowLeagueResultUINT", Ratings(103, 1, 2)},
        {"OnShowingResultNT", Results({{0, 1}, {2, 0}})}};
    Random random;
    // A fixed seed makes the same damage occur in each run, so a failure can be repeated.
    random.Seed(20);
    const LogCapture log;
    for (const auto& [event, intactBody] : notices)
        for (int round = 0; round < 200; ++round)
        {
            Bytes body = intactBody;
            // Changes one byte, which may leave the message readable but with wrong values. Every
            // tenth message is also cut short.
            body[size_t(random.Range(0, int(body.size()) - 1))] = uint8_t(random.Range(0, 255));
            if (round % 10 == 0)
                body.resize(size_t(random.Range(0, int(body.size()))));
            // The damaged body is also sent to events that expect a different layout, so their
            // readers have to cope with foreign data too.
            for (const char* eventName :
                 {event, "OnGoalInNT", "OnChangeUdpPort", "OnTimeAttackFinish"})
                SendEvent(eventName, body);
            m_World.RunFrame(1.0 / 60);
        }
    EXPECT_TRUE(log.Has("can't be read"));
}

// --- against the clock ---

TEST_F(OnlineRaceTest, TimeAttackReportsEachLapAndShowsTheServersAnswer)
{
    namespace Run = TRVNetwork::TimeAttackMode;
    YxNetwork::TrackOneTimes record;
    // The gaps are measured against the running total of these times: 2 s after the first lap and
    // 2.5 s after the third.
    record.track_on_times = {2000, 0, 500};
    YxDataManager::Get().SetTimeAttackTopRankData(record);
    m_Players.CreateGameRoom(eGameMode::TIMEATTACK);
    Prepare();
    RunUntil(GameState::ON_GAME);
    // The laps are completed at about 0.7, 1.7 and 2.7 seconds, so a total of 2850 ms with a
    // tolerance of 200 fits.
    for (int lap = 1; lap <= 3; ++lap)
    {
        m_World.RunSeconds(0.7);
        SetLaps(0, lap);
        m_World.RunSeconds(0.3);
    }
    EXPECT_EQ(TakeSent(), (Texts{"playing", "lap", "lap", "lap", "finish"}));
    EXPECT_NEAR(float(m_ReportedMilliseconds), 2850, 200);
    ASSERT_EQ(m_SecondsBehindRecord.size(), 3u);
    const std::vector<float>& laps = m_Master->m_Progress.m_ListMylapTime;
    ASSERT_EQ(m_ReportedLaps.size(), 3u);
    EXPECT_NEAR(float(m_ReportedLaps[1]), laps[1] * 1000, 1);
    // The rounded laps must add up to exactly the reported total, without a stray millisecond.
    EXPECT_EQ(m_ReportedLaps[0] + m_ReportedLaps[1] + m_ReportedLaps[2], m_ReportedMilliseconds);
    EXPECT_NEAR(m_SecondsBehindRecord[0], laps[0] - 2, 0.001f);
    EXPECT_NEAR(m_SecondsBehindRecord[2], laps[0] + laps[1] + laps[2] - 2.5f, 0.001f);
    EXPECT_EQ(TimeAttack::CheckBestLapTime(4, 9), 0);

    TakeShownTexts();
    const std::vector users{Run::CreateUser(m_Table, 1, 95000), Run::CreateUser(m_Table, 2, 93250)};
    // The shown total is the sum of the three laps: 31.5 + 30 + 31.75 = 93.25.
    SendEvent("OnTimeAttackFinish",
              Run::CreateResponseFinishDirect(m_Table, true, true, &users, 31500, 30000, 31750));
    EXPECT_EQ(TakeShownTexts(), Texts{"31.5 30 31.75 = 93.25"});
    EXPECT_EQ(TakeSent(), Texts{"leave the mode"});
    EXPECT_TRUE(m_Players.m_IsTimeAttackRankRenewal);
    RunUntil(GameState::RECORD_TIME);
    EXPECT_EQ(m_Analytics, (Texts{"TIME_ATTACK_START", "TIME_ATTACK_FINISH"}));
    EXPECT_TRUE(m_States.empty());
    // The data manager outlives this test, and a remaining record would make the next one show
    // time gaps.
    YxDataManager::Get().SetTimeAttackTopRankData({});
}

TEST_F(OnlineRaceTest, NoTimeGapIsShownOnATrackWithoutARecord)
{
    m_Players.CreateGameRoom(eGameMode::TIMEATTACK);
    Prepare();
    RunUntil(GameState::ON_GAME);
    SetLaps(0, 1);
    m_World.RunSeconds(0.1);
    // The lap is still reported; only the comparison with the record is left out.
    EXPECT_EQ(TakeSent(), (Texts{"playing", "lap"}));
    EXPECT_TRUE(m_SecondsBehindRecord.empty());
}

TEST_F(OnlineRaceTest, LapsThatTheServerHasMissedAreReportedOneByOne)
{
    Race(eGameMode::SPEED, 5);
    SetLaps(Me, 2);
    SetLaps(5, 2);
    m_World.RunSeconds(0.3);
    TimeAttack& reports = m_Master->m_TimeAttack;
    // The server confirms laps counting from zero, so 0 means that one lap has arrived. The car
    // has completed two, and the missing one is marked for sending.
    reports.OnNETReveiveLapTime(Me, 0);
    EXPECT_TRUE(reports.m_ReveiveLap == 1 && reports.m_OnTrySendLapTime);
    m_Master->Start(&TimeAttack::CoroutineCheckLapState);
    // The check repeats the report after a wait, and 10.5 seconds are enough for the second lap to
    // be confirmed.
    m_World.RunSeconds(10.5);
    EXPECT_TRUE(reports.m_ReveiveLap == 2 && !reports.m_OnTrySendLapTime);

    Controller(5).OnNETReveiveLapTimeAI(0, 1);    // ignored, because slot 0 is a human player
    EXPECT_EQ(Controller(5).m_ReveiveLap, 0);
    Controller(5).OnNETReveiveLapTimeAI(5, 1);
    EXPECT_EQ(Controller(5).m_ReveiveLap, 2);
}
