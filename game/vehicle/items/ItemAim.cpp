/*
 * Chooses the rival for the item being aimed. UpdateSearchTargetBase adds up frame times and calls
 * SearchTarget whenever the set duration has passed. A search needs an item from SetTargetingItem,
 * and records its find both in m_TargetList and in the item itself.
 */
#include "game/vehicle/items/ItemAim.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/settings/YxInGameOption.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/HeldItem.h"

namespace game
{
DESCRIBE(ItemAim, m_SearchNearDistance, m_SearchFarDistance, m_SearchAngle)

void ItemAim::SetTargetingItem(HeldItem* item)
{
    // Setting the same item again keeps its target; another item must not inherit it.
    if (m_targetingItem.Get() != item)
        m_TargetList.clear();
    m_targetingItem = item;
}

void ItemAim::UpdateSearchTargetBase()
{
    m_UpdateSearchTargetLastTime += m_Car.m_Motion->m_UpdateDelta;
    if (m_UpdateSearchTargetLastTime >= YxInGameOption::Get().m_UpdateSearchTargetDuration)
        SearchTarget();
}

// Picks the car in sight that joined the race first, not the nearest one.
void ItemAim::SearchTarget()
{
    // A direct call also restarts the timer, so the next timed search comes a full duration later.
    m_UpdateSearchTargetLastTime = 0;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!m_targetingItem || !master)
        return;
    m_targetingItem->ClearTargets();
    if (m_targetingItem->BaseMaxTargetCount() < 1)
        return;
    m_TargetList.clear();
    for (const engine::Handle<YxVehicleBase>& other : master->Vehicles())
        if (other && other.Get() != &m_Car && !master->IsSameTeam(m_Car, *other) &&
            IsInSight(*other))
        {
            m_TargetList.push_back(other);
            m_targetingItem->AddTarget(*other);
            // Stops at one car, even if the item could lock on to more.
            return;
        }
}

bool ItemAim::IsInSight(const YxVehicleBase& other) const
{
    const glm::vec3 forward = m_Car.Object().ForwardDirection();
    const glm::vec3 toTarget = other.BodyPosition() - m_Car.BodyPosition();
    const float metres = glm::length(toTarget);
    // With the default limits, a rival 10 m ahead and 10 m aside is in sight at 45 degrees; at 20
    // m aside it is not, at about 63.
    return !other.m_Progress->m_IsGoal && !other.m_Effects.m_bIsInvisible &&
           other.Object().IsActiveInTree() && metres >= m_SearchNearDistance &&
           metres <= m_SearchFarDistance && glm::dot(forward, toTarget) >= 0 &&
           engine::AngleBetween(forward, toTarget) <= m_SearchAngle;
}
}    // namespace game
