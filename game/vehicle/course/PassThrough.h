// Lets cars pass through each other. Each reason for it is a hold, and two cars collide only while
// neither has one. A rushing car passes through fences, too.
#pragma once

#include "engine/base/Hold.h"
#include "game/vehicle/VehicleTopic.h"

#include <vector>

namespace game
{
class PassThrough : public VehicleTopic<>
{
    GROUP(PassThrough)

public:
    using VehicleTopic::VehicleTopic;

    [[nodiscard]] engine::Hold PassOthers() { return m_OnIgnoreCollide.Take(); }
    bool HasReason() const { return m_OnIgnoreCollide; }

    void StartIgnoreCollision(YxVehicleBase& car, float seconds);
    void StopIgnoreCollision(YxVehicleBase& car);    // ends all of these early
    engine::Routine IgnoreCollision(float seconds);

    void IgnoreCollisionToOthers(YxVehicleBase& car, bool ignore);    // until called with false
    engine::Routine IgnoreCollisionToOthersFor(engine::Handle<YxVehicleBase> car, float seconds);

    void TestDragonFenceOFF();
    void TestDragonFenceOFF_Clear();

    // --- for the car and its other topics ---
    // Lets other cars pass through for good, once this car's race is over.
    void Park();
    void IgnoreColliderRefresh();    // checks again which other cars this one passes through

private:
    static bool PassEachOther(const YxVehicleBase& one, const YxVehicleBase& other);

    engine::Hold m_Switched;    // taken by IgnoreCollisionToOthers
    engine::Hold m_Parked;
    engine::HeldFlag m_OnIgnoreCollide{[this](bool) { IgnoreColliderRefresh(); }};
    std::vector<engine::Handle<engine::Collider>> m_ListDragonFence;
};
}    // namespace game
