/*
 * Checks who controls the steering when auto drive, rushes, flights, gliders or steering help
 * compete with the player's keys, and how road kinds change drag, grip and speed. Tests press keys
 * through m_Input, let time pass, and read the kart's heading, speed or state. Where exact timing
 * matters, they call a fixed-step method themselves instead of relying on the kart's own updates.
 * Steering is negative to the left and positive to the right, and so is the change in heading.
 */
#include "game/settings/YxOptions.h"
#include "game/track/YxRoadPlane.h"
#include "game/vehicle/driving/RoadTag.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

// Tests steering in special situations, and how roads affect the kart.
class SteeringTest : public OneKartTest
{
protected:
    // The control type is a global option that outlives the test, so the value read when the
    // fixture was built is written back.
    ~SteeringTest() override { YxOptions::Get().ControlTypeOption.Save(m_Controls); }

    void AutoDriveTo(const glm::vec3& offset)
    {
        const glm::vec3 here = m_Kart.BodyPosition();
        // The arguments are the speed in km/h, the direction, the start and the target.
        m_Kart.m_AutoDrive.CoroutineAutoDrive({60, Normalise(offset), here, here + offset});
    }

    const ControlType m_Controls = YxOptions::Get().ControlTypeOption;
};

TEST_F(SteeringTest, AutoDriveCarriesTheKartToItsTargetWhateverThePlayerDoes)
{
    ReachSpeed(m_Kart, 100);
    const glm::vec3 target = m_Kart.BodyPosition() + glm::vec3{30, 0, 80};
    // Held throughout, against a target on the right. Auto drive must ignore the key, and the key
    // must steer again once auto drive is over.
    m_Kart.m_Input.OnLeftPress(true);
    AutoDriveTo({30, 0, 80});
    DriveUntil([&] { return !m_Kart.m_AutoDrive->m_OnAutoDrive; }, 10);
    EXPECT_LT(Distance(m_Kart.BodyPosition(), target), 3);
    EXPECT_EQ(m_Master.CountOf(Type::AUTODRIVE_ON), 1);
    Drive(0.1f);
    EXPECT_EQ(m_Kart.m_Drive->m_CurrentSteer, -1);
}

TEST_F(SteeringTest, AutoDriveEndsOnTheRoadThoughItsTargetLiesALittleHigher)
{
    ReachSpeed(m_Kart, 100);
    // A direction slightly beside the target, so that auto drive keeps turning the car until the
    // end.
    const glm::vec3 obliqueDirection = Normalise({0.1f, 0, 1});
    for (int phase = 0; phase < 20; ++phase)
    {
        const glm::vec3 here = m_Kart.BodyPosition();
        // Lengthens the trip by 3 cm each time, from 25 m to 25.57 m, so that auto drive ends at
        // different points within a physics step. Wherever that is, the wheels must be on the
        // ground 0.1 s later.
        const glm::vec3 offset{0, 0.05f, 25 + 0.03f * float(phase)};
        m_Kart.m_AutoDrive.CoroutineAutoDrive({100, obliqueDirection, here, here + offset});
        DriveUntil([&] { return !m_Kart.m_AutoDrive->m_OnAutoDrive; }, 10);
        Drive(0.1f);
        ASSERT_TRUE(m_Kart.m_Ground->m_IsWheelGroundedAll) << phase;
    }
}

TEST_F(SteeringTest, AKeyPressedDuringARushSteersOnlyAfterwards)
{
    const float before = Heading();
    Hold rush = m_Kart.m_Effects.m_OnItemEffectDragonRush.Take();
    m_Kart.m_Input.OnLeftPress(true);
    Drive(0.5f);
    EXPECT_NEAR(Heading(), before, 1);
    // Replacing the hold with an empty one ends the rush. The key is still down and must now take
    // effect.
    rush = {};
    Drive(0.5f);
    EXPECT_LT(Heading(), before - 10);
}

TEST_F(SteeringTest, OnlyKeysPressedDuringAScriptedFlightTurnTheKart)
{
    m_Kart.m_Input.OnLeftPress(true);
    Drive(0.1f);
    m_Kart.m_Progress.SetJumpState(true);
    m_Kart.m_Drive.Steer(0);    // as YxTriggerJumpTargets does when it lifts a kart
    const float before = Heading();
    Drive(0.5f);
    EXPECT_NEAR(Heading(), before, 1);
    // The left key is still held from before the flight; the new press is what counts.
    m_Kart.m_Input.OnRightPress(true);
    Drive(0.5f);
    EXPECT_GT(Heading(), before + 10);
}

