// What the server decides and the game shows beforehand. Each such rule stands here once, so that
// the game offers just what the server grants.
#pragma once

#include "game/protocol/web/SharedTableRecords.h"

#include <chrono>
#include <ranges>

namespace game
{
// When a league is open, each day, by the server's clock.
struct LeagueHours
{
    static LeagueHours Of(const YxNetwork::LeagueOpenTime& row);

    bool IsAllDay() const { return opens == closes; }
    bool IsOpenAt(std::chrono::seconds timeOfDay) const;    // always, with a bound at 0:00

    // Since midnight, both included. The hours may run past midnight.
    std::chrono::seconds opens{};
    std::chrono::seconds closes{};
};

// A user id or a session id: 32 hexadecimal digits.
bool HasFormOfSecret(std::string_view text);

// Gold for a chest that unlocks by itself after `waitingTime` seconds. It gets cheaper until then,
// and is free afterwards.
int32_t ChestPrice(int32_t fullPrice, int32_t waitingTime, double secondsLeft);

// The class that a rating reaches, of S_LEAGUE rows: at most the highest open one, and 0 for a
// rating below all.
int32_t ClassOfRating(std::ranges::input_range auto&& classes, int32_t rating)
{
    int32_t reached = 0;
    int32_t highestOpen = 0;
    for (const YxNetwork::S_LEAGUE& league : classes)
    {
        if (league.rating_offset <= rating)
            reached = std::max(reached, league.class_);
        if (league.is_use == 1)
            highestOpen = std::max(highestOpen, league.class_);
    }
    return std::min(reached, highestOpen);
}
}    // namespace game
