/*
 * Checks how karts behave on a small closed track when the computer drives them, and how a
 * player's kart is brought back after it leaves the road or faces the wrong way. The fixture
 * builds the scene from the same plan and road line that the tests measure with, so positions and
 * distances refer to one road. A test places its karts by their distance along that line, starts
 * the race, lets simulated time pass and then reads the karts' state and the master's event
 * counts. Two tests also seed the shared random generator.
 */
#include "engine/math/Random.h"
#include "engine/object/Template.h"
#include "game/track/YxTrackSystem.h"
#include "tests/game/track/SmallPlan.h"
#include "tests/game/vehicle/KartTest.h"
#include "tools/track/TrackScene.h"

using namespace engine;
using namespace game;

// Karts on a small closed track.
class ComputerDriverTest : public KartTest
{
protected:
    ComputerDriverTest()
    {
        track::TrackScene scene = track::BuildScene(m_Plan, m_Line, "Small");
        m_World.ActiveScene().Fill(Template(std::move(scene.root)));
        m_World.RunFrame(1.0 / 60);
    }

    // The yaw is the angle from the world's Forward to the road's direction, so the kart faces
    // along the road wherever it is placed. It starts 0.1 m above the surface.
    YxVehicleRemoteController& AddKartAt(float metres, float beside, DqPlayerType type)
    {
        const track::RoadFrame frame = m_Line.At(metres);
        const float yaw = SignedAngle(Forward, frame.forward, Up);
        return AddKart(frame.Beside(beside) + frame.up * 0.1f, yaw, type);
    }

    // Distance to the middle of the road in metres.
    float DistanceFromMiddle(const YxVehicleBase& kart) const
    {
        // The line is sampled once per metre, so the result can be slightly too large: a kart 3 m
        // from the middle and halfway between two samples reads about 3.04 m. Height counts too,
        // so a kart that has dropped below the road is also far from the middle.
        float nearest = Infinity;
        for (float metres = 0; metres < m_Line.Length(); ++metres)
            nearest = std::min(nearest, Distance(m_Line.At(metres).centre, kart.BodyPosition()));
        return nearest;
    }

    track::TrackPlan m_Plan = SmallPlan();
    std::vector<std::string> m_Faults;
    // Members are built in the order of their declaration, and this initialiser uses both members
    // above it, so m_Line must stay last.
    track::RoadLine m_Line{m_Plan, m_Faults};
};

TEST_F(ComputerDriverTest, KeepsToTheRoadLapAfterLap)
{
    const YxVehicleRemoteController& kart = AddKartAt(-10, 0, DqPlayerType::AI);
    StartRace();
    for (int second = 0; second < 75; ++second)
    {
        Drive(1);
        ASSERT_LT(DistanceFromMiddle(kart), m_Plan.width * 0.5f) << "after " << second << " s";
    }
    // m_CurrentDistance keeps growing from lap to lap, and the cast drops the unfinished lap: 3.7
    // lengths count as 3 laps, which then call for at least 6 drifts.
    const int laps = int(kart.m_Progress->m_CurrentDistance / m_Line.Length());
    EXPECT_GE(laps, 3);
    EXPECT_GE(m_Master.CountOf(YxVehicleEvent::Type::DRIFT_ON), 2 * laps)
        << "it drifts at both ends of the track";
}

TEST_F(ComputerDriverTest, PlayersCarIsResetAfterFallingOffTheTrack)
{
    YxVehicleRemoteController& kart = AddKartAt(10, 0, DqPlayerType::LOCAL);
    StartRace();
    Drive(2);
    const float distance = kart.m_Progress->m_CurrentDistance;
    kart.Object().SetPosition(kart.BodyPosition() + glm::vec3{0, 2, -60});
    Drive(10);
    EXPECT_LT(DistanceFromMiddle(kart), m_Plan.width * 0.5f);
    // Falling off and being reset may cost up to 30 m of progress.
    EXPECT_GE(kart.m_Progress->m_CurrentDistance, distance - 30);
    EXPECT_GT(kart.m_Drive->m_CurrentSpeedPerHour, 10);

    kart.m_Respawn.ForceReset();
    Drive(0.15f);
    EXPECT_TRUE(kart.m_Stops->m_OnPhysicsDisable);
    kart.m_Respawn.ForceReset();    // a second reset while the kart is held has no effect
    // Counted from the first reset this makes 0.32 s, by which time the hold must be over.
    Drive(0.17f);
    EXPECT_FALSE(kart.m_Stops->m_OnPhysicsDisable);
}

