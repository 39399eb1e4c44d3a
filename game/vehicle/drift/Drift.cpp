/*
 * Runs a car's drift from entry to the boost it earns. Enter sets the transition to DRIFT_IN, and
 * FixedUpdateDriftBase then waits for a real slide, times it and ends the drift when the car
 * straightens or no slide comes. The slide time sets the boost level, which GrantBoost turns into
 * a boost or an offer. Boosts must be granted before ResetDrift, because it clears the level and
 * flags they are read from. CheckDriftState passes changes of m_OnDriftState on to wheels, grip
 * and camera.
 */
#include "game/vehicle/drift/Drift.h"

#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/data/tables/tagCarPartsInfo.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/PartsFunc.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(Drift, m_DriftTransition, m_OnDriftState, m_OnStraightLine, c_fLimitDriftMag,
         m_DriftActionCapableSpeedMPS, m_bUseControlModeDifficult, CoroutineDriftStart,
         CoroutineDriftOut, CoroutineDriftOutDirect)

void Drift::Tune(const tagCarPartsInfo& part)
{
    m_OnDriftStartAngler = StatValue("드리프트 시작a", 25);
    m_OnDriftStartSecond = StatValue("드리프트 시작1s", 1);
    m_OnDriftStartSecond2 = StatValue("드리프트 시작2s", 1);
    m_OnDriftEndAngler = StatValue("드리프트 끝a", 15);
    m_fDriftSkidMarkAngleMin = StatValue("드리프트 스키드마크 최소a");
    m_DriftTimeBoostLevel0 = part.f_drft_1tear_start;
    m_DriftTimeBoostLevel1 = part.f_drft_2tear_start;
    m_DriftTimeBoostLevel2 = part.f_drft_3tear_start;

    // A higher acceleration stat makes drift boosts accelerate more and last longer.
    const auto tuned = [this](Booster partBooster, eEquipEffect equipment, Booster boosterPerPoint)
    {
        return partBooster + m_Car.m_EquipItem.GetBoosterEffects(equipment) +
               boosterPerPoint * m_Car.m_Performance->m_fStatAccel;
    };
    // The first per-point value is 0, so the acceleration stat adds to acceleration and duration
    // but not to speed. The same holds for the other two levels.
    m_fDriftBooster[0] = tuned(
        {part.f_drft_dash_1tear_speed, part.f_drft_dash_1tear_accel, part.f_drft_dash_1tear_time},
        eEquipEffect::LV1_BOOSTER_MAXSPEED,
        {0, part.f_drft_dash_1tear_add_accel, part.f_drft_dash_1tear_add_time});
    m_fDriftBooster[1] = tuned(
        {part.f_drft_dash_2tear_speed, part.f_drft_dash_2tear_accel, part.f_drft_dash_2tear_time},
        eEquipEffect::LV2_BOOSTER_MAXSPEED,
        {0, part.f_drft_dash_2tear_add_accel, part.f_drft_dash_2tear_add_time});
    m_fDriftBooster[2] = tuned(
        {part.f_drft_dash_3tear_speed, part.f_drft_dash_3tear_accel, part.f_drft_dash_3tear_time},
        eEquipEffect::LV3_BOOSTER_MAXSPEED,
        {0, part.f_drft_dash_3tear_add_accel, part.f_drft_dash_3tear_add_time});
}

// --- start ---

void Drift::Enter()
{
    // A drift can start only when none is running and the car is faster than c_fLimitDriftMag.
    if (m_DriftTransition != DRIFT_STATE::NONE ||
        m_Car.m_Motion->m_fVelocityMag <= c_fLimitDriftMag)
        return;
    m_Car.Notify(YxVehicleEvent::Type::DRIFT_ON);
    m_Car.m_MomentBooster.Stop_AllDriftOutDelay();
    m_OnDriftState = true;
    m_Car.m_DriftSwing.BeginDrift();
    m_DriftTransition = DRIFT_STATE::DRIFT_IN;
    m_Car.m_Drive.RestartDriftTurn();
}

