/*
 * Chooses the cars that a team shield item covers and spawns a shield pattern on each. Both items
 * do this in their Cover method, which SpawnPatterns calls with the item's own duration and
 * ExecuteByNetwork with one from the message. The base class supplies the team and the number of
 * blocks. Both network methods finish with ClearWhenDone, even when no shield was spawned.
 */
#include "game/patterns/shields/HbItemGodShield.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/patterns/Steps.h"
#include "game/patterns/shields/YxPatternGodShield.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(ShieldsForTeam, m_GuardTimes, m_GuardTimesUpgrade)
DESCRIBE(HbItemGodShield, m_PrefabGodShield, m_PrefabGodShieldUpgrade, m_GuardDuration,
         m_GuardDurationUpgrade)
DESCRIBE(HbActiveTeamShield, m_PrefabTeamGuardRed, m_PrefabTeamGuardBlue)

std::vector<YxVehicleBase*> ShieldsForTeam::TeamOf(const YxVehicleBase& user)
{
    std::vector<YxVehicleBase*> team;
    if (YxGameGlobals::m_ScriptGM)
        for (const auto& each : YxGameGlobals::m_ScriptGM->Vehicles())
            if (YxVehicleBase* const car = InRace(each); car && IsSameTeam(*car, user))
                team.push_back(car);
    return team;
}

// --- god shield ---

ThrownItem::Traits HbItemGodShield::ThrowTraits() const
{
    return {.sound = SOUND_FX::GUARD, .upgradedSound = SOUND_FX::GUARD_UP};
}

void HbItemGodShield::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                       std::span<const float> itemParameters)
{
    // The count of values is tested before the first one is read. With the default durations, a
    // value of 0 gives 4 seconds, or 5 if the item is upgraded, while 2.5 is used as it is.
    if (from && !from->m_Effects.m_bIsInvisible && HasEnoughValues(*this, itemParameters, 1))
        Cover(*from, itemParameters[0] > 0 ? itemParameters[0] : Duration());
    ClearWhenDone();
}

void HbItemGodShield::Cover(YxVehicleBase& user, float seconds) const
{
    std::vector<YxVehicleBase*> cars = TeamOf(user);
    if (cars.empty())
        cars.push_back(&user);
    // Each car is tested on its own, so a teammate who already has this shield is skipped while
    // the others still get theirs.
    for (YxVehicleBase* const car : cars)
        if (!car->m_Effects.m_OnItemEffectGodShield)
            YxPatternGodShield::Spawn(m_Upgraded ? m_PrefabGodShieldUpgrade : m_PrefabGodShield,
                                      car, seconds, BlockCount());
}

// --- team shield ---

void HbActiveTeamShield::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                          std::span<const float> itemParameters)
{
    if (from && HasEnoughValues(*this, itemParameters, 1))
        Cover(*from, itemParameters[0]);
    ClearWhenDone();
}

void HbActiveTeamShield::Cover(const YxVehicleBase& user, float seconds) const
{
    // This test is inside Cover, so it applies to local use as well as to network messages.
    if (user.m_Effects.m_bIsInvisible)
        return;
    // Any team other than blue gets the red shield.
    const Prefab& prefab =
        user.m_Team == DqTeamColor::BLUE ? m_PrefabTeamGuardBlue : m_PrefabTeamGuardRed;
    for (YxVehicleBase* const car : TeamOf(user))
        if (!car->m_Effects.m_OnItemEffectTeamShield)
            HbPatternTeamShield::Spawn(prefab, car, seconds, BlockCount());
}
}    // namespace game
