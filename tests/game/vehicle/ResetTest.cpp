/*
 * Covers putting a kart back on the road: what triggers a reset, what prevents it, and what it
 * does to input, boosts, visibility and collisions. m_OnPhysicsDisable, which freezes the kart,
 * serves as the sign that a reset has begun. ResetTest replaces the kart's looks with a recorder
 * to observe the blinking that follows. PassThroughTest uses two karts and asks the physics
 * whether their bodies ignore each other, so they don't have to touch.
 */
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

namespace
{
struct Blinking : VehicleLooks
{
    void HideVehicle() override
    {
        // Must run before the flag is set: it counts changes from visible to hidden, so hiding a
        // hidden kart again adds nothing.
        hideCount += !isHidden;
        isHidden = true;
    }
    void ShowVehicle() override { isHidden = false; }
    bool IsHidden() const override { return isHidden; }

    bool isHidden = false;
    int hideCount = 0;
};

class ResetTest : public OneKartTest
{
protected:
    ResetTest() { m_Kart.SetLooks(&m_Looks); }
    // m_Looks is destroyed before the base fixture, so the kart must let go of it first.
    ~ResetTest() override { m_Kart.SetLooks(nullptr); }

    Blinking m_Looks;
};

class PassThroughTest : public KartTest
{
protected:
    PassThroughTest()
    {
        AddFlatGround();
        StartRace();
        Drive(0.5f);
    }

    bool PassThroughEachOther() const
    {
        return Physics::Get().IsIgnored(*m_PlayerKart.m_Chassis->m_ColliderBody,
                                        *m_ComputerKart.m_Chassis->m_ColliderBody);
    }

    // The karts stand 10 m apart, because the tests look at the ignore setting and not at real
    // contacts.
    YxVehicleRemoteController& m_PlayerKart = AddKart({0, 0.1f, 0});
    YxVehicleRemoteController& m_ComputerKart = AddKart({10, 0.1f, 0}, 0, DqPlayerType::AI);
};
}    // namespace

TEST_F(ResetTest, HeldKeySteersOnThroughResetPauseAndRush)
{
    // Each interruption must clear the touch state at once, yet the steering has to come back
    // within half a second without a new key press.
    const std::function<void()> interruptions[] = {[&] { m_Kart.m_Respawn.ForceReset(); },
                                                   [&] { m_Kart.m_Input.OnPause(true); },
                                                   [&]
                                                   {
                                                       m_Kart.ChangeAutoAI();
                                                       // Gives the computer some steps with the kart before
                                                       // the player takes it back.
                                                       Drive(0.1f);
                                                       m_Kart.ChangeLocal();
                                                   }};
    m_Kart.m_Input.OnRightPress(true);
    for (const auto& interrupt : interruptions)
    {
        interrupt();
        EXPECT_TRUE(m_Kart.m_Drive->m_TouchState.none());
        Drive(0.5f);
        EXPECT_EQ(m_Kart.m_Drive->m_CurrentSteer, 1);
    }
    m_Kart.m_Input.OnRightPress(false);
    // No time passes after the release, so it must take effect within the call itself.
    EXPECT_EQ(m_Kart.m_Drive->m_CurrentSteer, 0);
}

TEST_F(ResetTest, FallingOffPaysNoBoost)
{
    const glm::vec3 positionOnRoad = m_Kart.BodyPosition();
    Lift(-20);
    Drive(0.2f);
    m_Kart.m_Respawn.ForceReset();
    Drive(0.2f);
    // A negative time means that no moment booster is on offer. Losing the ground in the fall and
    // the reset must not open one.
    EXPECT_LT(m_Kart.m_MomentBooster->m_OnMomentDriftActionTime, 0)
        << "a frozen kart must not start a moment booster";
    // Puts the kart back onto the road, because this test has no track system that would do it.
    m_Kart.Object().SetPosition(positionOnRoad + Up * 0.05f);
    Drive(0.5f);
    // Pressing the button after landing must find nothing to pay out.
    m_Kart.m_Input.OnDriftBooster(true);
    Drive(0.1f);
    EXPECT_FALSE(m_Kart.m_Boosts->m_OnBoostState);
    EXPECT_EQ(m_Kart.m_Boosts->m_AddAccelVal, 0);
}

