/*
 * Runs offline races and checks their course from the grid to the results, with laps, ranks, gaps,
 * retirement and what remains afterwards. Begin() prepares a race from the settings and then
 * attaches a log, which collects state changes, retire counts and help messages; settings must
 * therefore be changed before it. Most tests then set laps or distances directly instead of
 * waiting for the karts to drive them. Two tests start their races themselves, because they need
 * several in the same world.
 */
#include "game/core/HbNotificationCenter.h"
#include "game/race/RaceEvents.h"
#include "tests/game/race/RaceFixture.h"

using namespace engine;
using namespace game;

namespace
{
// Records the race's events.
class RaceEventLog : public Component, public RaceHud
{
    COMPONENT(RaceEventLog, Component)

public:
    // Goes into the same text as the states, so that its place after RECORD_TIME is checked too.
    void ShowResult() override { m_States += "result "; }
    void ChangeGameState(const std::string& state) { m_States += state + " "; }
    void Event_RetireSetCount(int32_t left) { m_RetireCounts.push_back(left); }

    void DISPLAY_HELP_POPUP(const Value&) { ++m_HelpPopupCount; }

    int m_HelpPopupCount = 0;
    std::string m_States;
    std::vector<int> m_RetireCounts;

protected:
    void OnCreate() override
    {
        YxGameGlobals::Use(this);
        GameStateChanged.Subscribe(*this, &RaceEventLog::ChangeGameState);
        RetireCount.Subscribe(*this, &RaceEventLog::Event_RetireSetCount);
        HbNotificationCenter::instance().AddObserver(*this, &RaceEventLog::DISPLAY_HELP_POPUP,
                                                     "DISPLAY_HELP_POPUP");
    }
    // Withdraws the log as the display, so that the globals don't point at a destroyed component.
    void OnDestroy() override { YxGameGlobals::Use(static_cast<RaceHud*>(nullptr)); }
};
DESCRIBE(RaceEventLog)

class RaceTest : public RaceFixture, public testing::WithParamInterface<eGameMode>
{
protected:
    // The optional function gets the track to change it before the race looks at it. The log is
    // added before the first frame, so that it sees CAMERA_TIME.
    void Begin(const std::function<void(SceneObject&)>& change = {})
    {
        Prepare(change);
        m_EventLog = SceneObject::Create("Diary").Add<RaceEventLog>();
        m_World.RunFrame(1.0 / 60);
    }

    void BeginAndRunCountdown()
    {
        Begin();
        RunUntil(GameState::ON_GAME);
    }

    // A handle rather than a pointer: it turns empty when the component is destroyed.
    Handle<RaceEventLog> m_EventLog;
};
}    // namespace

TEST_P(RaceTest, GoesFromTheGridToTheRanking)
{
    m_Settings.mode = GetParam();
    Begin();
    EXPECT_TRUE(Car(5).m_Stops->m_OnPhysicsDisable);
    RunUntil(GameState::START_COUNT);
    // The countdown takes about three seconds. It is still running after 2.9, so the two seconds
    // that follow contain about 1.9 of driving.
    m_World.RunSeconds(2.9);
    EXPECT_EQ(m_Master->GetGameState(), GameState::START_COUNT);
    m_World.RunSeconds(2);    // not longer: nobody steers, so the kart soon hits a fence
    EXPECT_GT(Length(Car(0).Velocity()), 5);

    SetLaps(0, 3);
    m_World.RunSeconds(20);
    // The exact text also shows that no state is entered twice and that the results are shown
    // once, at the end.
    EXPECT_EQ(m_EventLog->m_States, "CAMERA_TIME WAITING START_COUNT ON_GAME GOAL_IN ENDING "
                                    "RECORD_TIME result ");
    EXPECT_EQ(Car(0).m_Progress->m_FinalRank, 1);
    EXPECT_EQ(m_Master->GetCurrentRankList().front(), &Car(0));
}
INSTANTIATE_TEST_SUITE_P(Modes, RaceTest,
                         testing::Values(eGameMode::SPEED, eGameMode::ITEMTEAM, eGameMode::ITEM,
                                         eGameMode::STANDALONE),
                         [](const auto& mode) { return EnumName(mode.param); });

using Race = RaceTest;

