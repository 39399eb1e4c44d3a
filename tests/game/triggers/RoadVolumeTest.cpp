/*
 * Checks how road volumes change a car's handling, its ground state and the camera, and that the
 * changes end with the contact. The tests put a volume around a moving car, read the car or the
 * recorders, lift the volume away and read again. The cars share one camera recorder and one race
 * master, so values left by one car can show up in the next pass.
 */
#include "tests/game/triggers/ThreeCars.h"

#include "game/core/motion/Speed.h"
#include "game/settings/YxInGameOption.h"
#include "game/triggers/zones/YxOtherRoadPlane.h"

using namespace engine;
using namespace game;

class RoadVolume : public ThreeCars
{
protected:
    using Change = YxOtherRoadPlane::RoadPhysicProperty;
    using enum eRoadPhysicState;
    using ChangeMode = eRoadPhysicVarState;

    // The property is filled in after the volume is created but before time advances, so the car's
    // first contact already finds it. The volume stays in place until the caller lifts it.
    SceneObject& Enter(const Car& car, std::vector<Change> changes,
                       std::vector<eRoadState> grounds = {})
    {
        SceneObject& volume = AddVolumeAround(car, R"("type": "YxOtherRoadPlane")");
        volume.Get<YxOtherRoadPlane>()->m_TrackProperty = {std::move(grounds), std::move(changes)};
        Drive(0.06f);
        return volume;
    }
};

TEST_F(RoadVolume, EachChangeLastsWhileACarOfThisDeviceIsInside)
{
    using Read = std::function<float(const Car&)>;
    const Read accel = [](auto& car) { return MPSToKPH(car.m_Boosts->m_AddAccelVal); };
    const Read top = [](auto& car) { return MPSToKPH(car.m_Boosts->m_CurrentMaxSpeedIncrease); };
    const Read grip = [](auto& car) { return car.m_Grip->m_DefaultStiffness; };
    const Read gauge = [](auto& car) { return car.m_Effects.m_DriftGaugeIncreasePerSec; };
    const Performance& stats = m_Player.m_Performance;
    // Each case holds a change with its mode and two numbers, the value to read and the expected
    // difference. PERCENT takes the second number as a share: 50 adds half of the acceleration
    // stat. FORMULA gives first * |1 - second * stat|: with 3, 0.001 and a stat of 200 that is 3 *
    // 0.8 = 2.4. SLIP works against grip, so SLIP_UP by 25 percent of 200 takes 50 off the
    // stiffness.
    const std::tuple<Change, Read, float> cases[] = {
        {{ACC_SPEED_UP, ChangeMode::PERCENT, 0, 50}, accel, stats->m_fStatAccelKPH / 2},
        {{ACC_SPEED_DOWN, ChangeMode::FORMULA, 3, 0.001f},
         accel,
         -3 * std::abs(1 - 0.001f * stats->m_fStatAccel)},
        {{MAX_SPEED_UP, ChangeMode::ABSOLUTE, 0, 20}, top, 20},
        {{MAX_SPEED_DOWN, ChangeMode::PERCENT, 0, 10},
         top,
         -m_Player.m_Drive->m_MaxSpeedPerHourDefault / 10},
        {{MAX_SPEED_DOWN, ChangeMode::FORMULA, 9, 0.001f},
         top,
         -9 * std::abs(1 - 0.001f * stats->m_fStatPower)},
        {{SLIP_UP, ChangeMode::PERCENT, 0, 25}, grip, -50},
        {{SLIP_DOWN, ChangeMode::ABSOLUTE, 0, 30}, grip, 30},
        {{NITRO_RECOVERY_UP, ChangeMode::ABSOLUTE, 0, 0.2f}, gauge, 0.2f},
        {{NITRO_RECOVERY_DOWN, ChangeMode::ABSOLUTE, 0, 0.1f}, gauge, -0.1f},
        {{DRIVE_GRAVITY, ChangeMode::ABSOLUTE, 0, 40},
         [](auto& car) { return car.m_Effects.m_fControlDownForce; },
         40},
        {{DRIFT_SLIP_UP, ChangeMode::ABSOLUTE, 0, 15},
         [](auto& car) { return car.m_Grip->m_AddDriftDeltaStiffness; },
         -15},
    };
    for (const auto& [change, read, expectedChange] : cases)
        for (const Car* car : m_Cars)
        {
            SCOPED_TRACE(EnumName(change.PhysicElement) + " " + EnumName(car->m_PlayerType));
            const float before = read(*car);
            // Automatic driving only affects the player. On the computer's car, the volume's second
            // effect must still work.
            SceneObject& volume = Enter(*car, {{AUTOMOVE}, change});
            EXPECT_NEAR(read(*car) - before, car == &m_Remote ? 0 : expectedChange, 0.01f);
            Lift(volume);
            EXPECT_NEAR(read(*car), before, 0.01f);
        }
}

