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

class ComputerDriver : public VehicleTopic
{
    GROUP(ComputerDriver)

public:
    explicit ComputerDriver(YxVehicleRemoteController& controller);

    void UpdateAI();
    void FixedUpdateAI();

    void TakeOver();     // the car is this driver's now: from the grid, or in a running race
    void Leave();        // somebody else drives
    void NextState();    // starts the routine of m_AIState
    void Goal_AI() { m_AIState = StateAI::GOAL; }
    void SetTraits(const DriverTraits& traits);
    void KeepToLine(int line) { m_AIWPointSet = line; }
    void SetOptionAutoSteer(bool isOn) { m_OnOptionAutoSteer = isOn; }
    void SetWPointSet(YxWayPointManager::SET set);
    void FixedUpdateAISteerHelpBase();

    engine::Routine READY_STATE();
    engine::Routine NORMAL_STATE();
    engine::Routine GOAL_STATE();
    engine::Routine DISABLE_STATE();
    engine::Routine CoroutineManageGauge();

    StateAI m_AIState = StateAI::READY;
    YxWayPointManager::SET m_AIWPointCurrentSet = YxWayPointManager::SET::S_0;
    int m_AIWPointSet = 0;
    bool m_IsAIFirstStart = true;
    float m_AICurrentRecord = 0;
    bool m_OnOptionAutoSteer = false;

    float m_AIStartBoosterPercent = 0.5f;
    float m_AIOptimalCoursePercent = 0.25f;
    float m_AIDriftAutoPercent = 1;
    float m_AIUpgradeItemGainPercent = 0.2f;
    float m_AIEvadeObtaclePercent = 0.5f;

    // What the driver may do with the player's car in automatic mode.
    bool m_bUseAutoMode = false;
    bool m_bUseAutoMode_Steer = true;
    bool m_bUseAutoMode_Drift = true;
    bool m_bUseAutoMode_Item = true;
    bool m_bUseAutoMode_ActiveSkill = true;

    glm::vec3 m_AIDriveTargetPos{0};

private:
    enum class DRIFT_AUTO_STATE
    {
        DEACTIVE,
        CAPABLE,
        ON
    };

    void UpdatePathEndPoint();
    glm::vec3 GetForwardPosition(float metres) const;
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
    float m_AIDriveOffsetDefault = 15;        // metres that the driver looks ahead at least
    float m_AutoDriveTargetDistance = 5;      // the same for the player's car in automatic mode
    float m_RotationLockSpeedKPH = 115;       // at this speed it looks 20 m further
    float m_AICanInstantBoostTime = 0.25f;    // seconds between two drifts
    float m_AIDriftActiveSpeedPerDefaultMax = 0.4f;
    float m_DriftAutoCapableInterval = 0.25f;
};
}    // namespace game
