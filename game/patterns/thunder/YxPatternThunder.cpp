/*
 * Times the plain bolt by its start animation and adds a delayed shock effect to the struck car.
 * Approach splits the animation's length into the time before the strike and the time after it,
 * and leaves the second part in m_LighteningTimeEnd for Hold. Hold shocks the driver for that
 * long, and Depart plays the closing animation. Thunderbolt holds what the plain and the upgraded
 * bolt share.
 */
#include "game/patterns/thunder/YxPatternThunder.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/patterns/Steps.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxPatternThunderThrow)
DESCRIBE(Thunderbolt, m_ArrayLightening)
DESCRIBE(YxPatternThunder)
DESCRIBE(YxPatternThunderHit, m_ArrayElectronicShock)

void Thunderbolt::OnStop()
{
    const YxVehicleBase* const car = TargetVehicle();
    // A bolt that is already disappearing is left to finish by itself. Without a target the bolt
    // leaves.
    if (m_eState != State::DISAPEAR && !(car && car->IsInRush()))
        Leave();
}

void Thunderbolt::PlayForUserOnce(SOUND_FX sound) const
{
    if (IsLocal(FromVehicle()))
        YxGameGlobals::Sound().PlaySoundFxCheck(sound);
}

// --- the bolt ---

Curse::Traits YxPatternThunder::CurseTraits() const
{
    return {.hit = YxVehicleEvent::Type::ITEM_THUNDER_HITTED};
}

engine::Routine YxPatternThunder::Approach()
{
    constexpr float FractionBeforeStrike = 0.43f;
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::THUNDERBOLT_FLY);    // heard by everyone
    PSObjectActive(m_ArrayLightening, true);
    const float seconds = PlayStart();
    // For an animation of 2 s, the strike comes after 0.86 s and the driver is shocked for the
    // remaining 1.14 s.
    m_LighteningTimeEnd = (1 - FractionBeforeStrike) * seconds;
    co_await engine::Seconds(FractionBeforeStrike * seconds);
}

engine::Routine YxPatternThunder::Hold(Victim car)
{
    PlayIfLocal(car.Get(), SOUND_FX::THUNDERBOLT_ING);
    // The hit prefab belongs to the item. If the item is gone, the crackle is left out, but the
    // driver is still shocked.
    if (const YxItemBase* const item = Info().m_YxItemBase.Get())
        Spawn<YxPatternThunderHit>(m_PatternInfo, item->m_PrefabHit, car.Get());
    car->Notify(YxVehicleEvent::Type::ITEM_ANI_THUNDER_ELECTRIC_SHOCK1);
    PlayForUserOnce(SOUND_FX::THUNDERBOLT_USE);
    co_await engine::Seconds(m_LighteningTimeEnd);
    car->Notify(YxVehicleEvent::Type::ITEM_ANI_THUNDER_ELECTRIC_SHOCK1_END);
}

engine::Routine YxPatternThunder::Depart()
{
    // Only a failed bolt loses its lightning at once; a successful one keeps it through the
    // closing animation.
    if (!isSuccess_Activate)
        PSObjectActive(m_ArrayLightening, false);
    co_await engine::Seconds(PlayEnd());
}

// --- the shock ---

engine::Routine YxPatternThunderHit::ACTIVATE_BEFORE_STATE()
{
    PSObjectActive(m_ArrayElectronicShock, false);
    co_await RaceSeconds(1);
    PSObjectActive(m_ArrayElectronicShock, true);
    Enter(State::ACTIVATE);
}
}    // namespace game