TEST_F(Race, CountsLapsAndExcludesPausesFromTheirTimes)
{
    BeginAndRunCountdown();
    m_World.RunSeconds(8);
    SetLaps(0, 1);
    m_World.RunSeconds(2);
    // Falls into the second lap, which lasts 2 seconds before the pause and 4 after it. The 7
    // seconds between them must not count.
    m_Master->m_Pause.OnForcedPause(true);
    const glm::vec3 position = Car(3).BodyPosition();
    const float time = m_Master->GetRaceTime();
    m_World.RunSeconds(7);
    EXPECT_EQ(Car(3).BodyPosition(), position);
    EXPECT_FLOAT_EQ(m_Master->GetRaceTime(), time);
    m_Master->m_Pause.OnForcedPause(false);
    // Checked again before another frame runs: the time must not leap forward by the length of the
    // pause when it ends.
    EXPECT_FLOAT_EQ(m_Master->GetRaceTime(), time);
    m_World.RunSeconds(4);
    SetLaps(0, 2);
    m_World.RunSeconds(9);
    SetLaps(0, 3);
    // Leaves time for the third lap to be noticed and recorded.
    m_World.RunSeconds(1);

    const std::vector<float>& laps = m_Master->m_Progress.m_ListMylapTime;
    constexpr float CheckInterval = 0.3f;
    ASSERT_EQ(laps.size(), 3u);
    EXPECT_NEAR(laps[0], 8, CheckInterval);
    EXPECT_NEAR(laps[1], 6, CheckInterval);
    EXPECT_FLOAT_EQ(m_Master->m_Progress.m_BestLapTime, laps[1]);
    // 8 + 6 + 9 seconds of driving, without the 7 of the pause.
    EXPECT_NEAR(Car(0).m_Progress->m_FinalRecord, 23, CheckInterval);
}

TEST_F(Race, UnfinishedDriversRetireAfterTheCountdown)
{
    BeginAndRunCountdown();
    m_World.RunSeconds(2);
    // Two computer drivers finish at the same moment, and the first finish starts the countdown
    // for the rest.
    SetLaps(4, 3);
    SetLaps(2, 3);
    m_World.RunSeconds(5);
    m_Master->m_Pause.OnForcedPause(true);
    // Longer than the whole countdown, so the race would be over if the pause didn't stop it. Only
    // the 5 seconds before and the 6 after count, which is enough for the steps from 9 to 0.
    m_World.RunSeconds(20);
    m_Master->m_Pause.OnForcedPause(false);
    EXPECT_EQ(m_Master->GetGameState(), GameState::ON_GAME);
    m_World.RunSeconds(6);
    EXPECT_EQ(m_Master->GetGameState(), GameState::ENDING);
    EXPECT_EQ(m_EventLog->m_RetireCounts, (std::vector{9, 8, 7, 6, 5, 4, 3, 2, 1, 0}));
    EXPECT_TRUE(m_Master->m_Goal.GetRetired());
    // A driver who retires has no time. Infinity sorts him behind everyone who has one.
    EXPECT_EQ(Car(0).m_Progress->m_FinalRecord, Infinity);
    // They finished together, so either may be first. The sum of 3 accepts ranks 1 and 2 in both
    // orders.
    EXPECT_EQ(Car(4).m_Progress->m_FinalRank + Car(2).m_Progress->m_FinalRank, 3);
}

TEST_F(Race, RanksCarsThatAreLevel)
{
    BeginAndRunCountdown();
    for (int slot = 0; slot < 6; ++slot)
    {
        Car(slot).m_Progress.SetCurrentLap(1);
        Car(slot).m_Progress.SetCurrentDistance(slot == 5 ? 510.0f : 500.0f);
    }
    // The rank is set before the car is marked as finished, so that a finished car is never
    // without one.
    Car(3).m_Progress.SetFinalRank(1);
    Car(3).m_Progress.SetFinished();
    m_Master->m_Ranking.SetVehicleRank();
    std::vector<int> ranks;
    for (int slot = 0; slot < 6; ++slot)
        ranks.push_back(Car(slot).m_Progress->m_RankCurrent);
    // By slot: car 3 has finished and stays first, car 5 follows with 510 m, and the four cars at
    // 500 m share ranks 3 to 6 in the order of their slots.
    EXPECT_EQ(ranks, (std::vector{3, 4, 5, 1, 6, 2}));
    // This rank leaves out finished cars, so car 5 is first and car 0 second. The distance from
    // the top is likewise measured to car 5: 510 - 500 = 10.
    EXPECT_EQ(Car(0).m_Progress->m_RankOnRace, 2);
    EXPECT_FLOAT_EQ(Car(0).m_Progress->m_DistanceFromTop, 10);
    EXPECT_EQ(m_Master->m_Ranking.GetLocalRank(), 3);

    const YxGM& master = *YxGameGlobals::m_ScriptGM;
    EXPECT_EQ(master.GetVehicleFromRank(1), &Car(3));
    EXPECT_EQ(master.GetVehicleFromOnRaceRank(1), &Car(5));
    // Five cars are still racing, so there is no sixth, and the result is empty.
    EXPECT_FALSE(master.GetVehicleFromOnRaceRank(6));
    // Negative because the second car is behind the first.
    EXPECT_FLOAT_EQ(master.GetDistanceByRoadDistance(false, &Car(5), &Car(0)), -10);
}

