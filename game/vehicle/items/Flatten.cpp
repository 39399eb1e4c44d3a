/*
 * Animates the height of the car's body as a damped spring. SetVehicleFlatten starts an outer
 * routine, which runs the squashing spring, waits, then swaps it for the restoring one. Each
 * spring moves once per physics step and writes the body's scale through SetHeight. StartSpring
 * stops both springs first, so that two never write the height in turn.
 */
#include "game/vehicle/items/Flatten.h"

#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemValues.h"

namespace game
{
DESCRIBE(Flatten, CoroutineHammerEffect, CoroutineRockEffect, CoroutineFlatten, CoroutineRestore)

namespace
{
struct SquashSpring
{
    // Returns true once the spring is at rest.
    bool Move(const FlattenParam& spring, float seconds)
    {
        constexpr float RestThreshold = 0.01f;
        // The new velocity already moves the height in the same step. With SpringK 100, a target
        // of 0.5 and steps of 0.02 s, a resting body of height 1 gets velocity -1 and height 0.98.
        velocity += (-(height - target) * spring.SpringK - velocity * spring.DampingK) * seconds;
        height += velocity * seconds;
        // Both tests are needed: a swinging body is fast when it passes the target, and slow at
        // its turning points, far from the target.
        return std::abs(velocity * seconds) < RestThreshold &&
               std::abs(target - height) < RestThreshold;
    }

    float height;
    float target;
    float velocity = 0;
};
}    // namespace

engine::Routine Flatten::CoroutineHammerEffect(float seconds)
{
    const FlattenParam spring{HammerValues::m_FlatternSpringK, HammerValues::m_FlatternSpringDamp,
                              HammerValues::m_FlatternScale};
    StartSpring(&Flatten::CoroutineFlatten, spring);
    co_await engine::Seconds(seconds);
    StartSpring(&Flatten::CoroutineRestore, spring);
}

engine::Routine Flatten::CoroutineRockEffect(FlattenParam spring, float seconds)
{
    StartSpring(&Flatten::CoroutineFlatten, spring);
    co_await engine::Seconds(seconds);
    StartSpring(&Flatten::CoroutineRestore, spring);
}

engine::Routine Flatten::CoroutineFlatten(FlattenParam spring)
{
    // The height of the last step isn't written, so the body stays less than 0.02 from the target
    // until the restoring spring starts.
    for (SquashSpring body{1, spring.FlattenScale};
         !body.Move(spring, m_Car.m_Motion->m_FixedDelta);)
    {
        SetHeight(body.height);
        co_await engine::PhysicsStep();
    }
}

engine::Routine Flatten::CoroutineRestore(FlattenParam spring)
{
    // Begins at half height, whatever FlattenScale was.
    for (SquashSpring body{0.5f, 1}; !body.Move(spring, m_Car.m_Motion->m_FixedDelta);)
    {
        SetHeight(body.height);
        co_await engine::PhysicsStep();
    }
    // Sets the scale to exactly 1, as the spring stops just short of it.
    RestoreShape();
}

void Flatten::SetVehicleFlatten(float seconds)
{
    m_Car.Restart(&Flatten::CoroutineHammerEffect, seconds);
}
void Flatten::SetVehicleFlatten(const FlattenParam& rock, float seconds)
{
    m_Car.Restart(&Flatten::CoroutineRockEffect, rock, seconds);
}

void Flatten::StopVehicleFlatten()
{
    // Otherwise the hammer's routine would still start the restoring spring when its wait ends.
    m_Car.Stop(&Flatten::CoroutineHammerEffect);
    StopSprings();
    RestoreShape();
}

void Flatten::StartSpring(engine::Routine (Flatten::*routine)(FlattenParam),
                          const FlattenParam& spring)
{
    StopSprings();
    m_Car.Start(routine, spring);
}

void Flatten::StopSprings()
{
    m_Car.Stop(&Flatten::CoroutineFlatten);
    m_Car.Stop(&Flatten::CoroutineRestore);
}

void Flatten::SetHeight(float relativeHeight)
{
    if (engine::SceneObject* body = m_Car.m_Chassis->m_MainRoot.Get())
        body->SetLocalScale({body->LocalScale().x, relativeHeight, body->LocalScale().z});
}

void Flatten::RestoreShape()
{
    if (engine::SceneObject* body = m_Car.m_Chassis->m_MainRoot.Get())
        body->SetLocalScale(glm::vec3(1));
    const engine::SceneObject* const seat = m_Car.Looks().AvatarRoot();
    if (seat && seat->ChildCount() > 0)
        seat->Child(0).SetLocalScale(glm::vec3(1));
}
}    // namespace game
