/*
 * Advances real and game time, and saves up game time for fixed physics steps. After BeginFrame,
 * BeginPhysicsStep is due until it returns false, with EndPhysicsStep after each step.
 */
#include "engine/base/Clock.h"

#include <algorithm>

namespace engine
{
void Clock::BeginFrame(double realSeconds)
{
    realSeconds = std::max(realSeconds, 0.0);
    m_RealTime += realSeconds;
    m_UnscaledFrameTime = static_cast<float>(realSeconds);
    const double gameSeconds = std::min(realSeconds, MaxFrameTime) * m_Scale;
    m_FrameTime = static_cast<float>(gameSeconds);
    m_GameTime += gameSeconds;
    // At a step of 0.02 s, at most 0.1 s is saved up.
    m_UnsimulatedTime =
        std::min(m_UnsimulatedTime + gameSeconds, double(m_Step) * MaxStepsPerFrame);
    ++m_Frames;
}

bool Clock::BeginPhysicsStep()
{
    // The tolerance makes 60 frames of 1/60 s exactly 50 steps.
    if (m_Scale == 0 || m_UnsimulatedTime + 1e-7 < m_Step)
        return false;
    m_UnsimulatedTime -= m_Step;
    m_InPhysics = true;
    ++m_StepCount;
    return true;
}

float Clock::StepFraction() const
{
    // The tolerance can leave slightly less than 0 after a step.
    return static_cast<float>(std::clamp(m_UnsimulatedTime / m_Step, 0.0, 1.0));
}
}    // namespace engine
