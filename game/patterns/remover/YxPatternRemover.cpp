#include "game/patterns/remover/YxPatternRemover.h"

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
    TakeOver(*car);
    AttachTargetVehicle(Object());
    Enter(State::ACTIVATE);
}

// The flags go with the car's last remover: a decoy that gets a mate's remover stays one.
void YxPatternRemover_Hit::TakeOver(YxVehicleBase& car)
{
    EffectFlags& flags = car.m_Effects;
    PatternRegister::Stop(std::exchange(flags.m_ItemAffectedRemover, this));
    flags.m_OnItemEffectRemoverUser |= &car == FromVehicle();
    AtEnd(
        [this, car = engine::Handle(&car)]
        {
            if (!car || car->m_Effects.m_ItemAffectedRemover.Id() != InstanceId())
                return;
            car->m_Effects.m_ItemAffectedRemover = nullptr;
            car->m_Effects.m_OnItemEffectRemover = false;
            car->m_Effects.m_OnItemEffectRemoverGod = false;
            car->m_Effects.m_OnItemEffectRemoverUser = false;
        });
}

engine::Routine YxPatternRemover_Hit::ACTIVATE_STATE()
{
    co_await Keep(&EffectFlags::m_OnItemEffectRemover, m_Effect, 1);
    if (TargetVehicle()->m_Effects.m_OnItemEffectRemoverUser)
        co_await Keep(&EffectFlags::m_OnItemEffectRemoverGod, m_Effect2, 3);
    Enter(State::DISAPEAR);
}

// It rides on its car, and ends with it.
engine::Routine YxPatternRemover_Hit::Keep(bool EffectFlags::*flag,
                                           engine::Handle<engine::SceneObject> effect,
                                           float seconds)
{
    TargetVehicle()->m_Effects.*flag = true;
    effect->SetActive(true);
    co_await engine::Seconds(seconds);
    effect->SetActive(false);
    TargetVehicle()->m_Effects.*flag = false;
}
}    // namespace game
