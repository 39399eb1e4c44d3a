/*
 * Advances a value by the frame time and writes it to the scene object. Frame first uses up the
 * delay, then turns the rest into progress; Sample eases that and passes it to the subclass's
 * Step.
 */
#include "engine/tween/Tweener.h"

#include "engine/object/World.h"

namespace engine
{
DESCRIBE(Tweener, duration, delay, style, ease, ignoreTimeScale, Play, ResetToBeginning)
DESCRIBE(PositionTweener, from, to)
DESCRIBE(ScaleTweener, from, to)

void Tweener::ResetToBeginning()
{
    m_PassedDelay = 0;
    m_Progress = 0;
    Sample(0, false);
}

void Tweener::Sample(float timeFraction, bool isFinished)
{
    Step(Eased(ease, timeFraction), isFinished);
}

void Tweener::Launch()
{
    ResetToBeginning();
    SetEnabled(duration > 0);
    if (duration <= 0)
        Sample(1, true);
}

void Tweener::Frame(float seconds)
{
    if (ignoreTimeScale)
        seconds = World::Get().Time().UnscaledFrameTime();
    // Time left over from the delay counts as movement: with 0.1 s of delay left, a frame of 0.3 s
    // moves by 0.2 s.
    const float waiting = Clamp(delay - m_PassedDelay, 0.0f, seconds);
    m_PassedDelay += waiting;
    if (m_PassedDelay < delay && waiting == seconds)
        return;

    m_Progress += duration > 0 ? (seconds - waiting) / duration : 1;
    if (duration <= 0 || (style == PlayStyle::Once && m_Progress >= 0.99999f))
    {
        m_Progress = 1;
        SetEnabled(false);
        Sample(1, true);
        return;
    }
    // A progress of 1.25 becomes 0.25 in a loop. In PingPong it stays 1.25 and shows 0.75.
    m_Progress = std::fmod(m_Progress, style == PlayStyle::PingPong ? 2.0f : 1.0f);
    Sample(m_Progress > 1 ? 2 - m_Progress : m_Progress, false);
}

void PositionTweener::Step(float factor, bool isFinished)
{
    Object().SetLocalPosition(glm::mix(from, to, factor));
}

void ScaleTweener::Step(float factor, bool isFinished)
{
    Object().SetLocalScale(glm::mix(from, to, factor));
}
}    // namespace engine
