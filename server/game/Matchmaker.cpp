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

constexpr int ListsUntilGamesGiveUp = 4;
}    // namespace

// Starts at a random number, since the match number also determines the computer drivers, and they
// should differ after each server start.
Matchmaker::Matchmaker(const House& house)
    : m_House(house), m_LastNumber(uint16_t(house.store.random.Range(0, 65535)))
{
}

void Matchmaker::Enqueue(Visitor& visitor, RaceMode mode)
{
    Withdraw(visitor);
    m_Queues.push_back({&visitor, mode, m_House.Now()});
}

void Matchmaker::Withdraw(const Visitor& visitor)
{
    std::erase_if(m_Queues, [&](const Waiting& waiting) { return waiting.visitor == &visitor; });
    for (const auto& match : m_Matches)
    {
        if (match->host == &visitor)
            match->host = nullptr;
        std::erase(match->awaited, &visitor);
    }
}

void Matchmaker::Tick()
{
    for (const RaceMode mode : {RaceMode::Speed, RaceMode::Items, RaceMode::ItemTeams})
        while (MatchOnce(mode))
        {
        }
    TurnAwayUnreachable();

    for (const auto& match : m_Matches)
        if (m_House.HasPassed(m_House.settings.room_list_seconds, match->lastList))
        {
            match->lastList = m_House.Now();
            ++match->lists;
            SendList(*match);
        }

    std::erase_if(m_Matches,
                  [&](const auto& match)
                  {
                      const bool isOver = IsOver(*match);
                      if (isOver && match->room)
                          std::erase(m_DoubtfulHosts, match->hostAccount);
                      return isOver;
                  });
}

bool Matchmaker::IsOver(const Match& match) const
{
    if (!match.room)
        return match.lists >= ListsUntilGamesGiveUp;
    return match.awaited.empty() ||
           m_House.HasPassed(m_House.settings.join_seconds, match.roomMade);
}

bool Matchmaker::MatchOnce(RaceMode mode)
{
    std::vector<Visitor*> players;
    bool isDue = false;
    for (const Waiting& waiting : m_Queues)
        if (waiting.mode == mode && waiting.visitor->udp &&
            std::ssize(players) < Tables::CarsInRace)
        {
            players.push_back(waiting.visitor);
            isDue |= m_House.HasPassed(m_House.settings.match_seconds, waiting.since);
        }
    if (!isDue && std::ssize(players) < Tables::CarsInRace)
        return false;

    for (const Visitor* player : players)
        Withdraw(*player);
    ChooseHost(players);
    m_LastNumber = m_LastNumber % 65535 + 1;    // 0 means no match
    Announce(*m_Matches.emplace_back(
        std::make_shared<Match>(Match{.number = m_LastNumber,
                                      .mode = mode,
                                      .hostAccount = players.front()->player.uuid,
                                      .host = players.front(),
                                      .awaited = {players.begin() + 1, players.end()},
                                      .lastList = m_House.Now()})));
    return true;
}

// Moves the host to the front: the first player who hasn't failed to create a room before or, if
// all have, the one whose failure is the oldest.
void Matchmaker::ChooseHost(std::vector<Visitor*>& players)
{
    const auto placeAmongDoubtful = [&](const Visitor* player)
    { return std::ranges::find(m_DoubtfulHosts, player->player.uuid) - m_DoubtfulHosts.begin(); };
    const auto host = std::ranges::max_element(players, {}, placeAmongDoubtful);
    std::rotate(players.begin(), host, host + 1);

    const Uuid account = players.front()->player.uuid;
    std::erase(m_DoubtfulHosts, account);
    m_DoubtfulHosts.push_front(account);
    if (m_DoubtfulHosts.size() > Limits::DoubtfulHosts)
        m_DoubtfulHosts.pop_back();
}

// Rejects players who can't reach the relay, mostly because their network blocks it. They would
// wait forever.
void Matchmaker::TurnAwayUnreachable()
{
    std::vector<const Visitor*> unreachable;
    for (const Waiting& waiting : m_Queues)
        if (!waiting.visitor->udp && m_House.HasPassed(m_House.settings.udp_seconds, waiting.since))
            unreachable.push_back(waiting.visitor);
    for (const Visitor* const visitor : unreachable)
    {
        Withdraw(*visitor);
        visitor->Send(Failure(EMatchmakingResult::EMatchmakingDontRecvUdpInfo));
        engine::Warn(engine::Format(
            "{0} can't join a race: the game at {1} doesn't reach UDP port {2}. Open the port in "
            "the firewall; if you have set relay_port, the game needs the same value",
            visitor->player.nickName, visitor->line.Ip(), m_House.settings.relay_port));
    }
}

Packet Matchmaker::Failure(EMatchmakingResult why)
{
    TableBuilder builder;
    return {EPacket::PKT_GAME_MATCHING_COMPLETE_RQ,
            builder.Finish(Complete::CreateRequest(builder, int32_t(why)))};
}

void Matchmaker::Announce(const Match& match) const
{
    std::vector<Visitor*> players = match.awaited;
    players.insert(players.begin(), match.host);

    TableBuilder builder;
    std::vector<flatbuffers::Offset<Complete::User>> members;
    for (const Visitor* player : players)
        members.push_back(Complete::CreateUser(builder, player == match.host,
                                               uint8_t(members.size() + 1),
                                               uint64_t(player->player.uuid)));
    const auto room = Complete::CreateRoomCreateInfoDirect(
        builder, match.mode == RaceMode::Speed, match.mode == RaceMode::ItemTeams, &members);
    const auto attribute = Complete::CreateMatchingAttribute(
        builder, 0, match.number, uint8_t(Tables::CarsInRace - std::ssize(players)));
    const Packet notice(EPacket::PKT_GAME_MATCHING_COMPLETE_RQ,
                        builder.Finish(Complete::CreateRequestDirect(
                            builder, int32_t(EMatchmakingResult::EMatchmakingSuccess),
                            m_House.settings.server_id.c_str(), room, attribute)));
    for (const Visitor* player : players)
        player->Send(notice);
}

// The list contains the match's room or nothing. Games count the empty lists to detect that their
// host is gone.
void Matchmaker::SendList(const Match& match) const
{
    TableBuilder builder;
    std::vector<flatbuffers::Offset<Info::RoomInfo>> rooms;
    if (match.room)
        rooms.push_back(Info::CreateRoomInfo(
            builder, match.room->Card().no, match.room->Card().syncNumber, match.number,
            uint8_t(match.room->Seats().size()), Tables::CarsInRace));
    const Packet list(EPacket::PKT_GAME_LOBBY_GAMEROOMLIST_NT,
                      builder.Finish(Info::CreateResponseDirect(builder, &rooms)));
    for (const Visitor* player : match.awaited)
        player->Send(list);
}

std::shared_ptr<Match> Matchmaker::ToHost(const Visitor& visitor, uint16_t number)
{
    for (const auto& match : m_Matches)
        if (match->host == &visitor && match->number == number)
            return match;
    return nullptr;
}

void Matchmaker::RoomIsMade(Match& match, Room& room)
{
    match.room = &room;
    match.roomMade = m_House.Now();
    SendList(match);
}

void Matchmaker::RoomHasEnded(const Room& room)
{
    for (const auto& match : m_Matches)
        if (match->room == &room)
            match->room = nullptr;
}

bool Matchmaker::IsAwaited(const Visitor& visitor, const Room& room) const
{
    return std::ranges::any_of(
        m_Matches, [&](const auto& match)
        { return match->room == &room && std::ranges::count(match->awaited, &visitor) > 0; });
}
}    // namespace server
