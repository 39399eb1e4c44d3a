#include "engine/render/Screen.h"
#include "game/presentation/camera/YxPostFx.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/presentation/kart/VehiclePicture.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;
using State = eVehicleState;

class RaceCameraTest : public KartTest
{
protected:
    RaceCameraTest() { AddPlain(); }

    // Where the kart is seen, in pixels from the middle of the screen.
    glm::vec2 KartInPicture() const
    {
        const View view = m_Camera.Get<Camera>()->DrawnView();
        const glm::vec4 place =
            view.WorldToClip() * m_Kart.Object().DrawnWorld() * glm::vec4(0, 0.5f, 0, 1);
        EXPECT_GT(place.w, 3) << "the kart isn't in front of the camera";
        return glm::vec2(place) / place.w * glm::vec2(Screen::Width(), Screen::Height()) * 0.5f;
    }

    // 1 straight behind the kart.
    float Behind() const
    {
        const glm::vec3 way = m_Kart.BodyPosition() - m_Camera.Object().Position();
        EXPECT_LT(Length(way), 9);
        return glm::dot(Normalise(way), m_Kart.Object().ForwardDirection());
    }

    float FieldOfView() const { return m_Camera.Get<Camera>()->FieldOfView(); }

    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
    YxVehicleCamera& m_Camera = SceneObject::Create("Camera").Add<YxVehicleCamera>();
};

TEST_F(RaceCameraTest, KartStandsStillInThePictureAtConstantSpeed)
{
    StartRace();
    Drive(30);
    glm::vec2 before = KartInPicture();
    EXPECT_LT(std::abs(before.x), 2);
    for (int frame = 0; frame < 200; ++frame)
    {
        m_World.RunFrame(frame % 7 == 0 ? 1 / 45.0 : 1 / 60.0);
        const glm::vec2 now = KartInPicture();
        EXPECT_LT(glm::length(now - before), 1) << "in frame " << frame;
        before = now;
    }
}

TEST_F(RaceCameraTest, GoesWithAKartThatIsTakenElsewhere)
{
    StartRace();
    Drive(5);
    EXPECT_GT(Behind(), 0.8f);
    m_Kart.Object().SetPose({300, 0.1f, 50}, AngleAxis(150, Up));
    m_Kart.SetVelocity(m_Kart.Object().ForwardDirection() * 20.0f);
    m_Camera.MoveToCamera(m_Kart.BodyPosition());
    m_World.RunFrame(1.0 / 60);
    EXPECT_GT(Behind(), 0.8f);
    EXPECT_LT(Distance(glm::vec3(m_Camera.Object().DrawnWorld()[3]), m_Camera.Object().Position()),
              0.5f);
}

TEST_F(RaceCameraTest, StatesGiveWayToASpin)
{
    const auto states = [&]
    {
        std::vector<State> found;
        for (int state = 0; state < int(State::END); ++state)
            if (m_Camera.m_States.IsContainsVehicleState(State(state)))
                found.push_back(State(state));
        return found;
    };
    using States = std::vector<State>;
    m_Camera.ReleaseVehicleState(State::END);
    EXPECT_EQ(states(), States{State::NORMAL});
    m_Camera.SetVehicleState(State::DRIFT);
    m_Camera.SetVehicleState(State::BOOST);
    m_Camera.SetVehicleState(State::BOOST);
    m_Camera.ReleaseVehicleState(State::BOOST);
    EXPECT_EQ(states(), (States{State::NORMAL, State::DRIFT}));
    m_Camera.SetVehicleState(State::SPIN);
    m_Camera.SetVehicleState(State::DRIFT);
    EXPECT_EQ(states(), States{State::SPIN});
    m_Camera.SetVehicleState(State::BOOST);
    EXPECT_EQ(states(), (States{State::BOOST, State::SPIN}));
    m_Camera.ReleaseVehicleState(State::END);
    EXPECT_EQ(states(), States{State::NORMAL});
}

TEST_F(RaceCameraTest, BoostsWidenTheView)
{
    m_Kart.Object().Add<VehiclePicture>();
    StartRace();
    Drive(3);
    const float calm = FieldOfView();
    m_Kart.m_Boosts.CoroutineSpeedUp({.BoostType = BOOST::GAUGE,
                                      .InIncreaseMPSSpeed = 5,
                                      .InIncreaseMPSAccel = 5,
                                      .InDuration = 2,
                                      .InBoostLevel = 3});
    Drive(1);
    EXPECT_GT(FieldOfView(), calm + 10);
    EXPECT_GT(Behind(), 0.8f);
    Drive(4);
    EXPECT_LT(FieldOfView(), calm + 10);
}

TEST_F(RaceCameraTest, BrightThingsGlowInStrongBoosts)
{
    YxPostFx& effects = m_Camera.Object().Add<YxPostFx>();
    StartRace();
    Drive(2);
    EXPECT_TRUE(effects.IsBloomOn());
    EXPECT_EQ(effects.BloomThreshold(), 1);
    m_Kart.m_DriftGauge.PlusDriftGauge(1);
    m_Kart.m_DriftGauge.CalcDriftGaugeLevel(false, false);
    m_Kart.m_Input.OnBoosterPress(true);
    Drive(1.5f);
    EXPECT_LT(effects.BloomThreshold(), 0.4f);
    EXPECT_GT(effects.BloomIntensity(), 1.4f);
}
