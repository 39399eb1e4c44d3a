// Plays a clip of the scenery when any car drives into its volume, or when the countdown begins,
// and goes back to the idle clip afterwards: a gate that opens, a machine.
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
        PlayOnce,        // deaf until it is idle again
        PlayAnitime,     // each car starts the clip anew
        PlayIdleOlny,    // only while the idle clip plays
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
    void Show(const std::string& clip);
    void Listen(bool listens);
    engine::Routine CoroutineStartWithCountDown();
    engine::Routine CoroutineDelayedEnable(std::string clip);

    std::string m_AnimationName;
    std::string m_IdleAnimationName;     // empty: it stays as the clip leaves it
    std::string m_StartAnimationName;    // empty: the countdown means nothing to it
    float m_StateUpdateTime = 0.5f;      // seconds between looks at the race
    eTriggerType TriggerAnimationType = eTriggerType::PlayOnce;
};

// The same for a crowd: all at and below the target play the clips that they have. The target's own
// player keeps the time.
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
