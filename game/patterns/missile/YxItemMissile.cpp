/*
 * Turns one use of the item into one or more missiles. BeginThrow() picks the victims and cuts the
 * list to the limit, and SpawnPatterns() later uses up that list, so m_Victims carries the choice
 * from one step to the other. Upgrades only change the limit, m_BaseMaxTarget, which BeginThrow()
 * reads through MaxVictims().
 */
#include "game/patterns/missile/YxItemMissile.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/patterns/missile/YxPatternMissile.h"
#include "game/patterns/missile/YxPatternMissileHit.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemMissile)

ThrownItem::Traits YxItemMissile::ThrowTraits() const
{
    return {.gesture = Gesture::Forward,
            .delay = GestureTime,
            .sound = SOUND_FX::MISSLE_FIRE,
            .upgradedSound = SOUND_FX::MISSLE_UP_FIRE};
}

void YxItemMissile::BeginThrow()
{
    m_Victims = AimedVictims();
    // A negative limit becomes 0 before the cast, because as a size_t it would be a huge number
    // and resize() would try to grow the list.
    if (std::ssize(m_Victims) > MaxVictims())
        m_Victims.resize(size_t(std::max(MaxVictims(), 0)));
}

void YxItemMissile::SpawnPatterns()
{
    const DqTeamColor ownTeam = FromVehicle()->m_Team;
    if (m_Victims.empty())
        Launch(nullptr);
    // The exchange empties the member, so a later throw can't launch at old victims.
    for (const auto& victim : std::exchange(m_Victims, {}))
    {
        YxVehicleBase* const car = InRace(victim);
        // Without the check for NONE, cars that have no team would count as each other's mates. A
        // mate, or a car that has left the race, still uses up a missile, but that missile flies
        // without a target.
        const bool isMate = car && ownTeam != DqTeamColor::NONE && car->m_Team == ownTeam;
        Launch(isMate ? nullptr : car);
    }
}

void YxItemMissile::Launch(YxVehicleBase* target)
{
    YxPatternMissile::Launch(m_Prefab, *FromVehicle(), *this, target);
    if (!target)
        Perform(CoroutineDelayedFailMessage());
}

bool YxItemMissile::SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                                  float seconds) const
{
    if (reaction != HitReaction::MissileHit)
        return false;
    YxPatternMissileHit::Spawn(YxPatternItemBase::InfoOf(cause), m_PrefabHit, &car, false, seconds);
    return true;
}

void YxItemMissile::Upgrade()
{
    ThrownItem::Upgrade();
    m_BaseMaxTarget = MaxTargets;
}

void YxItemMissile::UnUpgrade()
{
    if (IsUse)
        return;
    ThrownItem::UnUpgrade();
    // Takes back only the upgrade's own limit: 3 becomes 1, and other values stay.
    if (m_BaseMaxTarget == MaxTargets)
        m_BaseMaxTarget = 1;
}

void YxItemMissile::ClearAll()
{
    ThrownItem::ClearAll();
    m_BaseMaxTarget = MaxTargets;
}

void YxItemMissile::Hitted(int32_t carId)
{
    const auto& master = YxGameGlobals::m_ScriptGM;
    if (YxVehicleBase* const car = master ? master->GetVehicleFromPlayerID(carId) : nullptr)
        car->Notify(YxVehicleEvent::Type::ITEM_MISSILE_UPGRADE_HITTED, {0.0f});
}

void YxItemMissile::Suicide()
{
    if (YxVehicleBase* const user = FromVehicle())
        user->Notify(YxVehicleEvent::Type::ITEM_ANI_RESULT_FAIL1);
    PlayForUser(SOUND_FX::MISSILE_EXPLOSION);
}
}    // namespace game
