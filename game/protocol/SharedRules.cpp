/*
 * Turns league opening times and chest waiting times into the values that both sides must agree
 * on. A table row passes through LeagueHours::Of, which parses its texts into seconds since
 * midnight, and IsOpenAt then tests a time of day against those bounds. The id check and the chest
 * price stand alone and keep no state.
 */
#include "game/protocol/SharedRules.h"

#include "engine/base/Text.h"

namespace game
{
using namespace std::chrono;

// Parses "20:30" or "20:30:00". Returns midnight for anything else.
static seconds ParseTimeOfDay(std::string_view text)
{
    constexpr int32_t limits[] = {24, 60, 60};
    const std::vector<std::string_view> parts = engine::Split(text, ':');
    // Without seconds, the loop below reads "0" for the third part, so both forms take the same
    // path.
    if (parts.size() != 2 && parts.size() != 3)
        return {};
    int32_t total = 0;
    for (size_t i = 0; i < std::size(limits); ++i)
    {
        const auto number = engine::ParseNumber<int32_t>(i < parts.size() ? parts[i] : "0");
        if (!number || number.value < 0 || number.value >= limits[i])
            return {};
        // Works from the largest unit down: 20:30 gives 20, then 20 * 60 + 30 = 1230 minutes, then
        // 73800 seconds.
        total = total * 60 + number.value;
    }
    return seconds(total);
}

LeagueHours LeagueHours::Of(const YxNetwork::LeagueOpenTime& row)
{
    const seconds opens = ParseTimeOfDay(row.open_time);
    // The interval, in minutes, takes precedence; the closing time in the row counts only if the
    // interval is below 1.
    if (row.interval < 1)
        return {opens, ParseTimeOfDay(row.close_time)};
    // A length of a day or more makes both bounds equal, which means all day. Otherwise 20:00 plus
    // 300 minutes is 25:00, which wraps to 1:00 below, while exactly 24:00 is kept.
    const minutes length(row.interval);
    // Closing at midnight counts as 24:00, because with a bound of 0:00 the league would always be
    // open.
    const seconds closes = length < days(1) ? opens + length : opens;
    return {opens, closes > days(1) ? closes - days(1) : closes};
}

bool LeagueHours::IsOpenAt(seconds timeOfDay) const
{
    if (IsAllDay() || opens == 0s || closes == 0s)
        return true;
    const bool hasOpened = opens <= timeOfDay;
    const bool isBeforeClose = timeOfDay <= closes;
    // Hours that span midnight need only one of the conditions. From 20:00 to 1:00, 23:00 passes
    // the first and 0:30 the second, but 12:00 passes neither.
    return opens < closes ? hasOpened && isBeforeClose : hasOpened || isBeforeClose;
}

bool LooksLikeSecretId(std::string_view text)
{
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == text.npos;
}

int32_t ChestPrice(int32_t fullPrice, int32_t waitingTime, double secondsLeft)
{
    if (secondsLeft <= 0)
        return 0;
    // Since secondsLeft is positive here, the division is reached only with a positive
    // waitingTime. A chest with 1800 of 3600 seconds left costs half of the full price.
    const double fraction = secondsLeft < waitingTime ? secondsLeft / waitingTime : 1;
    // Rounds up and charges at least 1, so that the price is 0 only once the waiting time is over.
    return std::max(int32_t(std::ceil(fraction * fullPrice)), 1);
}
}    // namespace game
