/*
 * Mirrors the local car's boosts on the race screen. LateFrame polls the car and passes its values
 * to the Show functions, which remember what they last showed, so that effects play on a change
 * and not every frame. Fades, the cooldown and the boost in use run as routines, and a new run
 * replaces the previous one. Touches go the other way, to the car's m_Input, which decides what
 * they do. OnStart looks up the car, and without one nothing is polled or forwarded.
 */
#include "game/hud/pad/YxIngameUIGauge.h"

#include "engine/object/World.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/widget/control/Toggle.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "engine/widget/touch/TouchArea.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/HudEvents.h"
#include "game/hud/pad/YxIngameUI3rdBoostScreenEffect.h"
#include "game/ui/tweens/YxTweenAnimation.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
using engine::EnumName;
using engine::Routine;

DESCRIBE(YxIngameUIGauge, go_nitro_ui, go_speed_ui, go_gauge_ui, NitroBoosterObj, go_crash_text,
         boost_screen_effect, NitroGuage, NitroGauge_Charge_Temp, ratio, NitroBoosterEvent,
         NitroBooster, NitroBoostBtn_Mask, go_boost_btn, go_nitro_btn_glow, boostReady_Effect,
         Nitro_Gauge_Count, NitroButton_Effect, NitroGaugeCount_Effect, obj_nitro_use_gauge,
         NitroBoost_Use_Gauge, NitroBoostIcon, StartBoosterAnimator, StartBoosterObj,
         StartBoosterToggle, StartBoosterCollider, StartBoosterEvent, MomentBoosterObj,
         MomentNormal, MomentPress, MomentBoosterEvent, MomentPressTweens, MomentBoostActive_Effect,
         BtnCover, CouroutineSetNitroUI, CroutineActiveCrash, StartCoroutineNitroCoolTime)
REQUIRED(YxIngameUIGauge, go_nitro_ui, go_gauge_ui, go_crash_text, boost_screen_effect, NitroGuage,
         NitroGauge_Charge_Temp, NitroBoosterEvent, NitroBooster, NitroBoostBtn_Mask, go_boost_btn,
         go_nitro_btn_glow, boostReady_Effect, Nitro_Gauge_Count, NitroButton_Effect,
         NitroGaugeCount_Effect, obj_nitro_use_gauge, NitroBoost_Use_Gauge, NitroBoostIcon,
         BtnCover)

namespace
{
constexpr int MaxStoredBoosts = 3;
}

// Restarts a routine. If the gauge is hidden, as after the finish, only stops it, because inactive
// objects can't start routines.
template <class... Parameters, class... Values>
engine::RoutineHandle YxIngameUIGauge::Restart(Routine (YxIngameUIGauge::*routine)(Parameters...),
                                               Values... values)
{
    // The earlier run must end first, or two runs would write to the same widgets and the older
    // one could hide what the newer one has just shown.
    Stop(routine);
    return Object().IsActiveInTree() ? Start(routine, values...) : engine::RoutineHandle();
}

void YxIngameUIGauge::OnCreate()
{
    // The mask covers the button only during a cooldown, so it starts disabled.
    NitroBoostBtn_Mask->SetEnabled(false);
    for (const SpriteHandle& gauge : {NitroBoost_Use_Gauge, NitroGuage, NitroGauge_Charge_Temp})
        gauge->SetFillAmount(0);

    // Each of these three subscriptions has its counterpart in OnDestroy. Keep the two lists in
    // step.
    BoosterTypeChosen.Subscribe(*this, &YxIngameUIGauge::SetMomentBoosterType);
    MomentButtonState.Subscribe(*this, &YxIngameUIGauge::UpdateMomentBooster);
    StartButtonState.Subscribe(*this, &YxIngameUIGauge::UpdateStartBooster);

    NitroBoosterEvent->Pressed.Add({this, &YxIngameUIGauge::OnBoosterPress});
    // A finger that slides onto the button counts as a press: OnBoosterDragOver forwards to
    // OnBoosterPress with true.
    NitroBoosterEvent->DraggedOver.Add({this, &YxIngameUIGauge::OnBoosterDragOver});
    for (const auto& trigger : MomentBoosterEvent)
    {
        trigger->Pressed.Add({this, &YxIngameUIGauge::OnDriftBooster});
        trigger->DraggedOver.Add({this, &YxIngameUIGauge::OnDragOverDriftBooster});
    }

    // If the gauge is active, this fades go_nitro_ui out and deactivates it a second later. If it
    // is inactive, Restart starts nothing and go_nitro_ui stays as it is.
    SetNitroUI(false, false);
    ShowAll({go_nitro_btn_glow, go_crash_text, obj_nitro_use_gauge, boostReady_Effect}, false);
    ShowStartBooster(false, false);
    NitroGaugeCount_Effect->Stop();
    NitroButton_Effect->Stop();
    for (const auto& effect : MomentBoostActive_Effect)
        effect->Stop();
    // Paused until SetMomentBooster restarts them for an offer.
    for (const auto& animation : MomentPressTweens)
        animation->tween.Pause();
}

