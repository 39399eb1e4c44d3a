#include "engine/tween/Timeline.h"

#include "engine/object/World.h"

namespace engine
{
// All timelines of a world. Created on first use, destroyed with the world.
class Timeline::Runner
{
public:
    static std::shared_ptr<Runner> Get()
    {
        static std::weak_ptr<Runner> currentRunner;
        World* const world = World::Find();
        std::shared_ptr<Runner> runner = world ? currentRunner.lock() : nullptr;
        if (world && !runner)
        {
            currentRunner = runner = std::make_shared<Runner>();
            world->AddPhaseCallback(Phase::Tweens, [runner, world] { runner->Run(world->Time()); });
        }
        return runner;
    }

    ~Runner()
    {
        for (const auto& timeline : all)
            Release(*timeline);
    }

    std::vector<std::shared_ptr<Timeline>> all;

private:
    void Run(const Clock& clock)
    {
        // Timelines added by callbacks wait for the next frame.
        for (size_t i = 0, count = all.size(); i < count; ++i)
        {
            Timeline& timeline = *all[i];
            if (!timeline.m_IsPlaying || timeline.isInSequence || !timeline.IsAlive())
                continue;
            try
            {
                timeline.Advance(timeline.isInRealTime ? clock.UnscaledFrameTime()
                                                       : clock.FrameTime(),
                                 timeline.m_FrameOfPlay == clock.FrameCount());
            }
            catch (...)
            {
                LogCaught("tween " + timeline.id);
                timeline.Kill();
            }
        }
        for (const auto& timeline : all)
            if (!timeline->IsAlive())
                Release(*timeline);
        std::erase_if(all, [](const auto& timeline) { return !timeline->m_Motion; });
    }

