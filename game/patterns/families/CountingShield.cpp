#include "game/patterns/families/CountingShield.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(CountingShield, m_HitEffect, m_HitEffectSub, m_HitEffectTime)

static bool UsesABlock(YxVehicleEvent::Type type)
{
    using enum YxVehicleEvent::Type;
    constexpr YxVehicleEvent::Type Attacks[] = {
        ITEM_MISSILE_HITTED,         ITEM_MISSILE_UPGRADE_HITTED, ITEM_HAMMER_HITTED,
        ITEM_HAMMER_UPGRADE_HITTED,  ITEM_TURTLE_HITTED,          ITEM_TURTLE_UPGRADE_HITTED,
        ITEM_TURTLE_UPGRADE_RADIUS,  ITEM_BANANA_COLLIDE,         ITEM_BANANA_UPGRADE_COLLIDE,
        ITEM_ICE_FIELD_COLLIDE,      ITEM_ICE_BALL_COLLIDE,       ITEM_THUNDER_HITTED,
        ITEM_THUNDER_UPGRADE_HITTED, ITEM_BIND_TARGET_HITTED};
    return std::ranges::count(Attacks, type) > 0;
}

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
    PatternRegister::Stop(std::exchange(car->m_Effects.*PlaceOnCar().shield, this));
    SwitchEffect(m_HitEffect, false);
    AttachFromVehicle(Object());
    Enter(State::ACTIVATE);
}

engine::Routine CountingShield::ACTIVATE_STATE()
{
    YxVehicleBase& car = *FromVehicle();
    const engine::Hold protection = (car.m_Effects.*PlaceOnCar().isOn).Take();
    PlayLasting(&car, SOUND_FX::GODGUARD_ING);
    Listen(car);    // after the car, which has blocked an attack by the time this hears of it
    const float end = YxGameGlobals::GetRealTime() + Info().m_ActiveDuration;
    while (m_BlocksLeft > 0 && YxGameGlobals::GetRealTime() <= end)
        co_await engine::PhysicsStep();
    Enter(State::DISAPEAR);
}

engine::Routine CountingShield::DISAPEAR_STATE()
{
    constexpr float Lingers = 1;    // seconds
    StopListening();
    StopLasting(SOUND_FX::GODGUARD_ING);
    PlayFor(FromVehicle(), SOUND_FX::GODGUARD_END);
    if (m_Animation && m_Animation->Has("End"))
        m_Animation->Play("End");
    co_await engine::Seconds(Lingers);
    EnableRendererRecursive(Object(), false);
    co_await RaceSeconds(c_DestroyDelay);
    Leave();
}

void CountingShield::OnNotiDefence(const YxVehicleNotify& notification)
{
    YxVehicleBase* const car = FromVehicle();
    if (IsEnabled() && car && notification.m_VehicleObject == &car->Object() &&
        UsesABlock(notification.m_Type))
        Guard(*car);
}

void CountingShield::Guard(YxVehicleBase& car)
{
    if (--m_BlocksLeft <= 0)
        OnStop();
    car.Notify(YxVehicleEvent::Type::ITEM_ANI_RESULT_GUARD_SUCCESS);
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
