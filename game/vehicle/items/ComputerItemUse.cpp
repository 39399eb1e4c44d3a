/*
 * Walks the slots and fires what they hold. UpdateUseItems passes each held item to Decide, which
 * keeps an aimed and a defensive wait for each slot, so the two slots never share a clock.
 * FireAimed makes sure that the item has been through a target search before it is used. The
 * driver's skill runs apart from this, in a routine.
 */
#include "game/vehicle/items/ComputerItemUse.h"

#include "engine/math/Random.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/CarSkills.h"
#include "game/vehicle/items/HeldItem.h"

namespace game
{
DESCRIBE(ComputerItemUse, m_fMissileTargetDuring, m_fGuardTargetDuring, CoroutineUseActiveSkill)

bool ComputerItemUse::Wait::IsOver(float seconds)
{
    const float now = YxGameGlobals::GetRealTime();
    if (!m_Start)
        m_Start = now;
    // The first call returns false for any wait of zero or more, as no time has passed yet. With
    // 10 s begun at 30, calls up to 40 return false; the first one after that returns true and
    // clears the start.
    if (now - *m_Start <= seconds)
        return false;
    m_Start.reset();
    return true;
}

void ComputerItemUse::UpdateUseItems(bool usesOnlyFirstSlot)
{
    for (int slot = 0; slot < (usesOnlyFirstSlot ? 1 : ItemSlots::SlotCount); ++slot)
        if (HeldItem* item = m_Car.m_Slots.GetRaceItemNum(slot))
            Decide(slot, *item);
}

void ComputerItemUse::Decide(int slot, HeldItem& item)
{
    if (item.bTargetItem)
    {
        if (!m_Car.m_Aim.GetUseCrossHairsItem())
            m_Car.m_Aim.SetTargetingItem(&item);
        const bool isLockedOn = m_Car.m_Aim->m_iItemTargetCount > 0;
        // IsOver stands first because calling it is what starts the wait.
        if (m_fMissileTargetTime[size_t(slot)].IsOver(m_fMissileTargetDuring) || isLockedOn)
            FireAimed(slot, item);
    }
    else if (!item.bDefenceItem)
        m_Car.m_Slots.UseItem(slot, false);
    if (item.bDefenceItem && m_fGuardTargetTime[size_t(slot)].IsOver(m_fGuardTargetDuring))
        m_Car.m_Slots.UseItem(slot, false);
}

void ComputerItemUse::FireAimed(int slot, HeldItem& item)
{
    // The car may still be aiming the item in its other slot.
    if (m_Car.m_Aim.GetUseCrossHairsItem() != &item)
    {
        // Searches now, since the timed search may not have run for this item yet and UseItem
        // follows directly.
        m_Car.m_Aim.SetTargetingItem(&item);
        m_Car.m_Aim.SearchTarget();
    }
    m_Car.m_Slots.UseItem(slot, false);
    m_Car.m_Aim.TargetingItemReset();
}

// Uses the driver's skill after 5 to 10 s, and from then on after each cooldown.
void ComputerItemUse::OnCharSkill_AI()
{
    m_Car.Restart(&ComputerItemUse::CoroutineUseActiveSkill);
}

engine::Routine ComputerItemUse::CoroutineUseActiveSkill()
{
    engine::Random& random = engine::Random::Shared();
    co_await engine::Seconds(5);
    if (random.Range(0, 1) == 0)
        co_await engine::Seconds(float(random.Range(1, 5)));
    if (m_Car.m_CharSkill)
        m_Car.m_CharSkill->EVENT_USE_SKILL_AI();
}
}    // namespace game