TEST_F(ResetTest, StoppedOrFinishedKartsAreOnlyResetAfterAnItemHit)
{
    const std::function<void()> restraints[] = {[&] { m_Kart.m_Stops.CoroutineStop(9); },
                                                [&] { m_Kart.m_Progress.SetJumpState(true); },
                                                [&] { m_Kart.m_Progress.SetFinished(); }};
    for (const auto& bind : restraints)
    {
        bind();
        // Without an item hit, the restraint blocks the reset; with one, the same call must freeze
        // the kart.
        m_Kart.m_Effects.is_item_hit = false;
        m_Kart.m_Respawn.ForceReset();
        EXPECT_FALSE(m_Kart.m_Stops->m_OnPhysicsDisable);
        m_Kart.m_Effects.is_item_hit = true;
        m_Kart.m_Respawn.ForceReset();
        EXPECT_TRUE(m_Kart.m_Stops->m_OnPhysicsDisable);
        // Long enough for the freeze to end, since the next round first expects the kart not to be
        // frozen, but short enough to cut into the blinking.
        Drive(0.5f);
    }
    EXPECT_FALSE(m_Looks.isHidden) << "the kart must be visible after interrupted blinking";
}

TEST_F(ResetTest, TheKartIsVisibleAfterBlinkingExceptInARush)
{
    m_Kart.m_Respawn.ForceReset();
    Drive(3);
    EXPECT_EQ(m_Looks.hideCount, 6);
    EXPECT_FALSE(m_Looks.isHidden);

    m_Kart.m_Respawn.StartRemoteReset();
    // Remote karts are first hidden between 0.47 s and 0.57 s after the reset starts.
    Drive(0.47f);
    EXPECT_FALSE(m_Looks.isHidden) << "remote karts blink more slowly";
    Drive(0.1f);
    EXPECT_TRUE(m_Looks.isHidden);
    Drive(2);
    EXPECT_FALSE(m_Looks.isHidden);

    m_Kart.m_Respawn.PlayVehicleHideShow();
    // Held until the test ends, so the rush still lasts when the flicker is cancelled below. The
    // blinking therefore ends with the kart hidden.
    const Hold rush = m_Kart.m_Effects.m_OnItemEffectDragonRush.Take();
    Drive(3);
    EXPECT_TRUE(m_Looks.isHidden);
    m_Kart.Start(&SlowDowns::CommandSideDash, true);
    EXPECT_EQ(m_Master.CountOf(Type::SIDE_DASH_R), 0) << "a hidden kart doesn't dash";
    // Cancelling makes the same dash command work, although the rush goes on.
    m_Kart.m_Respawn.CancelResetFlicker();
    m_Kart.Start(&SlowDowns::CommandSideDash, true);
    EXPECT_EQ(m_Master.CountOf(Type::SIDE_DASH_R), 1);
}

TEST_F(ResetTest, AKartCrawlingIntoAFenceIsReset)
{
    m_Kart.m_Drive.ApplyMaxSpeed(4);
    m_Kart.Halt();
    Drive(0.1f);
    AddFence(m_Kart.BodyPosition() + Forward * 1.2f, {20, 0, 0});
    // DriveUntil throws when its limit of one second passes, so a missing reset fails the test.
    EXPECT_NO_THROW(DriveUntil([&] { return m_Kart.m_Stops->m_OnPhysicsDisable; }, 1));
}

TEST_F(ResetTest, AfterTheRaceAKartMayRollIntoAFence)
{
    m_Kart.RaceEndState();
    m_Master.Enter(GameState::ENDING);
    m_Kart.SetVelocity(Forward);
    AddFence(m_Kart.BodyPosition() + Forward * 1.2f, {20, 0, 0});
    Drive(1);
    // Proves that the kart did reach the fence; otherwise the next check would pass without
    // meaning anything.
    EXPECT_GT(m_Master.CountOf(Type::COLLIDE), 0);
    EXPECT_FALSE(m_Kart.m_Stops->m_OnPhysicsDisable);
}

