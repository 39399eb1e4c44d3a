// A boost that the player can fire by pressing a button. It is offered for a short time after a
// drift, in the air, and on landing.
#pragma once

#include "game/vehicle/Boost.h"
#include "game/vehicle/VehicleTopic.h"

#include <functional>

namespace game
{
struct MomentBoosterState
{
    bool m_OnBoostDriftOut = false;    // the player has pressed the booster's button
    // Seconds since a boost was offered; -1 while none is offered.
    float m_OnMomentDriftActionTime = -1;
    float m_OnDriftOutTouchDelay = 1.5f;    // how long a boost is offered, in seconds
    float m_fFlyBoosterDelay = 0;

    Booster m_FlyBooster{1, 1, 1};          // offered in the air
    Booster m_FlyToRoadBooster{1, 1, 1};    // offered on landing
};

class MomentBooster : public VehicleTopic<MomentBoosterState>
{
    GROUP(MomentBooster)

public:
    using VehicleTopic::VehicleTopic;

    engine::Routine CoroutineDriftOutDelay(int driftLevel);
    engine::Routine CoroutineDriftOutDelayFly(BOOST kind);
    engine::Routine CoroutineFlyBooster(BOOST kind);
    void Stop_CoroutineDriftOutDelay();

    // --- for the car and its other VehicleTopics ---
    void Tune(const tagCarPartsInfo& part);
    // OfferForDrift and OfferForFlight replace an earlier offer.
    void OfferForDrift(int driftLevel);
    void OfferForFlight(BOOST kind);    // FLY or FLYTOROAD
    bool IsOffered() const { return m_OnMomentDriftActionTime >= 0; }
    void Press() { m_OnBoostDriftOut = true; }
    void Stop_CoroutineDriftOutDelayFly();
    void Stop_AllDriftOutDelay();

private:
    // Offers the boost for a limited time. Calls `fire` if the player presses its button.
    engine::Routine Offer(std::function<void()> fire);
    void Close();
};
}    // namespace game
