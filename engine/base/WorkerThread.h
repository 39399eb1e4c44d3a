// One piece of work on a thread of its own. What it wrote may be read once IsDone() holds or Join()
// has returned; MainThread.h has the road back for all else. An error in it ends only the work,
// with a line in the log.
#pragma once

#include <atomic>
#include <functional>
#include <thread>

namespace engine
{
class WorkerThread
{
public:
    explicit WorkerThread(std::function<void()> work);
    ~WorkerThread() { Join(); }
    WorkerThread(const WorkerThread&) = delete;
    WorkerThread& operator=(const WorkerThread&) = delete;

    bool IsDone() const { return m_IsDone; }
    void Join();

private:
    std::atomic<bool> m_IsDone = false;
    std::thread m_Thread;
};
}    // namespace engine