// Returns a drift to its first moment without ending it: the transition stays DRIFT_IN, no event
// is sent and no boost is given. The boost level and the slide time are left as they are.
void Drift::TestResetDriftCancel()
{
    m_OnDriftState = true;
    m_Car.m_Drive.RestartDriftTurn();
    m_DriftTransition = DRIFT_STATE::DRIFT_IN;
    m_DriftDirection = DRIFT_DIRECTION::NONE;
    m_DriftDirectionFirst = DRIFT_DIRECTION::NONE;
    ResetDriftStart();
    m_ElapsedDriftControFulllTime = 0;
    m_ElapsedDriftStartOFF = 0;
    m_Car.m_DriftSwing.CancelSwing();
    m_OnStraightLine = false;
}

// Returns true once per drift, on the call that first finds a direction. It also restarts
// m_ElapsedDriftStartOFF, so the second waiting limit in FixedUpdateDriftBase counts from here.
bool Drift::TakeFirstDirection()
{
    if (!m_OnDriftState)
        m_DriftDirectionFirst = DRIFT_DIRECTION::NONE;
    if (!m_OnDriftState || m_DriftDirectionFirst != DRIFT_DIRECTION::NONE ||
        m_DriftDirection == DRIFT_DIRECTION::NONE)
        return false;
    m_ElapsedDriftStartOFF = 0;
    m_DriftDirectionFirst = m_DriftDirection;
    return true;
}

// Clears only the slide detection. The timers are left to the callers, which reset different sets
// of them.
void Drift::ResetDriftStart()
{
    m_OnDriftStart = false;
    m_CheckDriftStartAngler = false;
    m_CheckDriftCancelStart = false;
    m_Car.m_Drive.ForgetDriftSpeed();
}

void Drift::ApplyRemoteDrift(bool isOn, int level, DRIFT_DIRECTION direction, DRIFT_DIRECTION first)
{
    m_OnDriftState = isOn;
    m_DriftDashBoostLevel = level;
    m_DriftDirection = direction;
    m_DriftDirectionFirst = first;
}

// --- each step ---

void Drift::FixedUpdateDriftBase()
{
    // A dragon rush pauses the drift: no timer advances and no check can end it.
    if (m_Car.m_Effects.m_OnItemEffectDragonRush)
        return;
    const float step = m_Car.m_Motion->m_FixedDelta;
    if (m_DriftTransition == DRIFT_STATE::NONE)
    {
        // Outside a drift the flag is forced to false every step, so m_DriftTransition has the
        // last word over it.
        m_OnDriftState = false;
        m_ElapsedDriftAfterTime += step;
        m_ElapsedDriftControlTime = 0;
        m_ElapsedDriftControFulllTime = 0;
    }
    else if (m_DriftTransition > DRIFT_STATE::DRIFT_IN)
        YxLog::Err("오류! 예외 종류");
    if (m_DriftTransition != DRIFT_STATE::DRIFT_IN)
        return;

    m_OnDriftState = true;
    const bool hasDirection = m_DriftDirectionFirst != DRIFT_DIRECTION::NONE;
    // Before a direction is known, the drift ends after m_OnDriftStartSecond, even if the car
    // slides. Once there is a direction, m_OnDriftStartSecond2 applies, and only until the slide
    // starts. With both at 1 s, a driver who steers at 0.8 s has until about 1.8 s to get the car
    // sliding.
    const float maxWait = hasDirection ? m_OnDriftStartSecond2 : m_OnDriftStartSecond;
    if (m_ElapsedDriftStartOFF > maxWait && !(hasDirection && m_OnDriftStart))
    {
        LogEnd(hasDirection ? "m_OnDriftStartSecond2" : "m_OnDriftStartSecond");
        ResetDrift();
        return;
    }
    if (CheckDriftReturnBoost(m_CheckDriftCancelStart ? eCheckDriftBoost::AfterCancel
                                                      : eCheckDriftBoost::Defualt))
    {
        GrantBoost();
        LogEnd(m_CheckDriftCancelStart ? "eCheckDriftBoost.AfterCancel"
                                       : "eCheckDriftBoost.Defualt");
        ResetDrift();
    }
    CheckDriftStart();
    // Only sliding time counts towards the boost level. The two timers below also run while the
    // drift still waits for its slide.
    if (m_OnDriftStart)
        m_ElapsedDriftControlTime += step;
    m_ElapsedDriftControFulllTime += step;
    m_ElapsedDriftStartOFF += step;
}

