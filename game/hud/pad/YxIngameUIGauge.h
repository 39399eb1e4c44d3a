// The boosters on the race screen, updated from the car every frame. YxIngameUIGauge.cpp has the
// nitro button and the drift gauge that fills it; YxIngameUIGaugeOffers.cpp has the start booster
// and the moment booster, which are only offered briefly.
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

// The level of a gauge boost. The nitro button, the gauge for boosts in use and the boost icon have
// a sprite for each name.
DESCRIBED_ENUM(NitroBoosterType, None, Step1, Step2, Step3)

class YxIngameUIGauge : public engine::Component
{
    COMPONENT(YxIngameUIGauge, engine::Component)

public:
    // The values of the events StartButtonState and MomentButtonState.
    enum class BoosterState : int32_t
    {
        None,
        Enable,
        Press,    // can be pressed
        Disable = 4
    };

    void SetNitroUI(bool active, bool isItemMode);
    void SetActiveCrash();
    void SetActive3rdBoostEffect(bool active);

    void DriftEndAction();
    // Called when a gauge boost is fired.
    void SetNitroButtonCoolTime(float cooldown, float boostSeconds, int boostLevel);

    // --- start and moment booster ---
    void UpdateStartBooster(int32_t state);
    void UpdateMomentBooster(int32_t state);    // called when the race begins
    void SetMomentBoosterType(BoosterType type);

    // Shows that the moment booster fires automatically.
    engine::Handle<engine::SceneObject> BtnCover;

    static float GetRatepercent(float min, float max, float value);

protected:
    void OnCreate() override;
    void OnStart() override;
    void LateFrame(float seconds) override;
    void OnDestroy() override;

private:
    using Node = engine::Handle<engine::SceneObject>;
    using SpriteHandle = engine::Handle<engine::Sprite>;

    template <class... Parameters, class... Values>
    engine::RoutineHandle Restart(engine::Routine (YxIngameUIGauge::*routine)(Parameters...),
                                  Values... values);
    engine::Routine CouroutineSetNitroUI(bool active, bool isItemMode);
    engine::Routine CroutineActiveCrash();

    void ShowDriftGauge();
    void ShowStoredBoosts(int count);
    void ShowNextBoost(NitroBoosterType next);
    bool IsGaugeBoostRunning() const;
    void StopNitroBoost();
    engine::Routine StartCoroutineNitroCoolTime(float cooldown);
    engine::Routine ShowBoostInUse(float seconds, NitroBoosterType boost);
    static engine::Routine Drain(SpriteHandle picture, float seconds);

    void ShowStartBooster(bool isShown, bool isOffered);
    void SetMomentBooster(bool isOffered);
    void UpdateButtonCover();

    void OnBoosterPress(engine::SceneObject& button, bool isPressed);
    void OnBoosterDragOver(engine::SceneObject& button) { OnBoosterPress(button, true); }
    void OnStartBoosterPress(engine::SceneObject& button, bool isPressed);
    void OnDriftBooster(engine::SceneObject& button, bool isPressed);
    void OnDragOverDriftBooster(engine::SceneObject& button) { OnDriftBooster(button, true); }

    // --- authored ---
    Node go_nitro_ui, go_speed_ui, go_gauge_ui;      // go_nitro_ui contains go_gauge_ui
    Handles<engine::SceneObject> NitroBoosterObj;    // only shown in speed races
    Node go_crash_text;
    engine::Handle<YxIngameUI3rdBoostScreenEffect> boost_screen_effect;

    SpriteHandle NitroGuage;                // nitro earned by finished drifts
    SpriteHandle NitroGauge_Charge_Temp;    // nitro including what the current drift has earned
    // Fraction by which NitroGauge_Charge_Temp approaches the car's gauge every frame.
    float ratio = 0.15f;

    engine::Handle<engine::CallbackTrigger> NitroBoosterEvent;
    SpriteHandle NitroBooster, NitroBoostBtn_Mask;
    engine::Handle<YxTweenAnimation> go_boost_btn;    // plays while a boost is ready
    Node go_nitro_btn_glow;
    Node boostReady_Effect;    // shown while a level-3 boost is ready
    engine::Handle<engine::Label> Nitro_Gauge_Count;
    engine::Handle<engine::ParticleSystem> NitroButton_Effect, NitroGaugeCount_Effect;
    Node obj_nitro_use_gauge;
    SpriteHandle NitroBoost_Use_Gauge, NitroBoostIcon;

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

    // --- currently shown ---
    float m_fMainValue = 0;           // value of the car's gauge, 0 to 1
    int m_CurrentBoosterLevel = 0;    // the number of stored boosts
    int m_prev_boost_count = -1;      // the last m_CurrentBoosterLevel above 0
    NitroBoosterType curr_boost_ready_level = NitroBoosterType::None;
    // The last value of curr_boost_ready_level that wasn't None.
    NitroBoosterType prev_boost_ready_level = NitroBoosterType::None;
    bool m_IsMomentBoosterOffered = false;
    engine::RoutineHandle cor_start_nitro_gauge;
};
}    // namespace game