TEST_F(ComputerDriverTest, PlayersCarIsTurnedIfItDrivesTheWrongWay)
{
    YxVehicleRemoteController& kart = AddKartAt(10, 0, DqPlayerType::LOCAL);
    StartRace();
    Drive(1);
    const auto cosineToRoad = [&]
    { return glm::dot(kart.Object().ForwardDirection(), kart.m_Progress->m_DriveDirection); };
    const auto turnRound = [&]
    {
        // Rotation and velocity change together; otherwise the kart would keep moving in its old
        // direction while facing the new one.
        kart.Object().SetRotation(AngleAxis(180, Up) * kart.Object().Rotation());
        kart.SetVelocity(kart.Object().ForwardDirection() * 3.0f);
    };
    // Every second turn faces the kart along the road again, so it spends six spells of 0.6 s, 3.6
    // s in all, facing the wrong way. Such short spells must not add up to a reset.
    for (int turn = 0; turn < 12; ++turn)
    {
        turnRound();
        Drive(0.6f);
    }
    EXPECT_EQ(m_Master.CountOf(YxVehicleEvent::Type::ANI_FORCE_DRIVE), 0)
        << "short spins must not reset the kart";

    // After an even number of turns the kart faces the right way, so this one sets it against the
    // road.
    turnRound();
    Drive(0.5f);
    EXPECT_LT(cosineToRoad(), -0.9f);
    Drive(4);
    EXPECT_GT(cosineToRoad(), 0.9f);
}

TEST_F(ComputerDriverTest, GetsTheStartBoosterOfAnItemRaceButNotWhenItTakesOverLater)
{
    m_Master.SetGameMode(eGameMode::ITEMTEAM);
    const YxVehicleRemoteController& rival = AddKartAt(-10, 3, DqPlayerType::AI);
    YxVehicleRemoteController& left = AddKartAt(-10, -3, DqPlayerType::LOCAL);
    StartRace();
    Drive(0.2f);
    EXPECT_TRUE(rival.m_Boosts.CheckBooster(BOOST::START));
    // The computer takes over 0.2 s into the race, when the rival already has its start booster.
    left.ChangeAI();
    Drive(0.2f);
    EXPECT_FALSE(left.m_Boosts.CheckBooster(BOOST::START));
}

TEST_F(ComputerDriverTest, TakesOverAKartWhosePlayerLeft)
{
    YxVehicleRemoteController& kart = AddKartAt(-10, 0, DqPlayerType::AI);
    StartRace();
    kart.ChangePlayerType(DqPlayerType::REMOTE);
    kart.ChangePlayerType(DqPlayerType::GHOST);    // has no effect
    Drive(1);
    EXPECT_TRUE(kart.IsPlayerTypeRemote() && !kart.IsLocalSimulate());
    EXPECT_EQ(kart.m_Computer->m_AIState, StateAI::DISABLE);

    // One driver in four never fires stored boosts. With this seed, this driver fires them.
    Random::Shared().Seed(2);
    // The seed must be set before this call, so that random numbers drawn from here on are the
    // same in each run.
    kart.ChangePlayerType(DqPlayerType::AI);
    kart.m_DriftGauge.SetLevel(3);
    Drive(15);
    EXPECT_LT(kart.m_DriftGauge->m_DriftGaugeLevel, 3) << "the driver must use its stored boosts";
    EXPECT_EQ(kart.m_Computer->m_AIState, StateAI::NORMAL);
    EXPECT_GT(kart.m_Progress->m_CurrentDistance, 300);
    EXPECT_LT(DistanceFromMiddle(kart), m_Plan.width * 0.5f);
}

TEST_F(ComputerDriverTest, OneInFourNeverUsesItsStoredBoosts)
{
    constexpr int Drivers = 24;
    Random::Shared().Seed(1);
    std::vector<YxVehicleRemoteController*> karts;
    for (int i = 0; i < Drivers; ++i)
        karts.push_back(&AddKartAt(m_Line.Length() * float(i) / Drivers, 0, DqPlayerType::AI));
    StartRace();
    for (YxVehicleRemoteController* const kart : karts)
        kart->m_DriftGauge.SetLevel(3);
    Drive(4);
    const auto hasFired = [](const auto* kart)
    { return kart->m_DriftGauge->m_DriftGaugeLevel < 3; };
    // 24 * 0.75 is 18, so between 14 and 22 drivers may have fired.
    EXPECT_NEAR(double(std::ranges::count_if(karts, hasFired)), Drivers * 0.75, 4);
}

TEST_F(ComputerDriverTest, ChangesItsLineNoSoonerThanAfterFiveSeconds)
{
    using SET = YxWayPointManager::SET;
    YxVehicleRemoteController& kart = AddKartAt(-10, 0, DqPlayerType::AI);
    StartRace();
    Drive(0.5f);
    kart.m_Computer.SetTraits({.m_AIOptimalCoursePercent = 1});
    kart.m_Computer.SetWPointSet(SET::S_4);
    const auto secondsUntil = [&](SET line)
    {
        // The predicate also acts: each poll asks for a new line before it compares, so the time
        // measured is how long those requests leave the wanted line unset.
        return DriveUntil(
            [&]
            {
                kart.m_Computer.ChangeWaypointSet();
                return kart.m_Computer->m_AIWPointCurrentSet == line;
            },
            12);
    };
    EXPECT_GE(secondsUntil(SET::S_0), 5);
    kart.m_Computer.SetTraits({.m_AIWPointSet = 99});
    EXPECT_GE(secondsUntil(SET::S_6), 5);
}
