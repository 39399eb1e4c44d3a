/*
 * Seals the user's opponents in two steps. SpawnPatterns starts a throw, and when its callback
 * Spawn runs, Seal puts a separate seal pattern on each opponent that is still racing. The running
 * seals are in m_ListPattern, which Stop searches by target car. SpawnNetwork takes a shorter path
 * and seals one given car without a throw.
 */
#include "game/patterns/seal/YxItemSeal.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/patterns/Steps.h"
#include "game/patterns/families/YxPatternThrowBase.h"
#include "game/patterns/seal/YxPatternSeal.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemSeal, m_SealTime, m_PrefabSeal, m_PrefabSealThrow, m_LatencySeal)

ThrownItem::Traits YxItemSeal::ThrowTraits() const
{
    return {.gesture = Gesture::Forward, .delay = ThrowInterval()};
}

void YxItemSeal::SpawnPatterns()
{
    YxPatternThrowBase::Throw(m_PrefabSealThrow, *this, FromVehicle(), m_LatencySeal,
                              {this, &YxItemSeal::Spawn});
}

void YxItemSeal::Seal()
{
    YxVehicleBase* const user = FromVehicle();
    if (!user || !YxGameGlobals::m_ScriptGM)
        return;
    bool hasFoundAny = false;
    for (const auto& each : YxGameGlobals::m_ScriptGM->Vehicles())
    {
        YxVehicleBase* const car = InRace(each);
        if (!car || car == user || car->m_Progress->m_IsGoal || IsSameTeam(*car, *user))
            continue;
        YxPatternSeal::Spawn(m_PrefabSeal, *car, user, *this);
        hasFoundAny = true;
    }
    // An opponent counts as found even if YxPatternSeal::Spawn returned null because the car was
    // sealed already, so the failure event means only that there was nobody to seal.
    if (!hasFoundAny)
        user->Notify(YxVehicleEvent::Type::ITEM_ANI_RESULT_FAIL1);
}

void YxItemSeal::SpawnNetwork(YxVehicleBase& target, YxVehicleBase* from)
{
    // Must come before Spawn, which refuses a car that is still sealed.
    Stop(target);
    YxPatternSeal::Spawn(m_PrefabSeal, target, from, *this);
}

bool YxItemSeal::Stop(const YxVehicleBase* sealed)
{
    const auto seals = m_ListPattern;    // a copy, because each seal removes itself when it ends
    for (const auto& seal : seals)
        if (seal && seal->TargetVehicle() == sealed)
            seal->OnStop();
    return !seals.empty();
}

void YxItemSeal::CreateAllItemEffect()
{
    for (const Prefab& effect : {m_PrefabSeal, m_PrefabSealThrow})
        Perform(CoroutineCreateItemEffect(effect));
}
}    // namespace game
