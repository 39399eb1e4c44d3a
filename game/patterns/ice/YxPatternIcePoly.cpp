/*
 * Encases cars in ice in two ways. YxPatternIcePoly is attached to the car's body and holds until
 * its time is up or the car is freed. YxPatternIceCube is a physics block of its own: the car's
 * physics is switched off, and the car is moved to the block on every physics step until the ice
 * breaks. Both send the freeze event at the start and the shiver event when the ice gives way, and
 * they share one rule for crash sounds.
 */
#include "game/patterns/ice/YxPatternIcePoly.h"

#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/YxCSVDataPool.h"
#include "game/items/SkillCodes.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternIcePoly, m_PrefabExplsion)
DESCRIBE(YxPatternIceCube, m_PrefabExplsion)

static void PlayIceCollisionSound(const YxVehicleBase* frozen, int againstLayer, SOUND_FX sound)
{
    // Heard only by the frozen driver, and only for these layers, so that sliding over the road
    // itself stays silent.
    if (IsLocal(frozen) && (againstLayer == m_LayerFence || againstLayer == m_LayerVehicle ||
                            againstLayer == m_LayerTrackObject))
        YxGameGlobals::Sound().PlaySoundFxCheck(sound);
}

void YxPatternIcePoly::BeginOn(YxVehicleBase& car)
{
    NotifyIfSimulated(&car, YxVehicleEvent::Type::ITEM_ANI_ICE_FREEZE);
    AttachToBody(Object(), &car);
}

engine::Routine YxPatternIcePoly::Hold(Victim car)
{
    // True once a shield or another attack has freed the car. A car driven by another device is
    // never slowed here, so its ice always lasts the full time.
    const std::function<bool()> isFree = [car]
    {
        // Both the slow-down and the stop must be over. A car that no longer exists doesn't count
        // as free, so the waits then run their full time.
        return car && car->IsLocalSimulate() && !car->m_SlowDowns->m_OnSlowDownState &&
               !car->m_Stops->m_OnStopState;
    };
    // Each wait ends after a second or as soon as the car is free, so the ice holds for about two
    // seconds at most. If the car is freed after 0.3 seconds, the shiver event is sent then, and
    // the second wait ends at once if the car is still free.
    co_await engine::Until(isFree, 1);
    // The driver begins to shiver one second after this event, when the ice breaks.
    NotifyIfSimulated(car.Get(), YxVehicleEvent::Type::ITEM_ANI_ICE_SHIVER);
    co_await engine::Until(isFree, 1);
}

engine::Routine YxPatternIcePoly::Depart()
{
    // The effect is given the car's velocity, so that it moves along with a car that is still
    // rolling.
    if (const YxVehicleBase* const car = TargetVehicle())
        PlayEffectOnce(m_PrefabExplsion, Object().Position(), car->Object().Rotation(),
                       car->Velocity());
    co_return;
}

void YxPatternIcePoly::OnTriggerEnter(engine::Collider& other)
{
    PlayIceCollisionSound(TargetVehicle(), other.Object().Layer(), SOUND_FX::ICEBALL_ING_CRASH);
}

// --- the cube ---

YxPatternIceCube* YxPatternIceCube::Spawn(const Prefab& prefab, const glm::vec3& position,
                                          const glm::quat& rotation, const glm::vec3& velocity,
                                          YxVehicleBase* target, float lifeTime)
{
    auto* const cube = target ? Create<YxPatternIceCube>(prefab, position, rotation) : nullptr;
    if (!cube)
        return nullptr;
    cube->m_InitialVelocity = velocity;
    cube->Info().m_ActiveDuration = lifeTime;
    cube->SetTargetVehicle(target);
    // Earlier patterns are stopped before the cube registers, so that two of them don't hold the
    // car at once.
    target->m_Patterns.StopNowAffectedPattern(*cube);
    cube->Register();
    return cube;
}

const TagSkill* YxPatternIceCube::Skill() const
{
    return YxCSVDataPool::Init().IfSkill.GetSkillTag(SkillCode::IceBall);
}

