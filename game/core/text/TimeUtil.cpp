#include "game/core/text/TimeUtil.h"

#include "engine/base/Format.h"

namespace game::TimeUtil
{
namespace
{
std::string Clock(int64_t first, int64_t second, int64_t third)
{
    return engine::Format("{0:D2}:{1:D2}:{2:D2}", first, second, third);
}

int64_t Milliseconds(double seconds)
{
    return std::llround(seconds * 1000);
}
}    // namespace

std::string GetRaceTimeString(double seconds)
{
    const int64_t time = Milliseconds(seconds);
    return Clock(time / 60'000 % 60, time / 1000 % 60, time % 1000 / 10);
}

std::string GetRemaningTimeString(double seconds)
{
    const int64_t time = Milliseconds(seconds) / 1000;
    return Clock(time / 3600 % 24, time / 60 % 60, time % 60);
}
}    // namespace game::TimeUtil