// Sets m_OnDriftStart when the slip angle reaches the start angle, or immediately if the car was
// already sliding at a larger angle.
void Drift::CheckDriftStart()
{
    const float slip = m_Car.m_Motion->m_fVelocityAngle;
    if (!m_CheckDriftStartAngler)
    {
        // With a start angle of 25, a car that enters at 10 is marked as below the angle and
        // starts to slide on reaching 25. One that enters at 30 is over 27 and starts at once. At
        // 26 neither applies, so the drift waits until the angle leaves that gap.
        if (slip > m_OnDriftStartAngler + 2 && m_Car.m_Motion->m_fVelocityRightDotRound != 0)
            m_CheckDriftCancelStart = true;
        if (slip < m_OnDriftStartAngler)
            m_CheckDriftStartAngler = true;
    }
    if (m_CheckDriftCancelStart || (m_CheckDriftStartAngler && slip >= m_OnDriftStartAngler))
        m_OnDriftStart = true;
}

bool Drift::CheckDriftReturnBoost(eCheckDriftBoost kind) const
{
    // The boost comes by itself when the car has straightened below the end angle, has slid long
    // enough for level 1 and has drifted for over 0.5 s. The default kind also needs the slip to
    // have been below the start angle at some point.
    return m_Car.m_Motion->m_fVelocityAngle < m_OnDriftEndAngler && CheckDriftCancelBoost() &&
           m_ElapsedDriftControFulllTime > 0.5f &&
           (kind == eCheckDriftBoost::AfterCancel || m_CheckDriftStartAngler);
}

bool Drift::CheckDriftOut() const
{
    return !m_Car.m_Boosts.CheckBooster(BOOST::GAUGE);
}

bool Drift::CheckDriftCancelBoost() const
{
    // Passing the first threshold means LevelOfDuration returns at least 1, so a boost granted on
    // this check has a level to use.
    return m_OnDriftStart && m_ElapsedDriftControlTime > m_DriftTimeBoostLevel0;
}

int Drift::LevelOfDuration() const
{
    // A time equal to a threshold belongs to the higher level. With thresholds of 1, 2 and 3 s,
    // 0.9 s gives 0, 1 s gives 1, 2.5 s gives 2 and 3 s gives 3.
    return m_ElapsedDriftControlTime < m_DriftTimeBoostLevel0   ? 0
           : m_ElapsedDriftControlTime < m_DriftTimeBoostLevel1 ? 1
           : m_ElapsedDriftControlTime < m_DriftTimeBoostLevel2 ? 2
                                                                : 3;
}

void Drift::UpdateDriftMufflurEffect()
{
    if (!RaiseLevel())
        return;
    if (m_DriftDashBoostLevel == 1)
        m_Car.Notify(YxVehicleEvent::Type::DRIFT_SPEED_UP);
    NotifyLevel();
}

// Raises the level like UpdateDriftMufflurEffect, but without sending DRIFT_SPEED_UP.
void Drift::UpdateDriftSlipBase_AI()
{
    if (RaiseLevel())
        NotifyLevel();
}

bool Drift::RaiseLevel()
{
    // Before the slide has lasted any time, the level stays at -1. The first rise, from -1 to 0,
    // therefore marks the start of the slide and is announced too.
    if (!m_OnDriftState || !m_OnDriftStart || m_ElapsedDriftControlTime <= 0)
        return false;
    const int before = std::exchange(m_DriftDashBoostLevel, LevelOfDuration());
    return m_DriftDashBoostLevel > before;
}

