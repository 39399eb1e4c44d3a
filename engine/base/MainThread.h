// The one road from other threads back to the main thread, which runs all game code.
#pragma once

#include <functional>

namespace engine
{
// From any thread: the main thread calls it when its next frame begins.
void RunOnMainThread(std::function<void()> call);

// What the frame does with them, in the order in which they came.
void RunCallsForMainThread();
}    // namespace engine
