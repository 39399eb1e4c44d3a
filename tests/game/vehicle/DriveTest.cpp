/*
 * Checks plain driving: gaining speed, steering, holding on to a slope, touching fences and other
 * karts, and landing after a jump. Karts speed up without any key being pressed, so a test mostly
 * places a kart, starts the race, sets up one disturbance and watches speed and position. The
 * fixture lays flat ground at height 0, and the wall test adds its own sheet far above it.
 */
#include "game/core/motion/Speed.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class DriveTest : public KartTest
{
protected:
    DriveTest() { AddFlatGround(); }
};

TEST_F(DriveTest, ReachesItsTopSpeedByItself)
{
    YxVehicleRemoteController& kart = AddKart({0, 2, 0});
    StartRace();
    // DriveUntil returns the seconds that passed until the condition held.
    const float secondsTo100 =
        DriveUntil([&] { return kart.m_Drive->m_CurrentSpeedPerHour >= 100; });
    EXPECT_GE(secondsTo100, 3);
    EXPECT_LE(secondsTo100, 4);
    Drive(20);
    EXPECT_NEAR(kart.m_Drive->m_CurrentSpeedPerHour, 145, 8);
    EXPECT_NEAR(kart.BodyPosition().y, 0, 0.03f);
    EXPECT_TRUE(kart.m_Ground->m_IsWheelGroundedAll);
}

TEST_F(DriveTest, HoldsOnToASteepWall)
{
    const glm::vec3 up = AngleAxis(60, Forward) * Up;
    // Both edges of the sheet are perpendicular to up, so up is the wall's normal. At a height of
    // 500 the wall is well clear of the flat ground.
    AddSheet("Wall", m_LayerRoad, {0, 500, 0}, AngleAxis(60, Forward) * Right * 400.0f,
             Forward * 4000.0f);
    YxVehicleRemoteController& kart = AddKart(glm::vec3{0, 500, 0} + up * 0.1f);
    // AddKart only sets a yaw; the roll that puts the wheels on the wall has to be added here.
    kart.Object().SetRotation(LookRotation(Forward, up));
    StartRace();
    Drive(8);
    EXPECT_GT(kart.m_Drive->m_CurrentSpeedPerHour, 100);
    EXPECT_NEAR(kart.BodyPosition().y, 500, 1) << "gravity must follow the road's slope";
    // Gravity pulls against the wall's normal, so its sideways part is 9.81 * sin 60, about 8.5,
    // instead of 0.
    EXPECT_NEAR(Physics::Get().Gravity().x, up.x * -9.81f, 0.1f);
}

TEST_F(DriveTest, KeyTurnsTheKartWithinThreeFrames)
{
    YxVehicleRemoteController& kart = AddKart({0, 0.1f, 0});
    StartRace();
    ReachSpeed(kart, 80);
    // Column 2 is the forward axis of the interpolated pose, so any delay from interpolation
    // counts towards the three frames, or 50 ms.
    const glm::vec3 before = kart.Object().InterpolatedMatrix()[2];
    kart.m_Input.OnLeftPress(true);
    for (int frame = 0; frame < 3; ++frame)
        m_World.RunFrame(1.0 / 60);
    const glm::vec3 now = kart.Object().InterpolatedMatrix()[2];
    EXPECT_LT(SignedAngle(before, now, Up), -0.5f);
}

TEST_F(DriveTest, ScrapingAFenceSlowsTheKartButDoesNotStopIt)
{
    // Forty pieces, each 20 m long, join into one unbroken fence beside the kart's path.
    for (float z = 0; z < 800; z += 20)
        AddFence({8, 2, z}, {0, 0, -20});
    YxVehicleRemoteController& kart = AddKart({0, 0.1f, 0});
    StartRace();
    ReachSpeed(kart, 120);
    const glm::vec3 ahead = kart.Object().ForwardDirection();
    kart.Object().SetRotation(AngleAxis(12, Up) * kart.Object().Rotation());
    // Velocity is turned along with the body. At 120 km/h, or 33.3 m/s, 12 degrees give about 6.9
    // m/s towards the fence.
    kart.SetVelocity(AngleAxis(12, Up) * ahead * KMHToMPS(120));
    DriveUntil([&] { return kart.m_Collisions->m_OnFenceCollision; });
    const float before = MPSToKPH(kart.m_Motion->m_fVelocityMagOld);
    float lowestSpeed = before;
    for (int frame = 0; frame < 180; ++frame)
    {
        m_World.RunFrame(1.0 / 60);
        // The kart regains speed during these three seconds, so the loss only shows in the lowest
        // value, not in the last.
        lowestSpeed = std::min(lowestSpeed, kart.m_Drive->m_CurrentSpeedPerHour);
    }
    EXPECT_LT(lowestSpeed, before - 3);
    EXPECT_LT(kart.BodyPosition().x, 8);
    EXPECT_GT(kart.m_Drive->m_CurrentSpeedPerHour, 70);
    EXPECT_GT(glm::dot(kart.Velocity(), ahead), 0);
}

