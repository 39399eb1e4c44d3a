// Matches waiting players. The host of each match creates a room, and the others then get a room
// list that contains only this room.
#pragma once

#include "game/wire/Results.h"
#include "server/game/Match.h"

#include <deque>

namespace server
{
class Matchmaker
{
public:
    explicit Matchmaker(const ServerContext& context);

    void Enqueue(Client& client, RaceMode mode);
    void Withdraw(const Client& client);    // removes the client from its queue and match
    void Tick();
    static Packet Failure(EMatchmakingResult why);

    // Returns the match with this number if the player is its host and hasn't created the room yet,
    // otherwise null.
    std::shared_ptr<Match> FindHostedMatch(const Client& client, uint16_t number);
    void OnRoomCreated(Match& match, Room& room);
    void OnRoomEnded(const Room& room);
    bool IsAwaited(const Client& client, const Room& room) const;

private:
    struct Waiting
    {
        Client* client;
        RaceMode mode;
        Instant since;
    };

    bool MatchOnce(RaceMode mode);
    void ChooseHost(std::vector<Client*>& players);
    void RejectUnreachable();
    void Announce(const Match& match) const;
    void SendRoomList(const Match& match) const;
    bool IsOver(const Match& match) const;

    const ServerContext& m_Context;
    std::vector<Waiting> m_WaitingClients;    // for all modes, oldest first
    std::vector<std::shared_ptr<Match>> m_Matches;
    // Accounts that were chosen as host but haven't created a room yet, latest first.
    std::deque<Uuid> m_UnprovenHosts;
    uint16_t m_LastMatchNumber;
};
}    // namespace server
