/*
 * Hands a car that enters the trigger a routine to fly by. In each physics step the routine blends
 * the car's velocity toward a lift point, until the car is within 5 m or 1.5 seconds have passed.
 * The car's gliding state is Up during the pull and Go afterwards.
 */
#include "game/triggers/carriers/YxTriggerBeautyOfParagliding.h"

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "game/core/motion/Speed.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerBeautyOfParagliding, m_Target_Up)

void YxTriggerBeautyOfParagliding::OnStart()
{
    if (!m_Target_Up)
        engine::Warn(Object().Name() + ": the glide has no lift point, it lifts no cars");
}

void YxTriggerBeautyOfParagliding::OnTriggerEnter(engine::Collider& other)
{
    if (YxVehicleBase* const car = MovableCarOf(other))
        car->Fly(CoroutineStartUp(car));
}

engine::Routine YxTriggerBeautyOfParagliding::CoroutineStartUp(engine::Handle<YxVehicleBase> car)
{
    constexpr float MaxLiftTime = 1.5f;     // seconds
    constexpr float LiftEndDistance = 5;    // metres
    car->m_Ground.SetParaglidingState(eParagliding::Up);
    car->m_Progress.SetOnJumpTarget(true);
    // The handle is tested again before each step. Without a lift point the loop ends and the
    // state becomes NONE, so the car doesn't glide.
    for (float elapsed = 0; m_Target_Up && elapsed < MaxLiftTime;)
    {
        const float seconds = engine::World::Get().Time().PhysicsStep();
        elapsed += seconds;
        const glm::vec3 toTarget = m_Target_Up->Position() - car->BodyPosition();
        if (engine::Length(toTarget) < LiftEndDistance)
            break;
        // Both summands have length 1, so neither outweighs the other: a level line to an upright
        // lift point gives a 45-degree climb.
        const glm::vec3 direction =
            engine::Normalise(engine::Normalise(toTarget) + m_Target_Up->UpDirection());
        // The distance in metres counts as km/h on top of 120: from 60 m away the car aims for 180
        // km/h, or 50 m/s.
        const float speed = KMHToMPS(engine::Length(toTarget) + 120);
        car->SetVelocity(engine::Lerp(car->Velocity(), direction * speed, seconds * 25));
        co_await engine::PhysicsStep();
    }
    car->m_Progress.SetOnJumpTarget(false);
    car->m_Ground.SetParaglidingState(m_Target_Up ? eParagliding::Go : eParagliding::NONE);
}
}    // namespace game