void Drift::NotifyLevel()
{
    // This needs the event types from DRIFT_ON0 on to be consecutive, one for each level from 0 to
    // 3. RaiseLevel has just set the level, so it is not -1 here.
    m_Car.Notify(static_cast<YxVehicleEvent::Type>(int(YxVehicleEvent::Type::DRIFT_ON0) +
                                                   m_DriftDashBoostLevel));
}

void Drift::CheckDriftState()
{
    // Several methods set m_OnDriftState directly. Comparing it with the last seen value here
    // makes the side effects run once per change, whoever made it.
    if (m_OnDriftState == m_OnDriftStateOld)
        return;
    m_OnDriftStateOld = m_OnDriftState;
    m_Car.m_Chassis.RestartWheelChange();
    m_Car.m_Grip.UpdateStiffness();
    if (!m_Car.IsVehicleLocal())
        return;
    if (m_OnDriftState)
        YxGameGlobals::Camera().SetVehicleState(eVehicleState::DRIFT);
    else
        YxGameGlobals::Camera().ReleaseVehicleState(eVehicleState::DRIFT);
}

// --- end ---

void Drift::End()
{
    if (!m_OnDriftState && m_DriftTransition != DRIFT_STATE::DRIFT_IN)
        return;
    m_Car.m_Grip.StartForceAccelThanDriftEnd();
    // Ending a drift by hand needs only enough sliding time. The end angle and the 0.5 s minimum
    // of CheckDriftReturnBoost do not apply.
    if (CheckDriftCancelBoost())
    {
        LogEnd(m_CheckDriftCancelStart ? "OnDriftRightPress.AfterCancel"
                                       : "OnDriftRightPress.Defualt");
        GrantBoost();
    }
    LogEnd("OnDriftRightPress else");
    ResetDrift();
}

// Gives the boost at once or offers it on a button, depending on the player's settings.
void Drift::GrantBoost()
{
    // Between two frames, the drift may have reached a level that no frame has noticed yet.
    UpdateDriftMufflurEffect();
    // The manual path hands over the level as a value, because the caller resets
    // m_DriftDashBoostLevel right afterwards.
    if (m_Car.IsMomentBoosterManual())
        m_Car.m_MomentBooster.OfferForDrift(m_DriftDashBoostLevel);
    else
        m_Car.Restart(&Drift::CoroutineDriftOut, true);
}

engine::Routine Drift::CoroutineDriftOut(bool isReported)
{
    m_DriftTransition = DRIFT_STATE::NONE;
    if (m_DriftDashBoostLevel >= 1)
    {
        NotifyBoost(m_DriftDashBoostLevel);
        // A drift that has already been ended gives no boost here, which is why callers run
        // GrantBoost before ResetDrift.
        if (m_OnDriftState)
            StartDriftBoost(m_DriftDashBoostLevel, isReported);
        // -1 means no level yet, so that level 0 of the next slide counts as a rise in RaiseLevel.
        m_DriftDashBoostLevel = -1;
        Straighten();
    }
    else if (isReported)
        m_Car.Notify(YxVehicleEvent::Type::DRIFT_EXCELLENT_FAIL);
    m_Car.m_DriftGauge.EndDrift();
    co_return;
}

// Works like CoroutineDriftOut, but takes the level as a parameter and does not look at
// m_OnDriftState, so it can give the boost after the drift has ended.
engine::Routine Drift::CoroutineDriftOutDirect(int level)
{
    m_DriftTransition = DRIFT_STATE::NONE;
    if (level >= 1)
    {
        NotifyBoost(level);
        StartDriftBoost(level);
        Straighten();
    }
    else
        m_Car.Notify(YxVehicleEvent::Type::DRIFT_EXCELLENT_FAIL);
    m_Car.m_DriftGauge.EndDrift();
    co_return;
}

void Drift::NotifyBoost(int level)
{
    // DriftBoosted is sent only for cars that are simulated on this device.
    if (m_Car.IsLocalSimulate())
        DriftBoosted.Send(level);
}

