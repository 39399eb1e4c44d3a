/*
 * Turns button events into changes on the car, and keeps the car driving between events. The press
 * handlers record which steering button is held in m_LRNor and pass other presses on to the drift,
 * boosters, item slots and skill. FixedUpdateInput_M then applies the held direction again in each
 * physics step that accepts input, opens the throttle, and times the double tap that
 * OnDriftRightPress counts. IsInputAllowed and IsInRushOrFlight decide when the player's input
 * counts. UpdateUI is separate and only sends the speed to the HUD.
 */
#include "game/vehicle/DriverInput.h"

#include "game/context/YxGameGlobals.h"
#include "game/settings/YxInGameOption.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(DriverInput, m_StuckCheckSpeedPerHour, m_StuckResetCheckTime, ControlManually, OnPause)

namespace
{
// Maximum time between the two presses that end a drift.
constexpr float MaxDoubleTapSeconds = 0.3f;
}    // namespace

DriverInput::DriverInput(YxVehicleRemoteController& controller)
    : VehicleTopic(controller), m_Controller(controller)
{
}

bool DriverInput::IsInputAllowed() const
{
    // Automatic mode is tested first, so it overrides the locality check as well as both switches
    // of the drive.
    return m_bAutoModeLocal || (m_Car.IsVehicleLocal() && m_Car.m_Drive->m_EnableInputAll &&
                                !m_Car.m_Drive->m_DisableSteerInput);
}

// --- buttons ---

void DriverInput::OnLeftPress(bool isPressed)
{
    PressSteer(Left, isPressed);
}
void DriverInput::OnRightPress(bool isPressed)
{
    PressSteer(Right, isPressed);
}

// The steering button pressed last wins. Releasing the earlier one has no effect.
void DriverInput::PressSteer(SteerButton side, bool isPressed)
{
    // Hold left, then press right: the side becomes Right, and letting go of left changes nothing.
    // Letting go of right gives None even if left is still down, because only the last press is
    // stored.
    if (isPressed)
        m_LRNor = side;
    else if (m_LRNor == side)
        m_LRNor = None;
    m_Car.m_Drive.SetTouchState(side == Left ? 0 : 1, isPressed);
    // Must come before SetDriftDirection, which replaces the direction to be remembered. The flag
    // makes the next FixedUpdateInput_M skip its own call, which would otherwise remember the new
    // direction in place of the old one.
    m_Car.m_Drift.RememberDirection();
    m_CheckDriftDirectionOld = true;
    SetDriftDirection();
}

bool DriverInput::IsInRushOrFlight() const
{
    // In automatic mode a jump doesn't count, so FixedUpdateInput_M goes on steering and
    // accelerating through it.
    return m_Car.m_Effects.m_OnItemEffectDragonRush ||
           (!m_bAutoModeLocal && m_Car.m_Progress->m_OnJumpTarget);
}

void DriverInput::SetDriftDirection()
{
    // The cast relies on both enums having the same order. During a rush the drift still gets its
    // direction, and only the steering is left alone.
    m_Car.m_Drift.SetDirection(static_cast<DRIFT_DIRECTION>(m_LRNor));
    if (!m_Car.m_Effects.m_OnItemEffectDragonRush)    // a rushing car steers itself
        m_Car.m_Drive.Steer(m_LRNor == Right ? 1.0f : m_LRNor == Left ? -1.0f : 0.0f);
}

void DriverInput::OnDriftRightPress(bool isPressed)
{
    Drift& drift = m_Car.m_Drift;
    if (!IsInputAllowed() || m_Car.m_Effects.m_OnItemEffectDragonRush)
        return;
    if (drift->m_OnDriftState)
    {
        // Counts calls during a drift, whether press or release. The first only resets the drift's
        // cancel state and returns. The second, if it comes before FixedUpdateInput_M clears the
        // count, goes on to the code below, where a release ends the drift.
        if (++m_DriftBtnCount <= 1)
        {
            drift.TestResetDriftCancel();
            return;
        }
    }
    else if (m_Car.m_Progress.CheckFly() || m_Car.m_Stops->m_OnStopState ||
             m_Car.m_Progress->m_OnJumpTarget)
        return;

    if (isPressed)
    {
        drift.Enter();
        return;
    }
    // A release outside a drift also gets here, without having been counted.
    m_DriftBtnCount = 0;
    m_DriftBtnCountTimer = 0;
    drift.End();
}