TEST_F(SteeringTest, AGliderCanBeSteeredFromTakeOff)
{
    m_Kart.m_Input.OnLeftPress(true);
    Drive(0.1f);
    m_Kart.m_Progress.SetJumpState(true);
    m_Kart.m_Ground.SetParaglidingState(eParagliding::Up);
    // The release must get through although the kart is in its jump state, and without any time
    // passing.
    m_Kart.m_Input.OnLeftPress(false);
    EXPECT_EQ(m_Kart.m_Drive->m_CurrentSteer, 0);
}

TEST_F(SteeringTest, CancelledAutoDriveLetsGoAtOnce)
{
    // At 60 km/h the kart covers about 50 m in three seconds, so auto drive is far from its target
    // when it is cancelled.
    AutoDriveTo({0, 0, 500});
    Drive(3);
    EXPECT_NEAR(Speed(), 60, 10);
    const int ends = m_Master.CountOf(Type::AUTODRIVE_OFF);
    m_Kart.m_AutoDrive.CancelAutoDrive();
    // Cancelling twice must not report a second end.
    m_Kart.m_AutoDrive.CancelAutoDrive();
    EXPECT_EQ(m_Master.CountOf(Type::AUTODRIVE_OFF), ends + 1);
    Drive(3);
    // Speed above 90 shows that the limit of 60 went with auto drive.
    EXPECT_GT(Speed(), 90);
}

TEST_F(SteeringTest, SteeringHelpOnlyActsWhileAKeyIsHeld)
{
    // Steers halfway to the right for `seconds`, while the target of the steering help is on the
    // left. Returns whether the help has intervened.
    const auto isHelped = [&](float seconds)
    {
        // No physics runs here; the loop stands for the fixed steps. Steering is set to 0.5 again
        // before each call, so a lower value at the end comes from the help in the last step. The
        // target is moved along to stay on the left.
        for (float time = 0; time < seconds; time += m_Kart.m_Motion->m_FixedDelta)
        {
            m_Kart.m_Progress.AimAt(m_Kart.Object().PointToWorld({-15, 0, 15}));
            m_Kart.m_Drive.Steer(0.5f);
            m_Kart.FixedUpdateSteerHelpBase();
        }
        return m_Kart.m_Drive->m_CurrentSteer < 0.5f;
    };
    YxOptions::Get().ControlTypeOption.Save(ControlType::Default);
    m_Kart.m_Input.OnRightPress(true);
    EXPECT_FALSE(isHelped(0.5f));
    YxOptions::Get().ControlTypeOption.Save(ControlType::Simple);
    // The time adds up over both calls: help starts after the key has been held for between 0.15 s
    // and 0.3 s.
    EXPECT_FALSE(isHelped(0.15f));
    EXPECT_TRUE(isHelped(0.15f));
    YxOptions::Get().ControlTypeOption.Save(ControlType::Default);
    EXPECT_FALSE(isHelped(0.5f)) << "the option changed while the key was held";
    YxOptions::Get().ControlTypeOption.Save(ControlType::Simple);
    m_Kart.m_Input.OnRightPress(false);
    EXPECT_FALSE(isHelped(0.5f)) << "only keys get help, not auto drive";
}

TEST_F(SteeringTest, GliderSinksSlowlyAndSteers)
{
    ReachSpeed(m_Kart, 100);
    Lift(30);
    m_Kart.m_Ground.SetParaglidingState(eParagliding::Go);
    m_Kart.m_Input.OnRightPress(true);
    Drive(3);
    // Under a gravity of 9.81, a free fall from 30 m would be over after about 2.5 s.
    EXPECT_GT(m_Kart.BodyPosition().y, 3) << "the paraglider must slow the fall";
    EXPECT_GT(Heading(), 30);
    EXPECT_NEAR(Speed(), 130, 10);
    DriveUntil([&] { return !m_Kart.m_Ground->m_OnFlyState; });
    // Landing must fold the glider without any further call.
    EXPECT_EQ(m_Kart.m_Ground->m_OnParaglidingState, eParagliding::NONE);
}

