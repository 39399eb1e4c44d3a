// Drives a car along a line of waypoints: steers toward a point ahead, drifts through corners,
// fires its boosts.
#pragma once

#include "engine/reflect/Enum.h"
#include "game/track/YxWayPointManager.h"
#include "game/vehicle/VehicleTopic.h"

namespace game
{
class YxVehicleRemoteController;

DESCRIBED_ENUM(StateAI, READY, NORMAL, DRIFT_IN, DRIFT_COUNT, GOAL, DISABLE)

// From the driver's row of the item database. Chances are 0 to 1.
struct DriverTraits
{
    float m_AIStartBoosterPercent = 0.5f;
    float m_AIOptimalCoursePercent = 0.25f;
    float m_AIDriftAutoPercent = 1;
    float m_AIUpgradeItemGainPercent = 0.2f;
    float m_AIEvadeObtaclePercent = 0.5f;
    int m_AIWPointSet = 0;    // the line that it keeps to; 0 for none
};

struct ComputerDriverState
{
    StateAI m_AIState = StateAI::READY;
    YxWayPointManager::SET m_AIWPointCurrentSet = YxWayPointManager::SET::S_0;
    bool m_IsAIFirstStart = true;
    float m_AICurrentRecord = 0;
    bool m_OnOptionAutoSteer = false;
    bool m_UseHorn = false;

    DriverTraits m_Traits;

    // What the driver may do with the player's car in automatic mode.
    bool m_bUseAutoMode = false;
    bool m_bUseAutoMode_Steer = true;
    bool m_bUseAutoMode_Drift = true;
    bool m_bUseAutoMode_Item = true;
    bool m_bUseAutoMode_ActiveSkill = true;

    glm::vec3 m_AIDriveTargetPos{0};
    float m_AICurrentDriveLineOffset = 40;    // metres that it looked ahead at least, last time
};

class ComputerDriver : public VehicleTopic<ComputerDriverState>
{
    GROUP(ComputerDriver)

public:
    explicit ComputerDriver(YxVehicleRemoteController& controller);

    void UpdateAI();
    void FixedUpdateAI();

    void TakeOver();     // the car is this driver's now: from the grid, or in a running race
    void StartAI();      // its part of that: begins anew
    void Leave();        // somebody else drives
    void NextState();    // starts the routine of m_AIState
    void SetNextState(StateAI state) { m_AIState = state; }    // the running routine hands over
    void DisableAI() { m_AIState = StateAI::DISABLE; }
    void Goal_AI() { m_AIState = StateAI::GOAL; }
    void SetTraits(const DriverTraits& traits) { m_Traits = traits; }
    void KeepToLine(int line) { m_Traits.m_AIWPointSet = line; }
    void SetOptionAutoSteer(bool isOn) { m_OnOptionAutoSteer = isOn; }
    void SetUseAutoMode(bool isOn) { m_bUseAutoMode = isOn; }
    void FixedUpdateAISteerHelpBase();
    void UpdateAIIncreaseGaugeOnDrifting();    // fills the gauge by plain driving
    bool CheckFixedUpdateGoal() const;         // a rival has finished
    bool IsGiveupPhaseItem() const;            // in the tutorial it lets the player win

    // --- its line ---
    void SetWPointSet(YxWayPointManager::SET set);
    void ChangeWaypointSet();    // now and then another one, by chance; a race doesn't call it
    void SettingAIWayPoint();    // back to the one that it keeps to, if there is one
    void SetAIWayPointChangeTime();                      // no change for 5 to 10 s
    RoadPoint GetForwardPosition(float metres) const;    // straight ahead for a car off the road

    engine::Routine READY_STATE();
    engine::Routine NORMAL_STATE();
    engine::Routine GOAL_STATE();
    engine::Routine DISABLE_STATE();
    engine::Routine CoroutineManageGauge();
    engine::Routine CoroutinePlayHorn(float seconds);

private:
    enum class DRIFT_AUTO_STATE
    {
        DEACTIVE,
        CAPABLE,
        ON
    };

    void UpdateItems();
    void UpdatePathEndPoint();
    void UpdatePathToSteer();
    void FixedUpdateSteeringBase_AI_NEW();
    void UpdateDriftAutoState();
    bool IsCornerAhead() const;
    void OnDriftAutoState_CAPABLE();
    void OnDriftAutoState_DEACTIVE();
    bool IsAtWheel() const;    // the car is computer-driven, and simulated here
    bool CheckUpdateGoal();

    YxVehicleRemoteController& m_Controller;    // m_Car, as what it is
    DRIFT_AUTO_STATE m_DriftAutoState = DRIFT_AUTO_STATE::DEACTIVE;
    float m_AILastDriftEndTime = 0;
    float m_AIWPointChangeTime = 0;
    int m_AISegmentNumberPREV = 0;

    bool m_IsAITutorialMode = false;
    float m_AIGiveupDistanceOnTutorial = 300;    // metres to the goal
    float m_AIIncreaseGaugeOnDrive = 60;         // seconds for a full gauge
    float m_SightOfCorner = 40;                  // metres
    float m_AIDriveOffsetDefault = 15;           // metres that the driver looks ahead at least
    float m_AutoDriveTargetDistance = 5;         // the same for the player's car in automatic mode
    float m_RotationLockSpeedKPH = 115;          // at this speed it looks 20 m further
    float m_AICanInstantBoostTime = 0.25f;       // seconds between two drifts
    float m_AIDriftActiveSpeedPerDefaultMax = 0.4f;
    float m_DriftAutoCapableInterval = 0.25f;

    // Its steer help, in a drift and otherwise.
    float m_SteerHelpForwardDistance = 35;    // metres
    float m_SteerHelpTargetRatioOnDRIFT = 2;
    float m_SteerHelpTargetRatioOnNORMAL = 0.5f;
    float m_SteerHelpSensitiveOnDIRFT = 2;
    float m_SteerHelpSensitiveOnNORMAL = 0.5f;
    float m_ConstSteerHelpLerpRatioOnDRIFT = 2;    // a second
    float m_ConstSteerHelpLerp_DEFAULT = 0.5f;
};
}    // namespace game
