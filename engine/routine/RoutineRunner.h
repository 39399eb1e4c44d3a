// Resumes routines when what they wait for has come. Whatever is due at one moment goes on in the
// order in which it was started, so that races repeat.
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

// The runs that belong to one component.
using RoutineList = std::vector<std::shared_ptr<RoutineRun>>;

// One started routine.
struct RoutineRun : std::enable_shared_from_this<RoutineRun>
{
    Routine routine;
    Routine::Frame
        innermost;    // what runs or waits now: the routine itself or one awaited in place
    std::string name;
    RoutineRunner* runner = nullptr;
    RoutineList* list = nullptr;    // of its owner; none once it is over
    uint64_t order = 0;
    bool isExecuting = false;
    bool isStopped = false;
    bool hasEnded = false;

    // While waiting.
    int64_t waitsSinceFrame = 0;
    std::function<bool()> condition;
    double conditionLimit = 0;    // game time, or infinite
    bool conditionHolds = false;
    RoutineList awaitedBy;
};

class RoutineRunner
{
public:
    explicit RoutineRunner(const Clock& clock) : m_Clock(clock) {}
    RoutineRunner(const RoutineRunner&) = delete;
    RoutineRunner& operator=(const RoutineRunner&) = delete;

    // Runs the first stretch before it returns. The list belongs to the owner and must live as
    // long.
    RoutineHandle Start(RoutineList& list, Routine routine, std::string_view name);

    // Ends all runs of a name, or all. A run that is executing goes on to its next wait and no
    // further.
    static void Stop(RoutineList& list, std::string_view name);
    static void StopAll(RoutineList& list);

    void ResumeFrame();
    void ResumePhysicsStep() { ResumeAll(m_AfterStep); }
    void ResumeEndOfFrame() { ResumeAll(m_EndOfFrame); }

    size_t Count() const { return m_Count; }    // of all that have neither ended nor been stopped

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
        bool operator<(const Timed& other) const    // the earliest is on top of the queue
        {
            return time != other.time ? time > other.time : run->order > other.run->order;
        }
    };
    using TimedQueue = std::priority_queue<Timed>;

    static void StopRun(RoutineRun& run);
    static void End(RoutineRun& run);
    static void LeaveList(RoutineRun& run);

    // Puts the routine that waits in this frame into a list; a stopped one waits for nothing.
    static void Await(Routine::Frame frame, RoutineList RoutineRunner::*list);
    static void Await(Routine::Frame frame, TimedQueue RoutineRunner::*queue, double time);

    static bool IsDue(RoutineRun& run);
    static void Resume(RoutineRun& run);
    static void ResumeInOrder(RoutineList& due);
    static void ResumeAll(RoutineList& list);
    void TakeDue(TimedQueue& queue, double now, RoutineList& due);
    void TakeWaitingSinceEarlier(RoutineList& list, RoutineList& due);

    const Clock& m_Clock;
    uint64_t m_LastOrder = 0;
    size_t m_Count = 0;
    RoutineList m_NextFrame;
    RoutineList m_Conditions;
    RoutineList m_Released;    // whoever waited for a run that has ended
    RoutineList m_AfterStep;
    RoutineList m_EndOfFrame;
    TimedQueue m_GameTimed;
    TimedQueue m_RealTimed;
};
}    // namespace engine
