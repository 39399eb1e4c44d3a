// Putting a car back on the road: frozen for a moment, placed in its segment, blinking while it
// passes through others.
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

    void ForceReset();    // refused for a car that has finished, is held or carried, but for an
                          // item's hit
    engine::Routine CoroutineReset(bool inReverse);
    engine::Routine CoroutineHideShowVehicle();    // blinks; ends hidden only in a rush
    void PlayVehicleHideShow();                    // blinks and passes through others
    void CancelResetFlicker();
    void StartRemoteReset();
    void EndRemoteReset();
    engine::Routine RemoteReset();
    void StartTimeBombReset(float delay);
    engine::Routine TimeBombReset(float delay);    // blinks where it stands, then is put back

    // --- for the car and its other topics ---
    void Restart();         // ForceReset without asking
    void ResetVehicle();    // clears the state of driving

private:
    void PlaceOnRoad();
    void Hide();
    engine::Routine Blink(float seconds);

    bool m_IsFrozen = false;    // for the first moment of a reset
};
}    // namespace game
