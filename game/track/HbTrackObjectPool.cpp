/*
 * Keeps handles to the track's objects and, for a given car, filters them by distance, by
 * direction and by kind.
 */
#include "game/track/HbTrackObjectPool.h"

#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxWayPointManager.h"

namespace game
{
DESCRIBE(HbTrackObjectPool, m_MaterialBouncy)

HbTrackObjectPool* HbTrackObjectPool::Current()
{
    // A way point manager without a pool gives null; the world is only searched if there is no
    // manager.
    const YxWayPointManager* const lines = YxGameGlobals::m_ScriptWPM.Get();
    return lines ? lines->m_TrackObjPool.Get()
                 : engine::World::Get().FindComponent<HbTrackObjectPool>();
}

void HbTrackObjectPool::RemoveTrackObject(YxTrackObject& object)
{
    const auto found = std::ranges::find(m_ListTrackObject, engine::Handle<YxTrackObject>(object));
    if (found != m_ListTrackObject.end())
        m_ListTrackObject.erase(found);
}

void HbTrackObjectPool::GetTrackObjectInRadius(const TracedCar& car, float radius,
                                               std::vector<YxTrackObject*>& list)
{
    // Drops handles whose object is gone, since the loop uses each one unchecked.
    std::erase(m_ListTrackObject, nullptr);
    for (const auto& object : m_ListTrackObject)
    {
        const glm::vec3 toObject = object->Object().Position() - car.Object().Position();
        const float distance = glm::length(toObject);
        const bool isAhead = glm::dot(car.Object().ForwardDirection(), toObject) > 0;
        // For an object behind the car with an m_fRadius of 5, a distance of 4 can still count but
        // 5 can't.
        if (distance >= radius ||
            (!isAhead && (!object->m_bCheckUntilFar || distance >= object->m_fRadius)))
            continue;
        // In a rush, everything but items is in the way; otherwise the object decides by the
        // player's type.
        const bool isInTheWay =
            car.IsInRush() ? !object->m_IsItem : object->IsCheckPlayerType(car.GetPlayerType());
        if (isInTheWay)
            list.push_back(object.Get());
    }
}
}    // namespace game
