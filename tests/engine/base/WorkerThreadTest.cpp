/*
 * Checks that calls a worker hands to the main thread wait there, in order, until that thread runs
 * them.
 */
#include "engine/base/WorkerThread.h"

#include "engine/base/Log.h"
#include "engine/base/MainThread.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(WorkerThread, DeliversItsResultOnTheMainThread)
{
    const LogCapture log;
    std::string calls;
    int result = 0;
    WorkerThread worker(
        [&]
        {
            result = 42;
            RunOnMainThread([&] { calls += "first "; });
            RunOnMainThread([&] { calls += std::to_string(result); });
            // The exception must end in the log and not the program.
            throw std::runtime_error("the file is gone");
        });
    worker.Join();
    EXPECT_TRUE(worker.IsDone());
    EXPECT_EQ(result, 42);
    EXPECT_EQ(calls, "");
    RunCallsForMainThread();
    // A second run must not repeat the calls.
    RunCallsForMainThread();
    EXPECT_EQ(calls, "first 42");
    EXPECT_TRUE(log.Has("the file is gone"));
}