void Drift::StartDriftBoost(int level, bool isReported)
{
    const Performance& performance = m_Car.m_Performance;
    const float bonus = m_Car.m_SkillVariables.m_fDriftBoosterSpeedUpBonus;
    // Levels 1 to 3 use entries 0 to 2, and higher levels use the last one. Level 0 would give
    // index -1, so callers check for at least 1 first. The entry is copied, so the bonus below
    // does not add up in the table from boost to boost.
    Booster booster = m_fDriftBooster[std::min(level, 3) - 1];
    booster.speed += bonus;
    if (bonus > 0)
        performance.AddToSkillDialogList(PARTS_FUNC::DRIFTBOOSTER_MASTER_SPEED);
    if (m_Car.m_PartsSkill)
        booster.duration =
            performance.SetSpeedPartsProperty(PARTS_FUNC::DRIFTBOOSTER_MASTER, booster.duration);
    m_Car.m_Boosts.CoroutineSpeedUp(booster.Request(BOOST::DRIFT, level));
    if (isReported)
        m_Car.Notify(YxVehicleEvent::Type::DRIFT_EXCELLENT);
}

void Drift::Straighten()
{
    // With the slide time at 0, RaiseLevel does nothing until the car slides again.
    m_ElapsedDriftControlTime = 0;
    m_Car.m_Drive.Straighten();
}

// The full end of a drift: it tells the HUD, listeners and other topics, then clears direction,
// level, flags and timers. Safe order matters for callers, who must grant a boost and log the
// reason first, since both read values cleared here.
void Drift::ResetDrift()
{
    m_OnDriftState = false;
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Hud().DriftEndAction();
    m_Car.m_Drive.RestartDriftTurn();
    DriftEnded.Send(true);
    m_Car.Notify(YxVehicleEvent::Type::DRIFT_OFF);
    // Puts the body's angular drag back to the chassis value, so that nothing set during the drift
    // carries over into normal driving.
    m_Car.m_Chassis.Body().angularDrag = m_Car.m_Chassis->m_AngularDrag;
    m_DriftTransition = DRIFT_STATE::NONE;
    m_DriftDirectionFirst = DRIFT_DIRECTION::NONE;
    m_DriftDashBoostLevel = -1;
    m_Car.m_DriftGauge.ClearPendingGain();
    m_Car.m_DriftGauge.CalcDriftGaugeLevel(false, false);

    m_Car.Looks().EndDriftMarks();
    ResetDriftStart();
    m_ElapsedDriftControlTime = 0;
    m_ElapsedDriftControFulllTime = 0;
    m_ElapsedDriftStartOFF = 0;
    m_Car.m_DriftSwing.CancelSwing();
    m_OnStraightLine = false;
}

// Ends a drift without DRIFT_OFF, DriftEnded or any HUD call; ResetVehicle, which uses it, sends
// DRIFT_OFF itself. The level and timers are not cleared here. The next FixedUpdateDriftBase
// outside a dragon rush zeroes the two control times, because the transition is NONE.
void Drift::EndSilently()
{
    m_OnDriftState = false;
    m_DriftTransition = DRIFT_STATE::NONE;
    ResetDriftStart();
    m_Car.m_DriftGauge.ClearPendingGain();
}

// Must run before ResetDrift, which clears the times, direction and flags that are logged here.
void Drift::LogEnd(const char* reason) const
{
    YxLog::Nor(
        "드리프트 종료 이유 : ", reason, ",ControFulllTime 시간 : ", m_ElapsedDriftControFulllTime,
        "ControlTime 시간 : ", m_ElapsedDriftControlTime, ", m_OnDriftStart : ", m_OnDriftStart,
        ", m_DriftDirectionFirst : ", engine::EnumName(m_DriftDirectionFirst),
        ", m_CheckDriftCancelStart : ", m_CheckDriftCancelStart,
        ", m_CheckDriftStartAngler : ", m_CheckDriftStartAngler);
}
}    // namespace game
