// Puts waiting players together, and sends the members of a match the lists that its room is in.
#pragma once

#include "game/wire/Results.h"
#include "server/game/Match.h"

#include <deque>

namespace server
{
class Matchmaker
{
public:
    explicit Matchmaker(const House& house);

    void Enqueue(Visitor& visitor, RaceMode mode);
    void Withdraw(const Visitor& visitor);    // from his queue, or from his match
    void Tick();
    static Packet Failure(EMatchmakingResult why);

    // The match of that number, if it is his to make its room.
    std::shared_ptr<Match> ToHost(const Visitor& visitor, uint16_t number);
    void RoomIsMade(Match& match, Room& room);
    void RoomHasEnded(const Room& room);
    bool IsAwaited(const Visitor& visitor, const Room& room) const;

private:
    struct Waiting
    {
        Visitor* visitor;
        RaceMode mode;
        Instant since;
    };

    bool MatchOnce(RaceMode mode);
    void ChooseHost(std::vector<Visitor*>& players);
    void TurnAwayUnreachable();
    void Announce(const Match& match) const;
    void SendList(const Match& match) const;
    bool IsOver(const Match& match) const;

    const House& m_House;
    std::vector<Waiting> m_Queues;    // of all modes, the oldest first
    std::vector<std::shared_ptr<Match>> m_Matches;
    std::deque<Uuid> m_DoubtfulHosts;    // chosen, the latest first, and no room has come of it yet
    uint16_t m_LastNumber;
};
}    // namespace server
