/*
 * Puts a turtle on the target's car, keeps the driver seated on it and takes it off again.
 * Subclasses choose when to enter ACTIVATE, which calls PutOn and then plays the clip that suits
 * the car's motion until time runs out or the car no longer qualifies. m_IsWorn ties the parts
 * together: LateFrame moves the driver only while it is set, and RemoveFrom clears it so that the
 * car is restored just once.
 */
#include "game/patterns/turtle/TurtleDisguise.h"

#include "engine/physics/SphereCollider.h"
#include "game/assets/EffectFactory.h"
#include "game/context/YxGameGlobals.h"
#include "game/patterns/Steps.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(TurtleDisguise, m_Cockpit, m_PrefabExplode, m_AnimIdle, m_AnimForward, m_AnimBackward,
         m_RestoreImmediate)

bool TurtleDisguise::HasMovementClips() const
{
    // Stops at the first missing clip, so a single call reports at most one.
    return NeedsClip(m_AnimIdle) && NeedsClip(m_AnimForward) && NeedsClip(m_AnimBackward);
}

bool TurtleDisguise::CanBeTurtle() const
{
    const YxVehicleBase* const car = TargetVehicle();
    return car && !car->m_Progress->m_IsGoal && !car->IsInRush();
}

void TurtleDisguise::EndOlderTurtle()
{
    // Searches everything below the target car. PutOn attaches the new turtle there, so calling
    // this any later could make the new turtle stop itself.
    for (TurtleDisguise* older : TargetVehicle()->Object().GetAllInSubtree<TurtleDisguise>())
        older->OnStop();
}

void TurtleDisguise::SetTriggerRadius(float metres)
{
    if (auto* const volume = Object().GetInSubtree<engine::SphereCollider>())
        volume->radius = metres;
}

engine::Routine TurtleDisguise::ACTIVATE_STATE()
{
    const float end = YxGameGlobals::GetRealTime() + Info().m_ActiveDuration;
    // If the car doesn't qualify, the loop is skipped too, and DISAPEAR_STATE finds m_IsWorn false
    // and has nothing to undo.
    if (CanBeTurtle())
        PutOn(*TargetVehicle());
    while (CanBeTurtle() && !m_RestoreImmediate && YxGameGlobals::GetRealTime() <= end)
    {
        PlayClip(ClipFor(*TargetVehicle()), engine::ClipPlayer::StandardFade);
        co_await engine::PhysicsStep();
    }
    Enter(State::DISAPEAR);
}

const std::string& TurtleDisguise::ClipFor(const YxVehicleBase& car) const
{
    if (std::abs(car.m_Drive->m_CurrentSpeedPerHour) < m_IdleSpeedPerHour)
        return m_AnimIdle;
    // Speed alone can't tell the direction. A car reversing at 30 km/h is above the idle limit of
    // 5, but its velocity points against its heading, so it gets m_AnimBackward.
    return glm::dot(car.Object().ForwardDirection(), car.Velocity()) > 0 ? m_AnimForward
                                                                         : m_AnimBackward;
}

void TurtleDisguise::PutOn(YxVehicleBase& car)
{
    m_IsWorn = true;
    HideCar(car, false);
    AttachTargetVehicle(Object());
    if (engine::SceneObject* const shadow = EffectFactory::InstantiateShadowEffect())
    {
        shadow->SetParent(&Object());
        shadow->SetLocalPosition({0, 0.5f, 0});
        // Points the shadow straight down. The second vector must not be parallel to the first,
        // which rules out engine::Up here.
        shadow->SetLocalRotation(engine::LookRotation(-engine::Up, engine::Forward));
    }
    PlayPatternSound(&car, CrawlSound());
    car.Notify(YxVehicleEvent::Type::ITEM_ANI_DRIVE_TURTLE);
    PlayEffectOnce(m_PrefabExplode, car);
    // Covers endings that bypass DISAPEAR_STATE. After a normal ending RemoveFrom returns early,
    // and the handle guards against a car that has gone in the meantime.
    OnEnd(
        [this, wearer = engine::Handle(&car)]
        {
            if (wearer)
                RemoveFrom(*wearer);
        });
}

// Keeps the driver on the turtle. The driver can't be the turtle's child, because both would then
// be destroyed together.
void TurtleDisguise::LateFrame(float seconds)
{
    const YxVehicleBase* const car = m_IsWorn ? TargetVehicle() : nullptr;
    if (engine::SceneObject* const driver = car && m_Cockpit ? car->Looks().Avatar() : nullptr)
        driver->SetPose(m_Cockpit->Position(), m_Cockpit->Rotation());
}

void TurtleDisguise::RemoveFrom(YxVehicleBase& car)
{
    if (!std::exchange(m_IsWorn, false))
        return;
    if (engine::SceneObject* const driver = car.Looks().Avatar())
    {
        driver->SetLocalPosition(glm::vec3(0));
        driver->SetLocalRotation(engine::NoRotation);
    }
    car.Notify(YxVehicleEvent::Type::ITEM_ANI_DRIVE_TURTLE_END);
}

engine::Routine TurtleDisguise::DISAPEAR_STATE()
{
    if (YxVehicleBase* const car = m_IsWorn ? TargetVehicle() : nullptr)
    {
        RemoveFrom(*car);
        PlayIfLocal(car, ChangeBackSound());
        PlayEffectOnce(m_PrefabExplode, *car);
        RecordHitTime();
        // A turtle ended by a rush or the finish line brings no follow-up skill.
        if (CanBeTurtle())
            UseFollowUpSkill(Attacker());
    }
    Leave();
    // Nothing is awaited here, so this statement is what makes the function a coroutine.
    co_return;
}

void TurtleDisguise::OnTriggerExit(engine::Collider& other)
{
    if (YxVehicleBase* const car = CarOf(other))
        car->Notify(YxVehicleEvent::Type::ITEM_HIT_DEFENSE_EFFECT);
}
}    // namespace game
