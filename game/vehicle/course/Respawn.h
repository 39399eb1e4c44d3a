// Puts a car back on the road: freezes it for a moment, moves it to the reset point of its track
// segment, then makes it blink and pass through other cars for a while.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct RespawnState
{
    float m_ResetBlinkTime = 2;
};

class Respawn : public VehicleTopic<RespawnState>
{
    GROUP(Respawn)

public:
    using VehicleTopic::VehicleTopic;

    // Resets the car, unless it has finished, is stopped or is in a scripted flight. While
    // EffectFlags::is_item_hit is true, resets it in any case.
    void ForceReset();
    engine::Routine CoroutineReset(bool inReverse);
    // Makes the car blink. The car is visible afterwards, unless a dragon rush hides it.
    engine::Routine CoroutineHideShowVehicle();
    void PlayVehicleHideShow();    // makes the car blink and pass through other cars
    void CancelResetFlicker();
    void StartRemoteReset();
    void EndRemoteReset();
    engine::Routine RemoteReset();
    void StartTimeBombReset(float delay);
    // Makes the car blink in place, then puts it back on the road.
    engine::Routine TimeBombReset(float delay);

    // --- for the car and its other VehicleTopics ---
    // Like ForceReset, but also for cars that have finished or are in a scripted flight.
    void Restart();
    void ResetVehicle();    // clears the driving state

private:
    void PlaceOnRoad();
    void Hide();
    engine::Routine Blink(float seconds);

    bool m_IsFrozen = false;    // true while a reset keeps the car in place
};
}    // namespace game
