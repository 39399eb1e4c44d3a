// A short window after a drift or a flight in which the moment button gives a boost.
#pragma once

#include "game/vehicle/Boost.h"
#include "game/vehicle/VehicleTopic.h"

#include <functional>

namespace game
{
struct MomentBoosterState
{
    bool m_OnBoostDriftOut = false;          // the button was pressed
    float m_OnMomentDriftActionTime = -1;    // seconds since its window opened, -1 while it is shut
    float m_OnDriftOutTouchDelay = 1.5f;     // how long it stays open
    float m_fFlyBoosterDelay = 0;

    Booster m_FlyBooster{1, 1, 1};          // in the air
    Booster m_FlyToRoadBooster{1, 1, 1};    // on landing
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

    // --- for the car and its other topics ---
    void Tune(const tagCarPartsInfo& part);
    // Each closes a window that is still open.
    void OfferForDrift(int driftLevel);
    void OfferForFlight(BOOST kind);    // FLY or FLYTOROAD
    bool IsOffered() const { return m_OnMomentDriftActionTime >= 0; }
    void Press() { m_OnBoostDriftOut = true; }
    void Stop_CoroutineDriftOutDelayFly();
    void Stop_AllDriftOutDelay();

private:
    // The button, until it is pressed or time is up.
    engine::Routine Offer(std::function<void()> fire);
    void Close();
};
}    // namespace game
