/*
 * Logs that the network has thrown the item, then passes the call on unchanged to
 * TargetCheckingItem. No magnet is spawned here.
 */
#include "game/patterns/magnetrush/HbItemMagnetRush.h"

#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(HbItemMagnetRush, m_PrefabMagnetRush)

void HbItemMagnetRush::ExecuteByNetwork(YxVehicleBase* from, YxVehicleBase* target,
                                        std::span<const float> itemParameters)
{
    YxLog::Nor(
        "=========================== HbItemMagnetRush Throw By Network ==========================");
    TargetCheckingItem::ExecuteByNetwork(from, target, itemParameters);
}
}    // namespace game
