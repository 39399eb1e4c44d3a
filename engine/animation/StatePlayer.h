// Plays one state at a time. A state is a name for a clip, such as "Start", "Loop" and "End".
#pragma once

#include "engine/animation/AnimationPlayer.h"
#include "engine/animation/Pose.h"

namespace engine
{
class StatePlayer : public AnimationPlayer
{
    COMPONENT(StatePlayer, AnimationPlayer)

public:
    struct StateClip
    {
        RECORD(StateClip)
        std::string name;
        std::string clip;
    };

    // Starts the state immediately, from its beginning or from a fraction of its length.
    void Play(std::string_view state, float startFraction = 0);
    void StopPlayback() {}    // does nothing: the state keeps playing

    // The last state played, even if its clip has ended; empty if there is none.
    const std::string& CurrentState() const { return m_State; }
    // Seconds at speed 1; 0 if there is no current state.
    float CurrentLength() const;

    // Clips have their own names, which may differ from those of the states.
    void SetClips(std::shared_ptr<ClipSet> clips);
    int ClipCount() const;
    const std::string& ClipName(int index) const;
    float ClipLength(std::string_view clip) const;

    float Speed() const { return m_Speed; }
    void SetSpeed(float speed) { m_Speed = speed; }

protected:
    void OnEnable() override;
    void Advance(float seconds) override;

private:
    const Clip* ClipOf(std::string_view state) const;

    std::shared_ptr<ClipSet> m_Clips;
    std::vector<StateClip> m_States;    // only those named differently from their clip
    std::string m_Default;              // played each time the player is enabled
    float m_Speed = 1;

    std::string m_State;
    const Clip* m_Clip = nullptr;
    Pose m_Pose;
    Pose::Channels m_Channels;
    float m_Time = 0;
    bool m_HasAdvanced = false;
    // The frame in which the state started. `m_Time` only advances from the next frame on.
    int64_t m_FirstFrame = 0;
};
}    // namespace engine
