/*
 * Collects calls in a locked list, which RunCallsForMainThread empties and then runs.
 */
#include "engine/base/MainThread.h"

#include "engine/base/Log.h"

#include <mutex>
#include <vector>

namespace engine
{
namespace
{
std::mutex s_Mutex;
std::vector<std::function<void()>> s_Calls;
}    // namespace

void RunOnMainThread(std::function<void()> call)
{
    const std::lock_guard lock(s_Mutex);
    s_Calls.push_back(std::move(call));
}

void RunCallsForMainThread()
{
    std::vector<std::function<void()>> calls;
    {
        const std::lock_guard lock(s_Mutex);
        // The calls run without the lock, so they may queue others, which wait for the next round.
        calls.swap(s_Calls);
    }
    for (const auto& call : calls)
        CallGuarded("a call from another thread", call);
}
}    // namespace engine
