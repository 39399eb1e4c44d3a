/*
 * Drives a single kart through boosts, slowdowns and stops and checks the speed increase, the list
 * of active boosts and the events sent. Requests go to the kart's boost component, and simulated
 * time has to pass before most effects can be seen. Boosts of different kinds add up, while a new
 * one replaces an older one of its own kind. Much of the checking concerns endings, since a boost
 * that ends must take away its own gain and nothing else.
 */
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class BoostTest : public OneKartTest
{
protected:
    // The acceleration is the same for all requests, so the tests differ only in kind, speed,
    // duration and level. The level selects the listed type: a ZONE boost of level 2 appears as
    // TRIGGER_2.
    static SpeedUpParameter Request(BOOST kind, float speed, float duration, int level = 1)
    {
        SpeedUpParameter request;
        request.BoostType = kind;
        request.InIncreaseMPSSpeed = speed;
        request.InIncreaseMPSAccel = 10;
        request.InDuration = duration;
        request.InBoostLevel = level;
        return request;
    }

    // The active boosts are recorded in several places that must agree. A leftover in any one of
    // them would mean that a boost ended only in part.
    void ExpectNoBoostLeft() const
    {
        EXPECT_TRUE(m_Boosts->m_boost_type_list.empty());
        EXPECT_TRUE(m_Boosts->m_HashBooster.empty());
        EXPECT_FALSE(m_Boosts->m_OnBoostState);
        EXPECT_EQ(m_Boosts->m_CurrentMaxSpeedIncrease, 0);
    }
    // The end of a boost is announced by one of two events, depending on the boost, so both are
    // counted.
    int BoostOffCount() const
    {
        return m_Master.CountOf(Type::BOOST_OFF) + m_Master.CountOf(Type::BOOST_EXCELLENT_OFF);
    }

    // Reads go through this constant reference; calls that change the boosts use the kart's own
    // member.
    const Boosts& m_Boosts = m_Kart.m_Boosts;
};

TEST_F(BoostTest, EachStoredLevelOfTheGaugeFiresOnce)
{
    const DriftGauge& gauge = m_Kart.m_DriftGauge;
    m_Kart.m_Input.OnBoosterPress(true);
    Drive(0.1f);
    EXPECT_FALSE(m_Boosts->m_OnBoostState) << "no boost is stored";

    m_Kart.m_DriftGauge.PlusDriftGauge(1);
    // Filling the gauge and turning it into a stored level are separate steps, and a press only
    // uses stored levels.
    m_Kart.m_DriftGauge.CalcDriftGaugeLevel(false, false);
    ASSERT_EQ(gauge->m_DriftGaugeLevel, 1);
    // The limit is taken before the press, as it must rise during the boost and return to this
    // value afterwards.
    const float limit = m_Kart.m_Drive->m_CurrentMaxSpeedPerSecond;
    m_Kart.m_Input.OnBoosterPress(true);
    Drive(0.1f);
    EXPECT_EQ(gauge->m_DriftGaugeLevel, 0);
    EXPECT_TRUE(m_Boosts.CheckBooster(BOOST::GAUGE));
    EXPECT_TRUE(m_Boosts.HasBoostType(eBoostType::GAUGE_1));
    EXPECT_GT(m_Kart.m_Drive->m_CurrentMaxSpeedPerSecond, limit + 3);

    DriveUntil([&] { return !m_Boosts.CheckBooster(BOOST::GAUGE); }, 5);
    Drive(0.1f);
    EXPECT_TRUE(m_Boosts->m_boost_type_list.empty());
    EXPECT_NEAR(m_Kart.m_Drive->m_CurrentMaxSpeedPerSecond, limit, 0.1f);
}

TEST_F(BoostTest, ABoostReplacesItsOwnKindAndAddsToOthers)
{
    // Three different kinds add up to 5 + 3 + 2 = 10.
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::GAUGE, 5, 1));
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::DRIFT, 3, 1));
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::ZONE, 2, 1));
    Drive(0.1f);
    EXPECT_NEAR(m_Boosts->m_CurrentMaxSpeedIncrease, 10, 0.01f);

    // The second pad replaces the first one's 2 by 4, which gives 5 + 3 + 4 = 12.
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::ZONE, 4, 3, 2));
    Drive(0.1f);
    EXPECT_NEAR(m_Boosts->m_CurrentMaxSpeedIncrease, 12, 0.01f);
    EXPECT_FALSE(m_Boosts.HasBoostType(eBoostType::TRIGGER_1));
    EXPECT_TRUE(m_Boosts.HasBoostType(eBoostType::TRIGGER_2));

    // The boosts of 1 second are over by now. The first pad's time has run out as well, and that
    // must not end its replacement, which lasts 3 seconds.
    Drive(1.5f);
    EXPECT_NEAR(m_Boosts->m_CurrentMaxSpeedIncrease, 4, 0.01f)
        << "the second pad's boost is still active";
    Drive(2);
    EXPECT_EQ(m_Boosts->m_CurrentMaxSpeedIncrease, 0);
}

