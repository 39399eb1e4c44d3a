// Plays the animations of a driver, on foot or seated in a car: an action once, then the resting
// pose again, with an occasional idle clip.
#pragma once

#include "engine/animation/ClipPlayer.h"

namespace game
{
DESCRIBED_ENUM(CharacterActionType, Stand, walk, run, jump, sit, sleep, Talk1, Indifferent1,
               Surprise1, Applause1, Greeting1, Love1, Angry1, Sad1, Happy1, StandW)

class HbCharacterAnimationSquare : public engine::Component
{
    COMPONENT(HbCharacterAnimationSquare, engine::Component)

public:
    void Initialize(engine::SceneObject* model, bool isSeated);
    bool IsActive() const;    // whether the driver is active and can play clips

    // The name of the driver's clip for an action, which depends on whether the driver is standing
    // or seated; empty if there is none.
    std::string GetCharacterActionTypeName(CharacterActionType action) const;
    const std::string& CurrentAnimation() const { return m_CurrentAnimation; }

    // Ignored for the current clip, even if it has ended, and for clips the driver doesn't have.
    engine::RoutineHandle PlayAnimation(const std::string& name, bool isReversed);
    // Like PlayAnimation, but without a cross-fade, and no other clip follows.
    engine::RoutineHandle PlayAnimationNoBlend(const std::string& name, bool isReversed);
    void PlayIdleAnimation();
    void SetAnimationDirection(bool isReversed);
    // Holds the clip's first frame. Ignored for the current clip.
    void SetAnimationFrame(const std::string& name);

private:
    engine::RoutineHandle Play(const std::string& name, bool isReversed, bool blends);
    engine::Routine WaitAnimationCompletion(bool playsNext);

    float m_IdleSwitchTime = 4;    // seconds
    float m_CrossFadeDuration = 0.2f;
    std::vector<std::string> m_IdleAnimationList{"Idle1", "Idle2"};

    engine::Handle<engine::ClipPlayer> m_Animation;
    bool m_VehicleSit = false;
    std::string m_CurrentAnimation;
    std::string m_DefaultAnimation;
    size_t m_CurrentIdleIndex = 0;
};
}    // namespace game
