/*
 * Decides which cars set off a trap lying on the road, and fits the trap to the ground. A hit
 * comes either from a contact in OnTriggerEnter or from a report in ClaimHit. Both lead to Strike,
 * which sets the target before calling Spring and moves a waiting trap to ACTIVATE.
 */
#include "game/patterns/families/RoadTrap.h"

#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(RoadTrap)

static engine::RaycastHit GroundBelow(const engine::SceneObject& object)
{
    const glm::vec3 up = object.UpDirection();
    // The ray starts one unit above the trap, so a trap that lies exactly on the surface still
    // finds it.
    return engine::Physics::Get().Raycast(object.Position() + up, -up, engine::Infinity, RoadMask);
}

void RoadTrap::CheckGround()
{
    Enter(FromVehicle() && GroundBelow(Object()) ? State::WAIT : State::DISAPEAR);
}

void RoadTrap::SnapToRoad()
{
    // Tilts the trap from its own up direction to the ground's normal and keeps its heading.
    // Without ground, the pose doesn't change.
    if (const engine::RaycastHit ground = GroundBelow(Object()))
        Object().SetPose(ground.point,
                         engine::FromToRotation(Object().UpDirection(), ground.normal) *
                             Object().Rotation());
}

void RoadTrap::OnTriggerEnter(engine::Collider& other)
{
    YxVehicleBase* const car = CarOf(other);
    if (!DecidesHitOn(car) || car == FromVehicle() || car->m_Progress->m_IsGoal ||
        car->m_Stops->m_OnPhysicsDisable || CurrentState() != State::WAIT)
        return;

    const Exemptions exemptions = HitExemptions();
    const bool isGuarded = car->m_Effects.IsGuardPattern();
    if (isGuarded)
        car->Notify(YxVehicleEvent::Type::ITEM_HIT_DEFENSE_EFFECT);
    // A guarded car has been notified by now in either case. If guarded cars are exempt, the trap
    // stays in WAIT; if not, Strike uses it up.
    if ((!exemptions.guarded || !isGuarded) && (!exemptions.mates || !IsMateOfUser(*car)))
        Strike(*car);
}

bool RoadTrap::ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type shownEvent)
{
    // Unlike a contact, a report also counts in ACTIVATE, so it can arrive after another car has
    // set off the trap.
    const bool isOnRoad = CurrentState() == State::WAIT || CurrentState() == State::ACTIVATE;
    if (shownEvent != HitAnimationEvent() || !isOnRoad || &car == FromVehicle() ||
        (HitExemptions().mates && IsMateOfUser(car)))
        return false;
    // The device that drives the car reported the hit, so the car has no shields left there. End
    // them here, too.
    const EffectFlags& flags = car.m_Effects;
    for (const auto& shield :
         {flags.m_ItemAffectedGuard, flags.m_ItemAffectedGodShield, flags.m_ItemAffectedTeamShield})
        PatternRegister::Stop(shield);
    Strike(car);
    return true;
}

void RoadTrap::Strike(YxVehicleBase& car)
{
    SetTargetVehicle(&car);
    Spring(car);
    // A trap that has already gone off keeps its state, as it may hit more cars.
    if (CurrentState() == State::WAIT)
        Enter(State::ACTIVATE);
}
}    // namespace game
