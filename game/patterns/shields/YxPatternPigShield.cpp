/*
 * Adds small steps to the shared Carrier and Bubble behaviour, while the shadow shield does its
 * whole setup in its own Begin.
 */
#include "game/patterns/shields/YxPatternPigShield.h"

#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternPigShieldThrow)
DESCRIBE(YxPatternPigShield)
DESCRIBE(YxPatternShadowShield)

void YxPatternPigShieldThrow::Begin()
{
    if (YxVehicleBase* const user = TargetVehicle())
        user->Notify(YxVehicleEvent::Type::ITEM_PIG_SHIELD);
    Carrier::Begin();
}

void YxPatternPigShield::Begin()
{
    // Without an animator, the pattern leaves before any of the base class's setup has run.
    Needs(m_Animator, "StatePlayer") ? Bubble::Begin() : Leave();
}

Bubble::Traits YxPatternPigShield::BubbleTraits() const
{
    return {.listener = FromVehicle(),
            .loopSound = SOUND_FX::PIGSHIELD_LOOP,
            .endSound = SOUND_FX::PIGSHIELD_OVER};
}

engine::Routine YxPatternPigShield::DISAPEAR_STATE()
{
    // Registered before the wait, so that the hit time is recorded even if the pattern ends during
    // the base class's routine.
    OnEnd([this] { RecordHitTime(); });
    co_await Bubble::DISAPEAR_STATE();
}

void YxPatternShadowShield::Begin()
{
    YxVehicleBase* const car = TargetVehicle();
    if (!car)
        return Leave();
    car->m_Patterns.StopNowAffectedPattern(*this);
    Register();
    AttachToBody(Object(), car);
    AddListVehilce(car);
    Enter(State::ACTIVATE);
}
}    // namespace game