TEST_F(Race, RanksNobodyBeforeTheStart)
{
    Begin();
    RunUntil(GameState::START_COUNT);
    // Would put car 4 ahead if ranks were already computed. Before the start, the list stays in
    // the order of the grid and the player counts as first.
    Car(4).m_Progress.SetCurrentLap(1);
    EXPECT_EQ(m_Master->m_Ranking.GetLocalRank(), 1);
    EXPECT_EQ(m_Master->GetCurrentRankList(), m_Master->Vehicles());
}

TEST_F(Race, MeasuresGapsInAStraightLine)
{
    BeginAndRunCountdown();
    // Otherwise, the karts would drive off or fall while the gaps are measured.
    m_Master->AllEnablePhysics(false);
    EXPECT_EQ(m_Master->GetDistanceAtExceptionTrack(false, Car(0), Car(1)), 0)
        << "there are no gaps on the grid";
    // Places the karts on the first straight, where the segments are 25 m long.
    const float metres[] = {30, 38, 10, 52};
    // The karts face along the x axis, so the differences in x are the gaps along the road.
    for (int slot = 0; slot < 4; ++slot)
        Car(slot).Object().SetPose({metres[slot], 0.3f, -50}, LookRotation(Right, Up));
    // The progress along the track has to be worked out again from the new positions.
    m_World.RunSeconds(0.3);
    const auto gap = [&](int slot)
    { return m_Master->GetDistanceAtExceptionTrack(false, Car(0), Car(slot)); };
    // Gaps count from car 0 at 30 m: 38 - 30 = 8, 10 - 30 = -20 and 52 - 30 = 22. A radius of 21 m
    // therefore takes in cars 1 and 2 but not car 3.
    EXPECT_NEAR(gap(1), 8, 0.2f);
    EXPECT_NEAR(gap(2), -20, 0.2f);
    EXPECT_NEAR(gap(3), 22, 0.2f);
    EXPECT_EQ(m_Master->GetVehiclesInRadius(Car(0), 21), (std::vector{&Car(1), &Car(2)}));
    m_Master->m_Ranking.UpdateDistanceFromLocalVehicle();
    // This distance has no sign: car 2 is 20 m behind the player and gets 20, not -20.
    EXPECT_NEAR(Car(2).m_Progress->m_DistanceFromLocalVehicle, 20, 0.2f);
}

TEST_F(Race, WarnsThePlayerOnlyForHisTeamMates)
{
    m_Settings.mode = eGameMode::ITEMTEAM;
    Begin();
    // The player himself, two opponents and a slot without a car.
    for (const int slot : {0, 1, 3, 9})
        m_Master->PopupHelpMessageOnTeamMode(slot);
    EXPECT_EQ(m_EventLog->m_HelpPopupCount, 0);
    m_Master->PopupHelpMessageOnTeamMode(2);
    EXPECT_EQ(m_EventLog->m_HelpPopupCount, 1);
}

