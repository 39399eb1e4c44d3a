// A pattern that lies on the road and goes off when a car other than its user's drives into it.
#pragma once

#include "game/patterns/YxPatternItemBase.h"

namespace game
{
class RoadTrap : public YxPatternItemBase
{
    COMPONENT(RoadTrap, YxPatternItemBase)

public:
    bool ClaimHit(YxVehicleBase& car, YxVehicleEvent::Type shownEvent) override;

protected:
    // Cars that drive over the trap unharmed and leave it in place.
    struct Exemptions
    {
        bool mates = false;
        // Cars with a guard. If they aren't exempt, they block the hit, but the trap is used up.
        bool guarded = false;
    };
    virtual Exemptions HitExemptions() const { return {}; }
    // The event that plays the animation of a car hit by this trap.
    virtual YxVehicleEvent::Type HitAnimationEvent() const = 0;
    // Hits `car`. The caller has already made it the target vehicle.
    virtual void Spring(YxVehicleBase& car) = 0;

    void OnTriggerEnter(engine::Collider& other) override;

    // Enters WAIT if there is ground below the trap and its user is still in the race, else
    // DISAPEAR. There is no ground if the trap was dropped during a leap over a gap.
    void CheckGround();
    // Moves the trap straight down onto the road, even if it was dropped from a car in the air.
    void SnapToRoad();

private:
    void Strike(YxVehicleBase& car);
};
}    // namespace game
