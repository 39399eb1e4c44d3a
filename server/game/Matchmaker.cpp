/*
 * Keeps one queue for all modes and turns its entries into matches, which live until their players
 * have joined or time runs out. On each tick it forms matches, rejects players without UDP, sends
 * room lists and drops finished matches. The lobby reports back when a host's room is created or
 * ends, and asks IsAwaited before it lets anyone into a matched room. Clients are held as plain
 * pointers, so Withdraw must be called before a client is destroyed.
 */
#include "server/game/Matchmaker.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Matching.h"
#include "server/Limits.h"
#include "server/game/Room.h"

namespace server
{
namespace
{
namespace Complete = TRVNetwork::Room::Parameter::MatchingComplete;
namespace Info = TRVNetwork::Room::Info;

// A match without a room ends in the tick that sends its fourth list. Lists sent while a room was
// open count too, so if that room closes later, the match may end at the next tick.
constexpr int MaxEmptyRoomLists = 4;
}    // namespace

// Starts at a random number, because the match number also determines the computer drivers, which
// should differ after each server start.
Matchmaker::Matchmaker(const ServerContext& context)
    : m_Context(context), m_LastMatchNumber(uint16_t(context.store.random.Range(0, 65535)))
{
}

// Withdrawing first keeps each client in the queue at most once and restarts their waiting time.
// Appending keeps the queue ordered by age.
void Matchmaker::Enqueue(Client& client, RaceMode mode)
{
    Withdraw(client);
    m_WaitingClients.push_back({&client, mode, m_Context.Now()});
}

// Only clears the client's place in a match and never erases the match. If the host leaves before
// creating a room, the others keep getting empty lists until Tick ends the match.
void Matchmaker::Withdraw(const Client& client)
{
    std::erase_if(m_WaitingClients,
                  [&](const Waiting& waiting) { return waiting.client == &client; });
    for (const auto& match : m_Matches)
    {
        if (match->host == &client)
            match->host = nullptr;
        std::erase(match->awaited, &client);
    }
}

void Matchmaker::Tick()
{
    // Each successful call takes its players out of the queue, so the loop ends once too few are
    // left and none of them is due.
    for (const RaceMode mode : {RaceMode::Speed, RaceMode::Items, RaceMode::ItemTeams})
        while (MatchOnce(mode))
        {
        }
    RejectUnreachable();

    for (const auto& match : m_Matches)
        if (m_Context.HasTimePassed(m_Context.settings.room_list_seconds, match->lastListTime))
        {
            match->lastListTime = m_Context.Now();
            ++match->sentListCount;
            SendRoomList(*match);
        }

    std::erase_if(m_Matches,
                  [&](const auto& match)
                  {
                      const bool isOver = IsOver(*match);
                      // A match that ends with its room still open proves that its host can create
                      // one, so the account is no longer ranked behind others. Without a room, the
                      // account stays in the list.
                      if (isOver && match->room)
                          std::erase(m_UnprovenHosts, match->hostAccount);
                      return isOver;
                  });
}

bool Matchmaker::IsOver(const Match& match) const
{
    // An empty awaited list doesn't count here: a player matched alone still needs time to create
    // the room.
    if (!match.room)
        return match.sentListCount >= MaxEmptyRoomLists;
    // Once the match is over, IsAwaited is false for latecomers, so the lobby refuses them.
    return match.awaited.empty() ||
           m_Context.HasTimePassed(m_Context.settings.join_seconds, match.roomCreationTime);
}

// Takes the oldest waiting players of the mode, up to a full race. A full group is matched at
// once, a smaller one when someone in it has waited match_seconds. If a race had 8 cars, three
// players would wait that long, but eight wouldn't.
bool Matchmaker::MatchOnce(RaceMode mode)
{
    std::vector<Client*> players;
    bool isDue = false;
    for (const Waiting& waiting : m_WaitingClients)
        if (waiting.mode == mode && waiting.client->udp &&
            std::ssize(players) < Tables::CarsPerRace)
        {
            players.push_back(waiting.client);
            isDue |= m_Context.HasTimePassed(m_Context.settings.match_seconds, waiting.since);
        }
    if (!isDue && std::ssize(players) < Tables::CarsPerRace)
        return false;

    // Must come after the loop over the queue, which it changes, and before the new match is
    // added, since it would clear that match's host and awaited players.
    for (const Client* player : players)
        Withdraw(*player);
    ChooseHost(players);
    // Runs from 1 to 65535: 65534 gives 65535, and both 65535 and 0 give 1.
    m_LastMatchNumber = m_LastMatchNumber % 65535 + 1;    // 0 means no match
    Announce(*m_Matches.emplace_back(
        std::make_shared<Match>(Match{.number = m_LastMatchNumber,
                                      .mode = mode,
                                      .hostAccount = players.front()->player.uuid,
                                      .host = players.front(),
                                      .awaited = {players.begin() + 1, players.end()},
                                      .lastListTime = m_Context.Now()})));
    return true;
}

// Chooses a host and moves it to the front. Prefers players who haven't failed to create a room
// before, then the player whose failure is the oldest.
void Matchmaker::ChooseHost(std::vector<Client*>& players)
{
    // An account that isn't in the list gets the list's size, which is higher than any real index.
    // With the list {A, B}, players A, B and C get 0, 1 and 2, so C hosts. Without C it is B,
    // whose failure is older. On a tie, the player who has waited longest wins.
    const auto unprovenIndex = [&](const Client* player)
    { return std::ranges::find(m_UnprovenHosts, player->player.uuid) - m_UnprovenHosts.begin(); };
    const auto host = std::ranges::max_element(players, {}, unprovenIndex);
    // Moves only the host, so the others keep their order: X, Y, H, Z becomes H, X, Y, Z.
    std::rotate(players.begin(), host, host + 1);

    const Uuid account = players.front()->player.uuid;
    // The new host counts as failed until the match ends with a room, since a host who fails sends
    // no notice of it. Erasing first keeps each account in the list once.
    std::erase(m_UnprovenHosts, account);
    m_UnprovenHosts.push_front(account);
    if (m_UnprovenHosts.size() > Limits::MaxUnprovenHosts)
        m_UnprovenHosts.pop_back();
}

// Rejects players who can't reach the relay, because they would wait forever. In most cases, their
// network blocks it.
void Matchmaker::RejectUnreachable()
{
    // Collected first, because Withdraw erases from the queue and would invalidate the loop over
    // it.
    std::vector<const Client*> unreachable;
    for (const Waiting& waiting : m_WaitingClients)
        if (!waiting.client->udp &&
            m_Context.HasTimePassed(m_Context.settings.udp_seconds, waiting.since))
            unreachable.push_back(waiting.client);
    for (const Client* const client : unreachable)
    {
        Withdraw(*client);
        client->Send(Failure(EMatchmakingResult::EMatchmakingDontRecvUdpInfo));
        engine::Warn(engine::Format(
            "{0} can't join a race: the game at {1} doesn't reach UDP port {2}. Open the port in "
            "the firewall; if you have set relay_port, the game needs the same value",
            client->player.nickName, client->connection.Ip(), m_Context.settings.relay_port));
    }
}

// Uses the same packet as a successful match, but with the result alone.
Packet Matchmaker::Failure(EMatchmakingResult why)
{
    TableBuilder builder;
    return {EPacket::PKT_GAME_MATCHING_COMPLETE_RQ,
            builder.Finish(Complete::CreateRequest(builder, int32_t(why)))};
}

void Matchmaker::Announce(const Match& match) const
{
    // Puts the host first, so they get member number 1 and the others follow from 2. Needs a host
    // that isn't null, so it has to run before the host can withdraw.
    std::vector<Client*> players = match.awaited;
    players.insert(players.begin(), match.host);

    TableBuilder builder;
    std::vector<flatbuffers::Offset<Complete::User>> members;
    for (const Client* player : players)
        members.push_back(Complete::CreateUser(builder, player == match.host,
                                               uint8_t(members.size() + 1),
                                               uint64_t(player->player.uuid)));
    // FlatBuffers can't build one table inside another, so the inner tables are finished first and
    // passed on as offsets.
    const auto room = Complete::CreateRoomCreateInfoDirect(
        builder, match.mode == RaceMode::Speed, match.mode == RaceMode::ItemTeams, &members);
    // The last value is the number of cars left without a matched player: 3 players in a race for
    // 8 would give 5.
    const auto attribute = Complete::CreateMatchingAttribute(
        builder, 0, match.number, uint8_t(Tables::CarsPerRace - std::ssize(players)));
    const Packet notice(EPacket::PKT_GAME_MATCHING_COMPLETE_RQ,
                        builder.Finish(Complete::CreateRequestDirect(
                            builder, int32_t(EMatchmakingResult::EMatchmakingSuccess),
                            m_Context.settings.server_id.c_str(), room, attribute)));
    for (const Client* player : players)
        player->Send(notice);
}

// The list contains the match's room or nothing. Clients count the empty lists to detect that their
// host is gone.
void Matchmaker::SendRoomList(const Match& match) const
{
    TableBuilder builder;
    std::vector<flatbuffers::Offset<Info::RoomInfo>> rooms;
    if (match.room)
        rooms.push_back(Info::CreateRoomInfo(
            builder, match.room->Properties().no, match.room->Properties().syncNumber, match.number,
            uint8_t(match.room->Seats().size()), Tables::CarsPerRace));
    const Packet list(EPacket::PKT_GAME_LOBBY_GAMEROOMLIST_NT,
                      builder.Finish(Info::CreateResponseDirect(builder, &rooms)));
    // Goes only to players who haven't joined yet, as joining removes them from awaited.
    for (const Client* player : match.awaited)
        player->Send(list);
}

// Admit clears the host when they enter a room, so the same match can't be used to create a second
// one.
std::shared_ptr<Match> Matchmaker::FindHostedMatch(const Client& client, uint16_t number)
{
    for (const auto& match : m_Matches)
        if (match->host == &client && match->number == number)
            return match;
    return nullptr;
}

void Matchmaker::OnRoomCreated(Match& match, Room& room)
{
    match.room = &room;
    match.roomCreationTime = m_Context.Now();
    // Sent at once, so the others needn't wait for the next regular list. It doesn't count towards
    // sentListCount.
    SendRoomList(match);
}

// Compares addresses, so it must run while the room still exists. The match then counts as having
// no room again.
void Matchmaker::OnRoomEnded(const Room& room)
{
    for (const auto& match : m_Matches)
        if (match->room == &room)
            match->room = nullptr;
}

bool Matchmaker::IsAwaited(const Client& client, const Room& room) const
{
    return std::ranges::any_of(
        m_Matches, [&](const auto& match)
        { return match->room == &room && std::ranges::count(match->awaited, &client) > 0; });
}
}    // namespace server
