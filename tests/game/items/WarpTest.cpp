/*
 * Drives staged cars at warp gates and checks at which speeds the gate is open, how far it carries
 * a car, and how laps, gaps, bends and received data affect it. Each test first removes some of
 * the other cars from the race. A warp shows up as distance: at 120 km/h a frame of 1/60 s covers
 * about 0.56 m, so a leap of tens of metres within one frame must come from a gate.
 */
#include "game/core/motion/Speed.h"
#include "game/patterns/warp/WarpGates.h"
#include "tests/game/items/StagedRace.h"

using namespace engine;
using namespace game;

namespace
{
class WarpTest : public StagedRace
{
protected:
    // Drives the car, and returns the greatest distance covered in a single frame.
    float DriveAndMeasureLeap(Car& car, float kilometresPerHour, float seconds)
    {
        float leap = 0;
        // The frame count rounds up: 0.01 s still runs one frame, and 0.05 s runs three.
        for (int frame = 0; frame < seconds * 60; ++frame)
        {
            // Heading and velocity are set anew before each frame, towards a point 10 m further
            // along the road. This hides the direction in which a gate releases the car, so the
            // test of the exit's direction runs its frames without this method.
            const float before = DistanceDriven(car);
            const glm::vec3 ahead = YxGameGlobals::m_ScriptTrackM->PointInLap(before + 10).position;
            const glm::vec3 direction = Normalise(ahead - car.BodyPosition());
            car.Object().SetRotation(LookRotation(direction));
            car.SetVelocity(direction * KMHToMPS(kilometresPerHour));
            m_World.RunFrame(1.0 / 60);
            leap = std::max(leap, DistanceDriven(car) - before);
        }
        return leap;
    }
};
}    // namespace

TEST_F(WarpTest, UserFindsTheGateOpenAtAnyRacingSpeed)
{
    RemoveFromRace({1, 2, 3});
    for (const auto& [speed, isWarped] :
         {std::pair{90.0f, true}, {145.0f, true}, {50.0f, false}, {230.0f, false}})
    {
        SCOPED_TRACE(speed);
        Put(Player(), 100);
        Run(0.3f);
        FireAtSelf(Warp, Player());
        Player().m_Progress.SetJumpState(true);
        const float leap = DriveAndMeasureLeap(Player(), speed, 6);
        // The tolerance of 3 also covers ordinary driving, since even 230 km/h is only about 1.1 m
        // per frame.
        EXPECT_NEAR(leap, isWarped ? 55 : 0, 3);
        EXPECT_EQ(Player().m_Progress->m_OnJumpTarget, !isWarped) << "the gate ends a jump";
        // Without a warp the jump state is still set here, and it must not leak into the next
        // speed.
        Player().m_Progress.SetJumpState(false);
        ExpectEffectsToEnd();
    }
    // The counts add up over the four speeds, of which two warp.
    EXPECT_EQ(m_Watch->EventCount(Player(), Event::ITEM_WARP_CAMERA_EFFECT), 2);
    EXPECT_EQ(m_Watch->EventCount(Player(), Event::ITEM_ANI_RESULT_SUCCESS1), 2);
}

TEST_F(WarpTest, WarpCountsACompletedLapOnceAndNeverCrossesTheGoal)
{
    const float lap = m_Master->m_LapDistance;
    const auto warpShortOfLine = [&](int laps)
    {
        // Steps of three frames, about 1.9 m at 140 km/h, stop the car closely behind the mark 115
        // m short of the line.
        while (DistanceDriven(Player()) < laps * lap - 115)
            DriveAndMeasureLeap(Player(), 140, 0.05f);
        FireAtSelf(Warp, Player());
        // Three seconds at 120 km/h are 100 m. With a warp of about 55 m the car ends some 40 m
        // past the line; without one it stays about 15 m short of it.
        return DriveAndMeasureLeap(Player(), 120, 3);
    };
    RemoveFromRace({1, 2, 3});
    m_Master->m_TotalLaps = 2;
    m_Master->m_TotalDistance = 2 * lap;

    EXPECT_GT(warpShortOfLine(1), 50);
    DriveAndMeasureLeap(Player(), 120, 2);
    EXPECT_EQ(Player().m_Progress->m_CurrentLap, 1);
    // Two more seconds add about 67 m, which makes roughly lap + 107. A lap counted twice would
    // put the distance far above this limit.
    EXPECT_LT(DistanceDriven(Player()), lap + 150);
    // The second line is the goal, as the race has two laps, so only the distance of normal
    // driving is expected.
    EXPECT_LT(warpShortOfLine(2), 5);
}

TEST_F(WarpTest, UpgradedWarpReachesFurther)
{
    RemoveFromRace({1, 2, 3});
    Put(Player(), 100);
    Run(0.3f);
    // The item is created by hand because the upgrade has to come before Execute.
    YxSkillItem& warp = *YxItemPool::Current()->Create(Warp, &Player());
    warp.ItemBase()->Upgrade();
    warp.Execute();
    // An upgraded warp covers 100 m, against 55 m in the test of racing speeds.
    EXPECT_NEAR(DriveAndMeasureLeap(Player(), 120, 4), 100, 3);
    EXPECT_EQ(m_Watch->EventCount(Player(), Event::ITEM_WARP_CAMERA_EFFECT_UPGRADE), 1);
    EXPECT_EQ(m_Watch->EventCount(Player(), Event::ITEM_WARP_CAMERA_EFFECT), 0);
    ExpectEffectsToEnd();
}

