// League classes, the hours when leagues are open, and levels.
#pragma once

#include "game/context/GameMode.h"
#include "game/core/DateTime.h"
#include "game/data/YxTrackData.h"
#include "game/protocol/SharedRules.h"

#include <limits>

namespace game
{
// The rating range of a league class, inclusive.
struct YxLeagueRatingRange
{
    bool Contains(int32_t rating) const { return first <= rating && rating <= second; }
    std::string ToString() const;

    int32_t first = std::numeric_limits<int32_t>::min();
    int32_t second = std::numeric_limits<int32_t>::max();
};

class YxLeagueData
{
public:
    explicit YxLeagueData(const YxNetwork::S_LEAGUE& row);

    const YxNetwork::S_LEAGUE& Row() const { return m_Row; }
    game::LeagueClass LeagueClass() const { return game::LeagueClass(m_Row.class_); }
    bool IsLocked() const { return m_Row.is_use != 1; }
    const YxLeagueRatingRange& RatingRange() const { return m_Range; }
    int32_t MinRating() const { return m_Range.first; }
    int32_t MaxRating() const { return m_Range.second; }
    void SetMaxRating(int32_t rating) { m_Range.second = rating; }

private:
    YxNetwork::S_LEAGUE m_Row;
    YxLeagueRatingRange m_Range;
};

// Daily opening hours of a league. Times are measured from midnight, by the server's clock.
class YxGameModeOpenTimeData
{
public:
    explicit YxGameModeOpenTimeData(const YxNetwork::LeagueOpenTime& row);

    eGameMode GameMode() const { return m_GameMode; }
    TimeSpan OpenTime() const { return m_Hours.opens; }
    TimeSpan CloseTime() const { return m_Hours.closes; }
    bool IsAlwaysOpened() const { return m_Hours.IsAllDay(); }
    bool IsOpenNow() const;
    std::string ToString() const;    // for display

private:
    eGameMode m_GameMode;
    LeagueHours m_Hours;
};

// Accounts, vehicles and characters each have their own experience levels.
DESCRIBED_ENUM(LevelType, None, Account, Vehicle, Character)

class YxLevelData
{
public:
    explicit YxLevelData(const YxNetwork::S_LEVEL& row) : m_Level(row.level), m_Exp(row.exp) {}

    int32_t Level() const { return m_Level; }
    int32_t Exp() const { return m_Exp; }    // experience required for the level

private:
    int32_t m_Level;
    int32_t m_Exp;
};
}    // namespace game
