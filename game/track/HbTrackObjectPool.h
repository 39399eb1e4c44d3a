// All track objects of a race. ObstaclePlanner finds a car's obstacles here.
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

    // Adds to `list` the objects within `radius` that the car must avoid. Objects behind the car
    // only count if they have m_bCheckUntilFar and the car is within their m_fRadius.
    void GetTrackObjectInRadius(const TracedCar& car, float radius,
                                std::vector<YxTrackObject*>& list);

    std::shared_ptr<engine::PhysicsMaterial> m_MaterialBouncy;

private:
    std::vector<engine::Handle<YxTrackObject>> m_ListTrackObject;
};
}    // namespace game
