/*
 * Runs work on a separate thread and queues calls for the main thread under a mutex, logging
 * exceptions from both.
 */
#include "engine/base/Worker.h"

#include "engine/base/Log.h"

#include <mutex>
#include <vector>

namespace engine
{
namespace
{
std::mutex s_Mutex;
std::vector<std::function<void()>> s_Calls;

void RunGuarded(const std::function<void()>& call, const char* place)
{
    try
    {
        call();
    }
    catch (const std::exception& error)
    {
        LogError(std::string(place) + ": " + error.what());
    }
}
}    // namespace

// m_IsDone is declared before m_Thread, so it is initialized before the thread can set it.
Worker::Worker(std::function<void()> work)
    : m_Thread(
          [this, work = std::move(work)]
          {
              RunGuarded(work, "work beside the main thread");
              m_IsDone = true;
          })
{
}

void Worker::Join()
{
    if (m_Thread.joinable())
        m_Thread.join();
}

void RunOnMainThread(std::function<void()> call)
{
    const std::lock_guard lock(s_Mutex);
    s_Calls.push_back(std::move(call));
}

void RunCallsForMainThread()
{
    std::vector<std::function<void()>> calls;
    {
        // The lock is released before the calls run, so they may queue further calls, which wait
        // for the next round.
        const std::lock_guard lock(s_Mutex);
        calls.swap(s_Calls);
    }
    for (const auto& call : calls)
        RunGuarded(call, "a call from another thread");
}
}    // namespace engine
