// A coroutine that belongs to a component, for code that takes time but reads from top to bottom.
//
//     engine::Routine StartLights::CountDown()
//     {
//         for (int light = 3; light > 0; --light)
//         {
//             Show(light);
//             co_await engine::Seconds(1.0f);
//         }
//         ReleaseKarts();
//     }
//
// A component starts a routine with Start(&StartLights::CountDown) or Start("CountDown"). In a
// routine, `co_await Other()` runs another one as part of it. `co_await Start(&Class::Other)`
// starts the other one independently and waits for its end. If a routine is stopped, the routines
// that wait for its end are never resumed: use Until if that matters.
//
// Routines take their arguments by value. g++ 12 miscompiles `co_await` in the condition of an if,
// while or switch, and next to temporaries that own memory: use locals for these instead.
#pragma once

#include "engine/base/Thing.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <utility>

namespace engine
{
class RoutineRunner;
struct RoutineRun;

class [[nodiscard]] Routine
{
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept : m_Frame(std::exchange(other.m_Frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(m_Frame, other.m_Frame);
        return *this;
    }
    ~Routine()
    {
        if (m_Frame)
            m_Frame.destroy();
    }

    explicit operator bool() const { return static_cast<bool>(m_Frame); }

    // `co_await Other()` runs the routine as part of the caller.
    struct Awaiter;
    Awaiter operator co_await() &&;

private:
    friend class RoutineRunner;
    explicit Routine(Frame frame) : m_Frame(frame) {}

    Frame m_Frame;
};

struct Routine::promise_type
{
    promise_type() = default;

    // Receives the object whose member function is the routine. g++ 12 passes its type as a
    // reference to a reference, so the requirement removes references twice.
    template <class Owner, class... Parameters>
    requires std::is_base_of_v<Thing, std::remove_cvref_t<std::remove_cvref_t<Owner>>>
    explicit promise_type(Owner&& owner, Parameters&&...) : ownerKeepAlive(owner) {}

    KeepAlive ownerKeepAlive;
    RoutineRun* run = nullptr;
    Frame parent;    // the routine that called this one with `co_await Other()`, if any
    std::exception_ptr error;

    struct Final
    {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Frame frame) noexcept;
        void await_resume() noexcept {}
    };

    Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
};

struct Routine::Awaiter
{
    explicit Awaiter(Frame frame) : child(frame) {}
    bool await_ready() { return !child; }
    std::coroutine_handle<> await_suspend(Frame parent);
    void await_resume();

    Frame child;
};

inline Routine::Awaiter Routine::operator co_await() &&
{
    return Awaiter(m_Frame);
}

// Refers to a started routine, and may outlive it.
class RoutineHandle
{
public:
    RoutineHandle() = default;

    // False if no routine was started.
    explicit operator bool() const { return static_cast<bool>(m_Run); }
    bool IsRunning() const;
    bool HasEnded() const;    // true once it has returned or thrown; false if it was stopped
    void Stop() const;        // does nothing if the routine isn't running
    bool operator==(const RoutineHandle&) const = default;

    struct Ended
    {
        explicit Ended(std::shared_ptr<RoutineRun> run) : awaited(std::move(run)) {}
        bool await_ready() const;
        void await_suspend(Routine::Frame frame);
        void await_resume() const {}

        std::shared_ptr<RoutineRun> awaited;
    };
    Ended operator co_await() const { return Ended(m_Run); }

private:
    friend class RoutineRunner;
    explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : m_Run(std::move(run)) {}

    std::shared_ptr<RoutineRun> m_Run;
};

// --- what a routine can wait for ---

// Waits for a certain point in the frame.
class PhaseWait
{
public:
    enum Phase
    {
        NextFramePhase,
        PhysicsStepPhase,
        EndOfFramePhase
    };
    explicit PhaseWait(Phase phase) : m_Phase(phase) {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame) const;
    void await_resume() const {}

private:
    Phase m_Phase;
};

inline PhaseWait NextFrame()
{
    return PhaseWait(PhaseWait::NextFramePhase);
}
// Resumes after the next physics step.
inline PhaseWait PhysicsStep()
{
    return PhaseWait(PhaseWait::PhysicsStepPhase);
}
// Resumes after rendering.
inline PhaseWait EndOfFrame()
{
    return PhaseWait(PhaseWait::EndOfFramePhase);
}

// Waits for game time, which stops while the game is paused. 0 or less waits for the next frame.
class Seconds
{
public:
    explicit Seconds(float seconds) : m_Seconds(seconds) {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame) const;
    void await_resume() const {}

private:
    float m_Seconds;
};

// Waits for real time, even while the game is paused.
class RealSeconds
{
public:
    explicit RealSeconds(float seconds) : m_Seconds(seconds) {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame) const;
    void await_resume() const {}

private:
    float m_Seconds;
};

// Waits until a condition holds, which is checked once a frame. The result is false if the time
// limit, in seconds of game time, ran out first:
//     const bool arrived = co_await Until([this] { return m_Arrived; }, 3.0f);
class Until
{
public:
    static constexpr float Forever = -1;

    explicit Until(std::function<bool()> condition, float limit = Forever)
        : m_Condition(std::move(condition)), m_MaxSeconds(limit)
    {
    }
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame);
    bool await_resume() const;

private:
    std::function<bool()> m_Condition;
    float m_MaxSeconds;
    RoutineRun* m_Run = nullptr;
};
}    // namespace engine

// Chooses the promise type for each member function that is a routine.
template <class Owner, class... Parameters>
struct std::coroutine_traits<engine::Routine, Owner, Parameters...>
{
    static_assert(
        (!std::is_reference_v<Parameters> && ...),
        "a routine outlives its call: it takes arguments by value, and things as handles");
    using promise_type = engine::Routine::promise_type;
};
