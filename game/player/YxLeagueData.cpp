#include "game/player/YxLeagueData.h"

#include "game/data/YxLocalization.h"
#include "game/player/IdList.h"

namespace game
{
std::string YxLeagueRatingRange::ToString() const
{
    return engine::Format("{0} ~ {1}", first, second);
}

YxLeagueData::YxLeagueData(const YxNetwork::S_LEAGUE& row)
    : m_LeagueClass(game::LeagueClass(row.class_)),
      m_IsOpened(row.is_use == 1),
      m_Range{.first = row.rating_offset}
{
}

// "20:30" or "20:30:00"; midnight for anything else.
static TimeSpan ParseTimeOfDay(std::string_view text)
{
    using namespace std::chrono;
    std::vector<int32_t> parts = ParseIdList(text).value_or(std::vector<int32_t>());
    if (parts.size() == 2)
        parts.push_back(0);
    const auto isBelow = [&](size_t i, int32_t end) { return parts[i] >= 0 && parts[i] < end; };
    if (parts.size() != 3 || !isBelow(0, 24) || !isBelow(1, 60) || !isBelow(2, 60))
        return TimeSpan::zero();
    return hours(parts[0]) + minutes(parts[1]) + seconds(parts[2]);
}

// On the next day, if the hours run past midnight. Midnight itself is 24:00: 0:00 would mean all
// day.
static TimeSpan ClosingTime(const YxNetwork::LeagueOpenTime& row, TimeSpan opening)
{
    constexpr TimeSpan Day = std::chrono::days(1);
    if (row.interval < 1)
        return ParseTimeOfDay(row.close_time);
    const TimeSpan length = std::chrono::minutes(row.interval);
    if (length >= Day)
        return opening;
    return opening + length > Day ? opening + length - Day : opening + length;
}

YxGameModeOpenTimeData::YxGameModeOpenTimeData(const YxNetwork::LeagueOpenTime& row)
    : m_GameMode(row.type == 0 ? eGameMode::ITEMTEAM : eGameMode::SPEED),
      m_OpenTime(ParseTimeOfDay(row.open_time)),
      m_CloseTime(ClosingTime(row, m_OpenTime))
{
    if (IsAlwaysOpened())    // YxServerTime would take 10:00 to 10:00 for a moment
        m_OpenTime = m_CloseTime = TimeSpan::zero();
}

std::string YxGameModeOpenTimeData::ToString() const
{
    const auto text = [](std::string_view key)
    { return YxLocalization::Get().GetFormattedText(key); };
    const auto hour = [](TimeSpan time) { return time / std::chrono::hours(1) % 24; };
    return engine::Format("{0}: {1:D2}{2} ~ {3}{4:D2}{5}", text("Text_CanEnter"), hour(m_OpenTime),
                          text("Text_Hours"), m_OpenTime > m_CloseTime ? text("Text_DayAfter") : "",
                          hour(m_CloseTime), text("Text_Hours"));
}
}    // namespace game
