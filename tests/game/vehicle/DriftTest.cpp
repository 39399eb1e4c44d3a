/*
 * Checks when a drift starts and ends, which boost it pays, how the drift gauge fills and how the
 * body of a computer's kart swings. One kart on flat ground serves each test. Most tests bring it
 * to a set speed, press steering and drift through m_Input, let time pass and read the kart's
 * state. The tests of the computer's swing and gauge call the single update steps themselves, so
 * that they can compare the values before and after one step.
 */
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;
using Event = YxVehicleEvent::Type;

class DriftTest : public KartTest
{
protected:
    DriftTest()
    {
        AddFlatGround();
        StartRace();
    }

    // This initialiser runs before the constructor's body, so the kart already exists when
    // StartRace is called.
    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
};

TEST_F(DriftTest, ShortDriftTakesAKartRoundACornerAndPaysABoost)
{
    ReachSpeed(m_Kart, 110);
    const float angle = MeasureDriftTurn(m_Kart, 0.4f);
    EXPECT_GE(angle, 45);
    EXPECT_LE(angle, 90);
    // The drift is over and has earned its boost, but without a press of the button nothing may
    // fire, however long the offer stands within this wait.
    Drive(0.1f);
    EXPECT_FALSE(m_Kart.m_Boosts.CheckBooster(BOOST::DRIFT)) << "the boost waits for the button";
    m_Kart.m_Input.OnDriftBooster(true);
    Drive(0.1f);
    EXPECT_EQ(m_Master.CountOf(Event::DRIFT_EXCELLENT), 1);
    EXPECT_TRUE(m_Kart.m_Boosts.CheckBooster(BOOST::DRIFT));
    EXPECT_TRUE(m_Kart.m_Boosts.HasBoostType(eBoostType::DRIFT_1));
    EXPECT_NEAR(m_Kart.m_DriftGauge->m_DriftGaugeAccum, 0.41f, 0.05f);

    const float speed = m_Kart.m_Drive->m_CurrentSpeedPerHour;
    Drive(0.5f);
    EXPECT_GT(m_Kart.m_Drive->m_CurrentSpeedPerHour, speed + 12);
    Drive(3);
    EXPECT_FALSE(m_Kart.m_Boosts.CheckBooster(BOOST::DRIFT));
    // The boost must take back exactly what it added to the top speed; any remainder would pile up
    // from boost to boost.
    EXPECT_EQ(m_Kart.m_Boosts->m_CurrentMaxSpeedIncrease, 0);

    ReachSpeed(m_Kart, 110);
    // Steering for 1.4 s instead of 0.4 s earns the third kind of drift boost instead of the
    // first.
    MeasureDriftTurn(m_Kart, 1.4f);
    m_Kart.m_Input.OnDriftBooster(true);
    Drive(0.1f);
    EXPECT_TRUE(m_Kart.m_Boosts.HasBoostType(eBoostType::DRIFT_3));
}

// At 20 frames a second, a drift can reach its first level and end within the same frame.
TEST_F(DriftTest, AnOfferedBoostFiresAtAnyFrameRate)
{
    const auto runFrames = [&](int count)
    {
        for (int frame = 0; frame < count; ++frame)
            m_World.RunFrame(1.0 / 20);
    };
    int offers = 0;
    // At 50 ms a frame this covers 0.15 s to 0.6 s of steering, so the end of the drift falls at
    // different points around the first level.
    for (int framesOfSteer = 3; framesOfSteer <= 12; ++framesOfSteer)
    {
        ReachSpeed(m_Kart, 110);
        m_Kart.m_Input.OnRightPress(true);
        m_Kart.m_Input.OnDriftRightPress(true);
        runFrames(framesOfSteer);
        m_Kart.m_Input.OnRightPress(false);
        m_Kart.m_Input.OnLeftPress(true);
        // Steering the other way brings the drift to its end. The loop has no time limit and runs
        // until the drift is over.
        while (m_Kart.m_Drift->m_OnDriftState)
            runFrames(1);
        m_Kart.m_Input.OnLeftPress(false);
        if (m_Kart.m_MomentBooster.IsOffered())
        {
            ++offers;
            m_Kart.m_Input.OnDriftBooster(true);
            runFrames(1);
            EXPECT_TRUE(m_Kart.m_Boosts.CheckBooster(BOOST::DRIFT)) << framesOfSteer;
        }
        // Lets the boost run out, so that the next round starts without it.
        Drive(3);
    }
    // Rounds without an offer check nothing, so at least six of the ten must have had one.
    EXPECT_GT(offers, 5);
}

