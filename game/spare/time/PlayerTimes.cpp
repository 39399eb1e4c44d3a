/*
 * Compares the tick counts and date texts that servers send with a given time, with YxRealTime or
 * with each other.
 */
#include "game/spare/time/PlayerTimes.h"

#include "game/core/YxRealTime.h"

namespace game
{
namespace
{
constexpr int64_t StillPlayingTicks = -1;
constexpr int64_t NeverLoggedOutTicks = 0;

std::optional<DateTime> ReadDate(std::string_view text)
{
    std::string dashed(text);
    std::ranges::replace(dashed, '/', '-');
    const DateTime date = ParseDateTime(dashed);
    // An EarliestDate from ParseDateTime is taken as a failure unless the text itself starts with
    // that date.
    const bool isUnreadable = date == EarliestDate && !dashed.starts_with("0001-01-01");
    return isUnreadable ? std::nullopt : std::optional(date);
}
}    // namespace

CLIENT_PLAYER_STATE GetPlayerState(int64_t logoutTicks)
{
    if (logoutTicks == StillPlayingTicks)
        return CLIENT_PLAYER_STATE::PLAYING;
    // A logout time that is still ahead counts as waiting, too.
    const bool hasLeft =
        logoutTicks != NeverLoggedOutTicks && FromTicks(logoutTicks) < YxRealTime::NowRealTime();
    return hasLeft ? CLIENT_PLAYER_STATE::LOGOUT : CLIENT_PLAYER_STATE::WAITING;
}

bool CheckEventTime(DateTime current, std::string_view start, std::string_view end)
{
    const std::optional<DateTime> first = ReadDate(start);
    const std::optional<DateTime> last = ReadDate(end);
    return first && last && *first <= current && current <= *last;
}

bool CheckSendEnergyTime(int64_t nextSendTicks)
{
    return FromTicks(nextSendTicks) <= YxRealTime::NowRealTime();
}

int CompareItemAccessTimeStandard(int64_t left, int64_t right, bool isAscending)
{
    // Without this, equal values would yield 1 or -1, and sorting needs a consistent order.
    if (left == right)
        return 0;
    // The greater tuple comes first in ascending order: 0 gives (true, false, 0) and beats -1,
    // which gives (false, true, -1) and beats real dates. Among these, 500 beats 300.
    const auto precedence = [](int64_t ticks)
    { return std::tuple(ticks == NeverLoggedOutTicks, ticks == StillPlayingTicks, ticks); };
    return (precedence(left) > precedence(right)) == isAscending ? -1 : 1;
}
}    // namespace game
