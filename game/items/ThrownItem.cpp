/*
 * Runs a throw from the driver's gesture to the spawning of the patterns. Throw marks the item as
 * used and hands the timed part to Perform, which keeps the item from clearing itself during the
 * delay. MultiThrowItem adds a counter that must go down before the shared Throw runs, because
 * that step asks whether throws are left.
 */
#include "game/items/ThrownItem.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/items/YxSkillManager.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(ThrownItem)
DESCRIBE(MultiThrowItem, m_CurrentCount)

void ThrownItem::Throw()
{
    IsUse = true;
    // An upgraded MultiThrowItem counts 3, 2, 1, 0 and stays valid until the third throw. With the
    // default HasThrowsLeft, the first throw uses the item up.
    if (!m_IsSkill && !HasThrowsLeft())
        m_IsValidInInven = false;
    Perform(ThrowDealy(ThrowTraits()));
}

Routine ThrownItem::ThrowDealy(Traits traits)
{
    if (traits.gesture && FromVehicle())
        FromVehicle()->Notify(*traits.gesture);
    if (traits.playsSoundBeforeDelay)
        PlayForUser(traits.sound, traits.upgradedSound);
    BeginThrow();

    if (traits.delay > 0)
        co_await Seconds(traits.delay);
    // The car may have been destroyed during the delay.
    if (!FromVehicle())
        co_return;

    if (!traits.playsSoundBeforeDelay)
        PlayForUser(traits.sound, traits.upgradedSound);
    SpawnPatterns();
}

void ThrownItem::PlayForUser(SOUND_FX sound, SOUND_FX upgradedSound) const
{
    if (m_Upgraded && upgradedSound != SOUND_FX::NONE)
        sound = upgradedSound;
    if (sound != SOUND_FX::NONE && FromVehicle() && FromVehicle()->IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(sound);
}

CarList ThrownItem::AimedVictims() const
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    const YxVehicleBase* const user = FromVehicle();
    if (!master || !user || !PacketSkillUse())
        return {};

    CarList victims;
    for (const Packet_SkillUse::TargetInfo& target : PacketSkillUse()->m_TargetInfo)
        if (YxVehicleBase* const car = master->GetVehicleFromPlayerSlotID(target.TargetSlotID))
            victims.push_back(car);
    // Without a target there is nothing for a decoy to attract.
    if (victims.empty())
        return {};

    for (const Handle<YxVehicleBase>& car : master->GetCurrentRankList())
        if (car && car.Get() != user && !car->m_Progress->m_IsGoal && !IsSameTeam(*car, *user) &&
            YxSkillManager::CheckRemover(*car))
            return {car};
    return victims;
}

// --- counted ---

void MultiThrowItem::Throw()
{
    if (m_CurrentCount < 1)
        return;
    if (!m_IsSkill)
        --m_CurrentCount;
    ThrownItem::Throw();
}

void MultiThrowItem::Upgrade()
{
    ThrownItem::Upgrade();
    m_CurrentCount = UpgradedThrowCount;
}

void MultiThrowItem::UnUpgrade()
{
    if (IsUse)
        return;
    ThrownItem::UnUpgrade();
    if (m_CurrentCount == UpgradedThrowCount)
        m_CurrentCount = 1;
}

void MultiThrowItem::ClearAll()
{
    ThrownItem::ClearAll();
    // An item of a driver's skill survives clearing, so its next use needs a fresh count.
    m_CurrentCount = 1;
}
}    // namespace game
