// Ranks the human players of a race. Their ratings depend on this ranking. Computer drivers are
// left out, because they finish at different times on each device. The only exception: a player who
// started without other people can lose to a computer driver.
#pragma once

#include "server/game/Seat.h"

namespace server
{
class RaceResult
{
public:
    RaceResult(const RoomProperties& properties, std::vector<Seat> seats);

    // Stores the result and returns a notice of the players' current ratings. Throws if the
    // database is locked, and can then be called again.
    Packet StoreResult(Store& store) const;
    Packet ResultNotice(uint64_t playTime) const;

private:
    bool IsInWinningTeam(const Seat& seat) const;
    int32_t TeamRank(const Seat& seat) const;
    Packet RatingsNotice(Store& store) const;

    RoomProperties m_Properties;
    std::vector<Seat> m_Order;    // by time; then those who haven't finished, with leavers last
    bool m_HasWinner;
};
}    // namespace server
