/*
 * Each function is a coroutine that waits once or in a loop and then calls its action. The action
 * is taken by value, so it stays alive while the routine is suspended.
 */
#include "game/core/time/DeferUtil.h"

#include "engine/object/World.h"

namespace game::DeferUtil
{
engine::Routine AfterSeconds(float seconds, std::function<void()> action)
{
    co_await engine::Seconds(seconds);
    action();
}

engine::Routine AfterUpdate(std::function<void()> action)
{
    co_await engine::NextFrame();
    action();
}

engine::Routine AfterPhysicsStep(std::function<void()> action)
{
    co_await engine::PhysicsStep();
    action();
}

engine::Routine AfterEndOfFrame(std::function<void()> action)
{
    co_await engine::EndOfFrame();
    action();
}

engine::Routine AfterFrames(int64_t frames, std::function<void()> action)
{
    // To wait n frames from now, pass the current FrameCount plus n.
    while (engine::World::Get().Time().FrameCount() < frames)
        co_await engine::NextFrame();
    action();
}
}    // namespace game::DeferUtil
