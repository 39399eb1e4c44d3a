/*
 * Arranges the steering and drift buttons for the chosen key pad and lights up the drift buttons
 * while the player's car drifts. The KeyPadChosen event leads to SetKeyPadType, which binds the
 * touch handlers, moves the buttons to their new parents and shows the matching group of drift
 * buttons. Independently of touches, Frame compares the car's drift with what was shown last and
 * calls SetDriftBtnActive on a change. That switches the highlights and their tweens and starts a
 * coroutine that fades all highlights together.
 */
#include "game/hud/pad/YxIngameUIControl.h"

#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "game/core/logs/YxLog.h"
#include "game/hud/HudEvents.h"
#include "game/ui/tweens/TweenAlphas.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(YxIngameUIControl, InterfaceData, LeftControl, RightControl, LeftControlEvent,
         RightControlEvent, OneBtnDrift, AllDrift, AllDrift_Text, AllDrift_Active, DriftEvent,
         TwoBtnDrift, LeftDrift, RightDrift, LeftDrift_Active, RightDrift_Active, LeftDriftEvent,
         RightDriftEvent, TwoBtnDriftChina, DriftChina, Drift_ActiveChina, LeftDriftEventChina,
         RightDriftEventChina, AllDrift_TweenID, LeftDrift_TweenID, RightDrift_TweenID,
         m_MomentBooster, m_PositionMomentBooster, m_StartBooster, m_PositionStartBooster,
         StartDriftActionAlpha)
REQUIRED(YxIngameUIControl, InterfaceData, LeftControl, RightControl, LeftControlEvent,
         RightControlEvent, OneBtnDrift, AllDrift, AllDrift_Text, AllDrift_Active, DriftEvent,
         TwoBtnDrift, LeftDrift, RightDrift, LeftDrift_Active, RightDrift_Active, LeftDriftEvent,
         RightDriftEvent, TwoBtnDriftChina, DriftChina, Drift_ActiveChina, LeftDriftEventChina,
         RightDriftEventChina)

namespace
{
void RunHighlightTweens(const std::string& id, bool run)
{
    for (const engine::Tween& tween : engine::FindTweens(id))
        run ? tween.Restart() : tween.Pause();
}
}    // namespace

void YxIngameUIControl::OnCreate()
{
    KeyPadChosen.Subscribe(*this, &YxIngameUIControl::SetKeyPadType);
    // The alphas are stored in the order of Highlights(), so the front one belongs to
    // AllDrift_Active. StartDriftActionAlpha reads that one on behalf of all.
    for (const Node& highlight : Highlights())
    {
        m_HighlightAlphas.emplace_back(highlight->Add<TweenAlphas>());
        // Disable the animation, because the component is only used to set the alpha.
        m_HighlightAlphas.back()->SetEnabled(false);
    }
}

void YxIngameUIControl::OnStart()
{
    // The car must exist by now, because it isn't looked up again. With a null handle, Frame shows
    // no drift and touches steer nothing.
    m_VehicleController = LocalCar();
}

void YxIngameUIControl::OnDestroy()
{
    KeyPadChosen.Unsubscribe(*this);
    for (const std::string& id : {AllDrift_TweenID, LeftDrift_TweenID, RightDrift_TweenID})
        engine::KillTweens(id);
}

// --- layout ---

void YxIngameUIControl::SetKeyPadType(KeyPad keyPad)
{
    const YxIngameUIControlData* const row = InterfaceData->GetControlData(keyPad);
    // Checked before anything changes, so a key pad with an incomplete row leaves the current
    // layout fully working.
    if (!row || !row->LeftInterfaceData || !row->RightInterfaceData)
        return;
    ReleaseSteeringDriftButtons();
    KeyPadType = keyPad;
    SetEvent(keyPad);
    // Only the parent changes, while the placement relative to it is kept. The parent from the row
    // thus decides where the button appears.
    LeftControl->SetParent(&row->LeftInterfaceData->Object(), engine::Keep::LocalPlacement);
    RightControl->SetParent(&row->RightInterfaceData->Object(), engine::Keep::LocalPlacement);
    if (m_MomentBooster)
        AttachForKeyPad(*m_MomentBooster, m_PositionMomentBooster, keyPad);
    if (m_StartBooster)
        AttachForKeyPad(*m_StartBooster, m_PositionStartBooster, keyPad);
    SetDriftType(row->DriftType);
}

