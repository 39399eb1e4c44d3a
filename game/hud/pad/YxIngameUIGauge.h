// All that is about boosters. YxIngameUIGauge.cpp has the nitro button and the drift gauge that
// fills it; YxIngameUIGaugeOffers.cpp has the start and the moment booster, which are only offered
// for a moment.
#pragma once

#include "engine/widget/touch/Triggers.h"
#include "game/hud/pad/PadHelpers.h"

namespace engine
{
class Label;
class Sprite;
class Toggle;
class TouchArea;
}    // namespace engine

namespace game
{
class YxIngameUI3rdBoostScreenEffect;
class YxTweenAnimation;

// The level of a gauge boost. Nitro button, use gauge and boost icon have a sprite of each name.
DESCRIBED_ENUM(NitroBoosterType, None, Step1, Step2, Step3)

class YxIngameUIGauge : public engine::Component
{
    COMPONENT(YxIngameUIGauge, engine::Component)

public:
    // What the events "UpdateStartBooster" and "UpdateMomentBooster" carry.
    enum class BoosterState : int32_t
    {
        None,
        Enable,
        Press,          // it may be pressed
        Press_Force,    // also with the booster type Auto
        Disable,
        Disable_Force    // and the nitro button with it
    };

    void SetNitroUI(bool active, bool isItemMode);
    void SetActiveCrash();
    void SetActive3rdBoostEffect(bool active);

    // --- the drift gauge, 0 to 1 ---
    void EVENT_GUI_DRIFT_GAUGE(float value);
    void SetDriftActionResult(bool success) { last_drift_result = success; }
    void DriftEndAction();

    // --- the nitro button ---
    void SetNitroBooster(bool bind);    // shows the stored boosts; unbound, it does nothing
    void SetNitroButtonCoolTime(float coolTime, float boostSeconds, int boostLevel);
    void StopNitroBoost();

    // --- start and moment booster ---
    void UpdateStartBooster(int32_t state);
    void UpdateMomentBooster(int32_t state);
    void SetMomentBoosterType(BoosterType type);

    engine::Handle<engine::SceneObject> BtnCover;    // says that the moment booster fires by itself

    static float GetRatepercent(float min, float max, float value);

protected:
    void OnCreate() override;
    void OnStart() override;
    void LateFrame(float seconds) override;
    void OnDestroy() override;

private:
    using Node = engine::Handle<engine::SceneObject>;
    using Picture = engine::Handle<engine::Sprite>;

    template <class... Parameters, class... Values>
    engine::RoutineHandle Restart(engine::Routine (YxIngameUIGauge::*routine)(Parameters...),
                                  Values... values);
    engine::Routine CouroutineSetNitroUI(bool active, bool isItemMode);
    engine::Routine CroutineActiveCrash();

    void CommitDriftGauge();
    engine::Routine CoroutineGaugeUpdateLate();
    engine::Routine StartCoroutineSuccessDriftGauge();

    NitroBoosterType NextBoost() const;
    bool IsGaugeBoostRunning() const;
    void BindNitroButton(bool isBound);
    engine::Routine StartCoroutineNitroCoolTime(float coolTime);
    engine::Routine ShowBoostInUse(float seconds, NitroBoosterType boost);
    static engine::Routine Drain(Picture picture, float seconds);

    void ShowStartBooster(bool isShown, bool isOffered);
    void SetMomentBooster(bool isOffered);
    void BindMomentButtons(bool areBound);
    void SetUnActiveBoosterAll();
    void ShowCover();

    void OnBoosterPress(engine::SceneObject& button, bool isPressed);
    void OnBoosterDragOver(engine::SceneObject& button) { OnBoosterPress(button, true); }
    void OnStartBoosterPress(engine::SceneObject& button, bool isPressed);
    void OnDriftBooster(engine::SceneObject& button, bool isPressed);
    void OnDragOverDriftBooster(engine::SceneObject& button) { OnDriftBooster(button, true); }

    // --- authored ---
    Node go_nitro_ui, go_speed_ui, go_gauge_ui;      // the first holds the last
    Handles<engine::SceneObject> NitroBoosterObj;    // shown in speed races alone
    Node go_crash_text;
    engine::Handle<YxIngameUI3rdBoostScreenEffect> boost_screen_effect;

    Picture NitroGuage;                // what finished drifts have brought
    Picture NitroGauge_Charge_Temp;    // with the present one
    float ratio = 0.15f;               // of its way that it goes in a frame

    engine::Handle<engine::CallbackTrigger> NitroBoosterEvent;
    Picture NitroBooster, NitroBoostBtn_Mask;
    engine::Handle<YxTweenAnimation> go_boost_btn;    // plays while a boost is ready
    Node go_nitro_btn_glow;
    Node boostReady_Effect;    // while that is one of the third level
    engine::Handle<engine::Label> Nitro_Gauge_Count;
    engine::Handle<engine::ParticleSystem> NitroButton_Effect, NitroGaugeCount_Effect;
    Node obj_nitro_use_gauge;
    Picture NitroBoost_Use_Gauge, NitroBoostIcon;

    Handles<YxTweenAnimation> StartBoosterAnimator;
    Handles<engine::SceneObject> StartBoosterObj;
    Handles<engine::Toggle> StartBoosterToggle;
    Handles<engine::TouchArea> StartBoosterCollider;
    Handles<engine::CallbackTrigger> StartBoosterEvent;

    Handles<engine::SceneObject> MomentBoosterObj, MomentNormal, MomentPress;
    Handles<engine::CallbackTrigger> MomentBoosterEvent;
    Handles<YxTweenAnimation> MomentPressTweens;
    Handles<engine::ParticleSystem> MomentBoostActive_Effect;

    // --- state ---
    engine::Handle<YxVehicleRemoteController> m_Local;
    BoosterState m_MomentBoosterState = BoosterState::None;
    BoosterType m_MomentBoosterType = BoosterType::Auto;

    float m_fMainValue = 0;    // the car's gauge, now and a frame ago
    float m_fMainValueBefore = 0;
    float m_drift_gauge_target = 0;    // at the end of the last drift
    bool last_drift_result = false;
    bool is_drift_gauge_ani = false;
    bool is_gauge_full = false;

    int m_CurrentBoosterLevel = 0;    // the count of boosts that is shown
    int m_prev_boost_count = -1;      // the last one above 0
    NitroBoosterType prev_boost_ready_level = NitroBoosterType::None;
    engine::RoutineHandle cor_start_nitro_gauge;
};
}    // namespace game