TEST_F(DriftTest, NeedsSpeedAndADirection)
{
    ReachSpeed(m_Kart, 20);
    m_Kart.m_Input.OnDriftRightPress(true);
    Drive(0.1f);
    EXPECT_FALSE(m_Kart.m_Drift->m_OnDriftState) << "too slow";

    ReachSpeed(m_Kart, 90);
    m_Kart.m_Input.OnDriftRightPress(true);
    Drive(0.1f);
    EXPECT_TRUE(m_Kart.m_Drift->m_OnDriftState);
    // The drift button alone starts a drift, but with no steering key pressed it must end within
    // these two seconds and earn nothing.
    Drive(2);
    EXPECT_FALSE(m_Kart.m_Drift->m_OnDriftState) << "nobody steered";
    EXPECT_EQ(m_Master.CountOf(Event::DRIFT_EXCELLENT), 0);
}

TEST_F(DriftTest, FenceEndsItWithoutABoost)
{
    ReachSpeed(m_Kart, 100);
    const float gauge = m_Kart.m_DriftGauge->m_DriftGaugeAccum;
    // The fence is placed relative to the kart, because ReachSpeed has already moved it along the
    // road.
    AddFence(m_Kart.BodyPosition() + glm::vec3{20, 0, 60}, {0, 0, -200});
    m_Kart.m_Input.OnRightPress(true);
    m_Kart.m_Input.OnDriftRightPress(true);
    // The drift state may still be off at the first poll. The condition on x keeps the wait from
    // ending before the kart has slid towards the fence.
    DriveUntil([&] { return !m_Kart.m_Drift->m_OnDriftState && m_Kart.BodyPosition().x > 5; }, 5);
    m_Kart.m_Input.OnDriftBooster(true);
    Drive(0.1f);
    EXPECT_FALSE(m_Kart.m_Boosts.CheckBooster(BOOST::DRIFT));
    // The gauge goes back to its value from before the drift. The tolerance leaves room for the
    // slow filling that goes on without a drift.
    EXPECT_NEAR(m_Kart.m_DriftGauge->m_DriftGaugeAccum, gauge, 0.05f);
}

TEST_F(DriftTest, AFenceHitDoesNotRestoreGaugeAlreadyTurnedIntoALevel)
{
    DriftGauge& gauge = m_Kart.m_DriftGauge;
    gauge.Fill(0.8f);
    Drive(0.1f);
    gauge.Fill(1);
    // The full gauge becomes a level here, which leaves it at 0. The revert that follows must not
    // bring back any of the 0.8 or the 1 filled before.
    gauge.CalcDriftGaugeLevel(false, false);
    gauge.RevertDriftGain();
    EXPECT_EQ(gauge->m_DriftGaugeAccum, 0);
}

TEST_F(DriftTest, OneTapResetsTheDirectionAndADoubleTapEndsTheDrift)
{
    ReachSpeed(m_Kart, 110);
    m_Kart.m_Input.OnRightPress(true);
    m_Kart.m_Input.OnDriftRightPress(true);
    Drive(0.1f);
    EXPECT_EQ(m_Kart.m_Drift->m_ElapsedDriftControlTime, 0) << "the kart doesn't slide yet";
    Drive(0.5f);
    m_Kart.m_Input.OnDriftRightPress(false);
    EXPECT_EQ(m_Kart.m_Drift->m_DriftDirectionFirst, DRIFT_DIRECTION::NONE);
    Drive(0.5f);
    // Each of these calls counts as a press, even with false. This one comes 0.5 s after the last,
    // too late for a double tap; the next follows with no time in between and ends the drift.
    m_Kart.m_Input.OnDriftRightPress(false);
    EXPECT_TRUE(m_Kart.m_Drift->m_OnDriftState) << "the second press comes too late";
    m_Kart.m_Input.OnDriftRightPress(false);
    EXPECT_FALSE(m_Kart.m_Drift->m_OnDriftState);
    EXPECT_GT(m_Kart.m_Statistics->m_MaxDriftDistance, 20);
}

