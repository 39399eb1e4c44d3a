// Runs one piece of work on its own thread. Its results may be read once IsDone() is true or Join()
// has returned. To report anything earlier, the work must call RunOnMainThread. If the work throws
// an exception, it is logged, and the program continues.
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
