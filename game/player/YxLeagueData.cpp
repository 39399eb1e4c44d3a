/*
 * Turns league rows from the server into rating ranges and opening hours, and formats both for
 * display. The opening hours are compared with the server's clock, not the device's.
 */
#include "game/player/YxLeagueData.h"

#include "game/data/YxLocalization.h"
#include "game/settings/YxServerTime.h"

namespace game
{
std::string YxLeagueRatingRange::ToString() const
{
    return engine::Format("{0} ~ {1}", first, second);
}

// The row supplies just the lower bound. The upper bound stays at the int32_t maximum until
// SetMaxRating is called.
YxLeagueData::YxLeagueData(const YxNetwork::S_LEAGUE& row)
    : m_Row(row), m_Range{.first = row.rating_offset}
{
}

YxGameModeOpenTimeData::YxGameModeOpenTimeData(const YxNetwork::LeagueOpenTime& row)
    : m_GameMode(row.type == 0 ? eGameMode::ITEMTEAM : eGameMode::SPEED),
      m_Hours(LeagueHours::Of(row))
{
}

bool YxGameModeOpenTimeData::IsOpenNow() const
{
    return YxServerTime::Get().IsBetweenTime(OpenTime(), CloseTime());
}

std::string YxGameModeOpenTimeData::ToString() const
{
    const auto text = [](std::string_view key)
    { return YxLocalization::Get().GetFormattedText(key); };
    // Drops minutes and wraps at midnight: 23:30 gives 23, and 24:00 gives 0.
    const auto hour = [](TimeSpan time) { return time / std::chrono::hours(1) % 24; };
    return engine::Format("{0}: {1:D2}{2} ~ {3}{4:D2}{5}", text("Text_CanEnter"), hour(OpenTime()),
                          text("Text_Hours"), OpenTime() > CloseTime() ? text("Text_DayAfter") : "",
                          hour(CloseTime()), text("Text_Hours"));
}
}    // namespace game