TEST_F(SteeringTest, ImpulseRotationSpinsTheKartUntilItIsOverOrReset)
{
    m_Kart.m_Motion.StartImpulseRotation({true, 360, 90});
    // The last argument is the angle to turn by, 90 degrees. The check below takes the absolute
    // value, so it leaves the direction open.
    Drive(1);
    EXPECT_NEAR(std::abs(Heading()), 90, 10);
    EXPECT_FALSE(m_Kart.m_Motion->m_RotateWithImpulse);
    m_Kart.m_Motion.StartImpulseRotation({true, 360, 90});
    m_Kart.m_Respawn.ResetVehicle();
    EXPECT_FALSE(m_Kart.m_Motion->m_RotateWithImpulse);
}

TEST_F(SteeringTest, RoadWithoutASegmentIsKnownByTagAndName)
{
    // The piece of road under the kart, found through its ground contact.
    SceneObject& piece = m_Kart.m_Ground->m_GroundHitData.collider->Object();
    EXPECT_FALSE(m_Kart.m_Road->m_bOnStickArea);
    piece.Add<RoadTag>().m_Tag = "ROAD_CYLINDER";
    Drive(0.1f);
    EXPECT_TRUE(m_Kart.m_Road.IsContainRoadProperty(eRoadProperty::ROAD_CYLINDER));
    EXPECT_TRUE(m_Kart.m_Road->m_bOnStickArea);
    EXPECT_FALSE(m_Kart.m_Road.CheckOnTheStickRoad());

    // The two calls below act on this name. The first replaces the stick area with a forced right
    // drift, and the second takes that drift away again.
    piece.SetName("Road-16");
    Road& road = m_Kart.m_Road;
    road.CheckWinterCastleException();
    EXPECT_TRUE(road->m_bOnForceRightDriftArea && road->m_bOnDriftCapableArea &&
                !road->m_bOnStickArea);
    road.CheckWaterSlidException();
    EXPECT_FALSE(road->m_bOnForceRightDriftArea);
}

TEST_F(SteeringTest, JumpPiecesDragAFastKartOnlyWhileItRisesAboveThem)
{
    Road& road = m_Kart.m_Road;
    ReachSpeed(m_Kart, 120);
    Lift(1);
    Drive(0.05f);
    // Keeps the horizontal part, so that the cases differ just in how fast the kart rises or
    // falls.
    const glm::vec3 level = m_Kart.Velocity() * glm::vec3(1, 0, 1);
    for (const eRoadProperty piece :
         {eRoadProperty::ROAD_WEAKENED_JUMP, eRoadProperty::ROAD_JUMP_FALL})
    {
        const auto dragOnRoadKind = [&](eRoadProperty kind, float rise)
        {
            m_Kart.SetVelocity(level + Up * rise);
            road.ResetRoadAreaInfo();
            road.ApplyProperties({kind});
            return m_Kart.m_Chassis.Body().drag;
        };
        // Each call starts with the drag that the previous one left. The zeros therefore also
        // prove that drag is removed, first when the kart falls and then when it leaves the piece
        // while still rising.
        EXPECT_GT(dragOnRoadKind(piece, 5), 0);
        EXPECT_EQ(dragOnRoadKind(piece, -5), 0);
        EXPECT_GT(dragOnRoadKind(piece, 5), 0);
        EXPECT_EQ(dragOnRoadKind(eRoadProperty::ROAD_DEFAULT, 5), 0);
    }
}

TEST_F(SteeringTest, WheelsGripAgainAfterAShoveFromTheSide)
{
    YxVehicleRemoteController& rival = AddKart({20, 0.1f, 0}, 0, DqPlayerType::AI);
    Drive(0.1f);
    // The rival joins after the race has started, so it needs its own start.
    rival.SetStart();
    Drive(1);
    rival.m_Collisions.AddForceWithStiffness(Right * 500.0f);
    // The two karts are shoved in different ways, by a force and by a side dash, and both must get
    // their default grip back.
    m_Kart.Start(&SlowDowns::CommandSideDash, false);
    Drive(0.3f);
    for (const YxVehicleBase* kart : {&m_Kart, &rival})
        EXPECT_GT(std::abs(kart->Velocity().x), 5) << "it slides";
    Drive(1);
    for (const YxVehicleBase* kart : {&m_Kart, &rival})
        EXPECT_EQ(kart->m_Grip->m_CurrentStiffness, kart->m_Grip->m_DefaultStiffness);
}

