// The steering and drift buttons, in one of three layouts. YxIngameUIControl.cpp arranges them and
// shows the drift; YxIngameUIControlTouches.cpp turns touches into commands for the car.
#pragma once

#include "engine/widget/touch/Triggers.h"
#include "game/context/RaceHud.h"
#include "game/hud/pad/YxIngameUIInterface.h"

namespace game
{
class TweenAlphas;
enum class DRIFT_DIRECTION : int32_t;

class YxIngameUIControl : public engine::Component
{
    COMPONENT(YxIngameUIControl, engine::Component)

public:
    enum class ControlType    // the steering buttons
    {
        None,
        Left,
        Right
    };

    void SetKeyPadType(KeyPad keyPad);    // ignores key pads that aren't in InterfaceData
    void SetControl(ControlType side, bool isPressed);
    void SetDrift(DriftControlType button, bool isPressed);

    // For steering buttons that start a drift when both are pressed at the same time. No key pad
    // uses these functions.
    void PressBtn_ControlNDrift(engine::SceneObject& button, bool isPressed);
    void DragOver_ControlNDrift(engine::SceneObject& button)
    {
        PressBtn_ControlNDrift(button, true);
    }
    void DragOut_ControlNDrift(engine::SceneObject& button)
    {
        PressBtn_ControlNDrift(button, false);
    }
    void SetControlNDrift(ControlType side, bool isPressed);

protected:
    void OnCreate() override;
    void OnStart() override;
    void Frame(float seconds) override;
    void OnDestroy() override;

private:
    using Node = engine::Handle<engine::SceneObject>;
    using Trigger = engine::Handle<engine::CallbackTrigger>;

    void SetEvent(KeyPad keyPad);
    void BindSteering(engine::CallbackTrigger& trigger);
    void BindDrift(engine::CallbackTrigger& trigger, bool isBound);
    void SetDriftType(InterfaceDriftType type);
    void StopHighlightTweens() const;
    void SetDriftBtnActive(bool active);
    void ShowDriftOnChinaPad(bool active);
    engine::Routine StartDriftActionAlpha(float target);
    Handles<engine::SceneObject> Highlights() const;

    void PressBtn_Control(engine::SceneObject& button, bool isPressed);
    void DragOver_Control(engine::SceneObject& button) { PressBtn_Control(button, true); }
    void DragOut_Control(engine::SceneObject& button) { PressBtn_Control(button, false); }
    void PressBtn_Drift(engine::SceneObject& button, bool isPressed);
    void DragOver_Drift(engine::SceneObject& button) { PressBtn_Drift(button, true); }
    void DragOut_Drift(engine::SceneObject& button) { PressBtn_Drift(button, false); }
    ControlType SideOf(const engine::SceneObject& button) const;
    bool IsHeld(ControlType side) const;
    void DriftOn(DriftControlType button);
    void DriftOff(DriftControlType button);
    void ReleaseSteeringDriftButtons();
    void Steer(ControlType side, bool isPressed) const;
    void StopSteering(ControlType side) const;
    void ToggleDrift() const;

    // --- authored. While the car drifts, highlights shine and the drift buttons' tweens run ---
    engine::Handle<YxIngameUIInterface> InterfaceData;
    Node LeftControl, RightControl;
    Trigger LeftControlEvent, RightControlEvent;

    Node OneBtnDrift, AllDrift, AllDrift_Text, AllDrift_Active;
    Trigger DriftEvent;

    Node TwoBtnDrift, LeftDrift, RightDrift, LeftDrift_Active, RightDrift_Active;
    Trigger LeftDriftEvent, RightDriftEvent;

    Node TwoBtnDriftChina;
    Handles<engine::SceneObject> DriftChina, Drift_ActiveChina;    // left, right
    Trigger LeftDriftEventChina, RightDriftEventChina;

    std::string AllDrift_TweenID, LeftDrift_TweenID, RightDrift_TweenID;

    // The buttons of the moment booster and the start booster. Each key pad has parent objects for
    // them, placed so that they don't cover the drift buttons.
    Node m_MomentBooster, m_StartBooster;
    Handles<engine::SceneObject> m_PositionMomentBooster, m_PositionStartBooster;

    // --- state ---
    engine::Handle<YxVehicleRemoteController> m_VehicleController;
    Handles<TweenAlphas> m_HighlightAlphas;
    KeyPad KeyPadType = KeyPad::Type1;
    InterfaceDriftType m_DriftType = InterfaceDriftType::None;
    bool m_OnDriftState = false;    // true while a drift is shown
    DRIFT_DIRECTION m_DriftDirectionFirst{};
    double m_LeftBtnPressTime = 0;    // game time of a press in SetControlNDrift, or 0
    double m_RightBtnPressTime = 0;
    // True while the left or the right drift button of KeyPad::Type2 is held.
    bool CheckLeftDriftChina = false;
    bool CheckRightDriftChina = false;
};
}    // namespace game