TEST_F(BoostTest, ALaterBoostKeepsItsGainWhenAnEarlierOneEnds)
{
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::START, 5, 1));
    Drive(0.5f);
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::GAUGE, 8, 2));
    // The start boost ended at 1 second, and now it is 1.5. Its 5 must be taken off the total of
    // 13, leaving the 8 of the boost that began later.
    Drive(1);
    EXPECT_NEAR(m_Boosts->m_CurrentMaxSpeedIncrease, 8, 0.01f);
    EXPECT_TRUE(m_Boosts.CheckBooster(BOOST::GAUGE));
    Drive(1.5f);
    EXPECT_EQ(m_Boosts->m_CurrentMaxSpeedIncrease, 0);
    EXPECT_FALSE(m_Boosts.CheckBooster(BOOST::GAUGE));
}

TEST_F(BoostTest, CancellingAllEndsEveryBoost)
{
    for (const BOOST kind : {BOOST::GAUGE, BOOST::DRIFT, BOOST::ZONE})
        m_Kart.m_Boosts.CoroutineSpeedUp(Request(kind, 5, 10, 3));
    Drive(0.1f);
    const int before = BoostOffCount();
    // The handler runs during the cancellation itself, so it sees the list in the state in which
    // other listeners would see it.
    m_Master.m_OnEvent = [&](Type)
    {
        EXPECT_TRUE(m_Boosts->m_boost_type_list.empty())
            << "the camera reads this list during the event";
    };
    m_Kart.m_Boosts.AllCancelSpeedUp();
    m_Master.m_OnEvent = nullptr;
    // Three boosts were cancelled, but only two end events are sent.
    EXPECT_EQ(BoostOffCount(), before + 2);
    EXPECT_TRUE(m_Boosts->m_boost_type_list.empty());
    EXPECT_FALSE(m_Boosts->m_OnBoostState);
    EXPECT_FALSE(m_Boosts.CheckBooster(BOOST::GAUGE));
    // Time passes once more to show that nothing left over from the cancelled boosts brings the
    // increase back.
    Drive(0.5f);
    EXPECT_EQ(m_Boosts->m_CurrentMaxSpeedIncrease, 0);
}

TEST_F(BoostTest, SlowDownBrakesAndWearsOff)
{
    ReachSpeed(m_Kart, 120);
    m_Kart.m_SlowDowns.StartSlowDown(CreateSlowDownParameter(0.5f, 100, 1, 0), true);
    Drive(1);
    const float braked = m_Kart.m_Drive->m_CurrentSpeedPerHour;
    EXPECT_LT(braked, 100);
    Drive(3);
    EXPECT_GT(m_Kart.m_Drive->m_CurrentSpeedPerHour, braked + 10);
}

TEST_F(BoostTest, ALongerBoostContinuesAfterALastSpurt)
{
    const int before = BoostOffCount();
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::GAUGE, 8, 5, 3));
    // The request's duration is 0, yet the spurt is still active after 2 seconds, so its length
    // doesn't come from the request.
    m_Kart.Start(&Boosts::CommandSpeedUpLastSpurt, Request(BOOST::GAUGE, 4, 0, 0));
    Drive(2);
    // During the spurt its own 4 applies instead of the other boost's 8; the two aren't added to
    // 12.
    EXPECT_NEAR(m_Boosts->m_CurrentMaxSpeedIncrease, 4, 0.01f);
    Drive(2.5f);
    EXPECT_NEAR(m_Boosts->m_CurrentMaxSpeedIncrease, 8, 0.01f)
        << "the speed increase must be restored";
    EXPECT_TRUE(m_Boosts.HasBoostType(eBoostType::GAUGE_3));
    // The long boost has now passed its 5 seconds, which ran on during the spurt. Each of the two
    // boosts has sent one end event.
    Drive(1);
    EXPECT_EQ(BoostOffCount(), before + 2);
    ExpectNoBoostLeft();
}

TEST_F(BoostTest, OverlappingBoostsOfAllKindsEnd)
{
    const auto kinds = {BOOST::ZONE,  BOOST::INSTANT, BOOST::GAUGE,
                        BOOST::START, BOOST::DRIFT,   BOOST::FLY};
    // Tries each ordered pair, also a kind followed by itself. The first boost ends at 0.2
    // seconds, the second at 0.1 or 0.35, so it ends once before and once after the first. At 0.45
    // seconds, nothing may be left.
    for (const BOOST first : kinds)
        for (const BOOST second : kinds)
            for (const float duration : {0.05f, 0.3f})
            {
                SCOPED_TRACE(EnumName(first) + " then " + EnumName(second));
                m_Kart.m_Boosts.CoroutineSpeedUp(Request(first, 5, 0.2f));
                Drive(0.05f);
                m_Kart.m_Boosts.CoroutineSpeedUp(Request(second, 5, duration));
                Drive(0.4f);
                ExpectNoBoostLeft();
            }
    // During a jump, a gauge boost isn't started at all.
    m_Kart.m_Progress.SetJumpState(true);
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::GAUGE, 5, 1, 3));
    ExpectNoBoostLeft();
}