void YxPatternIceCube::Begin()
{
    YxVehicleBase* const car = TargetVehicle();
    if (!car || car->m_Progress->m_IsGoal || !Needs(m_Rigidbody, "collider") ||
        !Needs(m_PrefabExplsion, "m_PrefabExplsion"))
        return Leave();
    // Done only after the checks above, so that a cube that leaves early hasn't changed anything
    // on the car.
    Enclose(*car);
    m_Rigidbody->useGravity = true;
    m_Rigidbody->SetVelocity(m_InitialVelocity);
    Enter(State::ACTIVATE);
}

void YxPatternIceCube::Enclose(YxVehicleBase& car)
{
    // The frozen car is kept at the centre of the block, so the two would push each other apart if
    // they could collide.
    PassThroughCars(true);
    m_PassingThrough = car.m_PassThrough.IgnoreAllCars();
    car.m_Stops.EnablePhysics(false);
    // Undoes the steps above however the cube ends. Collisions are restored even if the car is
    // gone; the rest needs the car.
    OnEnd(
        [this]
        {
            PassThroughCars(false);
            m_PassingThrough = {};
            YxVehicleBase* const freed = TargetVehicle();
            if (!freed)
                return;
            freed->m_Stops.EnablePhysics(true);
            // The car starts again from rest, not with the speed it had when it was caught.
            freed->SetVelocity(glm::vec3(0));
            RecordHitTime();
        });
}

void YxPatternIceCube::PassThroughCars(bool passes) const
{
    const engine::Collider* const block = Get<engine::Collider>();
    if (!block || !YxGameGlobals::m_ScriptGM)
        return;
    for (const auto& car : YxGameGlobals::m_ScriptGM->Vehicles())
        if (car && car->m_Chassis->m_ColliderBody)
            engine::Physics::Get().SetIgnored(*block, *car->m_Chassis->m_ColliderBody, passes);
}

engine::Routine YxPatternIceCube::ACTIVATE_STATE()
{
    if (IsLocal(TargetVehicle()))
        TargetVehicle()->Notify(YxVehicleEvent::Type::ITEM_ANI_ICE_FREEZE);
    const float start = YxGameGlobals::GetRealTime();
    // The target is fetched anew on each step, because the car may disappear during the wait. In
    // that case the loop ends and the cube goes without breaking.
    while (YxVehicleBase* const car = TargetVehicle())
    {
        car->Object().SetPosition(Object().Position());
        const bool hasLeftTrack = IsInResetZone();
        if (hasLeftTrack || YxGameGlobals::GetRealTime() - start > Info().m_ActiveDuration)
        {
            // Comes before Enter, while the car is still held in the ice, because entering the
            // next state releases it.
            Break(*car);
            Enter(State::DISAPEAR);
            if (hasLeftTrack)    // Enter has freed the car, so it can be reset now
                car->m_Respawn.ForceReset();
            co_return;
        }
        co_await engine::PhysicsStep();
    }
    Enter(State::DISAPEAR);
}

bool YxPatternIceCube::IsInResetZone() const
{
    // Tests around the block and not the car, whose own physics is off while it is enclosed.
    return !engine::Physics::Get()
                .OverlapSphere(Object().Position(), 1, MaskOf(m_LayerReset))
                .empty();
}

void YxPatternIceCube::Break(YxVehicleBase& car)
{
    // Clears any turn of the car's root relative to its parent, so that the car comes out of the
    // ice straight.
    if (car.m_Chassis->m_MainRoot)
        car.m_Chassis->m_MainRoot->SetLocalRotation(engine::NoRotation);
    PlayEffectOnce(m_PrefabExplsion, Object().Position(), Object().Rotation());
    if (IsLocal(&car))
        car.Notify(YxVehicleEvent::Type::ITEM_ANI_ICE_SHIVER);
    PlayIfLocal(&car, SOUND_FX::ICEBALL_BREAK);
}

void YxPatternIceCube::OnContactBegin(const engine::Contact& contact)
{
    PlayIceCollisionSound(TargetVehicle(), contact.layer, SOUND_FX::ICEBALL_UP_CRASH);
}
}    // namespace game
