// The device's date as it was when the game first asked for it, counted on: changing the device's
// clock while playing changes nothing.
#pragma once

#include "game/core/DateTime.h"

#include <string>

namespace game
{
class YxRealTime
{
public:
    static DateTime NowRealTime();

    // Hours, minutes, seconds and milliseconds, for the log: "9 : 5 : 30 : 7".
    static std::string GetCurrentTime();
    static std::string GetDateTimeNowFromHourToMilliSecToString();    // by the device's clock
};
}    // namespace game
