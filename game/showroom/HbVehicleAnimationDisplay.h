// Plays a car's short garage clips one at a time, each to its end, followed by the idle clip.
#pragma once

#include "engine/animation/ClipPlayer.h"

namespace game
{
class HbVehicleAnimationDisplay : public engine::Component
{
    COMPONENT(HbVehicleAnimationDisplay, engine::Component)

public:
    static constexpr char m_AnimNormal[] = "DrivingNormal";
    static constexpr char m_AnimGarageStand1[] = "GarageStand1";
    static constexpr char m_AnimGreeting1[] = "Greeting1";
    static constexpr char m_AnimChangeParts1[] = "ChangeParts1";
    static constexpr char m_AnimChangeBody11[] = "ChangeBody1";
    static constexpr char m_AnimChangeTire1[] = "ChangeTire1";

    void Init(engine::SceneObject& model);
    // Ignored if the previous clip hasn't ended, or if the car has no clip called `name`.
    void PlayAnimation(const std::string& name);
    const std::string& CurrentClip() const { return m_CurrentIdleSequence; }

private:
    engine::Routine PlayOnce();

    engine::Handle<engine::ClipPlayer> m_Animation;
    std::string m_CurrentIdleSequence;
};
}    // namespace game
