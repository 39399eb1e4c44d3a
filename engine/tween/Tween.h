// A value that moves over time. ValueTweens.h and ObjectTweens.h make them:
//
//     m_Slide = MoveLocallyTo(Object(), {0, 80, 0}, 0.3f)
//                   .With(Ease::BackOut)
//                   .After(0.1f)
//                   .WhenComplete({this, &Banner::OnArrived});
//
// A tween plays by itself, whether anybody keeps it or not. Its time counts from the frame after
// the one that set it going. It is killed when it completes, and ends quietly with its target.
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

// How a round follows the one before. Incremental goes on from where that one ended.
DESCRIBED_ENUM(Loop, Restart, BackAndForth, Incremental)

enum class TweenEvent
{
    Start,     // the first time that it moves, after its delay
    Play,      // then, and whenever it moves again after a pause, a rewind or its end
    Update,    // each time that it has written its value
    Step,      // at the end of each round
    Complete,
    Rewind,
    Kill,
    Count
};

// Copies refer to the same tween. On one that is none or killed every call does nothing.
class Tween
{
public:
    static constexpr int Endless = -1;

    Tween() = default;
    // For new kinds of tween. The motion is used only while the target lives.
    Tween(Thing& target, std::unique_ptr<Motion> motion, float seconds);

    explicit operator bool() const;    // made, and not killed
    bool operator==(const Tween&) const = default;

    // --- settings, before it starts ---
    Tween After(float delaySeconds) const;
    Tween With(Ease ease) const;    // QuadOut at first
    Tween With(Curve curve) const;
    Tween With(Ease ease, const Curve& curve) const;    // the curve if the ease is Ease::Curve
    Tween Repeat(int rounds, Loop loop = Loop::Restart) const;
    Tween Relative(bool isRelative = true) const;    // the end is added to the start value
    Tween Snapped(bool isSnapped = true) const;      // to whole numbers
    Tween BySpeed(bool isSpeed = true) const;        // its seconds are read as units a second
    Tween InRealTime(bool isReal = true) const;      // whatever the time scale
    Tween Kept(bool isKept = true) const;            // survives its completion
    Tween Named(std::string id) const;
    // Is found by this one from now on, and ends with it, too.
    Tween BelongingTo(Thing& target) const;
    // Takes the end value now and runs back to the former one. Call Relative before this.
    Tween From() const;

    // One callback for each event: a new one replaces the old. It may do anything with the tween.
    Tween When(TweenEvent event, Callback<> callback) const;
    Tween WhenComplete(Callback<> callback) const;

    // --- control; of these a tween inside a sequence obeys only Kill ---
    void Play() const;    // goes on; nothing for one that is complete
    void Pause() const;
    // Back to the values that it caught at its first start, before its delay, and paused.
    void Rewind() const;
    void Restart() const;            // rewinds and plays
    void RestartFromHere() const;    // plays again from the value as it is now
    void Complete() const;           // jumps to the end, callbacks included; not an endless one
    void Kill() const;               // things stay where they are

    bool IsPlaying() const;    // also during its delay
    bool IsComplete() const;
    float Seconds() const;    // of all rounds, without the delay; Infinity if it is endless

protected:
    friend class Sequence;
    friend class Timeline;
    explicit Tween(std::shared_ptr<Timeline> timeline) : m_Timeline(std::move(timeline)) {}

    std::shared_ptr<Timeline> m_Timeline;

private:
    template <class Change> Tween Set(Change change) const;
    Timeline* Alone() const;
};

// The living tweens that play alone, oldest first.
std::vector<Tween> FindTweens(std::string_view id);
std::vector<Tween> FindTweens(const Thing& target);
std::vector<Tween> FindTweens(const Thing& target, std::string_view id);

// By the same arguments as FindTweens.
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
