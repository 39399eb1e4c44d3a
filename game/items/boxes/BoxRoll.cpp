/*
 * Picks an item code for a car, either the pool's forced code or one from the random box table,
 * and hands it to the car's slots.
 */
#include "game/items/boxes/BoxRoll.h"

#include "game/data/YxCSVDataPool.h"
#include "game/items/YxItemPool.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
bool GiveRandomItem(YxVehicleBase& car)
{
    const YxItemPool* const pool = YxItemPool::Current();
    const int code = pool && pool->m_ForcedItemCode != 0
                         ? pool->m_ForcedItemCode
                         : YxCSVDataPool::Init().IfRandomBoxItemList.GetSkill(
                               car.m_Progress->m_RankCurrent, car.m_Progress->m_DistanceFromTop,
                               car.IsSameTeamForRank1st());
    if (code <= 0)
        return false;
    car.m_Slots.AddRaceingItemDelayed(code);
    // True means that a code was chosen, not that the car had a free slot for it.
    return true;
}
}    // namespace game
