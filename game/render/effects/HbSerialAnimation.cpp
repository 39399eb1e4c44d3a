/*
 * Plays a list of clips in one of three modes. OnCreate looks up how long the clips are, Play
 * starts the routine for the current mode, and that routine passes a range of clips to PlayClips.
 * Stop ends the routine by name.
 */
#include "game/render/effects/HbSerialAnimation.h"

#include <numeric>

namespace game
{
DESCRIBE(HbSerialAnimation, m_PlayMode, m_ArrayAnimation, m_AnimationTime, m_CrossFadeTime, Play,
         Stop, PlayUseAnimLength, PlayUseInputTime, PlayStopManually, StopStopManually)

void HbSerialAnimation::OnCreate()
{
    m_Animation = Get<engine::ClipPlayer>();
    if (!m_Animation)
        engine::WarnOnce(Object().Name() + ": HbSerialAnimation finds no clips, nothing moves");
    // Without a player the durations are 0, but both lists still have the same length and share
    // their indices.
    for (const std::string& clip : m_ArrayAnimation)
        m_ArrayAnimationTime.push_back(m_Animation ? m_Animation->Length(clip) : 0);
}

void HbSerialAnimation::Play()
{
    if (m_PlayMode == PlayMode::USE_ANIMATION_LENGTH)
        Restart("PlayUseAnimLength");
    else if (m_PlayMode == PlayMode::USE_INPUT_TIME)
        Restart("PlayUseInputTime");
    else
    {
        Component::Stop("StopStopManually");
        Restart("PlayStopManually");
        // If StopStopManually was cut off above, it never reached its last line. Without this
        // reset, Stop would then be ignored.
        m_IsStop = false;
    }
}

void HbSerialAnimation::Stop()
{
    if (m_PlayMode == PlayMode::USE_ANIMATION_LENGTH)
        Component::Stop("PlayUseAnimLength");
    else if (m_PlayMode == PlayMode::USE_INPUT_TIME)
        Component::Stop("PlayUseInputTime");
    else if (!m_IsStop)
    {
        // m_IsStop keeps a second Stop from restarting the last clip while it plays.
        Component::Stop("PlayStopManually");
        Restart("StopStopManually");
    }
}

void HbSerialAnimation::Restart(std::string_view routine)
{
    Component::Stop(routine);
    // With an empty list, size() - 1 in PlayStopManually would wrap around to a huge index.
    if (!m_ArrayAnimationTime.empty())
        Start(routine);
}

engine::Routine HbSerialAnimation::PlayClips(size_t first, size_t end)
{
    // The player is tested before each clip because it may disappear during a wait.
    for (size_t clip = first; clip < end && m_Animation; ++clip)
    {
        m_Animation->CrossFade(m_ArrayAnimation[clip], m_CrossFadeTime);
        co_await engine::Seconds(m_ArrayAnimationTime[clip]);
    }
}

engine::Routine HbSerialAnimation::PlayUseAnimLength()
{
    co_await PlayClips(0, m_ArrayAnimation.size());
}

engine::Routine HbSerialAnimation::PlayUseInputTime()
{
    constexpr size_t AdjustedClipIndex = 1;
    std::vector<float>& times = m_ArrayAnimationTime;
    if (times.size() > AdjustedClipIndex)
    {
        // Starting the sum at minus the second time leaves only the others. With times of 1, 2 and
        // 3 seconds, others is 4, so an m_AnimationTime of 10 gives the second clip 6 seconds, and
        // one of 3 gives it 0. A time adjusted by an earlier run cancels out in the same way.
        const float others = std::accumulate(times.begin(), times.end(), -times[AdjustedClipIndex]);
        times[AdjustedClipIndex] = std::max(m_AnimationTime - others, 0.0f);
    }
    co_await PlayClips(0, times.size());
}

engine::Routine HbSerialAnimation::PlayStopManually()
{
    // A single clip makes this range empty, so nothing plays until Stop.
    co_await PlayClips(0, m_ArrayAnimation.size() - 1);
}

engine::Routine HbSerialAnimation::StopStopManually()
{
    m_IsStop = true;
    co_await PlayClips(m_ArrayAnimation.size() - 1, m_ArrayAnimation.size());
    m_IsStop = false;
}
}    // namespace game
