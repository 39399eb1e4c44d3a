// Processes a list on other threads, with a short pause after each item. If an action throws, its
// item is skipped silently. Null items are skipped, too.
#pragma once

#include "engine/base/Device.h"
#include "engine/base/WorkerThread.h"

#include <algorithm>
#include <chrono>
#include <list>
#include <vector>

namespace game
{
// Calls an action for each item of a list, and another at the end, on worker threads. Neither is
// called for an empty list. If `wait` is false, the list must exist until every worker has called
// the end action. The destructor waits for all workers.
template <class T> class HbThreadProcessor
{
public:
    using ItemAction = std::function<void(const T&)>;
    using EndAction = std::function<void()>;    // may be null

    // Processes the items in order on one worker thread, including items that the action appends.
    void Process(const std::vector<T>& items, ItemAction action, EndAction endAction, bool wait)
    {
        if (!items.empty())
            StartWorkers(items, {{0, NoEnd}}, action, endAction, wait);
    }

    // Uses up to one worker per processor, each with its own slice of the list. The last slice
    // includes the remainder. The item action must be thread-safe, and every worker calls the end
    // action.
    void MultiProcess(const std::vector<T>& items, ItemAction action, EndAction endAction,
                      bool wait)
    {
        if (items.empty())
            return;
        const auto processorCount =
            static_cast<size_t>(std::max(engine::ThisDevice().processorCount, 1));
        const size_t workers = std::min(processorCount, items.size());
        const size_t itemsPerThread = items.size() / workers;
        std::vector<Slice> slices;
        for (size_t i = 0; i < workers; ++i)
            slices.push_back({i * itemsPerThread, (i + 1) * itemsPerThread});
        slices.back().end = items.size();
        StartWorkers(items, slices, action, endAction, wait);
    }

private:
    struct Slice
    {
        size_t start;
        size_t end;
    };
    static constexpr size_t NoEnd = SIZE_MAX;

    void StartWorkers(const std::vector<T>& items, const std::vector<Slice>& slices,
                      const ItemAction& action, const EndAction& endAction, bool wait)
    {
        m_Workers.remove_if([](const engine::WorkerThread& worker) { return worker.IsDone(); });
        std::list<engine::WorkerThread> workers;    // joined when destroyed
        for (const Slice slice : slices)
            workers.emplace_back([=, &items] { Action(items, slice, action, endAction); });
        if (!wait)
            m_Workers.splice(m_Workers.end(), workers);
    }

    static void Action(const std::vector<T>& items, Slice slice, const ItemAction& action,
                       const EndAction& endAction)
    {
        for (size_t i = slice.start; i < std::min(slice.end, items.size()); ++i)
        {
            try
            {
                if (!IsNull(items[i]))
                    action(T(items[i]));    // a copy, because the list may grow meanwhile
            }
            catch (...)
            {
                // Continue with the next item. Actions must report their own errors.
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        if (endAction)
            endAction();
    }

    static bool IsNull(const T& item)
    {
        if constexpr (requires { *item; })
            return !item;
        else
            return false;
    }

    std::list<engine::WorkerThread> m_Workers;    // started with `wait` false
};
}    // namespace game