TEST_F(Race, BadTracksAndUnknownPartsStillRace)
{
    m_Settings.drivers = {1, 999, 2};
    m_Settings.showsStartFilm = true;
    // Has to exist before Begin(), during which the messages are written.
    LogCapture log;
    Begin([](SceneObject& track) { track.FindBelow("@StartPointRoot")->DestroyNow(); });
    EXPECT_TRUE(log.Has("Cannot find [Start Points]"));
    EXPECT_TRUE(log.Has("there is no computer driver 999"));
    // The player and two known drivers. The unknown one is left out without ending the race.
    EXPECT_EQ(m_Master->CountVehicles(), 3);

    // Slot 5 is free, as only 0 to 2 are taken. Neither the parts nor the character are known to
    // the tables, and the car must drive all the same.
    YxRoomPlayer stranger;
    stranger.m_Slot = 5;
    stranger.m_PlayerType = DqPlayerType::AI;
    stranger.m_ArrayVehicleParts = {123, 456, 789, 0, 12};
    stranger.m_CharacterTopID = 34;
    m_Master->m_Grid.InstantiatePlayer(stranger);
    m_Master->m_Grid.ApplyPlayerStatsForSimulate(stranger);
    // Holds the late car on the grid like the others, until the start releases it.
    Car(5).m_Stops.EnablePhysics(false);
    RunUntil(GameState::ON_GAME);
    m_World.RunSeconds(3);
    for (const int slot : {0, 1, 2, 5})
        EXPECT_GT(Length(Car(slot).Velocity()), 5) << slot;
}

TEST_F(Race, RepeatsExactlyInTheSameWorldDespiteFenceContacts)
{
    // Each frame lasts one physics step. Otherwise, the second race would begin in the middle of a
    // step.
    constexpr double PhysicsStep = Clock::StandardStep;
    constexpr float ShoveAcceleration = 40;    // m/s², to the right
    m_Settings.track = "J_02";
    const auto positionsAfterRace = [&]
    {
        EXPECT_TRUE(StartOfflineRace(m_World, m_Settings));
        m_World.RunFrame(PhysicsStep);
        m_Master = m_World.FindComponent<YxGameMaster>();
        for (int step = 0; step < 50 * 35; ++step)
        {
            if (m_Master->IsGameState(GameState::ON_GAME))
                for (YxVehicleRemoteController* car : m_Master->Cars())
                    car->Push(car->Object().RightDirection() * ShoveAcceleration);
            m_World.RunFrame(PhysicsStep);
        }
        std::vector<glm::vec3> positions;
        for (const YxVehicleRemoteController* car : m_Master->Cars())
            positions.push_back(car->BodyPosition());
        return positions;
    };
    const std::vector<glm::vec3> first = positionsAfterRace();
    // Compared without a tolerance: anything left over from the first race that affects the second
    // would show.
    EXPECT_EQ(positionsAfterRace(), first);
}

TEST_F(Race, TenInARowLeaveNothingBehind)
{
    m_Settings.track = "J_02";
    size_t routines = 0;
    Handle<YxVehicleBase> former;
    std::vector<Handle<RaceEventLog>> persistentLogs;
    for (int race = 0; race < 10; ++race)
    {
        ASSERT_TRUE(StartOfflineRace(m_World, m_Settings));
        m_World.RunSeconds(race == 0 ? 5 : 4);
        // The previous race's car must be gone once the next race has started. In the first round
        // the handle is empty anyway.
        EXPECT_FALSE(former);
        persistentLogs.push_back(SceneObject::Create("Diary").Add<RaceEventLog>());
        // The logs survive the change of scene on purpose, to show whether a finished race still
        // reaches them.
        m_World.KeepAcrossScenes(persistentLogs.back()->Object());
        former = YxGameGlobals::GetVehicleLOCAL();
        EXPECT_EQ(m_World.FindComponents<YxVehicleBase>().size(), 6u);
        // Taken from the second race, which has already replaced another one. If each race left a
        // routine behind, the last would have eight more.
        if (race == 1)
            routines = m_World.Routines().Count();
    }
    EXPECT_EQ(m_World.Routines().Count(), routines);
    m_World.UnloadScene("J_02");
    m_World.RunSeconds(0.1);
    EXPECT_EQ(m_World.Routines().Count(), 0u);
    EXPECT_FALSE(YxGameGlobals::m_ScriptGM);
    // The logs still exist but must no longer be subscribed, so this event may not reach them.
    GameStateChanged.Send("NONE");
    for (const Handle<RaceEventLog>& eventLog : persistentLogs)
        EXPECT_EQ(eventLog->m_States, "") << "it received an event after its race";
    EXPECT_FALSE(StartOfflineRace(m_World, {.track = "Nowhere"}));
}
