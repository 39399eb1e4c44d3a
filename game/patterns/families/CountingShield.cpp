/*
 * Runs a shield that ends when its time is over or its blocks are used up, whichever comes first.
 * PutOn stores both limits, Begin replaces the car's previous shield, and ACTIVATE holds the car's
 * protection flag while it polls the limits. Meanwhile OnNotiDefence receives the car's
 * notifications and passes those that cost a block to Guard, which lowers the counter that
 * ACTIVATE reads.
 */
#include "game/patterns/families/CountingShield.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/Attacks.h"

namespace game
{
DESCRIBE(CountingShield, m_HitEffect, m_HitEffectSub, m_HitEffectTime)

void CountingShield::PutOn(YxVehicleBase& car, float seconds, int blocks)
{
    const std::string kind = "[" + std::string(Class().Name()) + "]";
    YxLog::Nor(kind, " - Spawn.InPrefab;", Object().Name());
    YxLog::Nor(kind, " - Spawn.InFromVehicle;", car.Object().Name());
    SetFromVehicle(&car);
    Info().m_ActiveDuration = seconds;
    m_BlocksLeft = blocks;
}

void CountingShield::Begin()
{
    YxVehicleBase* const car = FromVehicle();
    if (!car)
        return Leave();
    // The exchange stores this shield in the car's field before the old one is stopped, so the
    // field already points to the new shield while the old one shuts down.
    PatternRegister::Stop(std::exchange(car->m_Effects.*FieldsOnCar().shield, this));
    SwitchEffect(m_HitEffect, false);
    AttachToBody(Object(), car);
    Enter(State::ACTIVATE);
}

engine::Routine CountingShield::ACTIVATE_STATE()
{
    YxVehicleBase& car = *FromVehicle();
    // The hold is a local of this coroutine, so the protection ends with the state and needs no
    // explicit release.
    const engine::Hold protection = (car.m_Effects.*FieldsOnCar().isOn).Take();
    PlayPatternSound(&car, SOUND_FX::GODGUARD_ING);
    // The car's own listener is called first, so OnNotiDefence only counts attacks that the car has
    // already blocked.
    Listen(car);
    const float end = YxGameGlobals::GetRealTime() + Info().m_ActiveDuration;
    // A shield that starts with 0 blocks ends without waiting.
    while (m_BlocksLeft > 0 && YxGameGlobals::GetRealTime() <= end)
        co_await engine::PhysicsStep();
    Enter(State::DISAPEAR);
}

engine::Routine CountingShield::DISAPEAR_STATE()
{
    constexpr float VisibleSeconds = 1;
    StopListening();
    StopPatternSound(SOUND_FX::GODGUARD_ING);
    PlayIfLocal(FromVehicle(), SOUND_FX::GODGUARD_END);
    if (m_Animation && m_Animation->Has("End"))
        m_Animation->Play("End");
    co_await engine::Seconds(VisibleSeconds);
    // The shield is visible for 1 second after its end, then stays hidden for another 4 race
    // seconds before it leaves.
    EnableRendererRecursive(Object(), false);
    co_await RaceSeconds(c_DestroyDelay);
    Leave();
}

void CountingShield::OnNotiDefence(const YxVehicleNotify& notification)
{
    YxVehicleBase* const car = FromVehicle();
    // The result is null if the event is not an attack. Attacks whose row does not use up a block
    // leave the counter alone.
    const AttackRow* const attack = AttackOf(notification.m_Type);
    if (IsEnabled() && car && notification.m_VehicleObject == &car->Object() && attack &&
        attack->usesUpShieldBlock)
        Guard(*car);
}

void CountingShield::Guard(YxVehicleBase& car)
{
    // With 2 blocks, the first attack leaves 1 and the second reaches 0 and stops the shield. The
    // guard event is still sent for that last attack.
    if (--m_BlocksLeft <= 0)
        OnStop();
    car.Notify(YxVehicleEvent::Type::ITEM_ANI_RESULT_GUARD_SUCCESS);
    // A flash that is still showing is not restarted, so attacks in quick succession share one.
    if ((IsLocal(&car) || FlashesOnOtherCars()) && m_HitEffect && !m_HitEffect->IsActive())
        Run(CoroutineHitEffect());
}

engine::Routine CountingShield::CoroutineHitEffect()
{
    SwitchEffect(m_HitEffect, true);
    if (auto* const sparks =
            m_HitEffectSub ? m_HitEffectSub->Get<engine::ParticleSystem>() : nullptr)
        sparks->EmitOnce();
    co_await engine::Seconds(m_HitEffectTime);
    SwitchEffect(m_HitEffect, false);
}
}    // namespace game
