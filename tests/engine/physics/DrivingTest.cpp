/*
 * Drives karts over generated roads and checks ride height, landing, grip, braking and the moment
 * at which changes to a body take effect. Each test places a kart, gives its body a velocity or
 * impulses, and lets `Steps` advance the world. `Drive` has to be called again before every step,
 * because an impulse acts once.
 */
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

class DrivingTest : public TrackTest
{
protected:
    // Pulls the kart to the ground and drives it forward at `speed`, as driving code does.
    static void Drive(Kart& kart, float speed)
    {
        const glm::vec3 up = kart.m_Object.UpDirection();
        const glm::vec3 forward = kart.m_Object.ForwardDirection();
        kart.m_Body.AddImpulse(up * -0.25f * kart.m_Body.mass);
        // An impulse divided by the mass is the change of velocity, so this makes up the whole
        // difference in one step: at 38 m/s with a target of 40, a kart of 1000 kg gets 2000 and
        // gains 2 m/s.
        kart.m_Body.AddImpulse(forward * kart.m_Body.mass *
                               (speed - glm::dot(kart.m_Body.Velocity(), forward)));
    }
};

TEST_F(DrivingTest, AKartKeepsItsHeightOverHillsAt40MetresASecond)
{
    const auto hills = [](float z) { return 4 * std::sin(z / 80); };
    BuildRoad(900, hills);
    Kart kart({0, hills(10), 10});
    float lowest = 0;
    float highest = 0;
    Steps(1000,
          [&]
          {
              Drive(kart, 40);
              const glm::vec3 position = kart.m_Object.Position();
              // The road is straight between points 6 m apart, so it can differ from the curve. At
              // z = 100 the strip starts at 96, and the road lies 4/6 of the way from hills(96) to
              // hills(102).
              const float strip = std::floor(position.z / 6) * 6;
              const float road = Lerp(hills(strip), hills(strip + 6), (position.z - strip) / 6);
              lowest = std::min(lowest, position.y - road);
              highest = std::max(highest, position.y - road);
          });
    // A kart that hardly moved could pass the height checks too.
    EXPECT_GT(kart.m_Object.Position().z, 780);
    EXPECT_GT(lowest, -0.02f);
    EXPECT_LT(highest, 0.02f);
}

TEST_F(DrivingTest, AKartLandsFromFiveMetresWithoutASecondHop)
{
    BuildRoad(300);
    Kart kart({0, 5, 10}, 0);
    kart.m_Body.SetVelocity({0, 0, 25});
    bool hasLanded = false;
    int stepsInTheAirAgain = 0;
    Steps(200,
          [&]
          {
              hasLanded = hasLanded || kart.CountGroundedWheels() > 0;
              // Adds 1 for a step that starts with no wheel on the ground after the first touch.
              stepsInTheAirAgain += hasLanded && kart.CountGroundedWheels() == 0;
          });
    EXPECT_EQ(kart.CountGroundedWheels(), 4);
    EXPECT_EQ(stepsInTheAirAgain, 0);
    EXPECT_NEAR(kart.m_Object.Position().y, 0, 0.02f);

    // The landing is reported as a contact, although only the wheels have touched the road.
    EXPECT_EQ(kart.m_Contacts.m_TouchedObjects, std::vector<std::string>{"Road"});
    EXPECT_EQ(kart.m_Contacts.m_LastContact.layer, RoadLayer);
    EXPECT_GT(kart.m_Contacts.m_LastContact.points.at(0).normal.y, 0.99f);
}

TEST_F(DrivingTest, WheelsHoldAgainstSlidingAndBrakesAgainstRolling)
{
    BuildRoad(300);
    Kart kart({0, 0, 10});
    Steps(10);
    kart.m_Body.SetVelocity({2, 0, 10});
    Steps(25);
    EXPECT_NEAR(kart.m_Body.Velocity().x, 0, 0.05f);
    EXPECT_NEAR(kart.m_Body.Velocity().z, 10, 0.1f);
    for (Wheel* wheel : kart.m_Wheels)
        wheel->brakeTorque = 2500;
    Steps(50);
    EXPECT_NEAR(kart.Speed(), 0, 0.05f);
}

TEST_F(DrivingTest, SingleGroundedWheelDoesNotSpinASlidingKart)
{
    BuildRoad(60);
    constexpr float ExtraHeight = 0.03f;
    Kart kart({0, ExtraHeight, 10});
    // The kart starts 0.03 m too high and one wheel is larger by as much, so this wheel alone
    // reaches the road. It sits off the centre, at x 0.64 and z -0.69, where a sideways force
    // would turn the kart.
    kart.m_Wheels.back()->radius += ExtraHeight;
    kart.m_Body.SetVelocity({3, -1, 20});
    Steps(1);
    EXPECT_LT(kart.m_Body.Velocity().x, 2.5f) << "it grips";
    EXPECT_NEAR(kart.m_Body.AngularVelocity().y, 0, 0.2f);
}

TEST_F(DrivingTest, ImpulsesWaitForTheStepAndVelocitiesDoNot)
{
    Kart kart({0, 100, 0});
    kart.m_Body.useGravity = false;
    kart.m_Body.AddImpulse({0, 0, 5000});
    EXPECT_EQ(kart.m_Body.Velocity(), glm::vec3(0));
    kart.m_Body.SetVelocity({3, 0, 0});
    EXPECT_EQ(kart.m_Body.Velocity(), glm::vec3(3, 0, 0));
    Steps(1);
    // The waiting impulse outlasts `SetVelocity`: 5000 / 1000 kg adds 5 m/s along z to the 3 m/s
    // along x.
    EXPECT_NEAR(kart.m_Body.Velocity().x, 3, 1e-4f);
    EXPECT_NEAR(kart.m_Body.Velocity().z, 5, 1e-4f);

    // Moving the object also moves its body immediately.
    kart.m_Object.SetPosition({50, 100, 0});
    EXPECT_EQ(m_Physics.Raycast({50, 110, 0}, {0, -1, 0}).collider, &kart.m_Hull);

    kart.m_Body.SetKinematic(true);
    kart.m_Body.SetVelocity({9, 9, 9});
    Steps(5);
    EXPECT_EQ(kart.m_Object.Position(), glm::vec3(50, 100, 0));
    kart.m_Body.SetKinematic(false);
    Steps(1);
    EXPECT_NEAR(kart.Speed(), 0, 1e-4f);    // the velocity set while kinematic was ignored
}