TEST_F(DriftTest, CancellingAComputersDriftHopLandsTheKartAtOnce)
{
    DriftSwing& swing = m_Kart.m_DriftSwing;
    const auto height = [&] { return m_Kart.m_Chassis->m_MainRoot->LocalPosition().y; };
    const float heightAtRest = height();
    swing.SwingIn(true);
    swing.FixedUpdateDriftActionBase_M();
    EXPECT_GT(height(), heightAtRest);
    m_Kart.m_Drift.ResetDrift();
    // The comparison is exact, because ResetDrift must put the body back in one go rather than
    // ease it down.
    EXPECT_EQ(height(), heightAtRest);
}

TEST_F(DriftTest, ComputerKartsTurnSmoothlyIntoAndOutOfADrift)
{
    DriftSwing& swing = m_Kart.m_DriftSwing;
    const auto yaw = [&]
    {
        // The rotation is that of the body within the kart, so the kart's own heading plays no
        // part. Projecting onto the ground leaves out any tilt.
        const glm::vec3 ahead = m_Kart.m_Chassis->m_MainRoot->LocalRotation() * Forward;
        return SignedAngle(Forward, ProjectOnPlane(ahead, Up), Up);
    };
    // Expects each physics step to turn the kart by only a few degrees.
    const auto expectSlowTurning = [&]
    {
        // A turn of 35 degrees in 25 steps averages 1.4 degrees a step, so the limit of 6 allows
        // for easing but not for a jump.
        for (int step = 0; step < 25; ++step)
        {
            const float before = yaw();
            Drive(m_World.Time().PhysicsStep());
            swing.FixedUpdateDriftActionBase_M();
            EXPECT_NEAR(yaw(), before, 6);
        }
    };
    ReachSpeed(m_Kart, 90);
    swing.SwingIn(false);
    expectSlowTurning();
    EXPECT_NEAR(yaw(), 35, 1);
    swing.SwingOut();
    expectSlowTurning();
    EXPECT_NEAR(yaw(), 0, 1);
}

TEST_F(DriftTest, GaugeFillsSlowlyWithoutADriftUnlessItIsHeld)
{
    // This is a reference to the live value, so each read after Drive sees the current gauge.
    const float& gauge = m_Kart.m_DriftGauge->m_DriftGaugeAccum;
    const auto gainOf = [&](float seconds)
    {
        const float before = gauge;
        Drive(seconds);
        return gauge - before;
    };
    EXPECT_GT(gainOf(1), 0);
    m_Kart.Restart(&DriftGauge::CoroutineHoldGauge, 2);
    EXPECT_EQ(gainOf(1.8f), 0);
    // 1.8 s and 0.4 s make 2.2 s, just past the hold of 2 s.
    Drive(0.4f);
    EXPECT_GT(gainOf(1), 0);
}

TEST_F(DriftTest, ComputersGaugeFillsFasterInAGaugeBoost)
{
    DriftGauge& gauge = m_Kart.m_DriftGauge;
    const auto gain = [&]
    {
        const float before = gauge->m_DriftGaugeAccum;
        gauge.UpdateIncreaseGaugeOnDrifting_AI();
        return gauge->m_DriftGaugeAccum - before;
    };
    ReachSpeed(m_Kart, 110);
    EXPECT_EQ(gain(), 0);
    m_Kart.m_Input.OnRightPress(true);
    m_Kart.m_Input.OnDriftRightPress(true);
    Drive(0.4f);
    const float usual = gain();
    ASSERT_GT(usual, 0);
    m_Kart.m_Boosts.CoroutineSpeedUp(
        CreateSpeedUpParameter(10, 10, 2, glm::vec3(0), BOOST::GAUGE, 1));
    // No time passes between the two measurements, so only the boost differs: it must make the
    // gain 10 percent larger. The assertion above also keeps the divisor from being 0.
    EXPECT_NEAR(gain() / usual, 1.1f, 0.01f);
}