void YxIngameUIGauge::OnStart()
{
    m_Local = LocalCar();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Without a YxGM these objects are hidden too.
    ShowAll(NitroBoosterObj, master && master->IsSpeedMode());
}

void YxIngameUIGauge::OnDestroy()
{
    BoosterTypeChosen.Unsubscribe(*this);
    MomentButtonState.Unsubscribe(*this);
    StartButtonState.Unsubscribe(*this);
}

void YxIngameUIGauge::LateFrame(float)
{
    if (!m_Local)
        return;
    ShowDriftGauge();
    ShowStoredBoosts(m_Local->m_DriftGauge->m_DriftGaugeLevel);
    ShowNextBoost(NitroBoosterType(m_Local->m_Input.NextBoostLevel()));
    // The car may lose its boost before the time given to SetNitroButtonCoolTime is over. The
    // display then ends here instead of draining to the end.
    if (cor_start_nitro_gauge.IsRunning() && !IsGaugeBoostRunning())
        StopNitroBoost();
    SetMomentBooster(m_Local->m_Input.IsMomentBoosterOffered());
}

// Returns a fraction, not a percentage: 0, 3 and 1.5 give 0.5. A value above max gives 1, but one
// below min gives a negative result. The caller must make sure that min and max differ.
float YxIngameUIGauge::GetRatepercent(float min, float max, float value)
{
    return (std::min(value, max) - min) / (max - min);
}

// --- the whole gauge ---

void YxIngameUIGauge::SetNitroUI(bool active, bool isItemMode)
{
    Restart(&YxIngameUIGauge::CouroutineSetNitroUI, active, isItemMode);
}

Routine YxIngameUIGauge::CouroutineSetNitroUI(bool active, bool isItemMode)
{
    // Activated even when hiding, because the fade-out has to be visible. The object is only
    // deactivated at the end.
    go_nitro_ui->SetActive(true);
    if (go_speed_ui)
        go_speed_ui->SetActive(true);
    go_gauge_ui->SetActive(!isItemMode);
    EaseAlpha(*go_nitro_ui, active ? 0 : 1, active ? 1 : 0, 0.5f);
    // Must be longer than the fade of 0.5 seconds, or hiding would cut it off.
    co_await engine::Seconds(1);
    go_nitro_ui->SetActive(active);
}

void YxIngameUIGauge::SetActiveCrash()
{
    Restart(&YxIngameUIGauge::CroutineActiveCrash);
}

Routine YxIngameUIGauge::CroutineActiveCrash()
{
    go_crash_text->SetActive(true);
    // A second crash within the second restarts both the text's tweens and the wait, so the text
    // stays for a full second after the latest crash.
    engine::RestartTweens(*go_crash_text);
    co_await engine::Seconds(1);
    go_crash_text->SetActive(false);
}

void YxIngameUIGauge::SetActive3rdBoostEffect(bool active)
{
    boost_screen_effect->SetActive3rdBoostEffect(active);
}

// --- the drift gauge ---

// Fills the shown gauge smoothly, but lowers it immediately. Keeps it full while no more boosts can
// be stored.
void YxIngameUIGauge::ShowDriftGauge()
{
    const DriftGauge& gauge = m_Local->m_DriftGauge;
    const bool isFull = gauge->m_DriftGaugeLevel >= MaxStoredBoosts;
    const float value = isFull ? 1 : gauge->m_DriftGaugeAccum;
    // Stores the new value and compares it with the previous one in one step, so this must run
    // every frame, even when the gauge is full.
    const bool hasDropped = value < std::exchange(m_fMainValue, value);
    if (isFull)
        NitroGuage->SetFillAmount(1);
    else if (hasDropped)
    {
        // Both pictures drop, but NitroGuage is never raised here. If the value falls to 0.2, a
        // NitroGuage at 0.7 goes to 0.2, while one at 0.1 stays there until DriftEndAction.
        NitroGauge_Charge_Temp->SetFillAmount(value);
        NitroGuage->SetFillAmount(std::min(NitroGuage->FillAmount(), value));
    }
    else
        NitroGauge_Charge_Temp->SetFillAmount(
            engine::Lerp(NitroGauge_Charge_Temp->FillAmount(), value, ratio));
}

// Shows the gauge after a drift. A full gauge is shown as empty, because it becomes a stored boost.
void YxIngameUIGauge::DriftEndAction()
{
    // With all boosts stored, ShowDriftGauge keeps NitroGuage at 1, and setting it here would make
    // it flicker.
    if (!m_Local || m_Local->m_DriftGauge->m_DriftGaugeLevel >= MaxStoredBoosts)
        return;
    const DriftGauge& gauge = m_Local->m_DriftGauge;
    // The limit comes before the fraction, so 0.6 stays 0.6, while both 1 and 1.3 become 1 and
    // then 0.
    if (gauge->last_drift_result || !m_Local->m_Effects.m_OnGaugeUpTrigger)
        NitroGuage->SetFillAmount(glm::fract(std::min(gauge->m_DriftGaugeAccum, 1.0f)));
}

