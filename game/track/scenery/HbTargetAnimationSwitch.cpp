/*
 * Crossfades a target object's clips when a car enters or when the race reaches its countdown.
 * Both paths end in PlayClip, which fades in the chosen clip and, if an idle clip is named, starts
 * a routine that waits for the clip's length, enables the colliders and fades to the idle clip.
 * Disabled colliders are what keeps further cars from setting off a PlayOnce switch. The group
 * variant overrides the CrossFade step, so durations and conditions still come from the target's
 * own player.
 */
#include "game/track/scenery/HbTargetAnimationSwitch.h"

#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(HbTargetAnimationSwitch, m_TargetObject, m_AnimationName, m_IdleAnimationName,
         m_StartAnimationName, m_StateUpdateTime, CrossFadeTime, TriggerAnimationType,
         CoroutineStartWithCountDown, CoroutineDelayedEnable)
DESCRIBE(HbTargetAnimationSwitchChilds)

void HbTargetAnimationSwitch::OnStart()
{
    const engine::ClipPlayer* const target = Target();
    if (!target)
        return engine::Warn(Object().Name() +
                            ": the switch has no target with clips, it does nothing");
    // A missing clip only causes a warning here, because CrossFade checks for the clip again
    // before it plays it.
    for (const std::string* clip : {&m_AnimationName, &m_IdleAnimationName, &m_StartAnimationName})
        if (!clip->empty() && !target->Has(*clip))
            engine::Warn(Object().Name() + ": the switch's target has no clip " + *clip +
                         ", which is skipped");
    if (!m_StartAnimationName.empty())
        Start(&HbTargetAnimationSwitch::CoroutineStartWithCountDown);
}

void HbTargetAnimationSwitch::OnTriggerEnter(engine::Collider& other)
{
    engine::ClipPlayer* const target = Target();
    if (!target || !other.AttachedBody() || other.Object().Layer() != m_LayerVehicle)
        return;
    // Without an idle clip on the target, this mode never reacts to a car.
    if (TriggerAnimationType == eTriggerType::PlayIdleOlny &&
        !(target->Has(m_IdleAnimationName) && target->IsPlaying(m_IdleAnimationName)))
        return;
    if (TriggerAnimationType == eTriggerType::PlayAnitime)
        target->Stop();
    YxLog::Nor("a car sets off the switch ", Object().Name());
    // PlayOnce turns the colliders off. CoroutineDelayedEnable turns them on again, but PlayClip
    // starts it only if there is an idle clip; without one, the switch works for a single car.
    EnableColliders(TriggerAnimationType != eTriggerType::PlayOnce);
    PlayClip(m_AnimationName);
}

engine::Routine HbTargetAnimationSwitch::CoroutineStartWithCountDown()
{
    // The game master may not exist yet when the scenery starts.
    while (!YxGameGlobals::m_ScriptGM)
        co_await engine::NextFrame();
    // The handle is tested after every wait. If the game master disappears, the loop ends and the
    // clip plays anyway.
    while (YxGameGlobals::m_ScriptGM &&
           YxGameGlobals::m_ScriptGM->GetGameState() < GameState::START_COUNT)
        co_await engine::Seconds(m_StateUpdateTime);
    PlayClip(m_StartAnimationName);
}

void HbTargetAnimationSwitch::PlayClip(const std::string& clip)
{
    CrossFade(clip);
    if (!m_IdleAnimationName.empty())
        Start(&HbTargetAnimationSwitch::CoroutineDelayedEnable, clip);
}

engine::Routine HbTargetAnimationSwitch::CoroutineDelayedEnable(std::string clip)
{
    // A clip that the target lacks counts as 0 seconds long, so the colliders and the idle clip
    // still get their turn.
    const float length = Target() && Target()->Has(clip) ? Target()->Length(clip) : 0;
    // The fade to the idle clip begins at the clip's end, not before it: after a 2-second clip, it
    // runs from 2 to 2.3 seconds with the default CrossFadeTime.
    co_await engine::Seconds(length);
    EnableColliders(true);
    CrossFade(m_IdleAnimationName);
}

engine::ClipPlayer* HbTargetAnimationSwitch::Target() const
{
    return m_TargetObject ? m_TargetObject->Get<engine::ClipPlayer>() : nullptr;
}

void HbTargetAnimationSwitch::EnableColliders(bool isEnabled)
{
    for (engine::Component* component : Object().Components())
        if (dynamic_cast<engine::Collider*>(component))
            component->SetEnabled(isEnabled);
}

void HbTargetAnimationSwitch::CrossFade(const std::string& clip)
{
    if (engine::ClipPlayer* const target = Target(); target && target->Has(clip))
        target->CrossFade(clip, CrossFadeTime);
}

void HbTargetAnimationSwitchChilds::OnStart()
{
    // The list must be filled before the base function runs, because that function may start the
    // countdown routine, which plays its clip through m_Anims.
    if (m_TargetObject)
        for (engine::ClipPlayer* player : m_TargetObject->GetAllInSubtree<engine::ClipPlayer>())
            m_Anims.emplace_back(player);
    HbTargetAnimationSwitch::OnStart();
}

void HbTargetAnimationSwitchChilds::CrossFade(const std::string& clip)
{
    for (const auto& player : m_Anims)
        if (player && player->Has(clip))
            player->CrossFade(clip, CrossFadeTime);
}
}    // namespace game
