// Work beside the main thread, and the one road back from it.
#pragma once

#include <atomic>
#include <functional>
#include <thread>

namespace engine
{
// One piece of work on a thread of its own. What it wrote may be read once IsDone() holds or Join()
// has returned. An error in it ends only the work, with a line in the log.
class Worker
{
public:
    Worker() = default;
    explicit Worker(std::function<void()> work);
    ~Worker() { Join(); }
    Worker(const Worker&) = delete;
    Worker& operator=(const Worker&) = delete;

    bool IsDone() const { return m_IsDone; }
    void Join();

private:
    std::atomic<bool> m_IsDone = false;
    std::thread m_Thread;
};

// From any thread: runs on the main thread, when its next frame begins.
void RunOnMainThread(std::function<void()> call);

// What the frame does with them, in the order in which they came.
void RunCallsForMainThread();
}    // namespace engine