void YxIngameUIControl::SetEvent(KeyPad keyPad)
{
    // A press on the old key pad must not pair with one on the new key pad in SetControlNDrift.
    m_LeftBtnPressTime = m_RightBtnPressTime = 0;
    BindSteering(*LeftControlEvent);
    BindSteering(*RightControlEvent);
    BindDrift(*DriftEvent, keyPad == KeyPad::Type1);
    if (keyPad == KeyPad::Type2)
    {
        BindDrift(*LeftDriftEventChina, true);
        BindDrift(*RightDriftEventChina, true);
        return;
    }
    BindDrift(*LeftDriftEvent, keyPad == KeyPad::Type3);
    BindDrift(*RightDriftEvent, keyPad == KeyPad::Type3);
}

void YxIngameUIControl::BindSteering(engine::CallbackTrigger& trigger)
{
    // Dragging out counts as a release and dragging over as a press, so a thumb can slide from one
    // arrow to the other without being lifted.
    Bind(trigger.Pressed, {this, &YxIngameUIControl::PressBtn_Control}, true);
    Bind(trigger.DraggedOver, {this, &YxIngameUIControl::DragOver_Control}, true);
    Bind(trigger.DraggedOut, {this, &YxIngameUIControl::DragOut_Control}, true);
}

void YxIngameUIControl::BindDrift(engine::CallbackTrigger& trigger, bool isBound)
{
    Bind(trigger.Pressed, {this, &YxIngameUIControl::PressBtn_Drift}, isBound);
    Bind(trigger.DraggedOver, {this, &YxIngameUIControl::DragOver_Drift}, isBound);
    Bind(trigger.DraggedOut, {this, &YxIngameUIControl::DragOut_Drift}, isBound);
}

void YxIngameUIControl::SetDriftType(InterfaceDriftType type)
{
    m_DriftType = type;
    // At most one group is visible, and none for InterfaceDriftType::None.
    OneBtnDrift->SetActive(type == InterfaceDriftType::OneBtn);
    TwoBtnDrift->SetActive(type == InterfaceDriftType::TwoBtn);
    TwoBtnDriftChina->SetActive(type == InterfaceDriftType::TwoBtnChina);

    // Highlights lit in the old layout must not carry over, so they are hidden, made transparent
    // and their tweens paused.
    ShowAll(Highlights(), false);
    for (const auto& alpha : m_HighlightAlphas)
        alpha->SetAlpha(0);
    StopHighlightTweens();
}

void YxIngameUIControl::StopHighlightTweens() const
{
    for (const std::string& id : {AllDrift_TweenID, LeftDrift_TweenID, RightDrift_TweenID})
        RunHighlightTweens(id, false);
}

Handles<engine::SceneObject> YxIngameUIControl::Highlights() const
{
    Handles<engine::SceneObject> all{AllDrift_Active, LeftDrift_Active, RightDrift_Active};
    all.insert(all.end(), Drift_ActiveChina.begin(), Drift_ActiveChina.end());
    return all;
}

// --- showing the drift ---

// Updates the drift buttons when a drift begins, gets its direction or ends. Shows no drift while
// the computer drives the player's car.
void YxIngameUIControl::Frame(float)
{
    if (!m_VehicleController)
        return;
    const Drift& drift = m_VehicleController->m_Drift;
    const bool drifts = drift->m_OnDriftState && m_VehicleController->IsPlayerTypeLocal();
    const DRIFT_DIRECTION first = drifts ? drift->m_DriftDirectionFirst : DRIFT_DIRECTION::NONE;
    // The exchange stands first so that the direction is stored even if the state has changed,
    // too. If a drift starts without a direction, the buttons are updated once for the start and
    // again when the direction is known, which lets the China pad pick its side.
    if (std::exchange(m_DriftDirectionFirst, first) != first || drifts != m_OnDriftState)
        SetDriftBtnActive(drifts);
}

