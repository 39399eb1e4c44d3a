#include "game/patterns/remover/YxPatternRemover.h"

#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternRemover_Throw)
DESCRIBE(YxPatternRemover_Hit, m_Effect, m_Effect2)

void YxPatternRemover_Throw::Begin()
{
    m_RideTime = Info().m_ActiveTimes;
    Carrier::Begin();
}

void YxPatternRemover_Hit::Begin()
{
    YxVehicleBase* const car = TargetVehicle();
    if (!car || !Needs(m_Effect, "m_Effect") || !Needs(m_Effect2, "m_Effect2"))
        return Leave();
    m_Effect2->SetActive(false);
    ReplaceOlderRemover(*car);
    AttachToBody(Object(), car);
    Enter(State::ACTIVATE);
}

// Ends the car's older remover. If the car already acts as a decoy, it continues to do so.
void YxPatternRemover_Hit::ReplaceOlderRemover(YxVehicleBase& car)
{
    EffectFlags& flags = car.m_Effects;
    if (&car == FromVehicle() || flags.m_OnItemEffectRemoverUser)
        m_UserFlagHold = flags.m_OnItemEffectRemoverUser.Take();
    if (flags.m_OnItemEffectRemoverGod)
        m_DecoyFlagHold = flags.m_OnItemEffectRemoverGod.Take();
    PatternRegister::Stop(std::exchange(flags.m_ItemAffectedRemover, this));
}

engine::Routine YxPatternRemover_Hit::ACTIVATE_STATE()
{
    co_await HoldFlag(&EffectFlags::m_OnItemEffectRemover, m_Effect, 1);
    if (TargetVehicle()->m_Effects.m_OnItemEffectRemoverUser)
        co_await HoldFlag(&EffectFlags::m_OnItemEffectRemoverGod, m_Effect2, 3);
    Enter(State::DISAPEAR);
}

// The target is never null here: the pattern is attached to its car and ends with it.
engine::Routine YxPatternRemover_Hit::HoldFlag(engine::HeldFlag EffectFlags::*flag,
                                               engine::Handle<engine::SceneObject> effect,
                                               float seconds)
{
    const engine::Hold hold = (TargetVehicle()->m_Effects.*flag).Take();
    effect->SetActive(true);
    co_await engine::Seconds(seconds);
    effect->SetActive(false);
}
}    // namespace game
