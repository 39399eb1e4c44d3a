#include "game/core/time/DeferUtil.h"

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
}    // namespace game::DeferUtil