TEST_F(SteeringTest, BumpyRoadShakingCanEndWhileTheComputerDrives)
{
    Road& road = m_Kart.m_Road;
    road.ApplyProperties({eRoadProperty::ROAD_BUMPY});
    EXPECT_TRUE(m_Kart.IsRoutineRunning("CoroutineInBumpyAreaEffect"));
    m_Kart.ChangeAutoAI();
    Drive(0.1f);
    EXPECT_FALSE(m_Kart.IsRoutineRunning("CoroutineInBumpyAreaEffect"));
}

TEST_F(SteeringTest, TheComputerTakesThePlayersKartOnlyInAutoMode)
{
    m_Kart.CheckAutoDriveState();
    EXPECT_TRUE(m_Kart.IsPlayerTypeLocal());
    m_Kart.m_Computer.SetUseAutoMode(true);
    m_Kart.CheckAutoDriveState();
    EXPECT_TRUE(m_Kart.IsPlayerTypeAI());
}

TEST_F(SteeringTest, SlipperyGroundCarriesTheKartOutOfItsBend)
{
    const SlipForce& slip = m_Kart.m_SlipForce;
    const auto drive = [&](float seconds)
    {
        for (float elapsed = 0; elapsed < seconds; elapsed += m_Kart.m_Motion->m_FixedDelta)
        {
            // Applies the side force once per physics step, as slippery ground would.
            m_Kart.m_SlipForce.FixedUpdateSideForce();
            Drive(m_Kart.m_Motion->m_FixedDelta);
        }
    };
    ReachSpeed(m_Kart, 100);
    m_Kart.m_Input.OnRightPress(true);
    drive(1);
    const float built = slip->m_fSideForceOnSlipArea;
    EXPECT_GT(built, 1000);
    EXPECT_LE(built, 5000);
    // Steering right makes the kart drift to its left, out of the bend.
    EXPECT_LT(m_Kart.m_Motion->m_fVelocityRightDot, 0);

    m_Kart.m_Input.OnRightPress(false);
    m_Kart.m_Input.OnLeftPress(true);
    // A plain Drive, which turns the steering without touching the force, so that the single call
    // after it shows one increase of 10 %: 4000 would become 4400.
    Drive(0.05f);
    m_Kart.m_SlipForce.FixedUpdateSideForce();
    EXPECT_NEAR(slip->m_fSideForceOnSlipArea, built * 1.1f, 1)
        << "a sudden change of direction must increase the force";
    drive(1);
    EXPECT_LT(slip->m_fSideForceOnSlipArea, 0);
    m_Kart.m_Input.OnLeftPress(false);
    // Without steering, the force must die away to exactly zero.
    drive(14);
    EXPECT_EQ(slip->m_fSideForceOnSlipArea, 0);
}

TEST_F(SteeringTest, RoughRoadsBrakeByTheirLevelUntilTheKartHasLeftThem)
{
    Road& road = m_Kart.m_Road;
    const int before = m_Master.CountOf(Type::SLOWDOWN_OFF);
    std::vector<float> speeds;
    for (const int level : {1, 2, 3})
    {
        road.OnSlowDownAreaEffect(level);
        Drive(3);
        speeds.push_back(Speed());
    }
    EXPECT_GT(speeds[0], speeds[1]);
    EXPECT_GT(speeds[1], speeds[2]);
    // Going from level 1 to 2 and from 2 to 3 each ends the previous slowdown, which makes two.
    // Level 0 ends the third, and repeating it adds nothing.
    EXPECT_EQ(m_Master.CountOf(Type::SLOWDOWN_OFF), before + 2);
    road.OnSlowDownAreaEffect(0);
    road.OnSlowDownAreaEffect(0);
    EXPECT_EQ(m_Master.CountOf(Type::SLOWDOWN_OFF), before + 3);
    EXPECT_FALSE(m_Kart.m_SlowDowns->m_OnSlowDownState);
}
