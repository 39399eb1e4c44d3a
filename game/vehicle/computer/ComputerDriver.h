// Drives a car along a line of waypoints: steers toward a point ahead, drifts through corners and
// fires boosts.
#pragma once

#include "engine/reflect/Enum.h"
#include "game/track/YxWayPointManager.h"
#include "game/vehicle/VehicleTopic.h"

namespace game
{
class YxVehicleRemoteController;

DESCRIBED_ENUM(StateAI, READY, NORMAL, DRIFT_IN, DRIFT_COUNT, GOAL, DISABLE)

// A computer driver's traits, read from the driver's row in HbItemDB, if there is one. Chances are
// 0 to 1. In races, only m_AIDriftAutoPercent has an effect.
struct DriverTraits
{
    float m_AIStartBoosterPercent = 0.5f;
    float m_AIOptimalCoursePercent = 0.25f;
    float m_AIDriftAutoPercent = 1;
    float m_AIUpgradeItemGainPercent = 0.2f;
    float m_AIEvadeObtaclePercent = 0.5f;
    int m_AIWPointSet = 0;    // the waypoint line to follow; 0 for no fixed line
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

    // Automatic mode, and what the computer may control in it. Races never switch it on.
    bool m_bUseAutoMode = false;
    bool m_bUseAutoMode_Steer = true;
    bool m_bUseAutoMode_Drift = true;
    bool m_bUseAutoMode_Item = true;
    bool m_bUseAutoMode_ActiveSkill = true;

    glm::vec3 m_AIDriveTargetPos{0};
    float m_AICurrentDriveLineOffset = 40;    // current minimum look-ahead in metres
};

class ComputerDriver : public VehicleTopic<ComputerDriverState>
{
    GROUP(ComputerDriver)

public:
    explicit ComputerDriver(YxVehicleRemoteController& controller);

    void UpdateAI();
    void FixedUpdateAI();

    void StartDriving();
    void StartAI();        // the part of StartDriving that resets the driver
    void StopDriving();    // call this when another driver takes over
    void NextState();      // starts the routine for m_AIState
    // The current state's routine notices the change, ends, and starts the new state's routine.
    void SetNextState(StateAI state) { m_AIState = state; }
    void DisableAI() { m_AIState = StateAI::DISABLE; }
    void Goal_AI() { m_AIState = StateAI::GOAL; }
    void SetTraits(const DriverTraits& traits) { m_Traits = traits; }
    void SetFixedLine(int line) { m_Traits.m_AIWPointSet = line; }
    void SetOptionAutoSteer(bool isOn) { m_OnOptionAutoSteer = isOn; }
    void SetUseAutoMode(bool isOn) { m_bUseAutoMode = isOn; }
    void FixedUpdateAISteerHelpBase();
    void UpdateAIIncreaseGaugeOnDrifting();    // fills the gauge while not drifting; unused
    bool CheckFixedUpdateGoal() const;         // true for rivals that have finished; unused
    // True near the finish in tutorial mode, to let the player win. Unused.
    bool IsGiveupPhaseItem() const;

    // --- waypoint line ---
    void SetWPointSet(YxWayPointManager::SET set);
    void ChangeWaypointSet();          // sometimes picks a waypoint line at random; unused in races
    void SettingAIWayPoint();          // returns to the driver's fixed line, if there is one
    void SetAIWayPointChangeTime();    // blocks ChangeWaypointSet for 5 to 10 s
    // Returns the point `metres` ahead on the waypoint line, or straight ahead if the line has no
    // such point.
    RoadPoint GetForwardPosition(float metres) const;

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
    bool IsDriving() const;    // true if the computer drives the car on this device
    bool CheckUpdateGoal();

    YxVehicleRemoteController& m_Controller;    // the same object as m_Car
    DRIFT_AUTO_STATE m_DriftAutoState = DRIFT_AUTO_STATE::DEACTIVE;
    glm::vec3 m_AimedFrom{0};    // the car's position when the drive target was chosen
    float m_AILastDriftEndTime = 0;
    float m_AIWPointChangeTime = 0;
    int m_AISegmentNumberPREV = 0;

    bool m_IsAITutorialMode = false;
    float m_AIGiveupDistanceOnTutorial = 300;    // metres to the finish
    float m_AIIncreaseGaugeOnDrive = 60;         // seconds until the gauge is full
    float m_CornerLookAheadMetres = 40;
    float m_AIDriveOffsetDefault = 15;      // minimum look-ahead in metres
    float m_AutoDriveTargetDistance = 5;    // minimum look-ahead in automatic mode
    // The speed in km/h at which the look-ahead is 20 m longer than at rest.
    float m_RotationLockSpeedKPH = 115;
    float m_AICanInstantBoostTime = 0.25f;    // minimum seconds between two drifts
    float m_AIDriftActiveSpeedPerDefaultMax = 0.4f;
    float m_DriftAutoCapableInterval = 0.25f;

    // Steering assistance, with separate values for drifting and normal driving.
    float m_SteerHelpForwardDistance = 35;    // metres
    float m_SteerHelpTargetRatioOnDRIFT = 2;
    float m_SteerHelpTargetRatioOnNORMAL = 0.5f;
    float m_SteerHelpSensitiveOnDIRFT = 2;
    float m_SteerHelpSensitiveOnNORMAL = 0.5f;
    float m_ConstSteerHelpLerpRatioOnDRIFT = 2;    // per second
    float m_ConstSteerHelpLerp_DEFAULT = 0.5f;
};
}    // namespace game
