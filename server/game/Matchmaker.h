// Matches waiting players, and sends the members of each match a list with their room.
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
    void Withdraw(const Visitor& visitor);    // from the queue or the match
    void Tick();
    static Packet Failure(EMatchmakingResult why);

    // The match with this number, if the player is its host and hasn't created the room yet.
    // Otherwise null.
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
    std::vector<Waiting> m_Queues;    // for all modes, oldest first
    std::vector<std::shared_ptr<Match>> m_Matches;
    // Accounts that were chosen as host but haven't created a room yet, latest first.
    std::deque<Uuid> m_DoubtfulHosts;
    uint16_t m_LastNumber;
};
}    // namespace server
