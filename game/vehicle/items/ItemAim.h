// The item or skill that a car aims with, and the rival that it would hit.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <vector>

namespace game
{
class HeldItem;

struct ItemAimState
{
    engine::Handle<HeldItem> m_targetingItem;
    std::vector<engine::Handle<YxVehicleBase>> m_TargetList;    // one car at most
    int m_iItemTargetCount = 0;    // cars in the crosshairs; only the player has any
};

class ItemAim : public VehicleTopic<ItemAimState>
{
    GROUP(ItemAim)

public:
    using VehicleTopic::VehicleTopic;

    void SetTargetingItem(HeldItem* item);
    void TargetingItemReset() { m_targetingItem = nullptr; }    // its targets stay, for the throw
    HeldItem* GetUseCrossHairsItem() const { return m_targetingItem.Get(); }
    void SetItemTargetCount(int count) { m_iItemTargetCount = count; }

    // --- for the car and its other topics ---
    void UpdateSearchTargetBase();    // each frame; searches a few times a second
    void SearchTarget();              // now

private:
    bool IsInSight(const YxVehicleBase& other) const;

    float m_UpdateSearchTargetLastTime = 0;    // seconds since the last search
    float m_SearchNearDistance = 2;            // metres
    float m_SearchFarDistance = 200;
    float m_SearchAngle = 60;    // degrees off the nose
};
}    // namespace game
