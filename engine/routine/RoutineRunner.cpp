/*
 * Drives coroutines from wait to wait. Start wraps a routine in a shared RoutineRun and resumes it
 * until it suspends. The awaiters find that run through the promise and file it in a list or queue
 * of the runner, or with the run whose end it awaits. The Resume functions take out what is due,
 * sort it by start number and continue it. A run stopped while it executes is only marked, and its
 * frame is destroyed once control is back here.
 */
#include "engine/routine/RoutineRunner.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <limits>

namespace engine
{
namespace
{
void LogError(const RoutineRun& run, std::exception_ptr error)
{
    CallGuarded("routine " + run.name + " ends", [&] { std::rethrow_exception(error); });
}
}    // namespace

// --- one run ---

RoutineHandle RoutineRunner::Start(RoutineList& list, Routine routine, std::string_view name)
{
    if (!routine)
        return {};
    const auto run = std::make_shared<RoutineRun>();
    run->innermost = routine.m_Frame;
    // Must precede the first resume, as the awaiters find the run through the promise.
    run->innermost.promise().run = run.get();
    run->routine = std::move(routine);
    run->name = name;
    run->runner = this;
    run->order = ++m_LastStartNumber;
    run->list = &list;
    // Listed and counted before it is resumed: a routine that never waits ends inside Resume,
    // where LeaveList takes it off the list and lowers the count.
    list.push_back(run);
    ++m_Count;
    Resume(*run);
    return RoutineHandle(run);
}

void RoutineRunner::Resume(RoutineRun& run)
{
    const auto keepAlive = run.shared_from_this();
    run.isExecuting = true;
    run.innermost.resume();
    run.isExecuting = false;
    if (run.routine.m_Frame.done())
    {
        if (const std::exception_ptr error = run.routine.m_Frame.promise().error)
            LogError(run, error);
        // StopRun has already taken a stopped run off its list, and LeaveList can't do so twice.
        if (!run.isStopped)
            End(run);
    }
    if (run.isStopped)
        run.routine = Routine();    // StopRun can't destroy a coroutine that is still running
}

// Marks and unlists the run before destroying its frame, as destructors of the routine's locals
// may use handles to this run. The runs that waited for it aren't resumed here but collected for
// the loop in ResumeDueRoutines, which keeps them in start order.
void RoutineRunner::End(RoutineRun& run)
{
    run.hasEnded = true;
    LeaveList(run);
    run.routine = Routine();
    std::ranges::move(run.awaitedBy, std::back_inserter(run.runner->m_AfterAwaitedRun));
    run.awaitedBy.clear();
}

// Works once per run, as it leaves `list` null. The caller must hold a reference, since the erased
// entry may be the last other one.
void RoutineRunner::LeaveList(RoutineRun& run)
{
    --run.runner->m_Count;
    std::erase_if(*std::exchange(run.list, nullptr),
                  [&](const auto& each) { return each.get() == &run; });
}

// The runner's lists and queues may still hold the run afterwards; ResumeInOrder skips it when its
// turn comes. Runs that await this one are dropped and stay suspended.
void RoutineRunner::StopRun(RoutineRun& run)
{
    if (run.hasEnded || run.isStopped)
        return;
    const auto keepAlive = run.shared_from_this();
    run.isStopped = true;
    LeaveList(run);
    run.awaitedBy.clear();
    run.condition = nullptr;
    if (!run.isExecuting)
        run.routine = Routine();
}

void RoutineRunner::Stop(RoutineList& list, std::string_view name)
{
    RoutineList runs;
    std::ranges::copy_if(list, std::back_inserter(runs),
                         [&](const auto& run) { return run->name == name; });
    for (const auto& run : runs)
        StopRun(*run);
}

void RoutineRunner::StopAll(RoutineList& list)
{
    const RoutineList runs = list;
    for (const auto& run : runs)
        StopRun(*run);
}

// --- resuming ---

void RoutineRunner::ResumeDueRoutines()
{
    // Everything due is gathered before anything resumes, so that start order holds across all
    // kinds of waits: if run 1 waited for a time and run 2 for the next frame, run 1 goes first.
    RoutineList due;
    TakeFromEarlierFrames(m_WaitingForNextFrame, due);
    TakeFromEarlierFrames(m_WaitingForCondition, due);
    TakeDue(m_WaitingForGameTime, m_Clock.GameTime(), due);
    TakeDue(m_WaitingForRealTime, m_Clock.RealTime(), due);
    ResumeInOrder(due);

    // Resumes the routines that waited for the end of another one. If they end as well, the
    // routines that wait for them resume in the same frame, too.
    while (!m_AfterAwaitedRun.empty())
    {
        due = std::exchange(m_AfterAwaitedRun, {});
        ResumeInOrder(due);
    }
}

void RoutineRunner::TakeFromEarlierFrames(RoutineList& list, RoutineList& due)
{
    // A wait that began in frame 7 stays in the list while the count is 7 and is taken in frame 8.
    // Otherwise NextFrame could resume within the same frame.
    const auto isNew = [this](const auto& run)
    { return run->waitStartFrame == m_Clock.FrameCount(); };
    const auto firstOld = std::stable_partition(list.begin(), list.end(), isNew);
    due.insert(due.end(), std::make_move_iterator(firstOld), std::make_move_iterator(list.end()));
    list.erase(firstOld, list.end());
}

void RoutineRunner::TakeDue(TimedQueue& queue, double now, RoutineList& due)
{
    while (!queue.empty() && queue.top().time <= now + Clock::RoundingTolerance)
    {
        due.push_back(queue.top().run);
        queue.pop();
    }
}

void RoutineRunner::ResumeAll(RoutineList& list)
{
    // Empties the list first, so a routine that waits for the same phase again resumes in the next
    // round, not in this one.
    RoutineList due = std::exchange(list, {});
    ResumeInOrder(due);
}

void RoutineRunner::ResumeInOrder(RoutineList& due)
{
    std::ranges::sort(due, {}, [](const auto& run) { return run->order; });
    for (const auto& run : due)
        if (!run->isStopped && IsDue(*run))
            Resume(*run);
}

// True if the run can resume: its condition, if any, holds or has timed out. An exception in the
// condition ends the run.
bool RoutineRunner::IsDue(RoutineRun& run)
{
    if (!run.condition)
        return true;

    // Keeps the condition alive during the call, as it may stop its own routine.
    std::function<bool()> condition = std::exchange(run.condition, nullptr);
    std::exception_ptr error;
    // Makes StopRun leave the frame alone while the condition runs, as the condition may refer to
    // the routine's locals.
    run.isExecuting = true;
    try
    {
        run.conditionHolds = condition();
    }
    catch (...)
    {
        error = std::current_exception();
    }
    run.isExecuting = false;

    if (run.isStopped)
    {
        run.routine = Routine();
        return false;
    }
    if (error)
    {
        LogError(run, error);
        End(run);
        return false;
    }
    // The condition is tested before the limit, so one that comes true just at the deadline still
    // counts. After a timeout, conditionHolds stays false for Until to return.
    if (run.conditionHolds ||
        run.runner->m_Clock.GameTime() + Clock::RoundingTolerance >= run.conditionDeadline)
        return true;
    run.condition = std::move(condition);
    // waitStartFrame keeps its old value, so the next ResumeDueRoutines tests the condition again.
    run.runner->m_WaitingForCondition.push_back(run.shared_from_this());
    return false;
}

// --- waiting ---

void RoutineRunner::Await(Routine::Frame frame, RoutineList RoutineRunner::*list)
{
    RoutineRun& run = *frame.promise().run;
    // A stopped run isn't filed anywhere. It still suspends, and Resume then destroys its frame.
    if (run.isStopped)
        return;
    run.waitStartFrame = run.runner->m_Clock.FrameCount();
    (run.runner->*list).push_back(run.shared_from_this());
}

void RoutineRunner::Await(Routine::Frame frame, TimedQueue RoutineRunner::*queue, double time)
{
    RoutineRun& run = *frame.promise().run;
    if (!run.isStopped)
        (run.runner->*queue).push({time, run.shared_from_this()});
}

void PhaseWait::await_suspend(Routine::Frame frame) const
{
    RoutineRunner::Await(frame, m_Phase == NextFramePhase ? &RoutineRunner::m_WaitingForNextFrame
                                : m_Phase == PhysicsStepPhase
                                    ? &RoutineRunner::m_WaitingForPhysicsStep
                                    : &RoutineRunner::m_WaitingForEndOfFrame);
}

void Seconds::await_suspend(Routine::Frame frame) const
{
    const Clock& clock = frame.promise().run->runner->m_Clock;
    if (m_Seconds > 0)
        RoutineRunner::Await(frame, &RoutineRunner::m_WaitingForGameTime,
                             clock.GameTime() + m_Seconds);
    else
        NextFrame().await_suspend(frame);
}

void RealSeconds::await_suspend(Routine::Frame frame) const
{
    const Clock& clock = frame.promise().run->runner->m_Clock;
    if (m_Seconds > 0)
        RoutineRunner::Await(frame, &RoutineRunner::m_WaitingForRealTime,
                             clock.RealTime() + m_Seconds);
    else
        NextFrame().await_suspend(frame);
}

void Until::await_suspend(Routine::Frame frame)
{
    m_Run = frame.promise().run;
    m_Run->condition = std::move(m_Condition);
    // A limit of 3 at game time 10 gives a deadline of 13. Any negative limit means no deadline.
    m_Run->conditionDeadline = m_MaxSeconds < 0 ? std::numeric_limits<double>::infinity()
                                                : m_Run->runner->m_Clock.GameTime() + m_MaxSeconds;
    RoutineRunner::Await(frame, &RoutineRunner::m_WaitingForCondition);
}

bool Until::await_resume() const
{
    return m_Run->conditionHolds;
}

// --- one routine inside another ---

std::coroutine_handle<> Routine::Awaiter::await_suspend(Frame parent)
{
    RoutineRun& run = *parent.promise().run;
    if (run.isStopped)
        return std::noop_coroutine();
    child.promise().run = &run;
    child.promise().parent = parent;
    // Later waits happen in the child, so that is the frame to resume. Returning it starts it at
    // once, without a nested call.
    run.innermost = child;
    return child;
}

void Routine::Awaiter::await_resume()
{
    if (child && child.promise().error)
        std::rethrow_exception(child.promise().error);
}

std::coroutine_handle<> Routine::promise_type::Final::await_suspend(Frame frame) noexcept
{
    const Frame parent = frame.promise().parent;
    RoutineRun& run = *frame.promise().run;
    // Without a parent this was the outermost routine, and Resume finds it done. In a stopped run
    // the caller must not continue.
    if (!parent || run.isStopped)
        return std::noop_coroutine();
    run.innermost = parent;
    return parent;
}

// --- handles ---

bool RoutineHandle::IsRunning() const
{
    return m_Run && !m_Run->hasEnded && !m_Run->isStopped;
}

bool RoutineHandle::HasEnded() const
{
    return m_Run && m_Run->hasEnded;
}

void RoutineHandle::Stop() const
{
    if (m_Run)
        RoutineRunner::StopRun(*m_Run);
}

bool RoutineHandle::Ended::await_ready() const
{
    return !awaited || awaited->hasEnded;
}

void RoutineHandle::Ended::await_suspend(Routine::Frame frame)
{
    const auto run = frame.promise().run->shared_from_this();
    // If the awaited run was stopped, the waiting one is filed nowhere and stays suspended.
    if (!run->isStopped && !awaited->isStopped)
        awaited->awaitedBy.push_back(run);
}
}    // namespace engine
