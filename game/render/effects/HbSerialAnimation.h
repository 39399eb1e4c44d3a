// Plays clips of its object one after another.
#pragma once

#include "engine/animation/ClipPlayer.h"

namespace game
{
class HbSerialAnimation : public engine::Component
{
    COMPONENT(HbSerialAnimation, engine::Component)

public:
    enum class PlayMode
    {
        USE_ANIMATION_LENGTH,
        // Adjusts the second clip's time so that the whole sequence takes m_AnimationTime.
        USE_INPUT_TIME,
        STOP_MANUALLY    // the last clip waits for Stop
    };

    PlayMode m_PlayMode = PlayMode::USE_ANIMATION_LENGTH;
    float m_AnimationTime = 0;    // seconds

    void Play();
    // Ends the sequence after the current clip. In the mode STOP_MANUALLY, starts the last clip
    // instead.
    void Stop();

protected:
    void OnCreate() override;

private:
    void Restart(std::string_view routine);
    engine::Routine PlayClips(size_t first, size_t end);
    engine::Routine PlayUseAnimLength();
    engine::Routine PlayUseInputTime();
    engine::Routine PlayStopManually();
    engine::Routine StopStopManually();

    std::vector<std::string> m_ArrayAnimation;
    float m_CrossFadeTime = 0;

    bool m_IsStop = false;                      // in STOP_MANUALLY mode: the last clip is playing
    std::vector<float> m_ArrayAnimationTime;    // duration of each clip, in seconds
    engine::Handle<engine::ClipPlayer> m_Animation;
};
DESCRIBE_ENUM(HbSerialAnimation::PlayMode, USE_ANIMATION_LENGTH, USE_INPUT_TIME, STOP_MANUALLY)
}    // namespace game
