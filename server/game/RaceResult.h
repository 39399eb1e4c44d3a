// How a room's race has ended for its people: the one result that all of them are told and rated
// by. The computer drivers come home at another time on each device, so they change nothing in it.
// Only who has started alone can lose to them.
#pragma once

#include "server/game/Seat.h"

namespace server
{
class RaceResult
{
public:
    RaceResult(const RoomCard& card, std::vector<Seat> seats);

    // Stores the result and returns the notice of the new ratings. Throws if the accounts' file is
    // locked; it can be called again.
    Packet Book(Store& store) const;
    Packet Notice(uint64_t playTime) const;

private:
    bool IsInWinningTeam(const Seat& seat) const;
    int32_t TeamRank(const Seat& seat) const;
    Packet RatingsNotice(Store& store) const;

    RoomCard m_Card;
    std::vector<Seat> m_Order;    // by time; then those who haven't finished, leavers last
    bool m_HasWinner;
};
}    // namespace server