TEST_F(RoadVolume, AffectsCameraAndGaugeDisplayOnlyForThePlayer)
{
    const float usual = YxInGameOption::Get().m_CameraFarValue;
    // The computer's car goes first because driftEnds is not set back between passes: after the
    // player's pass it would be 1 for either car.
    for (const Car* car : {&m_Computer, &m_Player})
    {
        const bool isPlayer = car == &m_Player;
        m_CameraRecorder.farClipDistance = usual;
        SceneObject& volume = Enter(*car, {{AUTOMOVE},
                                           {CAMERA_FAR_UP, ChangeMode::PERCENT, 0, 100},
                                           {CAMERA_SHAKE, ChangeMode::ABSOLUTE, 0, 2},
                                           {NITRO_RECOVERY_UP, ChangeMode::ABSOLUTE, 0, 0.1f}});
        EXPECT_EQ(m_Master.m_UseAutoMode, isPlayer);
        EXPECT_EQ(m_CameraRecorder.farClipDistance, isPlayer ? 2 * usual : usual);
        EXPECT_EQ(m_CameraRecorder.shakePower, isPlayer ? 2 : 0);
        EXPECT_TRUE(car->m_Effects.m_OnGaugeUpTrigger);
        Lift(volume);
        EXPECT_FALSE(m_Master.m_UseAutoMode || car->m_Effects.m_OnGaugeUpTrigger ||
                     m_CameraRecorder.shakePower > 0);
        EXPECT_EQ(m_CameraRecorder.farClipDistance, usual);
        EXPECT_EQ(m_CameraRecorder.driftEnds, isPlayer ? 1 : 0);
    }
}

TEST_F(RoadVolume, CarIsAffectedByTheLastVolumeEntered)
{
    for (const Car* car : {&m_Player, &m_Remote})
    {
        std::vector<Event> groundEvents;
        m_Master.m_OnEvent = [&](Event event)
        {
            // Ground events are picked by their range in the enum, so a new one has to lie between
            // these two to be seen here.
            if (event >= Event::GROUND_STONE_ON && event <= Event::GROUND_OFF)
                groundEvents.push_back(event);
        };
        SceneObject& sand =
            Enter(*car, {{SLIP_UP, ChangeMode::PERCENT, 0, 50}}, {eRoadState::SAND});
        SceneObject& water = Enter(*car, {}, {eRoadState::SHALLOWWATER});
        // The car is still inside the sand, but the water carries no changes, so the slip is gone
        // and the stiffness is back at 200.
        EXPECT_EQ(car->m_Grip->m_DefaultStiffness, 200);
        Lift(sand);
        // Leaving the sand must not clear the water's ID, as the water was entered last. It sends
        // no event either, which is why the list below has just two GROUND_OFF.
        EXPECT_NE(car->m_Effects.m_RoadInstanceID, 0);
        Lift(water);
        EXPECT_EQ(car->m_Effects.m_RoadInstanceID, 0);
        EXPECT_EQ(groundEvents, (std::vector{Event::GROUND_SAND_ON, Event::GROUND_OFF,
                                             Event::GROUND_WATER_ON, Event::GROUND_OFF}));
        // The handler refers to groundEvents, which ends with this pass.
        m_Master.m_OnEvent = {};
    }
}
