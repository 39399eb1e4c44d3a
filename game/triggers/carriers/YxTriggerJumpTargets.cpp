/*
 * Flies a car along an arc by setting its velocity in each physics step. OnTriggerEnter checks the
 * jump's setup, steadies the car and gives it a routine, which calls Rise until the high point is
 * near and then Fall until the car lands, arrives, drops too low or runs out of time. Both steps
 * divide by the height of the high point, so a jump without height must never start. A separate
 * routine works through a public list of cars and shares nothing with this flight.
 */
#include "game/triggers/carriers/YxTriggerJumpTargets.h"

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/physics/RigidBody.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerJumpTargets, m_TargetTransform_Up, m_TargetTransform_Finish,
         CoroutineCheckArriveJumpTarget)

namespace
{
// A car that is this close to a target point has reached it.
constexpr float ArrivalDistance = 10;    // metres
// Each limit covers its own phase, because the clock restarts when the rise ends.
constexpr float MaxRiseTime = 3;         // seconds
constexpr float MaxFallTime = 4;
constexpr float MaxMetresBelowLanding = 0.9f;

float DistanceTo(const YxVehicleBase& car, const engine::SceneObject& point)
{
    return engine::Distance(car.BodyPosition(), point.Position());
}

// The farther away the point is, the faster the car flies.
glm::vec3 VelocityToward(const YxVehicleBase& car, const engine::SceneObject& point)
{
    // The speed is the distance plus 35, in m/s, up to 250 km/h, which is about 69.4 m/s. At 20 m
    // the car aims for 55 m/s, and from about 34.4 m on the cap applies.
    return engine::Normalise(point.Position() - car.BodyPosition()) *
           std::min(DistanceTo(car, point) + 35, KMHToMPS(250));
}
}    // namespace

void YxTriggerJumpTargets::OnStart()
{
    if (!IsComplete())
        engine::Warn(Object().Name() + ": the jump lacks a target, it lifts no cars");
    else if (ArcHeight() == 0)
        engine::Warn(Object().Name() + ": the jump's high point has no height, it lifts no cars");
}

void YxTriggerJumpTargets::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = MovableCarOf(other);
    // IsComplete must come before ArcHeight, which dereferences m_TargetTransform_Up.
    if (!car || !IsComplete() || ArcHeight() == 0)
        return;
    if (car->IsVehicleLocal())
        car->Notify(YxVehicleEvent::Type::JUMP);
    // The flight steps set the linear velocity but not the spin, so a spin from before the jump
    // would go on turning the car in the air.
    car->m_Chassis.Body().SetAngularVelocity(glm::vec3(0));
    car->m_Drive.Steer(0);
    car->Fly(CoroutineUpdateJumpTarget({car}));
}

engine::Routine YxTriggerJumpTargets::CoroutineUpdateJumpTarget(JumpInfo jump)
{
    YxVehicleBase& car = *jump.m_FlyObject;
    bool rises = true;
    bool hasMissed = false;
    for (float elapsed = 0; IsComplete();)
    {
        const float seconds = engine::World::Get().Time().PhysicsStep();
        // CheckFly is asked only after the rise, so it can't end a jump that is still climbing.
        if (!rises && !car.m_Progress.CheckFly())
            break;
        car.m_Progress.SetJumpState(true);
        // While the body is kinematic, neither Rise nor Fall moves the car, but the clock keeps
        // running, so such a pause uses up the phase's time.
        const bool isPhysicsOff = car.m_Chassis.Body().IsKinematic();
        if (!isPhysicsOff && rises)
        {
            Rise(car, seconds);
            rises =
                DistanceTo(car, *m_TargetTransform_Up) > ArrivalDistance && elapsed < MaxRiseTime;
            // Gives the fall its full 4 seconds, however long the rise took.
            elapsed = rises ? elapsed : 0;
        }
        else if (!isPhysicsOff)
        {
            // With a landing point at a height of 5 m, a car below 4.1 m has missed. This is
            // worked out before the arrival test, so a car that is too low counts as missed even
            // within 10 m of the point.
            hasMissed = car.BodyPosition().y <
                        m_TargetTransform_Finish->Position().y - MaxMetresBelowLanding;
            if (hasMissed || elapsed >= MaxFallTime ||
                DistanceTo(car, *m_TargetTransform_Finish) <= ArrivalDistance)
                break;
            Fall(car, seconds);
        }
        elapsed += seconds;
        co_await engine::PhysicsStep();
    }
    // Every way out of the loop leads here, including a target that disappears in mid-flight, so
    // the jump state doesn't stay on.
    car.m_Progress.SetJumpState(false);
    // Resets a car that has missed the landing point; otherwise, it would be pulled up to the point
    // from below. Cars that another device moves aren't reset here.
    if (hasMissed && car.IsLocalSimulate())
        car.m_Respawn.ForceReset();
}

