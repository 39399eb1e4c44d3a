// Plays what a driver does among others, on foot or in his car: an action once, then his standing
// pose again, and now and then an idle clip.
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
    bool IsActive() const;    // it can play

    // Empty for what he can't do where he is.
    std::string GetCharacterActionTypeName(CharacterActionType action) const;
    const std::string& CurrentAnimation() const { return m_CurrentAnimation; }

    // The current clip, and one that he hasn't got, change nothing.
    engine::RoutineHandle PlayAnimation(const std::string& name, bool isReversed);
    engine::RoutineHandle PlayAnimationNoBlend(const std::string& name,
                                               bool isReversed);    // and nothing follows it
    void PlayIdleAnimation();
    void SetAnimationDirection(bool isReversed);
    void SetAnimationFrame(const std::string& name);    // holds the first frame of another clip

private:
    engine::RoutineHandle Play(const std::string& name, bool isReversed, bool blends);
    engine::Routine WaitAnimationCompletion(bool goesOn);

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
