// A car's drift: how it begins and ends, how long it lasts, and which boost it earns.
#pragma once

#include "engine/reflect/Enum.h"
#include "game/vehicle/Boost.h"
#include "game/vehicle/VehicleTopic.h"

namespace game
{
enum class DRIFT_STATE : int32_t
{
    DRIFT_START,    // requested by a computer driver
    DRIFT_IN,
    DRIFT_OUT,
    DRIFT_PENALTY,
    NONE
};
DESCRIBE_ENUM(DRIFT_STATE, DRIFT_START, DRIFT_IN, DRIFT_OUT, DRIFT_PENALTY, NONE)

DESCRIBED_ENUM(DRIFT_DIRECTION, NONE, DRIFT_LEFT, DRIFT_RIGHT)

// AfterCancel: the car was already sliding when the drift began.
enum class eCheckDriftBoost
{
    Defualt,
    AfterCancel
};

struct DriftState
{
    DRIFT_STATE m_DriftTransition = DRIFT_STATE::NONE;
    bool m_OnDriftState = false;
    // True once the slip angle has reached m_OnDriftStartAngler.
    bool m_OnDriftStart = false;
    bool m_CheckDriftStartAngler = false;
    bool m_CheckDriftCancelStart = false;
    DRIFT_DIRECTION m_DriftDirection = DRIFT_DIRECTION::NONE;    // current steering direction
    DRIFT_DIRECTION m_DriftDirectionOld = DRIFT_DIRECTION::NONE;
    DRIFT_DIRECTION m_DriftDirectionFirst = DRIFT_DIRECTION::NONE;
    int m_DriftDashBoostLevel = -1;    // boost level earned in this drift; 0 or -1 for none
    bool m_OnStraightLine = false;
    bool m_bUseControlModeDifficult = false;

    // Seconds since the drift began. Restarts when the first direction is chosen.
    float m_ElapsedDriftStartOFF = 0;
    // Seconds since m_OnDriftStart became true or, for a computer driver, since the drift began.
    float m_ElapsedDriftControlTime = 0;
    float m_ElapsedDriftControFulllTime = 0;    // seconds since the drift began
    // Seconds since a computer driver's last drift ended.
    float m_ElapsedDriftAfterTime = 0;

    float m_OnDriftStartAngler = 25;    // slip angle in degrees
    float m_OnDriftEndAngler = 15;      // slip angle in degrees
    float m_OnDriftStartSecond = 0;     // maximum seconds to wait for the player to steer
    // Maximum seconds until m_OnDriftStart once the player steers.
    float m_OnDriftStartSecond2 = 0;
    float m_DriftTimeBoostLevel0 = 1;    // seconds that a drift must last to earn level 1
    float m_DriftTimeBoostLevel1 = 2;
    float m_DriftTimeBoostLevel2 = 4;
    float c_fLimitDriftMag = 9.259f;    // m/s, minimum speed for the player's drift
    // Minimum speed for a computer driver's drift, in m/s.
    float m_DriftActionCapableSpeedMPS = 5.555f;
    float m_fDriftSkidMarkAngleMin = 0;

    Booster m_fDriftBooster[3]{{10, 20, 1}, {20, 30, 2}, {30, 40, 3}};    // for levels 1 to 3
};

class Drift : public VehicleTopic<DriftState>
{
    GROUP(Drift)

public:
    using VehicleTopic::VehicleTopic;

    // --- the local player's drift ---
    void Enter();    // called when the drift button is pressed
    // Restarts the drift without a direction when the drift button is pressed again, so that the
    // player can choose a new direction.
    void TestResetDriftCancel();
    void End();    // ends the drift, and gives or offers the boost that it earned

    // --- a computer driver's drift: DriftByComputer.cpp ---
    engine::Routine CoroutineDriftStart(float delay);
    void DriftStart();
    void DriftInAI(bool isLeft);
    void CancelStart() { m_DriftTransition = DRIFT_STATE::NONE; }    // cancels a requested drift
    void SwingOut();    // the first step of DriftOut: turns the body back
    void DriftOut();
    void FixedUpdateDriftBase_M();
    void FixedUpdateRealisticDrift();
    void DriftSlip();

    // --- for all drivers ---
    void SetOnDriftState(bool isOn) { m_OnDriftState = isOn; }
    void ResetDrift();    // ends the drift without a boost

    bool CheckDriftOut() const;            // true if no gauge boost is active
    bool CheckDriftCancelBoost() const;    // true if the drift lasted long enough for a boost
    // True if the drift has earned a boost and the car has straightened out.
    bool CheckDriftReturnBoost(eCheckDriftBoost kind) const;

    // Ends the drift with the boost that it earned. Sends DRIFT_EXCELLENT or DRIFT_EXCELLENT_FAIL
    // if `isReported`.
    engine::Routine CoroutineDriftOut(bool isReported);
    engine::Routine CoroutineDriftOutDirect(int level);

    // --- for the car and its other VehicleTopics ---
    void Tune(const tagCarPartsInfo& part);
    void SetDirection(DRIFT_DIRECTION direction) { m_DriftDirection = direction; }
    void RememberDirection() { m_DriftDirectionOld = m_DriftDirection; }
    bool TakeFirstDirection();    // true if this call set the first direction
    void FixedUpdateDriftBase();
    void CheckDriftState();
    void UpdateDriftMufflurEffect();
    void UpdateDriftSlipBase_AI();
    void LeaveStraightLine() { m_OnStraightLine = false; }
    // Sets the drift state of a remote player's car to the received values.
    void ApplyRemoteDrift(bool isOn, int level, DRIFT_DIRECTION direction, DRIFT_DIRECTION first);
    void Straighten();     // centres the steering, and sets m_ElapsedDriftControlTime to 0
    void EndSilently();    // ends the drift without notifying anyone

private:
    void ResetDriftStart();
    void CheckDriftStart();
    int LevelOfDuration() const;    // 0 to 3
    bool RaiseLevel();              // updates the level from the drift's duration; true if it rose
    void NotifyLevel();
    void GrantBoost();
    void NotifyBoost(int level);
    void StartDriftBoost(int level, bool isReported = true);
    bool IsCountersteering() const;
    void LogEnd(const char* reason) const;

    bool m_OnDriftStateOld = false;
};
}    // namespace game
