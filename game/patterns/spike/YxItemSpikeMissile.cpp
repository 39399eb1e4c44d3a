/*
 * Adapts the missile item to the spike missile, with its own gesture, launch and hit pattern.
 */
#include "game/patterns/spike/YxItemSpikeMissile.h"

#include "game/patterns/spike/YxPatternSpikeMissile.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxItemSpikeMissile)

ThrownItem::Traits YxItemSpikeMissile::ThrowTraits() const
{
    // Starting from the base class's traits keeps all its settings except the gesture.
    Traits traits = YxItemMissile::ThrowTraits();
    traits.gesture = YxVehicleEvent::Type::ITEM_SPIKE_MISSILE;
    return traits;
}

void YxItemSpikeMissile::Launch(YxVehicleBase* target)
{
    YxVehicleBase& user = *FromVehicle();
    // The null test comes first, so the target is dereferenced only if there is one.
    if (!target || !YxPatternSpikeMissile::Launch(m_Prefab, user, *this, *target))
        // Normally, the missile sends this event, but none was launched.
        user.Notify(YxVehicleEvent::Type::ITEM_SPIKE_MISSILE_END);
}

void YxItemSpikeMissile::ActiveHit(YxVehicleBase& car, const SharedPatternInfo& info)
{
    YxPatternItemBase::Spawn<YxPatternSpikeMissile_Hit>(
        info, m_PrefabHit, &car, {this, &YxItemSpikeMissile::Activate_Local});
}

void YxItemSpikeMissile::ClearAll()
{
    YxItemMissile::ClearAll();
    // Set after the base class's cleanup, so that the value left is 1 whatever that cleanup does.
    m_BaseMaxTarget = 1;
}
}    // namespace game
