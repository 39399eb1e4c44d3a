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

private:
    DriverInput m_Buttons{*this};
    ComputerDriver m_ComputerDriver{*this};
    ComputerItems m_ComputerItems{*this};
    ObstaclePlanner m_Planner{*this};
    RemoteDriver m_Remote{*this};

public:
    YxVehicleSync m_VehicleSync{*this};

    // Their state, to be read.
    const DriverInput& m_Input = m_Buttons;
    const ComputerDriver& m_Computer = m_ComputerDriver;

    // --- who drives, during a race ---
    void ChangePlayerType(DqPlayerType type);
    void ChangeAutoAI();    // the computer, from where the car stands now
    void ChangeAI();        // the same, leaving the input as it is
    void ChangePlayer();    // a player elsewhere
    void ChangeLocal();     // the player here
    void SetUseAutoMode(bool isOn) { m_ComputerDriver.SetUseAutoMode(isOn); }
    void CheckAutoDriveState();    // hands the player's car to the computer, if that is in use
    // Before its start: the computer drives the player's car through the whole race.
    void LeaveToComputer() { m_IsLeftToComputer = true; }
    void StartLocal();    // no input until the race starts
    void StartAI() { m_ComputerDriver.StartAI(); }

    void FixedUpdateSteerHelpBase() override;

    // --- the player's buttons ---
    void OnLeftPress(bool isPressed) { m_Buttons.OnLeftPress(isPressed); }
    void OnRightPress(bool isPressed) { m_Buttons.OnRightPress(isPressed); }
    void OnDriftRightPress(bool isPressed) { m_Buttons.OnDriftRightPress(isPressed); }
    void OnDriftBooster(bool isPressed) { m_Buttons.OnDriftBooster(isPressed); }
    void OnBoosterPress(bool isPressed) { m_Buttons.OnBoosterPress(isPressed); }
    void OnStartBoosterPress(bool isPressed) { m_Buttons.OnStartBoosterPress(isPressed); }
    void OnUseRaceItem_1() { UseRaceItem(0); }
    void OnUseRaceItem_2() { UseRaceItem(1); }
    void UseRaceItem(int slot) { m_Topics.m_Slots.UseRaceItem(slot); }
    void OnUseActiveSkill(bool isPressed) { ExecuteActiveSkill(isPressed, false); }
    void OnPause(bool isPause) { m_Buttons.OnPause(isPause); }
    void OnBoosterDragOver() { OnBoosterPress(true); }
    void OnDragOverDriftBooster() { OnDriftBooster(true); }
    void OnDriftBoosterON() { OnDriftBooster(true); }
    void OnDriftBoosterOFF() { OnDriftBooster(false); }
    void OnStartBoosterPressON() { OnStartBoosterPress(true); }
    void OnStartBoosterPressOFF() { OnStartBoosterPress(false); }

    // --- a developer's keys and checks, for each frame ---
    void UpdateInput() { m_Buttons.UpdateInput(); }
    void UpdateDriftInput() { m_Buttons.UpdateDriftInput(); }
    void UpdateCheckStuck(bool onAccel) { m_Buttons.UpdateCheckStuck(onAccel); }

    // --- the computer driver ---
    void SetDriverTraits(const DriverTraits& traits) { m_ComputerDriver.SetTraits(traits); }
    void SetWPointSet(YxWayPointManager::SET set) { m_ComputerDriver.SetWPointSet(set); }
    void SetOptionAutoSteer(bool isOn) { m_ComputerDriver.SetOptionAutoSteer(isOn); }
    void ChangeWaypointSet() { m_ComputerDriver.ChangeWaypointSet(); }
    void DisableAI() { m_ComputerDriver.DisableAI(); }
    void Goal_AI() { m_ComputerDriver.Goal_AI(); }
    void OnCharSkill_AI() { Restart(&ComputerItems::CoroutineUseActiveSkill); }
    // The server has heard of this lap of the computer driver in that slot. Nobody reports so yet.
    void OnNETReveiveLapTimeAI(int slot, int lap);
    int m_ReveiveLap = 0;    // the last lap that was heard of, or is being reported
    ObstaclePlanner& Planner() { return m_Planner; }
    const std::vector<HbObstacle>& GetObstacleList() const { return m_Planner.GetObstacleList(); }

    // --- a player elsewhere ---
    void Goal_Remote() { m_Remote.Goal_Remote(); }
    void ReplacePlayer();    // he has left: the computer drives on, unless the car is home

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
