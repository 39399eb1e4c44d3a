// Plays one state at a time: a name for a clip of its own, such as "Start", "Loop" and "End".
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

    // At once and from its beginning, or from a share of its length.
    void Play(std::string_view state, float fromShare = 0);
    void StopPlayback() {}    // a harmless reset: the state goes on

    const std::string& CurrentState() const { return m_State; }    // empty for none
    float CurrentLength() const;                                   // seconds at speed 1; 0 for none

    // The clips of its set by their own names, which may differ from those of the states.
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
    std::vector<StateClip> m_States;    // those whose clip has another name
    std::string m_Default;              // played whenever the player is switched on
    float m_Speed = 1;

    std::string m_State;
    const Clip* m_Clip = nullptr;
    Pose m_Pose;
    Pose::Channels m_Channels;
    float m_Time = 0;
    bool m_HasMoved = false;
    int64_t m_FirstFrame = 0;    // in which its time stands still
};
}    // namespace engine
