// A race car that can be driven by the local player, by the computer or by a player on another
// device. Every race car is one of these.
#pragma once

#include "game/vehicle/DriverInput.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/computer/ComputerDriver.h"
#include "game/vehicle/items/ComputerItemUse.h"
#include "game/vehicle/planner/ObstaclePlanner.h"
#include "game/vehicle/remote/RemoteDriver.h"
#include "game/vehicle/remote/YxVehicleSync.h"

namespace game
{
class YxVehicleRemoteController : public YxVehicleBase
{
    COMPONENT(YxVehicleRemoteController, YxVehicleBase)

public:
    // --- topics, in addition to those of every car ---
    DriverInput m_Input{*this};
    ComputerDriver m_Computer{*this};
    ComputerItemUse m_ComputerItemUse{*this};
    ObstaclePlanner m_Planner{*this};
    RemoteDriver m_RemoteDriver{*this};
    YxVehicleSync m_VehicleSync{*this};

    // --- changing the driver during a race ---
    void ChangePlayerType(DqPlayerType type);
    void ChangeAutoAI();    // the computer takes over
    void ChangeAI();        // like ChangeAutoAI, but keeps the input state and the fixed line
    void ChangePlayer();    // another device's player takes over
    void ChangeLocal();     // this device's player takes over
    // The player has left: the computer takes over, unless the car has finished.
    void ReplacePlayer();
    // In automatic mode, gives the local car to the computer. Unused in races.
    void CheckAutoDriveState();
    // Makes the computer drive the player's car through the whole race. Call it before the car
    // starts.
    void DriveByComputer() { m_IsComputerDriven = true; }
    void StartLocal();    // disables input until the race starts

    void FixedUpdateSteerHelpBase() override;

    // Handles the server's confirmation of a lap that the computer driver in `slot` has completed.
    // Unused in races.
    void OnNETReveiveLapTimeAI(int slot, int lap);
    // The lap that the server confirmed, or the next one if the car's own count is higher.
    int m_ReveiveLap = 0;

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void PhysicsStep(float seconds) override;

private:
    friend class ComputerDriver;
    friend class RemoteDriver;

    bool IsRemoteOrGhost() const;
    void UpdateLocal();
    void FixedUpdateLocal();
    void SlowDownAfterRace();
    void SetSimulatedHere(bool isSimulatedHere);

    bool m_HasStarted = false;
    bool m_IsDrivenByPlayer = false;    // the player drives this car; decided once, on start
    bool m_IsComputerDriven = false;
    float m_GameEndTimer = 0;    // 0 to 1 while the car coasts after the race
};
}    // namespace game
