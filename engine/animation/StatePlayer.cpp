/*
 * Plays a single clip at full weight through its own pose. Play looks up the clip of a state,
 * binds it to the nodes and sets the start time; Advance then queues the clip's events, moves the
 * time and applies the pose.
 */
#include "engine/animation/StatePlayer.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <cmath>

namespace engine
{
DESCRIBE(StatePlayer::StateClip, name, clip)
DESCRIBE(StatePlayer, m_Clips, m_States, m_Default, m_Speed)

void StatePlayer::OnEnable()
{
    if (!m_Default.empty())
        Play(m_Default);
}

const Clip* StatePlayer::ClipOf(std::string_view state) const
{
    const auto named = std::ranges::find(m_States, state, &StateClip::name);
    // A state that isn't listed is taken as the name of a clip.
    return m_Clips ? m_Clips->Find(named == m_States.end() ? state : named->clip) : nullptr;
}

void StatePlayer::Play(std::string_view state, float startFraction)
{
    const Clip* const clip = ClipOf(state);
    if (!clip)
    {
        WarnOnce(Object().Name() + " has no state " + std::string(state) +
                 ", its animation doesn't change");
        return;
    }
    m_State = state;
    m_Clip = clip;
    m_Channels = m_Pose.Bind(Object(), *clip);
    m_Time = startFraction * clip->length;
    m_HasAdvanced = false;
    m_FirstFrame = World::Get().Time().FrameCount();
}

void StatePlayer::SetClips(std::shared_ptr<ClipSet> clips)
{
    m_Clips = std::move(clips);
    // The old clip belongs to the previous set, which may be gone now. Advance does nothing until
    // the next Play.
    m_Clip = nullptr;
    m_State.clear();
}

float StatePlayer::CurrentLength() const
{
    return m_Clip ? m_Clip->length : 0;
}

int StatePlayer::ClipCount() const
{
    return m_Clips ? static_cast<int>(m_Clips->Clips().size()) : 0;
}

const std::string& StatePlayer::ClipName(int index) const
{
    static const std::string none;
    return index >= 0 && index < ClipCount() ? m_Clips->Clips()[size_t(index)].name : none;
}

float StatePlayer::ClipLength(std::string_view clip) const
{
    const Clip* const found = m_Clips ? m_Clips->Find(clip) : nullptr;
    return found ? found->length : 0;
}

void StatePlayer::Advance(float seconds)
{
    if (!m_Clip)
        return;
    if (m_FirstFrame != World::Get().Time().FrameCount() && seconds > 0)
    {
        const float timeStep = seconds * m_Speed * m_Clip->speed;
        // Must run before the time changes, as it takes the start of the step. The last argument
        // is true only for the first step after Play.
        QueueEvents(*m_Clip, m_Time, timeStep, m_Clip->isLoop, !std::exchange(m_HasAdvanced, true));
        m_Time += timeStep;
    }
    // With a length of 2, a time of 5 becomes 1, and -0.5 becomes 1.5, so playing backwards wraps
    // too.
    if (m_Clip->isLoop && m_Clip->length > 0)
        m_Time -= std::floor(m_Time / m_Clip->length) * m_Clip->length;
    m_Pose.Begin();
    m_Pose.Add(*m_Clip, m_Channels, m_Time, 1);
    m_Pose.EndLayer();
    m_Pose.Apply();
}
}    // namespace engine