void YxTriggerJumpTargets::Rise(YxVehicleBase& car, float seconds) const
{
    engine::SceneObject& object = car.Object();
    // The extra lift follows a sine of the distance. With an arc height of 10 it is full at about
    // 31 m and falls to about 0.48 of that at 10 m, which flattens the path near the top. Beyond
    // about 63 m the sine turns negative, and the clamp makes the lift 0.
    const float arcHeightFraction =
        std::sin(DistanceTo(car, *m_TargetTransform_Up) * 0.5f / ArcHeight());
    const glm::vec3 lift =
        object.UpDirection() * ArcHeight() * engine::Clamp(arcHeightFraction, 0.0f, 1.0f);
    // With a step of 0.02 s, the new velocity has a weight of 0.04, twice as much as in Fall.
    car.SetVelocity(engine::Lerp(car.Velocity(), VelocityToward(car, *m_TargetTransform_Up) + lift,
                                 2 * seconds));

    glm::vec3 heading = m_TargetTransform_Finish->Position() - Object().Position();
    // The horizontal part runs from the trigger to the landing point, but the vertical part is the
    // car's world height. Over 40 m, a car at a height of 10 m is turned toward a pitch of about
    // 14 degrees.
    heading.y = car.BodyPosition().y;
    object.SetRotation(engine::Slerp(object.Rotation(), engine::LookRotation(heading), seconds));
}

void YxTriggerJumpTargets::Fall(YxVehicleBase& car, float seconds) const
{
    const float arcHeightFraction =
        std::sin(DistanceTo(car, *m_TargetTransform_Finish) * 0.5f / ArcHeight());
    // The drop grows as the landing point nears. With an arc height of 10 and 12 m to go, the sine
    // is about 0.56 and the drop 10 * 0.34 * 0.15, or about 0.5 m/s. Where the sine exceeds 0.9,
    // there is no drop.
    const glm::vec3 drop = car.Object().UpDirection() * ArcHeight() *
                           engine::Clamp(0.9f - arcHeightFraction, 0.0f, 1.0f) * 0.15f;
    car.SetVelocity(engine::Lerp(car.Velocity(),
                                 VelocityToward(car, *m_TargetTransform_Finish) - drop, seconds));
}

engine::Routine YxTriggerJumpTargets::CoroutineCheckArriveJumpTarget()
{
    // The test also does the notifying, so it must run just once for each entry in a step. An
    // empty handle counts as arrived; otherwise, it would stay in the list and keep the routine
    // running.
    const auto hasArrived = [](const JumpInfo& jump)
    {
        if (jump.m_FlyObject && jump.m_FlyObject->Velocity().y > 0)
            return false;
        if (jump.m_FlyObject)
            jump.m_FlyObject->m_Progress.ArriveAtJumpHeight();
        return true;
    };
    while (!m_CheckArriveJumpTargetList.empty())
    {
        std::erase_if(m_CheckArriveJumpTargetList, hasArrived);
        co_await engine::PhysicsStep();
    }
}
}    // namespace game
