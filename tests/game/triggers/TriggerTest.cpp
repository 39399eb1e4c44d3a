#include "engine/object/Template.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class TriggerTest : public KartTest
{
protected:
    TriggerTest()
    {
        AddPlain();
        StartRace();
        ReachSpeed(m_Kart, 110);
    }

    // A volume across the road, so many metres ahead of the kart.
    void AddTrigger(float ahead, float length, const std::string& component)
    {
        const auto original = Template::FromText(
            R"({ "name": "Trigger", "components": [{ "type": "BoxCollider", "trigger": true }, )" +
                component + "] }",
            "a test");
        SceneObject& volume = *Instantiate(original);
        volume.SetPosition(m_Kart.BodyPosition() + glm::vec3{0, 1, ahead + length * 0.5f});
        volume.SetLocalScale({20, 4, length});
    }

    float Speed() const { return m_Kart.m_Drive.m_CurrentSpeedPerHour; }

    const char* const Pad =
        R"({ "type": "YxTriggerSpeedUp", "m_SpeedUpKMPerHour": 40, "m_DurationTime": 1.5 })";
    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
};

TEST_F(TriggerTest, SpeedPadPushesForAWhile)
{
    AddTrigger(10, 3, Pad);
    Drive(0.2f);
    EXPECT_FALSE(m_Kart.m_Boosts.CheckBooster(BOOST::ZONE));
    Drive(0.5f);
    EXPECT_TRUE(m_Kart.m_Boosts.CheckBooster(BOOST::ZONE));
    EXPECT_NEAR(m_Kart.m_Boosts.m_CurrentMaxSpeedIncrease, 40 * KilometresPerHour, 0.01f);
    Drive(2);
    EXPECT_FALSE(m_Kart.m_Boosts.CheckBooster(BOOST::ZONE));
}

TEST_F(TriggerTest, SpeedPadHelpsWhoeverIsFarBehind)
{
    YxVehicleRemoteController& leader = AddKart({30, 0.1f, 0}, 0, DqPlayerType::AI);
    m_Master.Rank({leader, m_Kart});
    leader.m_Progress.m_CurrentDistance = m_Kart.m_Progress.m_CurrentDistance + 90;
    AddTrigger(5, 3, Pad);
    Drive(0.5f);
    EXPECT_NEAR(m_Kart.m_Boosts.m_CurrentMaxSpeedIncrease, 50 * KilometresPerHour, 0.01f);
}

TEST_F(TriggerTest, SlowZoneBrakesOnlyWhoIsFasterThanByItself)
{
    const char* const Zone = R"({ "type": "YxTriggerSlowDown", "m_SlowDownPerSec": 60 })";
    AddTrigger(2, 60, Zone);
    const float before = Speed();
    Drive(1);
    EXPECT_GE(Speed(), before);

    Drive(1);
    m_Kart.SetVelocity(m_Kart.Object().ForwardDirection() * 200.0f * KilometresPerHour);
    AddTrigger(2, 60, Zone);
    Drive(1);
    EXPECT_LT(Speed(), 165);
}
