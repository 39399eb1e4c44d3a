// The implementation of a Tween: its clock, rounds and callbacks. Only for engine/tween.
#pragma once

#include "engine/tween/Motion.h"
#include "engine/tween/Tween.h"

#include <array>
#include <optional>

namespace engine
{
class Timeline
{
public:
    // Creates a timeline that the world advances each frame. Null if there is no world.
    static std::shared_ptr<Timeline> Make(std::unique_ptr<Motion> motion, float seconds);
    static std::vector<Tween> Find(const std::function<bool(const Timeline&)>& matches);

    float seconds = 0;    // duration of one round or, if isTimedBySpeed, speed in units per second
    float delay = 0;
    int rounds = 1;
    Loop loop = Loop::Restart;
    Ease ease = Ease::QuadOut;
    std::optional<Curve> curve;
    bool isTimedBySpeed = false;
    bool isInRealTime = false;
    bool isPersistent = false;
    bool isInSequence = false;
    bool isSequence = false;
    std::string id;
    Handle<Thing> subject;    // what the motion writes to
    Handle<Thing> target;     // the object by which FindTweens finds the tween
    std::array<Callback<>, size_t(TweenEvent::Count)> callbacks;

    Motion& GetMotion() const { return *m_Motion; }
    bool IsAlive() const;
    bool IsPlaying() const { return m_IsPlaying; }
    bool IsComplete() const { return m_IsComplete; }
    bool HasMoved() const { return m_Time.has_value(); }    // since the last rewind
    double Length();                                        // of all rounds

    void ReverseNow();
    void Play();
    void Pause();
    void Rewind();
    void ForgetStart();
    void Kill();
    void EndQuietly() { m_IsKilled = true; }
    // Jumps to `time` seconds after the delay, and calls the callbacks that are due on the way.
    void Seek(double time);

private:
    class Runner;

    void Advance(double frameSeconds, bool isStartFrame);
    void Begin();
    float RoundSeconds() const;
    void Apply(int round, float roundFraction);
    bool CallEventCallback(TweenEvent event);

    std::unique_ptr<Motion> m_Motion;
    double m_Elapsed = 0;            // includes the delay
    std::optional<double> m_Time;    // set by Seek; null after a rewind
    int m_Round = 0;
    int m_InterruptionCount = 0;    // counts rewinds and kills, which abort a running Seek
    int64_t m_FrameOfPlay = -1;     // the frame in which Play was called
    bool m_IsPlaying = false;
    bool m_IsBegun = false;    // the motion has read its start value
    bool m_IsStartReported = false;
    bool m_IsPlayReported = false;
    bool m_IsComplete = false;
    bool m_IsKilled = false;
};
}    // namespace engine
