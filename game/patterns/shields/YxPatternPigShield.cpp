#include "game/patterns/shields/YxPatternPigShield.h"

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
    Needs(m_Animator, "StatePlayer") ? Bubble::Begin() : Leave();
}

Bubble::Manner YxPatternPigShield::BubbleManner() const
{
    return {
        .heardBy = FromVehicle(), .hum = SOUND_FX::PIGSHIELD_LOOP, .end = SOUND_FX::PIGSHIELD_OVER};
}

engine::Routine YxPatternPigShield::DISAPEAR_STATE()
{
    AtEnd([this] { StampTarget(); });
    co_await Bubble::DISAPEAR_STATE();
}

void YxPatternShadowShield::Begin()
{
    YxVehicleBase* const car = TargetVehicle();
    if (!car)
        return Leave();
    car->m_Patterns.StopNowAffectedPattern(*this);
    Register();
    AttachTargetVehicle(Object());
    AddListVehilce(car);
    Enter(State::ACTIVATE);
}
}    // namespace game
