// All objects on the road that computer drivers avoid.
#pragma once

#include "engine/physics/PhysicsMaterial.h"
#include "game/track/YxTrackObject.h"

namespace game
{
class HbTrackObjectPool : public engine::Component
{
    COMPONENT(HbTrackObjectPool, engine::Component)

public:
    static HbTrackObjectPool* Current();    // the track's pool, or null

    void AddTrackObject(YxTrackObject& object) { m_ListTrackObject.push_back(object); }
    void RemoveTrackObject(YxTrackObject& object);

    // Adds the objects within `radius` that the car must avoid to `list`. Of those behind the car,
    // only objects that must still be watched are added.
    void GetTrackObjectInRadius(const TracedCar& car, float radius,
                                std::vector<YxTrackObject*>& list);

    std::shared_ptr<engine::PhysicsMaterial> m_MaterialBouncy;

private:
    std::vector<engine::Handle<YxTrackObject>> m_ListTrackObject;
};
}    // namespace game
