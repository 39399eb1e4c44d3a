// A drift of the car: how it begins, when it counts, how long it is held, how it ends and what it
// earns.
#pragma once

#include "engine/reflect/Enum.h"
#include "game/vehicle/Boost.h"
#include "game/vehicle/VehicleTopic.h"

namespace game
{
enum class DRIFT_STATE : int32_t
{
    DRIFT_START,    // a computer driver has asked for it
    DRIFT_IN,
    DRIFT_OUT,
    DRIFT_PENALTY,
    NONE
};
DESCRIBE_ENUM(DRIFT_STATE, DRIFT_START, DRIFT_IN, DRIFT_OUT, DRIFT_PENALTY, NONE)

DESCRIBED_ENUM(DRIFT_DIRECTION, NONE, DRIFT_LEFT, DRIFT_RIGHT)

// AfterCancel: the car already slid when the drift was entered.
enum class eCheckDriftBoost
{
    Defualt,
    AfterCancel
};

struct DriftState
{
    DRIFT_STATE m_DriftTransition = DRIFT_STATE::NONE;
    bool m_OnDriftState = false;
    // It has really begun: the slip angle went through the start angle.
    bool m_OnDriftStart = false;
    bool m_CheckDriftStartAngler = false;
    bool m_CheckDriftCancelStart = false;
    DRIFT_DIRECTION m_DriftDirection = DRIFT_DIRECTION::NONE;    // as it is steered now
    DRIFT_DIRECTION m_DriftDirectionOld = DRIFT_DIRECTION::NONE;
    DRIFT_DIRECTION m_DriftDirectionFirst = DRIFT_DIRECTION::NONE;
    int m_DriftDashBoostLevel = -1;    // earned in this drift, -1 none, 0 to 3
    bool m_OnStraightLine = false;
    bool m_bUseControlModeDifficult = false;

    float m_ElapsedDriftStartOFF = 0;       // seconds since its entry, or since the first direction
    float m_ElapsedDriftControlTime = 0;    // since it really began
    float m_ElapsedDriftControFulllTime = 0;    // since its entry
    float m_ElapsedDriftAfterTime = 0;          // since its end

    float m_OnDriftStartAngler = 25;     // degrees
    float m_OnDriftEndAngler = 15;       // degrees
    float m_OnDriftStartSecond = 0;      // the longest wait for a direction
    float m_OnDriftStartSecond2 = 0;     // the longest wait for the real beginning
    float m_DriftTimeBoostLevel0 = 1;    // held so long, a drift earns level 1
    float m_DriftTimeBoostLevel1 = 2;
    float m_DriftTimeBoostLevel2 = 4;
    float c_fLimitDriftMag = 9.259f;                // m/s, least speed for the player's drift
    float m_DriftActionCapableSpeedMPS = 5.555f;    // m/s, least speed for a computer driver's
    float m_fDriftSkidMarkAngleMin = 0;

    Booster m_fDriftBooster[3]{{10, 20, 1}, {20, 30, 2}, {30, 40, 3}};    // of levels 1 to 3
};

class Drift : public VehicleTopic<DriftState>
{
    GROUP(Drift)

public:
    using VehicleTopic::VehicleTopic;

    // --- the local player's drift ---
    void Enter();                   // the drift button was pressed
    void TestResetDriftCancel();    // pressed again: the direction is chosen anew
    void End();                     // pressed twice: the boost is handed out if it is earned

    // --- a computer driver's drift: DriftByComputer.cpp ---
    engine::Routine CoroutineDriftStart(float delay);
    void DriftStart();
    void DriftInAI(bool isLeft);
    void DropStart() { m_DriftTransition = DRIFT_STATE::NONE; }    // before it is entered
    void SwingOut();    // the first half of DriftOut; CoroutineDriftOut is the other
    void DriftOut();
    void FixedUpdateDriftBase_M();
    void FixedUpdateRealisticDrift();
    void DriftSlip();

    // --- whoever drives ---
    void SetOnDriftState(bool isOn) { m_OnDriftState = isOn; }
    void ResetDrift();    // over, without a boost

    bool CheckDriftOut() const;            // no gauge boost runs
    bool CheckDriftCancelBoost() const;    // it was held long enough for a boost
    // It has earned one, and the car has turned back into the road.
    bool CheckDriftReturnBoost(eCheckDriftBoost form) const;

    engine::Routine CoroutineDriftOut(bool isTold);    // whether the car hears how it went
    engine::Routine CoroutineDriftOutDirect(int level);

    // --- for the car and its other topics ---
    void Tune(const tagCarPartsInfo& part);
    void SetDirection(DRIFT_DIRECTION direction) { m_DriftDirection = direction; }
    void RememberDirection() { m_DriftDirectionOld = m_DriftDirection; }
    bool TakeFirstDirection();    // true when the drift has just got it
    void FixedUpdateDriftBase();
    void CheckDriftState();
    void UpdateDriftMufflurEffect();
    void UpdateDriftSlipBase_AI();
    void LeaveStraightLine() { m_OnStraightLine = false; }
    // Of a player elsewhere, as his device tells it.
    void Show(bool isOn, int level, DRIFT_DIRECTION direction, DRIFT_DIRECTION first);
    void Straighten();    // as a boost is fired
    void Forget();        // over, without telling anybody

private:
    void ClearBeginning();
    void CheckBeginning();
    int LevelOfHeldTime() const;    // 0 to 3
    bool RaiseLevel();              // with the time that the drift is held; true if it has risen
    void TellLevel();
    void HandOutBoost();
    void TellBoost(int level);
    void Dash(int level, bool isTold = true);
    bool SteersAgainst() const;
    void LogEnd(const char* reason) const;

    bool m_OnDriftStateOld = false;
};
}    // namespace game