TEST_F(WarpTest, ComputerDriversLeaveTheExitAlongTheRoad)
{
    struct Case
    {
        bool isInRush;
        int frameRate;
        float metresToEntrance;    // decides in which of a frame's physics steps the car is warped
    };
    constexpr float Entrance = 240, MetresToExit = 80;    // the exit is in a hairpin bend
    const RoadPoint point = YxGameGlobals::m_ScriptTrackM->PointInLap(Entrance);
    RemoveFromRace({2, 3});
    for (const Case& each : {Case{true, 60, 15}, {false, 20, 15}, {false, 20, 16}, {false, 20, 17}})
    {
        SCOPED_TRACE(each.metresToEntrance);
        YxPatternWarpGateIn::Spawn(Content::Load<Template>("Items/Patterns/WarpGateIn"), &Rival(),
                                   {point.position, LookRotation(point.forward)}, MetresToExit,
                                   0.5f);
        Run(0.6f);
        Put(Rival(), Entrance - each.metresToEntrance);
        // The local keeps the effect for the rest of this pass; an empty Hold stands for a case
        // without it.
        const Hold rush =
            each.isInRush ? Rival().m_Effects.m_OnItemEffectDragonRush.Take() : Hold();
        // Runs for one second at most, whatever the frame rate, and stops at the first frame that
        // ends with the car in a warp.
        for (int frame = 0; frame < each.frameRate && !Rival().m_Effects.m_OnWarp; ++frame)
            m_World.RunFrame(1.0 / each.frameRate);
        ASSERT_TRUE(Rival().m_Effects.m_OnWarp);
        // One more frame lets the driver act after the warp, so the checks see the car's own
        // steering and not just the placement at the exit.
        m_World.RunFrame(1.0 / each.frameRate);
        const glm::vec3 road =
            YxGameGlobals::m_ScriptTrackM->GetRoadForwardVector(Rival().Object());
        EXPECT_LT(AngleBetween(Rival().Object().ForwardDirection(), road), 30);
        EXPECT_LT(AngleBetween(Rival().Velocity(), road), 30);
        Run(2);    // until the gate has closed
    }
}

TEST_F(WarpTest, GatesStandClearOfAGapAndTakeTheCarAcrossIt)
{
    constexpr float GapStart = 272, GapEnd = 362;    // metres into the lap
    const auto metresOfGate = [](const YxPatternItemBase* gate)
    { return YxGameGlobals::m_ScriptTrackM->CalcDistanceFromStart(gate->Object().Position()); };
    m_Settings.track = "J_01";
    // From 150 m, the exit would be on the ramp, too close to the gap for a jump.
    for (const float metresToGap : {115, 150})
    {
        SCOPED_TRACE(metresToGap);
        // Restarts after the track has been chosen, and gives each distance a fresh race.
        Restart();
        RemoveFromRace({1, 2, 3});
        while (DistanceDriven(Player()) < GapStart - metresToGap)
            DriveAndMeasureLeap(Player(), 120, 0.05f);

        FireAtSelf(Warp, Player());
        DriveAndMeasureLeap(Player(), 120, 1.2f);
        ASSERT_TRUE(Find<YxPatternWarpGateIn>() && Find<HbPatternWarpGateOut>());
        EXPECT_LT(metresOfGate(Find<YxPatternWarpGateIn>()), GapStart);
        const float exit = metresOfGate(Find<HbPatternWarpGateOut>());
        // With the entrance before 272 m and the exit beyond 362 m, the gates are over 90 m apart,
        // more than the usual 55 m.
        EXPECT_GT(exit, GapEnd);

        // Each call runs a single frame, so the loop ends right after the warp, or after three
        // seconds.
        for (int frame = 0; frame < 180 && !Player().m_Effects.m_OnWarp; ++frame)
            DriveAndMeasureLeap(Player(), 120, 0.01f);
        Run(0.1f);
        EXPECT_NEAR(DistanceDriven(Player()), exit, 8);
        EXPECT_FALSE(RunUntil([&] { return Player().m_Stops->m_OnStopState; }, 1.5f))
            << "the kart was reset";
        // The car must also keep moving after the exit, not merely avoid a reset.
        EXPECT_GT(DistanceDriven(Player()), exit + 10);
    }
}

TEST_F(WarpTest, ReceivedGatesNeedCompleteDataAndWarpOnlyLocalCars)
{
    RemoveFromRace({3});
    const RoadPoint point = YxGameGlobals::m_ScriptTrackM->PointInLap(100);
    const glm::vec3 position = point.position;
    const glm::quat rotation = LookRotation(point.forward);
    const auto receive = [&](std::vector<float> values)
    {
        YxItemPool::Current()
            ->Create(Warp, &Rival())
            ->ItemBase()
            ->ExecuteByNetwork(&Rival(), nullptr, values);
        Run(1.5f);
    };
    const LogCapture log;
    // Three values are too few: no gate may appear, and the log has to name the expected count.
    receive({1, 2, 3});
    EXPECT_FALSE(Find());
    EXPECT_NE(log.Text().find("15 numbers"), std::string::npos);

    // Fifteen values: the position, the rotation as x, y, z, w, and eight more, the last of which
    // is the 80 m checked below.
    receive({position.x, position.y, position.z, rotation.x, rotation.y, rotation.z, rotation.w, 0,
             0, 0, 0, 0, 0, 1, 80});
    Teammate().m_IsLocalSimulate = false;
    Put(Teammate(), 85);
    Put(Rival(), 85, 2);
    Run(1);
    // Both cars start at 85 m, so the gap between them is the warp that only the local car made.
    EXPECT_NEAR(DistanceDriven(Rival()) - DistanceDriven(Teammate()), 80, 5);
    Teammate().m_IsLocalSimulate = true;
    ExpectEffectsToEnd();
}
