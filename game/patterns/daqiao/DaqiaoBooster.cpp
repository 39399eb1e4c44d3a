/*
 * Spawns a pattern of petals for each target that is still in the race. The pattern takes a hold
 * on a flag of the car, shows its petals for m_ActiveDuration seconds, then gives the hold back
 * and lets the petals die out.
 */
#include "game/patterns/daqiao/DaqiaoBooster.h"

#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemDaqiaoBooster)
DESCRIBE(YxPatternDaqiaoBooster, m_particleObj)

void YxItemDaqiaoBooster::SpawnPatterns()
{
    for (const auto& car : m_ListVehicleTarget)
        if (InRace(car))
            YxPatternItemBase::Spawn_CallBack<YxPatternDaqiaoBooster>(
                m_Prefab, FromVehicle(), car.Get(), *this, {},
                {this, &YxItemDaqiaoBooster::Activate_Local});
}

void YxPatternDaqiaoBooster::Begin()
{
    if (!TargetVehicle())
        return Leave();
    // This changes the sound of boosts, so it has to happen before the car's boost starts.
    m_SoundOfBoosts = TargetVehicle()->m_Effects.m_OnSkillEffectDaegyoBoost.Take();
    AttachTargetVehicle(Object());
    AddListVehilce(TargetVehicle());
    Enter(State::ACTIVATE);
}

engine::Routine YxPatternDaqiaoBooster::ACTIVATE_STATE()
{
    PSObjectActive(m_particleObj, true);
    co_await engine::Seconds(Info().m_ActiveDuration);
    Enter(State::DISAPEAR);
}

engine::Routine YxPatternDaqiaoBooster::DISAPEAR_STATE()
{
    constexpr float PetalSeconds = 2;
    constexpr float PetalFadeSeconds = 0.6f;    // the longest lifetime of a petal
    // Assigning an empty hold releases the flag now. Otherwise the car's boosts would keep their
    // changed sound while the last petals fade.
    m_SoundOfBoosts = {};
    // The petals go on for 2 - 0.6 = 1.4 seconds before they are stopped, which leaves the last
    // ones 0.6 seconds to die before the pattern leaves.
    co_await engine::Seconds(PetalSeconds - PetalFadeSeconds);
    PlayStopPSChildren(Object(), false);
    co_await engine::Seconds(PetalFadeSeconds);
    Leave();
}
}    // namespace game
