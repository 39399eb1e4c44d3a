// Rules that the server enforces and the game shows in advance. They are shared so that the game
// offers exactly what the server allows.
#pragma once

#include "game/protocol/web/SharedTableRecords.h"

#include <chrono>
#include <ranges>

namespace game
{
// The daily opening hours of a league, by the server's clock.
struct LeagueHours
{
    static LeagueHours Of(const YxNetwork::LeagueOpenTime& row);

    bool IsAllDay() const { return opens == closes; }
    bool IsOpenAt(std::chrono::seconds timeOfDay) const;    // always true if a bound is 0:00

    // Times since midnight; both are inclusive. The hours may span midnight.
    std::chrono::seconds opens{};
    std::chrono::seconds closes{};
};

// Returns whether the text looks like a user id or session id: 32 lower-case hexadecimal digits.
bool LooksLikeSecretId(std::string_view text);

// The gold price for opening a chest early. A chest unlocks automatically after `waitingTime`
// seconds; the price drops until then, and is 0 afterwards.
int32_t ChestPrice(int32_t fullPrice, int32_t waitingTime, double secondsLeft);

// Returns the league class that a rating reaches, but at most the highest open class. Returns 0 for
// ratings below the lowest class. `classes` contains S_LEAGUE rows.
int32_t ClassOfRating(std::ranges::input_range auto&& classes, int32_t rating)
{
    int32_t reached = 0;
    int32_t highestOpenClass = 0;
    for (const YxNetwork::S_LEAGUE& league : classes)
    {
        if (league.rating_offset <= rating)
            reached = std::max(reached, league.class_);
        if (league.is_use == 1)
            highestOpenClass = std::max(highestOpenClass, league.class_);
    }
    return std::min(reached, highestOpenClass);
}
}    // namespace game
