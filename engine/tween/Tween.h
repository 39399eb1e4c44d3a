// A value that changes over time. Create one with ValueTweens.h or ObjectTweens.h:
//
//     m_Slide = MoveLocallyTo(Object(), {0, 80, 0}, 0.3f)
//                   .With(Ease::BackOut)
//                   .After(0.1f)
//                   .WhenComplete({this, &Banner::OnArrived});
//
// A tween plays by itself, even if nobody keeps it. It starts to move in the frame after it was
// created. It is killed when it completes, unless it is persistent, and ends without callbacks when
// its target is destroyed.
#pragma once

#include "engine/base/Callback.h"
#include "engine/math/Curve.h"
#include "engine/tween/Ease.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
class Motion;
class Timeline;

// How one round follows another. Incremental starts each round where the last one ended.
DESCRIBED_ENUM(Loop, Restart, BackAndForth, Incremental)

enum class TweenEvent
{
    Start,     // on the tween's first movement, after the delay
    Play,      // after Start, and whenever the tween moves again after a pause, a rewind or its end
    Update,    // after the tween has written its value for the frame
    Step,      // at the end of a round; rounds within one frame may be skipped
    Complete,
    Rewind,
    Kill,
    Count
};

// Copies refer to the same tween. All calls on a null or killed tween do nothing.
class Tween
{
public:
    static constexpr int Endless = -1;

    Tween() = default;
    // For new kinds of tween. The motion is only used while the target exists.
    Tween(Thing& target, std::unique_ptr<Motion> motion, float seconds);

    explicit operator bool() const;    // false if null or killed, or if the target is gone
    bool operator==(const Tween&) const = default;

    // --- settings, before it starts ---
    Tween After(float delaySeconds) const;
    Tween With(Ease ease) const;    // default: QuadOut
    Tween With(Curve curve) const;
    Tween With(Ease ease, const Curve& curve) const;    // uses the curve if the ease is Ease::Curve
    Tween Repeat(int rounds, Loop loop = Loop::Restart) const;
    // The end value is an offset from the start value.
    Tween Relative(bool isRelative = true) const;
    Tween Snapped(bool isSnapped = true) const;    // rounds to whole numbers
    // Treats the duration as a speed, in units per second.
    Tween BySpeed(bool isTimedBySpeed = true) const;
    Tween InRealTime(bool isInRealTime = true) const;    // ignores the time scale
    Tween Persistent(bool isPersistent = true) const;    // can be restarted after it has completed
    Tween Named(std::string id) const;
    // Sets the target that FindTweens looks for. The tween also ends when this target is destroyed.
    Tween BelongingTo(Thing& target) const;
    // Jumps to the end value now and runs back to the current one. Call Relative before this.
    Tween From() const;

    // There is one callback per event: a new one replaces the old one. A callback may do anything
    // with the tween.
    Tween When(TweenEvent event, Callback<> callback) const;
    Tween WhenComplete(Callback<> callback) const;

    // --- control: a tween in a sequence only obeys Kill ---
    void Play() const;    // continues; does nothing once complete
    void Pause() const;
    // Returns to the start value and to the time before the delay, and pauses.
    void Rewind() const;
    void Restart() const;
    void RestartFromHere() const;    // plays again, starting at the current value
    // Jumps to the end and calls the callbacks. Does nothing if the tween is endless.
    void Complete() const;
    void Kill() const;    // leaves the value as it is

    bool IsPlaying() const;    // true during the delay, too
    bool IsComplete() const;
    // Total duration, including repeats but not the delay; Infinity if endless.
    float Seconds() const;

protected:
    friend class Sequence;
    friend class Timeline;
    explicit Tween(std::shared_ptr<Timeline> timeline) : m_Timeline(std::move(timeline)) {}

    std::shared_ptr<Timeline> m_Timeline;

private:
    template <class Change> Tween Set(Change change) const;
    Timeline* TimelineIfStandalone() const;
};

// Return the live tweens that aren't part of a sequence, oldest first.
std::vector<Tween> FindTweens(std::string_view id);
std::vector<Tween> FindTweens(const Thing& target);
std::vector<Tween> FindTweens(const Thing& target, std::string_view id);

template <class... Keys> void KillTweens(const Keys&... keys)
{
    for (const Tween& tween : FindTweens(keys...))
        tween.Kill();
}
template <class... Keys> void RestartTweens(const Keys&... keys)
{
    for (const Tween& tween : FindTweens(keys...))
        tween.Restart();
}
}    // namespace engine
