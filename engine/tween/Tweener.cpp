#include "engine/tween/Tweener.h"

#include "engine/object/World.h"

namespace engine
{
DESCRIBE(Tweener, duration, delay, style, ease, ignoreTimeScale, Play, ResetToBeginning)
DESCRIBE(PositionTweener, from, to)
DESCRIBE(ScaleTweener, from, to)

void Tweener::ResetToBeginning()
{
    m_Waited = 0;
    m_Rounds = 0;
    Sample(0, false);
}

void Tweener::Sample(float shareOfTime, bool isFinished)
{
    Step(Eased(ease, shareOfTime), isFinished);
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
    const float waiting = Clamp(delay - m_Waited, 0.0f, seconds);
    m_Waited += waiting;
    if (m_Waited < delay && waiting == seconds)
        return;

    m_Rounds += duration > 0 ? (seconds - waiting) / duration : 1;
    if (duration <= 0 || (style == PlayStyle::Once && m_Rounds >= 0.99999f))
    {
        m_Rounds = 1;
        SetEnabled(false);
        Sample(1, true);
        return;
    }
    m_Rounds = std::fmod(m_Rounds, style == PlayStyle::PingPong ? 2.0f : 1.0f);
    Sample(m_Rounds > 1 ? 2 - m_Rounds : m_Rounds, false);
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
