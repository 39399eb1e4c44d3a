/*
 * Adds the start conditions of the plain turtle, and an upgraded turtle that slows the cars around
 * it. Both Begin methods check the target, size the trigger volume and end an older turtle before
 * entering ACTIVATE. In the upgraded one, trigger events keep m_DicryLightBolt up to date with one
 * link per car, and PhysicsStep brakes the cars in that list.
 */
#include "game/patterns/turtle/YxPatternTurtle.h"

#include "engine/particles/LightningLink.h"
#include "game/core/motion/Speed.h"
#include "game/patterns/Steps.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternTurtle, m_RadarEffect)
DESCRIBE(HbPatternTurtleUpgrade, m_PrefabLightBolt, m_TargetSpeedPerHour, m_DecreasePerHour)

void YxPatternTurtle::Begin()
{
    // The order matters: CanBeTurtle is false without a target, so the guard test never
    // dereferences null. A guard stops the turtle only if m_IsShield_Defence_Block is set and
    // m_IsReflect is not.
    if (!HasMovementClips() || !CanBeTurtle() ||
        (m_IsShield_Defence_Block && !m_IsReflect && TargetVehicle()->m_Effects.IsGuardPattern()))
        return Enter(State::DISAPEAR);

    const float radius = Info().m_ActiveRadius;
    SetTriggerRadius(radius);
    // The ring has a radius of 2 m at scale 1, so an active radius of 6 m needs a scale of 3. Its
    // z scale is kept.
    if (m_RadarEffect)
        m_RadarEffect->SetLocalScale({radius / 2, radius / 2, m_RadarEffect->LocalScale().z});
    EndOlderTurtle();
    OnlyListVehilce(TargetVehicle());
    Enter(State::ACTIVATE);
}

// --- upgraded ---

HbPatternTurtleUpgrade* HbPatternTurtleUpgrade::Spawn(const Prefab& prefab, YxVehicleBase* car,
                                                      float seconds, float radius)
{
    auto* const turtle = CreateAt<HbPatternTurtleUpgrade>(prefab, car);
    if (!turtle)
        return nullptr;
    // Begin reads the target and m_SlowRadius, and ACTIVATE_STATE the duration, so all three must
    // be set before those run.
    turtle->SetTargetVehicle(car);
    turtle->Info().m_ActiveDuration = seconds;
    turtle->m_SlowRadius = radius;
    return turtle;
}

void HbPatternTurtleUpgrade::Begin()
{
    if (!HasMovementClips() || !CanBeTurtle())
        return Enter(State::DISAPEAR);
    SetTriggerRadius(m_SlowRadius);
    EndOlderTurtle();
    Enter(State::ACTIVATE);
    // The disguise may already be over, for instance if m_RestoreImmediate is set. Links made now
    // would come too late.
    if (CurrentState() != State::ACTIVATE)
        return;
    // The trigger volume never reports the car that it is attached to, so add that car here.
    Catch(*TargetVehicle());
    // Catch skips a guarded car, but the turtle's own car is linked even then. If Catch has
    // already linked it, this call does nothing.
    AddLink(*TargetVehicle());
}

void HbPatternTurtleUpgrade::OnTriggerEnter(engine::Collider& other)
{
    OnTriggerStay(other);
}

// Only the device that drives a car checks it for a guard. Other devices always add a link.
void HbPatternTurtleUpgrade::OnTriggerStay(engine::Collider& other)
{
    YxVehicleBase* const car = CarOf(other);
    if (!car || CurrentState() != State::ACTIVATE)
        return;
    // Decided again at every contact: a car that raises its guard inside the volume loses its
    // link, and is caught again when the guard drops.
    if (!DecidesHitOn(car))
        AddLink(*car);
    else if (car->m_Effects.IsGuardPattern())
        RemoveLink(*car);
    else
        Catch(*car);
}

void HbPatternTurtleUpgrade::OnTriggerExit(engine::Collider& other)
{
    TurtleDisguise::OnTriggerExit(other);
    if (const YxVehicleBase* const car = CarOf(other); car && car != TargetVehicle())
        RemoveLink(*car);
}

void HbPatternTurtleUpgrade::Catch(YxVehicleBase& car)
{
    if (car.m_Effects.IsGuardPattern())
        return;
    car.Notify(YxVehicleEvent::Type::ITEM_TURTLE_UPGRADE_RADIUS);
    AddLink(car);
}

void HbPatternTurtleUpgrade::AddLink(YxVehicleBase& car)
{
    // Contacts repeat while a car stays inside, so without this test each one would add another
    // bolt.
    if (std::ranges::count(m_DicryLightBolt, engine::Handle(&car), &CarLink::car) > 0)
        return;
    engine::SceneObject* const bolt =
        m_PrefabLightBolt
            ? Instantiate(m_PrefabLightBolt, Object().Position(), Object().Rotation(), &Object())
            : nullptr;
    if (auto* const lightning = bolt ? bolt->GetInSubtree<engine::LightningLink>() : nullptr)
        lightning->SetTarget(&car.Object());
    else
        WarnMissing("m_PrefabLightBolt with a LightningLink");
    // Stored even without a bolt, because PhysicsStep brakes whatever cars are in this list.
    m_DicryLightBolt.push_back({car, bolt});
    PlayPatternSound(&car, SOUND_FX::TURTLES_UP_LINK);
}

void HbPatternTurtleUpgrade::RemoveLink(const YxVehicleBase& car)
{
    const auto link = std::ranges::find_if(m_DicryLightBolt, [&](const CarLink& each)
                                           { return each.car.Get() == &car; });
    if (link == m_DicryLightBolt.end())
        return;
    if (link->bolt)
        link->bolt->Destroy();
    m_DicryLightBolt.erase(link);
    if (IsLocal(&car))
        StopPatternSound(SOUND_FX::TURTLES_UP_LINK);
}

void HbPatternTurtleUpgrade::PhysicsStep(float seconds)
{
    if (CurrentState() != State::ACTIVATE)
        return;
    for (const CarLink& link : m_DicryLightBolt)
        if (YxVehicleBase* const car = InRace(link.car))
            Brake(*car, seconds);
        else if (link.bolt)
            link.bolt->Destroy();
}

// Brakes only along the car's heading. A car that rolls backwards stops at once.
void HbPatternTurtleUpgrade::Brake(YxVehicleBase& car, float seconds) const
{
    const glm::vec3 heading = car.Object().ForwardDirection();
    const float speed = glm::dot(car.Velocity(), heading);
    if (speed <= 0)
        car.SetVelocity(car.Velocity() - heading * speed);
    else if (speed > KMHToMPS(m_TargetSpeedPerHour))
        car.SetVelocity(car.Velocity() - heading * (KMHToMPS(m_DecreasePerHour) * seconds));
}
}    // namespace game