bool DriverInput::IsMomentBoosterOffered() const
{
    return m_Car.m_MomentBooster.IsOffered() && IsInputAllowed() && !IsInRushOrFlight();
}

void DriverInput::OnDriftBooster(bool isPressed)
{
    if (isPressed && IsMomentBoosterOffered())
        m_Car.m_MomentBooster.Press();
}

int DriverInput::NextBoostLevel() const
{
    const bool isUnderWay = m_Car.m_Drive->m_OnDriving || m_Car.IsInTutorial();
    // The accelerator must be on, the car moving in a race or a tutorial, and neither a stop nor
    // the autopilot active. If one condition fails the level is 0, which OnBoosterPress treats as
    // nothing to fire.
    const bool canBoost = m_Car.m_Drive->m_OnAccel && isUnderWay && !m_Car.m_Stops->m_OnStopState &&
                          !m_Car.m_AutoDrive->m_OnAutoDrive;
    return canBoost ? m_Car.m_GaugeBooster.NextLevel() : 0;
}

void DriverInput::OnBoosterPress(bool isPressed)
{
    // The cooldown isn't tested here. FireGaugeBooster checks it and drops the press.
    if (isPressed && m_Car.IsVehicleLocal() && NextBoostLevel() > 0)
        m_Car.m_GaugeBooster.FireGaugeBooster();
}

void DriverInput::OnStartBoosterPress(bool isPressed)
{
    m_Car.m_GaugeBooster.OnStartBoosterPress(isPressed);
}

void DriverInput::OnUseRaceItem_1()
{
    m_Car.m_Slots.UseRaceItem(0);
}
void DriverInput::OnUseRaceItem_2()
{
    m_Car.m_Slots.UseRaceItem(1);
}

void DriverInput::OnUseActiveSkill(bool isPressed)
{
    m_Car.m_ActiveSkill.ExecuteActiveSkill(isPressed, false);
}

void DriverInput::OnPause(bool isPause)
{
    if (isPause)
        m_Car.m_Drive.SetTouchStateFalse();
}

// --- each step ---

void DriverInput::FixedUpdateInput_M()
{
    Drift& drift = m_Car.m_Drift;
    if (IsInRushOrFlight() || !IsInputAllowed())
        return;
    // With steps of 0.04 s the timer reads 0.28 after seven steps and 0.32 after the eighth, which
    // forgets the first tap. The window stands still while the return above is taken, for instance
    // during a rush.
    if (m_DriftBtnCount != 0)
    {
        m_DriftBtnCountTimer += m_Car.m_Motion->m_FixedDelta;
        if (m_DriftBtnCountTimer > MaxDoubleTapSeconds)
        {
            m_DriftBtnCount = 0;
            m_DriftBtnCountTimer = 0;
        }
    }
    // Reads the flag and clears it in one go, so a press suppresses this call for a single step.
    if (!std::exchange(m_CheckDriftDirectionOld, false))
        drift.RememberDirection();
    SetDriftDirection();

    drift.TakeFirstDirection();
    m_Car.m_Drive.SetAccel(true);    // players need no throttle button
    m_Car.m_Drive.SetThrottle(1);
}

void DriverInput::UpdateUI()
{
    m_UISpeedTimer += m_Car.m_Motion->m_UpdateDelta;
    // After the goal the HUD keeps the last speed it was sent.
    if (m_UISpeedTimer <= YxInGameOption::Get().m_UISpeedUpdateTime || m_Car.m_Progress->m_IsGoal)
        return;
    m_UISpeedTimer = 0;
    YxGameGlobals::Hud().UI_SET_SPEED(m_Car.m_Drive->m_CurrentSpeedPerHour);
}
}    // namespace game