// --- the nitro button ---

void YxIngameUIGauge::ShowStoredBoosts(int count)
{
    // The shown count starts at 0, so the label keeps its authored text until the car's count
    // first differs from that.
    const int before = std::exchange(m_CurrentBoosterLevel, count);
    if (count == before)
        return;
    Nitro_Gauge_Count->SetText(std::to_string(count));
    if (count > before)
        engine::RestartTweens(Nitro_Gauge_Count->Object());
    // Zero doesn't overwrite m_prev_boost_count. Going from 1 to 0 and back to 1 plays no effect,
    // because 1 is still remembered, but going from 2 to 1 and back to 2 does.
    if (count > 0 && std::exchange(m_prev_boost_count, count) < count)
        Replay(*NitroGaugeCount_Effect);
}

void YxIngameUIGauge::ShowNextBoost(NitroBoosterType next)
{
    if (std::exchange(curr_boost_ready_level, next) == next)
        return;
    const bool isReady = next != NitroBoosterType::None;
    NitroBooster->SetSpriteName(EnumName(next));
    boostReady_Effect->SetActive(next == NitroBoosterType::Step3);
    // None isn't remembered, so Step1, None, Step1 plays the effect once, while a change from
    // Step1 to Step2 plays it again.
    if (isReady && std::exchange(prev_boost_ready_level, next) != next)
        Replay(*NitroButton_Effect);
    isReady ? go_boost_btn->tween.Play() : go_boost_btn->tween.Rewind();
    go_nitro_btn_glow->SetActive(isReady);
}

void YxIngameUIGauge::OnBoosterPress(engine::SceneObject&, bool isPressed)
{
    if (m_Local)
        m_Local->m_Input.OnBoosterPress(isPressed);
}

// --- the boost in use ---

void YxIngameUIGauge::SetNitroButtonCoolTime(float cooldown, float boostSeconds, int boostLevel)
{
    // Restart makes this check itself, but the direct call of Start below doesn't.
    if (!Object().IsActiveInTree())
        return;
    Restart(&YxIngameUIGauge::StartCoroutineNitroCoolTime, cooldown);
    cor_start_nitro_gauge.Stop();
    // The handle is kept because LateFrame uses it to tell whether a boost is being shown. Levels
    // 1 to 3 become Step1 to Step3.
    cor_start_nitro_gauge =
        Start(&YxIngameUIGauge::ShowBoostInUse, boostSeconds, NitroBoosterType(boostLevel));
}

Routine YxIngameUIGauge::StartCoroutineNitroCoolTime(float cooldown)
{
    NitroBoostBtn_Mask->SetEnabled(true);
    co_await Drain(NitroBoostBtn_Mask, cooldown);
    NitroBoostBtn_Mask->SetEnabled(false);
}

Routine YxIngameUIGauge::ShowBoostInUse(float seconds, NitroBoosterType boost)
{
    obj_nitro_use_gauge->SetActive(true);
    NitroBoost_Use_Gauge->SetSpriteName(EnumName(boost));
    NitroBoostIcon->SetSpriteName(EnumName(boost));
    co_await Drain(NitroBoost_Use_Gauge, seconds);
    NitroBoostIcon->SetSpriteName(EnumName(NitroBoosterType::None));
    obj_nitro_use_gauge->SetActive(false);
}

Routine YxIngameUIGauge::Drain(SpriteHandle picture, float seconds)
{
    // Time is subtracted before the picture is set, so 2 seconds at half a second per frame show
    // 0.75, 0.5, 0.25 and 0. With seconds at 0 the loop is skipped, which also avoids a division
    // by zero.
    for (float left = seconds; left > 0;)
    {
        left -= engine::World::Get().Time().FrameTime();
        picture->SetFillAmount(GetRatepercent(0, seconds, left));
        co_await engine::EndOfFrame();
    }
}

// Needs m_Local, which LateFrame has checked before it calls this.
bool YxIngameUIGauge::IsGaugeBoostRunning() const
{
    using enum eBoostType;
    return std::ranges::any_of(std::array{GAUGE_1, GAUGE_2, GAUGE_3}, [this](auto boost)
                               { return m_Local->m_Boosts.HasBoostType(boost); });
}

void YxIngameUIGauge::StopNitroBoost()
{
    // A stopped routine doesn't reach its last lines, so the steps below repeat the cleanup of
    // ShowBoostInUse. The fill is also cleared, because the drain may have stopped halfway.
    cor_start_nitro_gauge.Stop();
    obj_nitro_use_gauge->SetActive(false);
    NitroBoost_Use_Gauge->SetFillAmount(0);
    NitroBoostIcon->SetSpriteName(EnumName(NitroBoosterType::None));
}
}    // namespace game
