// Queues calls for the main thread, which runs all game code.
#pragma once

#include <functional>

namespace engine
{
// Thread-safe. The main thread makes the call when its next frame begins.
void RunOnMainThread(std::function<void()> call);

// Runs the queued calls, oldest first.
void RunCallsForMainThread();
}    // namespace engine
