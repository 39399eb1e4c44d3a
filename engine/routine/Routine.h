// A function that waits: what takes time reads from top to bottom.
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
// A component starts it: Start(&StartLights::CountDown), Start("CountDown"). `co_await Other()`
// makes another routine a part of this one; `co_await Start(&Class::Other)` starts it on its own
// and waits for its end. Whoever waits for a routine that is stopped is never resumed: wait for a
// condition if you must survive that.
//
// A routine takes its arguments by value. g++ 12 miscompiles `co_await` inside the condition of an
// if, while or switch, and temporaries beside it that own memory: name both first.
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

    // Awaited in place: part of the routine that awaits it.
    struct Inline;
    Inline operator co_await() &&;

private:
    friend class RoutineRunner;
    explicit Routine(Frame frame) : m_Frame(frame) {}

    Frame m_Frame;
};

struct Routine::promise_type
{
    promise_type() = default;

    // Gets the object whose function the routine is. g++ 12 makes its type a reference twice over.
    template <class Owner, class... Parameters>
    requires std::is_base_of_v<Thing, std::remove_cvref_t<std::remove_cvref_t<Owner>>>
    explicit promise_type(Owner&& owner, Parameters&&...) : stay(owner) {}

    Stay stay;
    RoutineRun* run = nullptr;
    Frame parent;    // the routine that awaits this one in place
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

struct Routine::Inline
{
    explicit Inline(Frame frame) : child(frame) {}
    bool await_ready() { return !child; }
    std::coroutine_handle<> await_suspend(Frame parent);
    void await_resume();

    Frame child;
};

inline Routine::Inline Routine::operator co_await() &&
{
    return Inline(m_Frame);
}

// Refers to a started routine. It outlives the routine.
class RoutineHandle
{
public:
    RoutineHandle() = default;

    explicit operator bool() const
    {
        return static_cast<bool>(m_Run);
    }    // false if the start was refused
    bool IsRunning() const;
    bool HasEnded() const;    // to its end or by an error, not by a stop
    void Stop() const;        // nothing to stop is fine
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

// A point in the frame.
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
inline PhaseWait PhysicsStep()
{
    return PhaseWait(PhaseWait::PhysicsStepPhase);
}    // after the next one
inline PhaseWait EndOfFrame()
{
    return PhaseWait(PhaseWait::EndOfFramePhase);
}    // after drawing

// Game time; it stands still while the game is paused. 0 or less is the next frame.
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

// Real time, paused or not.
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

// Until a condition holds, tested once a frame; false if the game time ran out first:
//     const bool arrived = co_await Until([this] { return m_Arrived; }, 3.0f);
class Until
{
public:
    static constexpr float ForEver = -1;

    explicit Until(std::function<bool()> condition, float limit = ForEver)
        : m_Condition(std::move(condition)), m_Limit(limit)
    {
    }
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame);
    bool await_resume() const;

private:
    std::function<bool()> m_Condition;
    float m_Limit;
    RoutineRun* m_Run = nullptr;
};
}    // namespace engine

// The compiler asks this for the promise of each member function that is a routine.
template <class Owner, class... Parameters>
struct std::coroutine_traits<engine::Routine, Owner, Parameters...>
{
    static_assert(
        (!std::is_reference_v<Parameters> && ...),
        "a routine outlives its call: it takes arguments by value, and things as handles");
    using promise_type = engine::Routine::promise_type;
};
