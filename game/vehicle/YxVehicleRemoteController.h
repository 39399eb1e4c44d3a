// Who drives a race car: the player here, the computer, or a player elsewhere. Every race car is
// one of these.
#pragma once

#include "game/vehicle/DriverInput.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/computer/ComputerDriver.h"

namespace game
{
class YxVehicleRemoteController : public YxVehicleBase
{
    COMPONENT(YxVehicleRemoteController, YxVehicleBase)

public:
    // --- who drives, during a race ---
    void ChangePlayerType(DqPlayerType type);
    void ChangeAutoAI();    // the computer, from where the car stands now
    void ChangeAI();        // the same, leaving the input as it is
    void ChangePlayer();    // a player elsewhere
    void ChangeLocal();     // the player here
    void CheckAutoDriveState();

    void OnPause(bool isPause) { m_Input.OnPause(isPause); }
    void ForceReset() { m_Respawn.ForceReset(); }

    DriverInput m_Input{*this};
    ComputerDriver m_Computer{*this};

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void PhysicsStep(float seconds) override;

    void ReleaseButtons() override { m_Input.Release(); }

private:
    friend class ComputerDriver;

    void UpdateLocal();
    void FixedUpdateLocal();
    void SlowDownAfterRace();

    bool m_HasStarted = false;
    bool m_IsDrivenHere = false;    // the player's own car; chosen once, at the start
    float m_GameEndTimer = 0;       // 0 to 1 while the car rolls out after the race
};
}    // namespace game
