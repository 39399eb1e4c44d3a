/*
 * Runs HbThreadProcessor on real worker threads and checks which items reach the action and when
 * the end callback follows. The tests share plain locals with the workers, so the accesses are
 * ordered by the wait flag, by promises or by a mutex. In the slice test the action fills a
 * thread-local vector that the end callback collects, which works only if both run on the same
 * worker.
 */
#include "game/core/HbThreadProcessor.h"

#include <future>
#include <gtest/gtest.h>
#include <mutex>
#include <numeric>
#include <set>

using namespace game;

TEST(HbThreadProcessor, LosesOnlyTheItemThatFails)
{
    std::vector<const char*> items{"first", "bad", nullptr, "last"};
    std::string done;
    HbThreadProcessor<const char*> processor;
    const auto action = [&, caller = std::this_thread::get_id()](std::string item)
    {
        EXPECT_NE(std::this_thread::get_id(), caller);
        if (item == "bad")
            throw 1;
        // Appends to the list while its last item is being processed; "late" must still be
        // visited, so the end of the list can't be fixed beforehand.
        if (item == "last")
            items.push_back("late");
        done += item + " ";
    };
    const auto end = [&] { done += "end"; };
    processor.Process(items, action, end, true);
    // Empty lists don't call end, or the expected text would contain "end" more than once.
    processor.Process({}, action, end, true);
    processor.MultiProcess({}, action, end, true);
    EXPECT_EQ(done, "first last late end");
}

TEST(HbThreadProcessor, ReturnsAtOnceUnlessToldToWait)
{
    const std::vector<int> items{1};
    std::promise<void> hasReturned;
    std::promise<void> hasEnded;
    HbThreadProcessor<int> processor;
    // The action blocks until Process has returned, so a call that waited in spite of false would
    // hang here.
    processor.Process(
        items, [&](int) { hasReturned.get_future().wait(); }, [&] { hasEnded.set_value(); }, false);
    hasReturned.set_value();
    hasEnded.get_future().wait();
}

static thread_local std::vector<int> slice;

TEST(HbThreadProcessor, GivesEachProcessorASlice)
{
    using Slices = std::set<std::vector<int>>;
    const auto slicesOf = [](size_t count, int processorCount)
    {
        std::vector<int> items(count);
        std::iota(items.begin(), items.end(), 0);
        const int real = std::exchange(engine::ThisDevice().processorCount, processorCount);
        std::mutex mutex;
        Slices slices;
        HbThreadProcessor<int>().MultiProcess(
            items, [](int item) { slice.push_back(item); },
            [&]
            {
                const std::lock_guard lock(mutex);
                slices.insert(slice);
            },
            true);
        engine::ThisDevice().processorCount = real;
        return slices;
    };
    // 10 items for 4 processors give 10 / 4 = 2 each, and the last slice also takes the remainder.
    EXPECT_EQ(slicesOf(10, 4), (Slices{{0, 1}, {2, 3}, {4, 5}, {6, 7, 8, 9}}));
    EXPECT_EQ(slicesOf(3, 8), (Slices{{0}, {1}, {2}}));
    // A processor count of 0 still gives one worker.
    EXPECT_EQ(slicesOf(3, 0), (Slices{{0, 1, 2}}));
}
