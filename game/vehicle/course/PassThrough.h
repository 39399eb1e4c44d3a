// Lets a car pass through all others as long as a hold from IgnoreAllCars exists. During a dragon
// rush, the car also passes through fences.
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

    [[nodiscard]] engine::Hold IgnoreAllCars() { return m_OnIgnoreCollide.Take(); }
    bool IsActive() const { return m_OnIgnoreCollide; }

    void StartIgnoreCollision(YxVehicleBase& car, float seconds);
    // Ends the car's IgnoreCollision routines early.
    void StopIgnoreCollision(YxVehicleBase& car);
    engine::Routine IgnoreCollision(float seconds);

    // Sets whether other cars pass through `car`. Unused.
    void IgnoreCollisionToOthers(YxVehicleBase& car, bool ignore);
    engine::Routine IgnoreCollisionToOthersFor(engine::Handle<YxVehicleBase> car, float seconds);

    void TestDragonFenceOFF();
    void TestDragonFenceOFF_Clear();

    // --- for the car and its other VehicleTopics ---
    // Lets other cars pass through this one from now on. Called when this car has finished or the
    // race is over.
    void IgnoreCarsAfterFinish();
    void IgnoreColliderRefresh();    // checks again which other cars this one passes through

private:
    static bool CanPassThroughEachOther(const YxVehicleBase& one, const YxVehicleBase& other);

    engine::Hold m_IgnoreCollisionToOthersHold;
    engine::Hold m_FinishedHold;
    engine::HeldFlag m_OnIgnoreCollide{[this](bool) { IgnoreColliderRefresh(); }};
    std::vector<engine::Handle<engine::Collider>> m_ListDragonFence;
};
}    // namespace game
