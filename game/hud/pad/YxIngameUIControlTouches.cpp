// Passes touches of the steering and drift buttons on to the car, which decides what it accepts.
#include "game/hud/pad/YxIngameUIControl.h"

#include "engine/widget/touch/Shortcut.h"
#include "engine/widget/touch/TouchRouter.h"
#include "game/hud/pad/PadButton.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
namespace
{
// True if the current touch comes from a key that only toggles the drift, such as Shift. Comma and
// full stop act like fingers on the left and the right drift button.
bool IsTouchOfToggleKey()
{
    const engine::TouchRouter::Finger* const touch = engine::TouchRouter::Get().CurrentTouch();
    const auto key = touch ? engine::Shortcut::KeyOf(touch->id) : std::nullopt;
    return key && key != engine::Key::Comma && key != engine::Key::Period;
}
}    // namespace

// --- steering ---

YxIngameUIControl::ControlType YxIngameUIControl::SideOf(const engine::SceneObject& button) const
{
    return LeftControl == &button    ? ControlType::Left
           : RightControl == &button ? ControlType::Right
                                     : ControlType::None;
}

// True if a finger or a key holds a button that steers to this side. KeyPad::Type2 has two such
// buttons on each side.
bool YxIngameUIControl::IsHeld(ControlType side) const
{
    const bool isLeft = side == ControlType::Left;
    const PadButton* const button = (isLeft ? LeftControl : RightControl)->Get<PadButton>();
    return (isLeft ? CheckLeftDriftChina : CheckRightDriftChina) || (button && button->IsHeld());
}

void YxIngameUIControl::PressBtn_Control(engine::SceneObject& button, bool isPressed)
{
    const ControlType side = SideOf(button);
    if (isPressed || !IsHeld(side))
        SetControl(side, isPressed);
}

void YxIngameUIControl::SetControl(ControlType side, bool isPressed)
{
    isPressed ? Steer(side, true) : StopSteering(side);
    if (!isPressed && m_VehicleController &&
        YxOptions::Get().ControlTypeOption == game::ControlType::China)
        m_VehicleController->m_Input.OnDriftRightPress(false);
}

void YxIngameUIControl::Steer(ControlType side, bool isPressed) const
{
    if (!m_VehicleController)
        return;
    if (side == ControlType::Left)
        m_VehicleController->m_Input.OnLeftPress(isPressed);
    else if (side == ControlType::Right)
        m_VehicleController->m_Input.OnRightPress(isPressed);
}

// If the button for the other side is still held, steers to that side again, because the car only
// remembers the button that was pressed last.
void YxIngameUIControl::StopSteering(ControlType side) const
{
    Steer(side, false);
    const ControlType other = side == ControlType::Left ? ControlType::Right : ControlType::Left;
    if (IsHeld(other))
        Steer(other, true);
}

// --- drifting ---

void YxIngameUIControl::PressBtn_Drift(engine::SceneObject& button, bool isPressed)
{
    if (IsTouchOfToggleKey())
    {
        if (isPressed)
            ToggleDrift();
        return;
    }
    const bool isType2Pad = KeyPadType == KeyPad::Type2;
    SetDrift((isType2Pad ? DriftChina[0] : LeftDrift) == &button    ? DriftControlType::Left
             : (isType2Pad ? DriftChina[1] : RightDrift) == &button ? DriftControlType::Right
                                                                    : DriftControlType::Drift,
             isPressed);
}

void YxIngameUIControl::SetDrift(DriftControlType button, bool isPressed)
{
    isPressed ? DriftOn(button) : DriftOff(button);
}

void YxIngameUIControl::ToggleDrift() const
{
    if (m_VehicleController)
        m_VehicleController->m_Input.OnDriftRightPress(
            !m_VehicleController->m_Drift->m_OnDriftState);
}

void YxIngameUIControl::DriftOn(DriftControlType button)
{
    if (YxOptions::Get().KeypadOption != KeyPad::Type2)
        return ToggleDrift();
    if (button == DriftControlType::Drift)
    {
        Steer(ControlType::Left, false);
        Steer(ControlType::Right, false);
        if (m_VehicleController)
            m_VehicleController->m_Input.OnDriftRightPress(false);
        return;
    }
    const bool isRight = button == DriftControlType::Right;
    (isRight ? CheckRightDriftChina : CheckLeftDriftChina) = true;
    Steer(isRight ? ControlType::Left : ControlType::Right, false);
    Steer(isRight ? ControlType::Right : ControlType::Left, true);
    ToggleDrift();
}

// Releasing a drift button never ends the drift.
void YxIngameUIControl::DriftOff(DriftControlType button)
{
    if (YxOptions::Get().KeypadOption != KeyPad::Type2 || button == DriftControlType::Drift)
    {
        CheckLeftDriftChina = CheckRightDriftChina = false;
        return;
    }
    const bool isRight = button == DriftControlType::Right;
    const ControlType side = isRight ? ControlType::Right : ControlType::Left;
    (isRight ? CheckRightDriftChina : CheckLeftDriftChina) = false;
    if (!IsHeld(side))
        StopSteering(side);
    Drift_ActiveChina[isRight]->SetActive(false);
}

// Releases the buttons before the key pad changes, because afterwards their release would no longer
// reach the steering.
void YxIngameUIControl::ReleaseSteeringDriftButtons()
{
    if (std::exchange(CheckLeftDriftChina, false))
        Steer(ControlType::Left, false);
    if (std::exchange(CheckRightDriftChina, false))
        Steer(ControlType::Right, false);
}

// --- drifting with both steering buttons ---

void YxIngameUIControl::PressBtn_ControlNDrift(engine::SceneObject& button, bool isPressed)
{
    SetControlNDrift(SideOf(button), isPressed);
}

void YxIngameUIControl::SetControlNDrift(ControlType side, bool isPressed)
{
    constexpr double MaxSecondsBetweenPresses = 0.15;
    if (side != ControlType::None)
        (side == ControlType::Left ? m_LeftBtnPressTime : m_RightBtnPressTime) =
            isPressed ? engine::World::Get().Time().GameTime() : 0;
    if (isPressed && m_LeftBtnPressTime > 0 && m_RightBtnPressTime > 0 &&
        std::abs(m_LeftBtnPressTime - m_RightBtnPressTime) < MaxSecondsBetweenPresses)
    {
        ToggleDrift();
        m_LeftBtnPressTime = m_RightBtnPressTime = 0;
    }
    else
        Steer(side, isPressed);
}
}    // namespace game
