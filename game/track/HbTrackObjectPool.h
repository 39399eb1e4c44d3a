// All things on the road that computer drivers steer around.
#pragma once

#include "engine/physics/PhysicsMaterial.h"
#include "game/track/YxTrackObject.h"

namespace game
{
class HbTrackObjectPool : public engine::Component
{
    COMPONENT(HbTrackObjectPool, engine::Component)

public:
    static HbTrackObjectPool* Current();    // that of the track, if it has one

    void AddTrackObject(YxTrackObject& object) { m_ListTrackObject.push_back(object); }
    void RemoveTrackObject(YxTrackObject& object);

    // Adds to the list what the car has to look out for: ahead within the radius, and what asks to
    // be watched when behind.
    void GetTrackObjectInRadius(const TracedCar& car, float radius,
                                std::vector<YxTrackObject*>& list);

    std::shared_ptr<engine::PhysicsMaterial> m_MaterialBouncy;

private:
    std::vector<engine::Handle<YxTrackObject>> m_ListTrackObject;
};
}    // namespace game
