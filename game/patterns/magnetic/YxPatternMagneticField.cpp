/*
 * Runs the fields that travel with their user and the magnet that they leave on a car.
 * FieldAroundUser attaches itself and filters the trigger contacts, then hands each accepted car
 * to Catch. The derived classes decide in ACTIVATE_STATE how long the field is open, and may
 * replace Catch. By default Catch goes back through the item, which spawns the magnet.
 */
#include "game/patterns/magnetic/YxPatternMagneticField.h"

#include "engine/physics/SphereCollider.h"
#include "game/core/logs/YxLog.h"
#include "game/patterns/Steps.h"
#include "game/patterns/magnetic/YxItemMagneticField.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(FieldAroundUser)
DESCRIBE(YxPatternMagneticField, field_effect, area_effect, coliider_)
DESCRIBE(YxPatternMagneticField_Active)
DESCRIBE(YxPatternMagneticFieldUpgrade, m_CaptureRadius)
DESCRIBE(YxPatternMagnetic, m_MagneticDuration)

void FieldAroundUser::Begin()
{
    if (!FromVehicle())
        return Leave();
    AttachFromVehicle(Object());
    Enter(State::ACTIVATE);
}

void FieldAroundUser::OnTriggerEnter(engine::Collider& other)
{
    // Colliders that belong to no car give null. The state check ignores contacts before the field
    // is active and while it disappears.
    YxVehicleBase* const car = CarOf(other);
    if (car && car != FromVehicle() && CurrentState() == State::ACTIVATE)
        Catch(*car);
}

void FieldAroundUser::Catch(YxVehicleBase& car)
{
    // If the item no longer exists, the car gets no magnet.
    if (auto* const item = dynamic_cast<YxItemMagneticField*>(Info().m_YxItemBase.Get()))
        item->SpawnMagnetic(car, m_PatternInfo);
}

// --- the item's field ---

engine::Routine YxPatternMagneticField::ACTIVATE_STATE()
{
    constexpr float BuildUpSeconds = 2;
    if (!Needs(field_effect, "field_effect") || !Needs(area_effect, "area_effect") ||
        !Needs(coliider_, "coliider"))
        co_return Leave();
    field_effect->SetActive(true);
    area_effect->SetActive(false);
    // The collider stays off during the build-up, so nothing is caught in the first 2 s. The field
    // then catches for 1 s and disappears 3 s after its start.
    coliider_->SetEnabled(false);
    co_await engine::Seconds(BuildUpSeconds);
    area_effect->SetActive(true);
    coliider_->SetEnabled(true);
    co_await engine::Seconds(CaptureTime);
    Enter(State::DISAPEAR);
}

// --- the active field ---

engine::Routine YxPatternMagneticField_Active::ACTIVATE_STATE()
{
    co_await engine::Seconds(CaptureTime);
    Enter(State::DISAPEAR);
}

void YxPatternMagneticField_Active::Catch(YxVehicleBase& car)
{
    YxLog::Err("YxItemMagneticField Enter Collider : ", car.Object().Name());
    FieldAroundUser::Catch(car);
}

// --- the upgraded field ---

engine::Routine YxPatternMagneticFieldUpgrade::ACTIVATE_STATE()
{
    // The collider is looked up here because its radius must be set before it is enabled.
    AMagneticField = Object().GetInSubtree<engine::SphereCollider>();
    if (!Needs(AMagneticField, "SphereCollider"))
        co_return Leave();
    AMagneticField->radius = m_CaptureRadius;
    AMagneticField->SetEnabled(true);
    PlayIfLocal(FromVehicle(), SOUND_FX::ICEBALL_BOMB);
    co_await engine::Seconds(Info().m_ActiveTimes);
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternMagneticFieldUpgrade::DISAPEAR_STATE()
{
    // The handle is empty if the collider has been destroyed.
    if (AMagneticField)
        AMagneticField->SetEnabled(false);
    co_await engine::Seconds(Info().m_DispearTime);
    Leave();
}

void YxPatternMagneticFieldUpgrade::Catch(YxVehicleBase& car)
{
    using enum YxVehicleEvent::Type;
    // The guard is checked first, so a guarded car gets the defence event even if it is a teammate
    // of the user.
    if (car.m_Effects.IsGuardItem())
        return car.Notify(ITEM_HIT_DEFENSE_EFFECT);
    if (car.m_Stops->m_OnPhysicsDisable || IsMateOfUser(car))
        return;
    car.Notify(m_Upgrade ? ITEM_MAGENTICFIELD_UPGRADE_HITTED : ITEM_MAGENTICFIELD_HITTED, {1});
    Hitting(*this, car);
    // Read only after Hitting(), so a hit marked as blocked by then isn't reported as a success.
    if (!m_IsShield_Defence_Block)
        ReportSuccess(DqItemType::MAGNETIC_FIELD);
}

// --- the magnet ---

Curse::Traits YxPatternMagnetic::CurseTraits() const
{
    // A car that enters the field again gets another magnet, and the older one isn't replaced.
    return {.blockedHit = YxVehicleEvent::Type::ITEM_MAGNETIC_HIT,
            .replacesOlder = false,
            .recordsHitTime = false};
}

engine::Routine YxPatternMagnetic::Hold(Victim car)
{
    PlayPatternSound(car.Get(), SOUND_FX::MAGNETICFIEID);
    co_await RaceSeconds(m_MagneticDuration);
}
}    // namespace game
