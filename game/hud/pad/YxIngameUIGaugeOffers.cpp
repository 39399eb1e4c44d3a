// The start booster and the moment booster: buttons that only work while they are offered.
#include "game/hud/pad/YxIngameUIGauge.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/widget/control/Toggle.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/touch/TouchArea.h"
#include "game/ui/tweens/YxTweenAnimation.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
// --- at the start ---

void YxIngameUIGauge::UpdateStartBooster(int32_t state)
{
    using enum BoosterState;
    // Enable shows the booster but keeps it locked, Press also unlocks it, and Disable hides it.
    // Other values, including None, change nothing.
    const auto wanted = BoosterState(state);
    if (wanted == Enable || wanted == Press || wanted == Disable)
        ShowStartBooster(wanted != Disable, wanted == Press);
}

// Called repeatedly while the booster is offered, so it only binds the handlers once.
void YxIngameUIGauge::ShowStartBooster(bool isShown, bool isOffered)
{
    ShowAll(StartBoosterObj, isShown);
    for (const auto& animation : StartBoosterAnimator)
    {
        animation->Object().SetActive(isShown);
        // Rewinding on hiding lets the animation play from its beginning at the next offer.
        isShown ? animation->tween.Play() : animation->tween.Rewind();
    }
    for (const auto& toggle : StartBoosterToggle)
        toggle->SetOn(isOffered);
    for (const auto& area : StartBoosterCollider)
        area->SetEnabled(isOffered);
    // While the booster is offered, a trigger is bound only if it has no handler yet, so repeated
    // calls don't add a second one. When the offer ends, the handler is removed.
    for (const auto& trigger : StartBoosterEvent)
        if (!isOffered || trigger->Pressed.IsEmpty())
            Bind(trigger->Pressed, {this, &YxIngameUIGauge::OnStartBoosterPress}, isOffered);
}

void YxIngameUIGauge::OnStartBoosterPress(engine::SceneObject&, bool isPressed)
{
    if (m_Local)
        m_Local->m_Input.OnStartBoosterPress(isPressed);
}

// --- after a drift or a jump ---

void YxIngameUIGauge::SetMomentBoosterType(BoosterType type)
{
    m_MomentBoosterType = type;
    if (m_MomentBoosterState != BoosterState::None)    // None until the race begins
        UpdateButtonCover();
}

void YxIngameUIGauge::UpdateButtonCover()
{
    BtnCover->SetActive(m_MomentBoosterType == BoosterType::Auto);
}

void YxIngameUIGauge::UpdateMomentBooster(int32_t state)
{
    // From here on the state is no longer None, provided the event doesn't send 0, so later calls
    // of SetMomentBoosterType update the cover at once.
    m_MomentBoosterState = BoosterState(state);
    ShowAll(MomentBoosterObj, true);
    ShowAll(MomentNormal, true);
    UpdateButtonCover();
}

void YxIngameUIGauge::SetMomentBooster(bool isOffered)
{
    // LateFrame calls this every frame. Without this check the tweens and particles below would
    // restart each time and never get past their first frame.
    if (std::exchange(m_IsMomentBoosterOffered, isOffered) == isOffered)
        return;
    ShowAll(MomentPress, isOffered);
    if (!isOffered)
        return;
    for (const auto& animation : MomentPressTweens)
        animation->tween.Restart();
    for (const auto& effect : MomentBoostActive_Effect)
        Replay(*effect);
}

void YxIngameUIGauge::OnDriftBooster(engine::SceneObject&, bool isPressed)
{
    if (m_Local)
        m_Local->m_Input.OnDriftBooster(isPressed);
}
}    // namespace game