TEST_F(BoostTest, ACancelledBoostIsUnlistedBeforeItsEventIsSent)
{
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::GAUGE, 5, 10, 3));
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::ZONE, 2, 10, 2));
    std::vector<std::pair<Type, size_t>> endEvents;
    // Stores the length of the list at the moment of the event. The cancelled boost must already
    // be missing: 1 while the pad's boost remains, then 0.
    m_Master.m_OnEvent = [&](Type event)
    { endEvents.emplace_back(event, m_Boosts->m_boost_type_list.size()); };
    m_Kart.m_Boosts.CancelSpeedUp();
    EXPECT_TRUE(m_Boosts->m_OnBoostState) << "the pad's boost is still active";
    m_Kart.m_Boosts.CancelSpeedUpZone();
    // The second call finds nothing to cancel and must not send another event.
    m_Kart.m_Boosts.CancelSpeedUpZone();
    m_Master.m_OnEvent = nullptr;
    EXPECT_EQ(endEvents,
              (decltype(endEvents){{Type::BOOST_EXCELLENT_OFF, 1}, {Type::BOOST_OFF, 0}}));
    ExpectNoBoostLeft();
}

TEST_F(BoostTest, HighFlightOffersABoostAndItsLandingAnother)
{
    const auto pressGivesBoost = [&]
    {
        // Ends any boost from an earlier press, so that the result depends on this press alone.
        m_Kart.m_Boosts.AllCancelSpeedUp();
        m_Kart.m_Input.OnDriftBoosterON();
        Drive(0.1f);
        return m_Kart.m_Boosts.CheckBooster(BOOST::FLY);
    };
    ReachSpeed(m_Kart, 80);
    Lift(1.5f);
    Drive(0.1f);
    EXPECT_FALSE(pressGivesBoost()) << "the kart is too low for an air boost";
    Drive(1);

    Lift(10);
    Drive(0.1f);
    EXPECT_TRUE(pressGivesBoost());
    EXPECT_FALSE(pressGivesBoost()) << "each flight only allows one boost";
    // Landing opens a new chance, so the same press that was refused in the air works again on the
    // ground.
    DriveUntil([&] { return !m_Kart.m_Ground->m_OnFlyState; });
    Drive(0.1f);
    EXPECT_TRUE(pressGivesBoost());

    // The kart is lifted as high as before, but the chances of both the flight and the landing
    // have passed after 4 seconds.
    Lift(10);
    Drive(4);
    EXPECT_FALSE(pressGivesBoost()) << "it is too late for an air boost";
}

TEST_F(BoostTest, StopHoldsTheKartAndEndsItsBoosts)
{
    ReachSpeed(m_Kart, 80);
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::GAUGE, 5, 10));
    m_Kart.m_Stops.CoroutineStop(1);
    // The stop lasts 1 second, so this looks at the kart just before it is released.
    Drive(0.9f);
    ExpectNoBoostLeft();
    EXPECT_TRUE(m_Kart.m_Stops->m_OnStopState);
    EXPECT_LT(Speed(), 5);
    Drive(1.1f);
    EXPECT_FALSE(m_Kart.m_Stops->m_OnStopState);
    EXPECT_GT(Speed(), 15);

    m_Kart.m_Stops.CoroutineStop(5);
    m_Kart.m_Stops.EnablePhysics(false);
    // Cancelling has no effect while physics is off. Switching physics on again ends the stop,
    // although most of its 5 seconds remain.
    m_Kart.m_Stops.CancelStop();
    EXPECT_TRUE(m_Kart.m_Stops->m_OnStopState) << "a frozen kart stays stopped";
    m_Kart.m_Stops.EnablePhysics(true);
    EXPECT_FALSE(m_Kart.m_Stops->m_OnStopState);
}

TEST_F(BoostTest, BoostPadsDoNotEndTheStartBoost)
{
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::START, 5, 1));
    const int before = BoostOffCount();
    // No time passes between the two requests, so the start boost can't have run out by itself. It
    // must still be listed, and no end event may have been sent.
    m_Kart.m_Boosts.CoroutineSpeedUp(Request(BOOST::ZONE, 2, 1, 2));
    EXPECT_TRUE(m_Boosts.HasBoostType(eBoostType::START));
    EXPECT_EQ(BoostOffCount(), before);
}

TEST_F(BoostTest, BriefComputerControlUsesNoStoredBoost)
{
    // Control goes to the computer and straight back. Had its driving continued in the background,
    // it could spend the stored levels during the next 2 seconds.
    m_Kart.ChangeAutoAI();
    m_Kart.ChangeLocal();
    m_Kart.m_DriftGauge.SetLevel(3);
    Drive(2);
    EXPECT_EQ(m_Kart.m_DriftGauge->m_DriftGaugeLevel, 3);
}
