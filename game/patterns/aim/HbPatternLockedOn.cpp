/*
 * Attaches a marker to its target car and takes it through two timed states: hidden for
 * m_ActiveTimes, then visible for m_ActiveDuration, which Spawn() sets, before it enters DISAPEAR.
 */
#include "game/patterns/aim/HbPatternLockedOn.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"

namespace game
{
DESCRIBE(HbPatternLockedOn)

HbPatternLockedOn* HbPatternLockedOn::Spawn(const Prefab& prefab, YxVehicleBase* car, float seconds)
{
    auto* const marker = CreateAt<HbPatternLockedOn>(prefab, car);
    if (!marker)
        return nullptr;
    marker->SetTargetVehicle(car);
    marker->Info().m_ActiveDuration = seconds;
    return marker;
}

void HbPatternLockedOn::Begin()
{
    AttachTargetVehicle(Object());
    // Without a car there is nothing to follow, so both timed states are skipped, and with them
    // the warning sound.
    Enter(TargetVehicle() ? State::ACTIVATE_BEFORE : State::DISAPEAR);
}

engine::Routine HbPatternLockedOn::ACTIVATE_BEFORE_STATE()
{
    EnableRendererRecursive(Object(), false);
    // The local player hears the warning, whichever car is marked.
    KeepPlaying(YxGameGlobals::GetVehicleLOCAL(), SOUND_FX::MISSLE_WARNNING);
    co_await RaceSeconds(Info().m_ActiveTimes);
    Enter(State::ACTIVATE);
}

engine::Routine HbPatternLockedOn::ACTIVATE_STATE()
{
    EnableRendererRecursive(Object(), true);
    co_await RaceSeconds(Info().m_ActiveDuration);
    Enter(State::DISAPEAR);
}
}    // namespace game
