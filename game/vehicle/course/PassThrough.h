// For short times a car passes through the others, and in a rush through fences.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <functional>
#include <vector>

namespace game
{
class PassThrough : public VehicleTopic
{
    GROUP(PassThrough)

public:
    using VehicleTopic::VehicleTopic;

    void IgnoreCollisionToOthers(YxVehicleBase& target, bool ignore);
    void StartIgnoreCollision(YxVehicleBase& car, float seconds);
    void StopIgnoreCollision(YxVehicleBase& target);
    void IgnoreColliderRefresh();
    engine::Routine IgnoreCollision(engine::Handle<YxVehicleBase> car, float seconds);
    void TestDragonFenceOFF();    // rushes pass through fences
    void TestDragonFenceOFF_Clear();

    bool m_OnIgnoreCollide = false;

private:
    static void SetIgnored(const YxVehicleBase& a, const YxVehicleBase& b, bool ignored);
    static void ForOthers(const YxVehicleBase& car,
                          const std::function<void(YxVehicleBase& other)>& action);

    std::vector<engine::Handle<engine::Collider>> m_ListDragonFence;
};
}    // namespace game
