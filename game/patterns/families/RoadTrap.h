// What lies on the road until a car other than its user's drives into it.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class RoadTrap : public YxPatternItemBase
{
    COMPONENT(RoadTrap, YxPatternItemBase)

public:
    bool ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type look) override;

protected:
    // Who drives over it unharmed, and leaves it lying.
    struct Spared
    {
        bool mates = false;
        bool guarded = false;    // else the car blocks the hit, and the trap is used up
    };
    virtual Spared Spares() const { return {}; }
    virtual YxVehicleEvent::Type HitLook() const = 0;    // of whom it has struck
    virtual void Spring(YxVehicleBase& car) = 0;         // which is its target by now

    void OnTriggerEnter(engine::Collider& other) override;

    // WAIT if there is ground below it, else DISAPEAR; so, too, if its user has left the race. He
    // may be in a leap by then.
    void TestFall();
    // Straight down onto the road, also from a car that is in the air.
    void Settle();

private:
    void Strike(YxVehicleBase& car);
};
}    // namespace game
