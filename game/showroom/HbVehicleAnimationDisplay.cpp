/*
 * Lets one requested clip of a car run at a time and then fades to GarageStand1.
 * m_CurrentIdleSequence doubles as a lock: PlayAnimation accepts a request only while it names one
 * of the two resting clips, and PlayOnce frees it after the clip's length. Init must run first to
 * supply the clip player.
 */
#include "game/showroom/HbVehicleAnimationDisplay.h"

namespace game
{
DESCRIBE(HbVehicleAnimationDisplay, PlayOnce)

void HbVehicleAnimationDisplay::Init(engine::SceneObject& model)
{
    StopAllRoutines();
    m_Animation = model.Get<engine::ClipPlayer>();
    m_CurrentIdleSequence = m_AnimNormal;
}

void HbVehicleAnimationDisplay::PlayAnimation(const std::string& name)
{
    const bool rests =
        m_CurrentIdleSequence == m_AnimNormal || m_CurrentIdleSequence == m_AnimGarageStand1;
    if (!rests || name == m_CurrentIdleSequence || !m_Animation || !m_Animation->Has(name))
        return;
    m_CurrentIdleSequence = name;
    StopAllRoutines();
    Start(&HbVehicleAnimationDisplay::PlayOnce);
}

engine::Routine HbVehicleAnimationDisplay::PlayOnce()
{
    constexpr float FadeSeconds = 0.2f;
    const float seconds = m_Animation->Length(m_CurrentIdleSequence);
    m_Animation->CrossFade(m_CurrentIdleSequence, FadeSeconds);
    co_await engine::Seconds(seconds);
    m_CurrentIdleSequence = m_AnimGarageStand1;
    // The clip player can vanish during the wait, so it is tested again.
    if (m_Animation)
        m_Animation->CrossFade(m_CurrentIdleSequence, FadeSeconds);
}
}    // namespace game
