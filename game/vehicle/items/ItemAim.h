// The item or skill that the car is aiming, and the rival that it would hit.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <vector>

namespace game
{
class HeldItem;

struct ItemAimState
{
    engine::Handle<HeldItem> m_targetingItem;
    std::vector<engine::Handle<YxVehicleBase>> m_TargetList;    // at most one car
    // Set by the HUD for the player's car: 0 if the aimed item finds no rival. Always 0 for other
    // cars.
    int m_iItemTargetCount = 0;
};

class ItemAim : public VehicleTopic<ItemAimState>
{
    GROUP(ItemAim)

public:
    using VehicleTopic::VehicleTopic;

    void SetTargetingItem(HeldItem* item);
    void TargetingItemReset() { m_targetingItem = nullptr; }    // the item keeps its targets
    HeldItem* GetUseCrossHairsItem() const { return m_targetingItem.Get(); }
    void SetItemTargetCount(int count) { m_iItemTargetCount = count; }

    // --- for the car and its other VehicleTopics ---
    void UpdateSearchTargetBase();    // called each frame; searches a few times a second
    void SearchTarget();

private:
    bool IsInSight(const YxVehicleBase& other) const;

    float m_UpdateSearchTargetLastTime = 0;    // seconds since the last search
    float m_SearchNearDistance = 2;            // metres
    float m_SearchFarDistance = 200;
    float m_SearchAngle = 60;    // maximum degrees from straight ahead
};
}    // namespace game