    // Frees the motion and callbacks, which often refer to their own tween. Safe here, as none of
    // them is running.
    static void Release(Timeline& timeline)
    {
        timeline.EndQuietly();
        timeline.callbacks = {};
        timeline.m_Motion.reset();
    }
};

std::shared_ptr<Timeline> Timeline::Make(std::unique_ptr<Motion> motion, float seconds)
{
    const auto runner = Runner::Get();
    if (!runner)
        return nullptr;
    const auto timeline = std::make_shared<Timeline>();
    timeline->m_Motion = std::move(motion);
    timeline->seconds = seconds > 0 ? seconds : 0;
    timeline->Play();
    runner->all.push_back(timeline);
    return timeline;
}

std::vector<Tween> Timeline::Find(const std::function<bool(const Timeline&)>& matches)
{
    std::vector<Tween> found;
    if (const auto runner = Runner::Get())
        for (const auto& timeline : runner->all)
            if (timeline->IsAlive() && !timeline->isInSequence && matches(*timeline))
                found.push_back(Tween(timeline));
    return found;
}

bool Timeline::IsAlive() const
{
    const auto isGone = [](const Handle<Thing>& thing) { return thing.Id() != 0 && !thing; };
    return !m_IsKilled && !isGone(subject) && !isGone(target);
}

float Timeline::RoundSeconds() const
{
    return isTimedBySpeed && seconds > 0 ? m_Motion->Distance() / seconds : seconds;
}

double Timeline::Length()
{
    if (isTimedBySpeed && !m_IsBegun)
        m_Motion->Begin();    // estimates the distance to cover; the start value may still change
    if (RoundSeconds() <= 0)
        return 0;
    return rounds == Tween::Endless ? Infinity : double(RoundSeconds()) * rounds;
}

// --- control ---

void Timeline::Begin()
{
    if (!std::exchange(m_IsBegun, true))
        m_Motion->Begin();
}

void Timeline::ReverseNow()
{
    if (m_IsBegun)
        return;
    m_Motion->isFrom = true;
    Begin();
    m_Motion->Rewind();
}

void Timeline::Play()
{
    if (m_IsPlaying || m_IsComplete || !World::Find())
        return;
    m_IsPlaying = true;
    m_FrameOfPlay = World::Get().Time().FrameCount();
}

void Timeline::Pause()
{
    m_IsPlaying = false;
    m_IsPlayReported = false;
}

void Timeline::Rewind()
{
    const bool hadMoved = HasMoved();
    ++m_InterruptionCount;
    Pause();
    m_Elapsed = 0;
    m_Time.reset();
    m_Round = 0;
    m_IsComplete = false;
    // Rewinds the value even if no time has elapsed, as another tween may have changed it.
    if (m_IsBegun || isSequence)
        m_Motion->Rewind();
    if (hadMoved)
        CallEventCallback(TweenEvent::Rewind);
}

void Timeline::ForgetStart()
{
    m_IsBegun = false;
    m_Motion->ForgetStart();
    if (m_Motion->isFrom)
        Begin();
}

void Timeline::Kill()
{
    if (!IsAlive())
        return;
    m_IsKilled = true;
    m_IsPlaying = false;
    ++m_InterruptionCount;
    m_Motion->End();
    CallEventCallback(TweenEvent::Kill);
}

// --- time ---

// No time passes in the frame in which the tween was started.
void Timeline::Advance(double frameSeconds, bool isStartFrame)
{
    if (isStartFrame && isSequence)
        return;    // more tweens may be added to the sequence in this frame
    m_Elapsed += isStartFrame ? 0 : frameSeconds;
    if (m_Elapsed + Clock::RoundingTolerance >= delay)
        Seek(std::max(m_Elapsed - delay, 0.0));
}

void Timeline::Seek(double time)
{
    Begin();
    const double length = Length();
    const bool isAtEnd = time + Clock::RoundingTolerance >= length;
    if (isAtEnd && m_IsComplete)
        return;
    m_IsComplete = false;
    m_Time = time;
    if (!std::exchange(m_IsStartReported, true) && !CallEventCallback(TweenEvent::Start))
        return;
    if (!std::exchange(m_IsPlayReported, true) && !CallEventCallback(TweenEvent::Play))
        return;

    const int interruptionCount = m_InterruptionCount;
    const auto isUninterrupted = [&]
    { return IsAlive() && m_InterruptionCount == interruptionCount; };
    const double elapsedRounds = isAtEnd ? std::max(rounds, 1) : time / RoundSeconds();
    const int round = int(std::min(elapsedRounds, 1e9)) - isAtEnd;
    // First shows the end of the round that was playing in the previous frame. Rounds that begin
    // and end between two frames are skipped.
    if (round > m_Round)
    {
        Apply(m_Round, 1);
        if (isUninterrupted() && CallEventCallback(TweenEvent::Step) && loop == Loop::Restart)
            m_Motion->Rewind();
        if (!isUninterrupted())
            return;
    }
    m_Round = round;
    Apply(round, float(elapsedRounds - round));
    if (!isUninterrupted() || !CallEventCallback(TweenEvent::Update) || !isAtEnd)
        return;

    m_IsComplete = true;
    Pause();
    if (CallEventCallback(TweenEvent::Step) && CallEventCallback(TweenEvent::Complete) &&
        !isPersistent && !isInSequence)
        Kill();
}

void Timeline::Apply(int round, float roundFraction)
{
    const bool isOnWayBack = loop == Loop::BackAndForth && round % 2 == 1;
    const float time = isOnWayBack ? 1 - roundFraction : roundFraction;
    m_Motion->Apply(curve ? curve->At(time * curve->Length()) : Eased(ease, time),
                    loop == Loop::Incremental ? round : 0);
}

// Calls an event's callback. Returns false if that rewound or killed the tween, or destroyed its
// target.
bool Timeline::CallEventCallback(TweenEvent event)
{
    if (!callbacks[size_t(event)])
        return true;
    const int interruptionCount = m_InterruptionCount;
    // A copy, as the callback may replace itself.
    const Callback<> callback = callbacks[size_t(event)];
    CallGuarded("callback of a tween", callback);
    return IsAlive() && m_InterruptionCount == interruptionCount;
}
}    // namespace engine
