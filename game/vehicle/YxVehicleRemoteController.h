// Who drives a race car: the player here, the computer, or a player elsewhere. Every race car is
// one of these.
#pragma once

#include "game/vehicle/DriverInput.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/computer/ComputerDriver.h"
#include "game/vehicle/items/ComputerItems.h"
#include "game/vehicle/planner/ObstaclePlanner.h"
#include "game/vehicle/remote/RemoteDriver.h"
#include "game/vehicle/remote/YxVehicleSync.h"

namespace game
{
class YxVehicleRemoteController : public YxVehicleBase
{
    COMPONENT(YxVehicleRemoteController, YxVehicleBase)

public:
    // --- its topics, beside those of every car ---
    DriverInput m_Input{*this};
    ComputerDriver m_Computer{*this};
    ComputerItems m_ComputerItems{*this};
    ObstaclePlanner m_Planner{*this};
    RemoteDriver m_Remote{*this};
    YxVehicleSync m_VehicleSync{*this};

    // --- who drives, during a race ---
    void ChangePlayerType(DqPlayerType type);
    void ChangeAutoAI();           // the computer, from where the car stands now
    void ChangeAI();               // the same, leaving the input as it is
    void ChangePlayer();           // a player elsewhere
    void ChangeLocal();            // the player here
    void ReplacePlayer();          // he has left: the computer drives on, unless the car is home
    void CheckAutoDriveState();    // hands the player's car to the computer, if that is in use
    // Before its start: the computer drives the player's car through the whole race.
    void LeaveToComputer() { m_IsLeftToComputer = true; }
    void StartLocal();    // no input until the race starts

    void FixedUpdateSteerHelpBase() override;

    // The server has heard of this lap of the computer driver in that slot. Nobody reports so yet.
    void OnNETReveiveLapTimeAI(int slot, int lap);
    int m_ReveiveLap = 0;    // the last lap that was heard of, or is being reported

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void PhysicsStep(float seconds) override;

private:
    friend class ComputerDriver;
    friend class RemoteDriver;

    bool IsOnlyShown() const;
    void UpdateLocal();
    void FixedUpdateLocal();
    void SlowDownAfterRace();
    void SimulateHere(bool isHere);

    bool m_HasStarted = false;
    bool m_IsDrivenHere = false;    // the player's own car; chosen once, at the start
    bool m_IsLeftToComputer = false;
    float m_GameEndTimer = 0;    // 0 to 1 while the car rolls out after the race
};
}    // namespace game
