#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class BoostTest : public KartTest
{
protected:
    BoostTest()
    {
        AddPlain();
        StartRace();
        Drive(1);
    }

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

    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
    const Boosts& m_Boosts = m_Kart.m_Boosts;
};

TEST_F(BoostTest, EachStoredLevelOfTheGaugeFiresOnce)
{
    const DriftGauge& gauge = m_Kart.m_DriftGauge;
    m_Kart.OnBoosterPress(true);
    Drive(0.1f);
    EXPECT_FALSE(m_Boosts.m_OnBoostState) << "nothing is stored";

    m_Kart.PlusDriftGauge(1);
    m_Kart.CalcDriftGaugeLevel(false, false);
    ASSERT_EQ(gauge.m_DriftGaugeLevel, 1);
    const float limit = m_Kart.m_Drive.m_CurrentMaxSpeedPerSecond;
    m_Kart.OnBoosterPress(true);
    Drive(0.1f);
    EXPECT_EQ(gauge.m_DriftGaugeLevel, 0);
    EXPECT_TRUE(m_Boosts.CheckBooster(BOOST::GAUGE));
    EXPECT_TRUE(m_Boosts.HasBoostType(eBoostType::GAUGE_1));
    EXPECT_GT(m_Kart.m_Drive.m_CurrentMaxSpeedPerSecond, limit + 3);

    DriveUntil([&] { return !m_Boosts.CheckBooster(BOOST::GAUGE); }, 5);
    Drive(0.1f);
    EXPECT_TRUE(m_Boosts.m_boost_type_list.empty());
    EXPECT_NEAR(m_Kart.m_Drive.m_CurrentMaxSpeedPerSecond, limit, 0.1f);
}

TEST_F(BoostTest, OneFamilyReplacesItselfAndAddsToOthers)
{
    m_Kart.CoroutineSpeedUp(Request(BOOST::GAUGE, 5, 1));
    m_Kart.CoroutineSpeedUp(Request(BOOST::DRIFT, 3, 1));
    m_Kart.CoroutineSpeedUp(Request(BOOST::ZONE, 2, 1));
    Drive(0.1f);
    EXPECT_NEAR(m_Boosts.m_CurrentMaxSpeedIncrease, 10, 0.01f);

    m_Kart.CoroutineSpeedUp(Request(BOOST::ZONE, 4, 3, 2));
    Drive(0.1f);
    EXPECT_NEAR(m_Boosts.m_CurrentMaxSpeedIncrease, 12, 0.01f);
    EXPECT_FALSE(m_Boosts.HasBoostType(eBoostType::TRIGGER_1));
    EXPECT_TRUE(m_Boosts.HasBoostType(eBoostType::TRIGGER_2));

    Drive(1.5f);
    EXPECT_NEAR(m_Boosts.m_CurrentMaxSpeedIncrease, 4, 0.01f) << "the second pad is still at work";
    Drive(2);
    EXPECT_EQ(m_Boosts.m_CurrentMaxSpeedIncrease, 0);
}

TEST_F(BoostTest, LaterBoostKeepsTheGainThatAnEarlierOneShared)
{
    m_Kart.CoroutineSpeedUp(Request(BOOST::START, 5, 1));
    Drive(0.5f);
    m_Kart.CoroutineSpeedUp(Request(BOOST::GAUGE, 8, 2));
    Drive(1);
    EXPECT_NEAR(m_Boosts.m_CurrentMaxSpeedIncrease, 8, 0.01f);
    EXPECT_TRUE(m_Boosts.CheckBooster(BOOST::GAUGE));
    Drive(1.5f);
    EXPECT_EQ(m_Boosts.m_CurrentMaxSpeedIncrease, 0);
    EXPECT_FALSE(m_Boosts.CheckBooster(BOOST::GAUGE));
}

TEST_F(BoostTest, HitEndsThemAll)
{
    for (const BOOST kind : {BOOST::GAUGE, BOOST::DRIFT, BOOST::ZONE})
        m_Kart.CoroutineSpeedUp(Request(kind, 5, 10, 3));
    Drive(0.1f);
    m_Kart.AllCancelSpeedUp();
    EXPECT_TRUE(m_Boosts.m_boost_type_list.empty());
    EXPECT_FALSE(m_Boosts.m_OnBoostState);
    EXPECT_FALSE(m_Boosts.CheckBooster(BOOST::GAUGE));
    Drive(0.5f);
    EXPECT_EQ(m_Boosts.m_CurrentMaxSpeedIncrease, 0);
}

TEST_F(BoostTest, SlowDownBrakesAndWearsOff)
{
    ReachSpeed(m_Kart, 120);
    m_Kart.StartSlowDown(CreateSlowDownParameter(0.5f, 100, 1, 0), true);
    Drive(1);
    const float braked = m_Kart.m_Drive.m_CurrentSpeedPerHour;
    EXPECT_LT(braked, 100);
    Drive(3);
    EXPECT_GT(m_Kart.m_Drive.m_CurrentSpeedPerHour, braked + 10);
}
