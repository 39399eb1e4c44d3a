// Puts waiting players together. The host of a match makes its room, and the others find that in
// the lists that they are sent.
#pragma once

#include "server/game/Room.h"

#include <list>

namespace server
{
struct Match
{
    uint16_t number = 0;
    RaceMode mode = RaceMode::Speed;
    Visitor* host = nullptr;          // until he has made the room
    std::vector<Visitor*> awaited;    // the others, until they join
    Room* room = nullptr;
    Instant roomMade;
    Instant lastList;
    int lists = 0;
};

class Matchmaker
{
public:
    explicit Matchmaker(const House& house);

    void Enqueue(Visitor& visitor, RaceMode mode);
    void Withdraw(const Visitor& visitor);    // from his queue, or from his match
    void Tick();
    static Packet Failure(EMatchmakingResult why);

    // The match of that number, if it is his to make its room.
    Match* ToHost(const Visitor& visitor, uint16_t number);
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
    void TurnAwayUnreachable();
    void Announce(const Match& match) const;
    void SendList(const Match& match) const;
    bool IsOver(const Match& match) const;

    const House& m_House;
    std::vector<Waiting> m_Queues;    // of all modes, the oldest first
    std::list<Match> m_Matches;
    uint16_t m_LastNumber;
};
}    // namespace server