void YxIngameUIControl::SetDriftBtnActive(bool active)
{
    m_OnDriftState = active;
    AllDrift_Text->SetActive(active);
    // Stops the tweens here, because ShowDriftOnChinaPad doesn't if the drift has no direction.
    if (!active)
        StopHighlightTweens();
    // Only one fade may run, since a second one would write other values to the same alphas.
    Stop(&YxIngameUIControl::StartDriftActionAlpha);
    Start(&YxIngameUIControl::StartDriftActionAlpha, active ? 1.0f : 0.0f);

    switch (m_DriftType)
    {
    case InterfaceDriftType::OneBtn:
        AllDrift_Active->SetActive(active);
        RunHighlightTweens(AllDrift_TweenID, active);
        break;
    case InterfaceDriftType::TwoBtn:
        // Both sides shine here, whatever the direction of the drift. Only the China pad tells
        // them apart.
        ShowAll({LeftDrift_Active, RightDrift_Active}, active);
        RunHighlightTweens(LeftDrift_TweenID, active);
        RunHighlightTweens(RightDrift_TweenID, active);
        break;
    case InterfaceDriftType::TwoBtnChina:
        ShowDriftOnChinaPad(active);
        break;
    case InterfaceDriftType::None:
        break;
    }
}

void YxIngameUIControl::ShowDriftOnChinaPad(bool active)
{
    const DRIFT_DIRECTION direction = m_VehicleController->m_Drift->m_DriftDirection;
    if (direction == DRIFT_DIRECTION::NONE)
        return;
    const bool isRight = direction == DRIFT_DIRECTION::DRIFT_RIGHT;
    // The bool serves as the index: false is 0, the left highlight, and true is 1, the right one.
    // A drift to the right switches on entry 1 and switches off entry 0, which may still shine
    // from a drift to the left.
    Drift_ActiveChina[isRight]->SetActive(active);
    if (active)
        Drift_ActiveChina[!isRight]->SetActive(false);
    RunHighlightTweens(isRight ? RightDrift_TweenID : LeftDrift_TweenID, active);
    YxLog::Nor(direction, active ? " ON" : " OFF");
}

engine::Routine YxIngameUIControl::StartDriftActionAlpha(float target)
{
    constexpr float Speed = 4;
    const engine::Handle<TweenAlphas> first = m_HighlightAlphas.front();
    // Each step starts from the current alpha, so the fade speeds up. With frames of 0.1 seconds,
    // the ratio is 0.4, 0.8 and 1.2, and a fade from 0 to 1 gives 0.4, 0.88 and 1. From a ratio of
    // 1 on, the exact target is assigned, which ends the loop despite the comparison of floats.
    for (float ratio = 0; first->Alpha() != target;)
    {
        ratio += engine::World::Get().Time().FrameTime() * Speed;
        const float alpha = ratio < 1 ? engine::Lerp(first->Alpha(), target, ratio) : target;
        for (const auto& each : m_HighlightAlphas)
            each->SetAlpha(alpha);
        if (target == 0)
        {
            // While the highlights fade out, the five drift buttons are eased toward their normal
            // size, all starting from the scale of AllDrift.
            const glm::vec3 scale = engine::Lerp(AllDrift->LocalScale(), glm::vec3(1), ratio);
            for (const Node& button :
                 {AllDrift, LeftDrift, RightDrift, DriftChina[0], DriftChina[1]})
                button->SetLocalScale(scale);
        }
        co_await engine::NextFrame();
    }
}
}    // namespace game
