// Plays a clip on scenery, such as a gate or a machine, when a car enters the trigger volume or the
// countdown starts. The idle clip follows.
#pragma once

#include "engine/animation/ClipPlayer.h"

namespace game
{
class HbTargetAnimationSwitch : public engine::Component
{
    COMPONENT(HbTargetAnimationSwitch, engine::Component)

public:
    enum class eTriggerType
    {
        PlayOnce,        // ignores cars until the idle clip plays again
        PlayAnitime,     // each car restarts the clip
        PlayIdleOlny,    // reacts only while the idle clip plays
    };
    DESCRIBE_NESTED_ENUM(eTriggerType, PlayOnce, PlayAnitime, PlayIdleOlny)

protected:
    void OnStart() override;
    void OnTriggerEnter(engine::Collider& other) override;
    virtual void CrossFade(const std::string& clip);

    engine::Handle<engine::SceneObject> m_TargetObject;
    float CrossFadeTime = 0.3f;    // seconds

private:
    engine::ClipPlayer* Target() const;
    void PlayClip(const std::string& clip);
    void EnableColliders(bool isEnabled);
    engine::Routine CoroutineStartWithCountDown();
    engine::Routine CoroutineDelayedEnable(std::string clip);

    std::string m_AnimationName;
    std::string m_IdleAnimationName;     // if empty, the clip's last pose stays
    std::string m_StartAnimationName;    // if empty, nothing happens at the countdown
    float m_StateUpdateTime = 0.5f;      // seconds between checks of the race's state
    eTriggerType TriggerAnimationType = eTriggerType::PlayOnce;
};

// Like HbTargetAnimationSwitch, but for a group, such as a crowd: every object in the target's
// subtree that has the clip plays it. The target's own clip determines the duration.
class HbTargetAnimationSwitchChilds : public HbTargetAnimationSwitch
{
    COMPONENT(HbTargetAnimationSwitchChilds, HbTargetAnimationSwitch)

protected:
    void OnStart() override;
    void CrossFade(const std::string& clip) override;

private:
    std::vector<engine::Handle<engine::ClipPlayer>> m_Anims;
};
}    // namespace game
