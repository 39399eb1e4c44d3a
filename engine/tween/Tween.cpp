/*
 * Forwards the calls on a Tween to its shared Timeline and decides which of them may reach it.
 * Settings go through Set, which changes a live tween even inside a sequence. Controls other than
 * Kill go through TimelineIfStandalone, so that a sequence alone moves its members. Look-ups pass
 * a filter to Timeline::Find, which returns new handles to the same timelines.
 */
#include "engine/tween/Tween.h"

#include "engine/tween/Timeline.h"

namespace engine
{
Tween::Tween(Thing& target, std::unique_ptr<Motion> motion, float seconds)
    : m_Timeline(Timeline::Make(std::move(motion), seconds))
{
    // Null if there is no world. The tween ends when either of the two objects is destroyed;
    // BelongingTo later changes only the target.
    if (m_Timeline)
        m_Timeline->subject = m_Timeline->target = target;
}

Tween::operator bool() const
{
    return m_Timeline && m_Timeline->IsAlive();
}

// --- settings ---

template <class Change> Tween Tween::Set(Change change) const
{
    // A timeline that has ended may already have lost its motion, which some changes access.
    if (*this)
        change(*m_Timeline);
    return *this;
}

Tween Tween::After(float delaySeconds) const
{
    return Set([&](Timeline& line) { line.delay = delaySeconds > 0 ? delaySeconds : 0; });
}

Tween Tween::With(Ease ease) const
{
    return Set(
        [&](Timeline& line)
        {
            line.ease = ease;
            // Timeline prefers a curve to the ease, so an old curve would hide the new ease.
            line.curve.reset();
        });
}

Tween Tween::With(Curve curve) const
{
    if (curve.Keys().empty())
        return With(Ease::Linear);
    return Set([&](Timeline& line) { line.curve = std::move(curve); });
}

Tween Tween::With(Ease ease, const Curve& curve) const
{
    return ease == Ease::Curve ? With(curve) : With(ease);
}

Tween Tween::Repeat(int rounds, Loop loop) const
{
    return Set(
        [&](Timeline& line)
        {
            // -5 becomes Endless, 0 becomes 1 and 3 stays 3.
            line.rounds = rounds < 0 ? Endless : std::max(rounds, 1);
            line.loop = loop;
        });
}

Tween Tween::Relative(bool isRelative) const
{
    return Set([&](Timeline& line) { line.GetMotion().isRelative = isRelative; });
}

Tween Tween::Snapped(bool isSnapped) const
{
    return Set([&](Timeline& line) { line.GetMotion().isSnapped = isSnapped; });
}

Tween Tween::BySpeed(bool isTimedBySpeed) const
{
    return Set([&](Timeline& line) { line.isTimedBySpeed = isTimedBySpeed && !line.isSequence; });
}

Tween Tween::InRealTime(bool isInRealTime) const
{
    return Set([&](Timeline& line) { line.isInRealTime = isInRealTime; });
}

Tween Tween::Persistent(bool isPersistent) const
{
    return Set([&](Timeline& line) { line.isPersistent = isPersistent; });
}

Tween Tween::Named(std::string id) const
{
    return Set([&](Timeline& line) { line.id = std::move(id); });
}

Tween Tween::BelongingTo(Thing& target) const
{
    return Set([&](Timeline& line) { line.target = target; });
}

Tween Tween::From() const
{
    return Set([](Timeline& line) { line.ReverseNow(); });
}

Tween Tween::When(TweenEvent event, Callback<> callback) const
{
    return Set([&](Timeline& line) { line.callbacks[size_t(event)] = std::move(callback); });
}

Tween Tween::WhenComplete(Callback<> callback) const
{
    return When(TweenEvent::Complete, std::move(callback));
}

// --- control ---

// Null if the tween is null, killed or in a sequence. Safe as a raw pointer: the world keeps the
// timeline alive until its next update ends.
Timeline* Tween::TimelineIfStandalone() const
{
    return *this && !m_Timeline->isInSequence ? m_Timeline.get() : nullptr;
}

void Tween::Play() const
{
    if (Timeline* const line = TimelineIfStandalone())
        line->Play();
}

void Tween::Pause() const
{
    if (Timeline* const line = TimelineIfStandalone())
        line->Pause();
}

void Tween::Rewind() const
{
    if (Timeline* const line = TimelineIfStandalone())
        line->Rewind();
}

void Tween::Restart() const
{
    if (Timeline* const line = TimelineIfStandalone())
    {
        // Rewind comes first, as it also pauses and clears the completed state, in which Play does
        // nothing.
        line->Rewind();
        line->Play();
    }
}

void Tween::RestartFromHere() const
{
    // Comes before Restart, whose rewind would otherwise write the old start value back.
    if (Timeline* const line = TimelineIfStandalone())
        line->ForgetStart();
    Restart();
}

void Tween::Complete() const
{
    // Any time past the end counts as the end of the last round. An endless tween has no such
    // time.
    if (Timeline* const line = TimelineIfStandalone(); line && line->rounds != Endless)
        line->Seek(std::numeric_limits<double>::max());
}

void Tween::Kill() const
{
    if (m_Timeline)
        m_Timeline->Kill();
}

bool Tween::IsPlaying() const
{
    return TimelineIfStandalone() && m_Timeline->IsPlaying();
}

bool Tween::IsComplete() const
{
    // Stays true after the tween was killed on completion, so this doesn't check whether the tween
    // is alive.
    return m_Timeline && m_Timeline->IsComplete();
}

float Tween::Seconds() const
{
    return *this ? float(m_Timeline->Length()) : 0;
}

// --- look-ups ---

std::vector<Tween> FindTweens(std::string_view id)
{
    // Without the check, an empty id would match the tweens that have no name.
    return Timeline::Find([&](const Timeline& line) { return !id.empty() && line.id == id; });
}

std::vector<Tween> FindTweens(const Thing& target)
{
    return Timeline::Find([&](const Timeline& line) { return line.target == &target; });
}

std::vector<Tween> FindTweens(const Thing& target, std::string_view id)
{
    // Here an empty id does match: it finds the target's unnamed tweens.
    return Timeline::Find([&](const Timeline& line)
                          { return line.target == &target && line.id == id; });
}
}    // namespace engine
