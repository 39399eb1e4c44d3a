// Fires a missile at each car that the crosshairs have locked, or a single missile without a
// target.
#pragma once

#include "game/items/ThrownItem.h"

namespace game
{
class YxItemMissile : public ThrownItem, public MissileValues
{
    COMPONENT(YxItemMissile, ThrownItem)

public:
    void Upgrade() override;
    void UnUpgrade() override;    // does nothing once the item has been thrown
    void ClearAll() override;
    bool SpawnReaction(HitReaction reaction, YxVehicleBase& car, ItemPattern* cause,
                       float seconds) const override;

    static void Hitted(int32_t carId);    // notifies the car that an upgraded missile has hit it
    // Plays the explosion's sound and the driver's clip for a failed attack, but hits nothing.
    void Suicide();

protected:
    Traits ThrowTraits() const override;
    void BeginThrow() override;
    void SpawnPatterns() override;

    virtual int MaxVictims() const { return m_BaseMaxTarget; }
    virtual void Launch(YxVehicleBase* target);

private:
    static constexpr int MaxTargets = 3;

    CarList m_Victims;
};
}    // namespace game
