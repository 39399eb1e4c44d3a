// Resumes routines when what they wait for has happened. Routines that are due at the same moment
// resume in the order in which they were started, so that races are reproducible.
#pragma once

#include "engine/routine/Routine.h"

#include <cstdint>
#include <queue>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
class Clock;

// Started routines, such as those of one component.
using RoutineList = std::vector<std::shared_ptr<RoutineRun>>;

struct RoutineRun : std::enable_shared_from_this<RoutineRun>
{
    Routine routine;
    // The coroutine to resume: `routine`, or the innermost one called by `co_await Other()`.
    Routine::Frame innermost;
    std::string name;
    RoutineRunner* runner = nullptr;
    RoutineList* list = nullptr;    // the owner's list; null once the run is over
    uint64_t order = 0;
    bool isExecuting = false;
    bool isStopped = false;
    bool hasEnded = false;

    // The state of the current wait.
    int64_t waitStartFrame = 0;
    std::function<bool()> condition;
    double conditionDeadline = 0;    // game time, or infinite
    bool conditionHolds = false;
    RoutineList awaitedBy;    // runs that wait for the end of this one
};

class RoutineRunner
{
public:
    explicit RoutineRunner(const Clock& clock) : m_Clock(clock) {}
    RoutineRunner(const RoutineRunner&) = delete;
    RoutineRunner& operator=(const RoutineRunner&) = delete;

    // Runs the routine up to its first wait, then returns. `list` has the routines of the same
    // owner, and must outlive the run.
    RoutineHandle Start(RoutineList& list, Routine routine, std::string_view name);

    // Stop the runs with this name, or all runs. A run that is executing continues up to its next
    // wait.
    static void Stop(RoutineList& list, std::string_view name);
    static void StopAll(RoutineList& list);

    void ResumeDueRoutines();
    void ResumeAfterPhysicsStep() { ResumeAll(m_WaitingForPhysicsStep); }
    void ResumeEndOfFrame() { ResumeAll(m_WaitingForEndOfFrame); }

    size_t Count() const { return m_Count; }    // routines that are still alive

private:
    friend struct Routine::promise_type;
    friend struct RoutineHandle::Ended;
    friend class RoutineHandle;
    friend class PhaseWait;
    friend class Seconds;
    friend class RealSeconds;
    friend class Until;

    struct Timed
    {
        double time;
        std::shared_ptr<RoutineRun> run;
        bool operator<(const Timed& other) const    // puts the earliest on top of the queue
        {
            return time != other.time ? time > other.time : run->order > other.run->order;
        }
    };
    using TimedQueue = std::priority_queue<Timed>;

    static void StopRun(RoutineRun& run);
    static void End(RoutineRun& run);
    static void LeaveList(RoutineRun& run);

    // Adds the awaiting routine to a list or queue, unless it has been stopped.
    static void Await(Routine::Frame frame, RoutineList RoutineRunner::*list);
    static void Await(Routine::Frame frame, TimedQueue RoutineRunner::*queue, double time);

    static bool IsDue(RoutineRun& run);
    static void Resume(RoutineRun& run);
    static void ResumeInOrder(RoutineList& due);
    static void ResumeAll(RoutineList& list);
    void TakeDue(TimedQueue& queue, double now, RoutineList& due);
    void TakeFromEarlierFrames(RoutineList& list, RoutineList& due);

    const Clock& m_Clock;
    uint64_t m_LastStartNumber = 0;
    size_t m_Count = 0;
    RoutineList m_WaitingForNextFrame;
    RoutineList m_WaitingForCondition;
    RoutineList m_AfterAwaitedRun;    // runs that waited for another run, which has ended
    RoutineList m_WaitingForPhysicsStep;
    RoutineList m_WaitingForEndOfFrame;
    TimedQueue m_WaitingForGameTime;
    TimedQueue m_WaitingForRealTime;
};
}    // namespace engine
