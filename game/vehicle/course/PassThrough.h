// Who passes through whom. A car may have several reasons at once, and two cars meet only while
// neither has one. In a rush it passes through fences, too.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <vector>

namespace game
{
struct PassThroughState
{
    bool m_OnIgnoreCollide = false;
};

class PassThrough : public VehicleTopic<PassThroughState>
{
    GROUP(PassThrough)

public:
    using VehicleTopic::VehicleTopic;

    void StartIgnoreCollision(YxVehicleBase& car, float seconds);    // in place of its former time
    void StopIgnoreCollision(YxVehicleBase& car);                    // ends that time
    engine::Routine IgnoreCollision(float seconds);

    void IgnoreCollisionToOthers(YxVehicleBase& car, bool ignore);    // until it is taken back
    engine::Routine IgnoreCollisionToOthersFor(engine::Handle<YxVehicleBase> car, float seconds);

    bool HasReason() const { return m_OnIgnoreCollide || m_IsTimed || m_IsParked; }

    void TestDragonFenceOFF();
    void TestDragonFenceOFF_Clear();

    // --- for the car and its other topics ---
    void Park();                     // for good: the car's race is over
    void IgnoreColliderRefresh();    // decides anew for this car and each other one

private:
    static bool PassEachOther(const YxVehicleBase& one, const YxVehicleBase& other);
    void SetReason(bool& reason, bool holds);

    bool m_IsTimed = false;
    bool m_IsParked = false;
    std::vector<engine::Handle<engine::Collider>> m_ListDragonFence;
};
}    // namespace game