TEST_F(ResetTest, AKartInTheAirAtTheEndOfTheRaceIsPutBackAndStaysThere)
{
    Lift(5);
    Drive(0.2f);
    m_Master.Enter(GameState::ENDING);
    m_Kart.RaceEndState();
    Drive(0.5f);
    const glm::vec3 position = m_Kart.BodyPosition();
    Drive(1);
    // Compared exactly, because the kart must be held in place and not merely settle there.
    EXPECT_EQ(m_Kart.BodyPosition(), position);
    EXPECT_EQ(m_Looks.hideCount, 0) << "the kart must not blink";
}

TEST_F(ResetTest, StuckCheckPutsASlowKartBackAfterThreeSeconds)
{
    m_Kart.m_Drive.ApplyMaxSpeed(15);
    m_Kart.Halt();
    const float seconds = DriveUntil(
        [&]
        {
            // The test calls the stuck check in each step, and the kart's top speed of 15 is low
            // enough to count as stuck.
            m_Kart.m_Input.UpdateCheckStuck(true);
            return m_Kart.m_Stops->m_OnPhysicsDisable;
        });
    EXPECT_NEAR(seconds, 3, 0.1f);
}

TEST_F(ResetTest, TheSlowerWrongWayCheckWarnsAndThenResets)
{
    // Stops the other wrong-way check, so that the warning and the reset can come just from
    // UpdateDriveStateBase(), called below.
    m_Kart.Stop("CoroutinedCheckReverce");
    m_Kart.Rotate(180, Up);
    // Turned by 180 degrees, the kart drives forwards from its own point of view but against the
    // course.
    m_Kart.SetVelocity(Forward * -5.0f);
    const auto checkUntil = [&](const std::function<bool()>& isOver)
    {
        return DriveUntil(
            [&]
            {
                m_Kart.m_WrongWay.UpdateDriveStateBase();
                return isOver();
            });
    };
    EXPECT_NEAR(checkUntil([&] { return m_Master.CountOf(Type::REVERSED_ON) == 1; }), 1.5f, 0.1f);
    // Counted from the warning, so the reset comes about 1.5 + 6 = 7.5 s after the start.
    EXPECT_NEAR(checkUntil([&] { return m_Kart.m_Stops->m_OnPhysicsDisable; }), 6, 0.1f);
}

TEST_F(PassThroughTest, FinishedKartsNeverCollideWithOthers)
{
    EXPECT_FALSE(PassThroughEachOther());
    m_ComputerKart.m_Progress.SetFinished();
    Drive(0.1f);
    EXPECT_TRUE(PassThroughEachOther());
    // Neither the start of a reset nor the end of one may switch collisions back on for a finished
    // kart.
    m_PlayerKart.m_Respawn.ForceReset();
    EXPECT_TRUE(PassThroughEachOther());
    Drive(3);
    m_ComputerKart.m_Respawn.EndRemoteReset();
    EXPECT_TRUE(PassThroughEachOther());
}

TEST_F(PassThroughTest, CollisionsStayOffUntilTheLastKartsTimeEnds)
{
    m_PlayerKart.m_PassThrough.StartIgnoreCollision(m_PlayerKart, 1);
    m_ComputerKart.m_PassThrough.StartIgnoreCollision(m_ComputerKart, 2);
    // At 1.5 s the first kart's time is over but the second's is not; at 2.5 s both have ended.
    Drive(1.5f);
    EXPECT_TRUE(PassThroughEachOther());
    Drive(1);
    EXPECT_FALSE(PassThroughEachOther());

    m_PlayerKart.Start("IgnoreCollisionToOthersFor", Handle<YxVehicleBase>(m_ComputerKart), 0.5f);
    EXPECT_TRUE(PassThroughEachOther());
    Drive(0.6f);
    EXPECT_FALSE(PassThroughEachOther());
}

TEST_F(PassThroughTest, RemoteKartsOnlyCollideWithLocalKarts)
{
    m_ComputerKart.ChangePlayerType(DqPlayerType::REMOTE);
    // No time passes between these checks: a change of type on either kart must update the pair
    // immediately.
    EXPECT_FALSE(PassThroughEachOther());
    m_PlayerKart.ChangePlayer();
    EXPECT_TRUE(PassThroughEachOther());
    m_ComputerKart.ChangePlayerType(DqPlayerType::AI);
    EXPECT_FALSE(PassThroughEachOther());
}