TEST_F(DriveTest, KartsThatTouchArePushedApart)
{
    YxVehicleRemoteController& left = AddKart({-0.7f, 0.1f, 0}, 0, DqPlayerType::AI);
    YxVehicleRemoteController& right = AddKart({0.7f, 0.1f, 0});
    StartRace();
    ReachSpeed(right, 60);
    right.SetVelocity(right.Velocity() - Right * 5.0f);
    DriveUntil([&] { return left.Velocity().x < -0.5f; }, 1);
    // The wait above ends as soon as the left kart starts to move; a little more time lets the
    // push take full effect.
    Drive(0.02f);
    EXPECT_GT(right.Velocity().x - left.Velocity().x, 5)
        << "the karts must separate faster than they met";
    Drive(1);
    EXPECT_GT(right.BodyPosition().x - left.BodyPosition().x, 1.2f);
    EXPECT_GT(left.m_Drive->m_CurrentSpeedPerHour, 50);
    EXPECT_GT(right.m_Drive->m_CurrentSpeedPerHour, 50);
}

TEST_F(DriveTest, LandsOnceAndDrivesOn)
{
    YxVehicleRemoteController& kart = AddKart({0, 0.1f, 0});
    StartRace();
    ReachSpeed(kart, 100);
    // Putting the kart on the ground at the start may already have raised this event, so only the
    // increase is checked.
    const int landings = m_Master.CountOf(YxVehicleEvent::Type::FLY_OFF);
    kart.Object().SetPosition(kart.BodyPosition() + Up * 5.0f);
    Drive(0.2f);
    EXPECT_TRUE(kart.m_Ground->m_OnFlyState);
    EXPECT_TRUE(kart.m_Ground->m_IsGroundToFly);
    // The value is set in mid-air so that it is in place when the kart lands.
    MutableState(kart.m_Ground).m_fFlyToRoadDecAccel = 0.6f;
    DriveUntil([&] { return !kart.m_Ground->m_OnFlyState; });
    Drive(0.05f);
    EXPECT_LT(kart.m_Drive->m_CurrentSpeedPerHour, 80) << "landing must cost speed";
    Drive(2);
    EXPECT_FALSE(kart.m_Ground->m_OnFlyState);
    EXPECT_EQ(m_Master.CountOf(YxVehicleEvent::Type::FLY_OFF), landings + 1);
    EXPECT_GT(kart.m_Drive->m_CurrentSpeedPerHour, 80);
    EXPECT_GT(kart.Object().UpDirection().y, 0.99f);
}

// The kart has neither the nodes of a model nor a row in the tables.
TEST_F(DriveTest, KartsWithoutModelNodesOrTableDataStillDrive)
{
    SceneObject& bare = SceneObject::Create("Bare");
    bare.SetPosition({0, 0.5f, 0});
    bare.SetLayer(m_LayerVehicle);
    YxVehicleRemoteController& kart = bare.Add<YxVehicleRemoteController>();
    kart.m_IsLocalSimulate = true;
    YxGameGlobals::m_ScriptVL = kart;
    m_Master.Join(kart);
    // No table row supplies these two stats, so they are passed in directly.
    kart.m_Performance.RefreshValuesAffectedBySpeedStat(150);
    kart.m_Performance.RefreshValuesAffectedByAccelStat(60);
    StartRace();
    Drive(10);
    EXPECT_GT(kart.BodyPosition().z, 50);
    EXPECT_NEAR(kart.BodyPosition().y, 0, 0.3f);
}
