/*
 * Turns lobby requests into changes to the queue and the list of rooms. StartMatching, Create,
 * Join and QuickJoin each delegate to a Try method, which returns a result code. Refusals become
 * packets here, while a successful entry is answered through the function that Admit hands to the
 * room. Admit is the one way into a room and Remove the way out, and both first withdraw the
 * player from the matchmaker. The matchmaker and the clients point at rooms, so a room leaves the
 * list only in EndEmptyRooms, which tells the matchmaker beforehand.
 */
#include "server/game/Lobby.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Entering.h"
#include "game/wire/schema/Matching.h"
#include "server/game/RoomNotices.h"
#include "server/rules/Leagues.h"

namespace server
{
namespace
{
namespace Schema = TRVNetwork::Room::Parameter;
using enum EPacket;

// Values of S_MAP::mode.
constexpr int32_t SpeedMapMode = 1;
// Covers item races with and without teams: PickRandomTrack uses it for every mode but Speed.
constexpr int32_t ItemMapMode = 2;
}    // namespace

void Lobby::StartMatching(Client& client, ByteView table)
{
    // Leaves any room, match or earlier queue entry first, so a player never waits in the queue
    // while still in a room.
    Remove(client);
    TableBuilder builder;
    client.Send({PKT_GAME_MATCHING_START_AK,
                 builder.Finish(Schema::MatchingStart::CreateResponse(builder))});

    // The start has already been acknowledged, so a refusal goes out as a failed matching result.
    // Success sends nothing now, because the matchmaker announces the match later.
    const EMatchmakingResult result = TryEnqueue(client, table);
    if (result != EMatchmakingResult::EMatchmakingSuccess)
        client.Send(Matchmaker::Failure(result));
}

void Lobby::CancelMatching(Client& client)
{
    Remove(client);
    client.Send(PKT_GAME_MATCHING_CANCEL_AK);
}

void Lobby::Create(Client& client, ByteView table)
{
    const ECreateGameResult result = TryCreate(client, table);
    if (result == ECreateGameResult::ECreateGameOK)
        return;
    TableBuilder builder;
    client.Send({PKT_GAME_CREATE_GAME_AK,
                 builder.Finish(Schema::Create::CreateResponse(builder, int32_t(result)))});
}

void Lobby::Join(Client& client, ByteView table)
{
    const EJoinResult result = TryJoin(client, table);
    if (result == EJoinResult::EJoinSuccess)
        return;
    TableBuilder builder;
    client.Send({PKT_GAME_JOIN_GAME_AK,
                 builder.Finish(Schema::Join::CreateResponse(builder, int32_t(result)))});
}

void Lobby::QuickJoin(Client& client, ByteView table)
{
    const EQuickJoinResult result = TryQuickJoin(client, table);
    if (result == EQuickJoinResult::EQuickJoinSuccess)
        return;
    TableBuilder builder;
    client.Send({PKT_GAME_QUICK_JOIN_AK,
                 builder.Finish(Schema::QuickJoin::CreateResponse(builder, int32_t(result)))});
}

// Doesn't check client.udp: a player may queue before UDP works, and the matchmaker passes over
// them until it does or their time runs out.
EMatchmakingResult Lobby::TryEnqueue(Client& client, ByteView table)
{
    using enum EMatchmakingResult;
    const VerifiedTable<Schema::MatchingStart::Request> request(table);
    if (!request)
        return EMatchmakingInternalError;
    if (client.edition != m_Context.edition())
        return EMatchmakingWrongVersion;
    m_Matchmaker.Enqueue(client, ModeOf(request->RoomAttribute()));
    return EMatchmakingSuccess;
}

// Makes every check before it changes anything, so a refused host keeps their match and can try
// again while that match lasts.
ECreateGameResult Lobby::TryCreate(Client& client, ByteView table)
{
    using enum ECreateGameResult;
    const VerifiedTable<Schema::Create::Request> request(table);
    if (!request || !request->Equip())
        return ECreateGameInvalidParam;
    if (client.room)
        return ECreateGameAlreadyInRoom;
    if (!client.udp)
        return ECreateGameDontRecvUdpInfo;

    // Without the attribute the number is 0, which no match has. The room then belongs to no match
    // and is open to Join and QuickJoin.
    const auto* const matching = request->MatchingAttribute();
    const uint16_t number = matching ? matching->MatchingNumber() : 0;
    const std::shared_ptr<Match> match = m_Matchmaker.FindHostedMatch(client, number);
    // A nonzero number must name a match that this player still hosts. If they have left it, the
    // request is refused rather than turned into an open room.
    if (number != 0 && !match)
        return ECreateGameInvalidParam;

    // Prefers the match's mode to the requested one: if a player was matched alone in team mode,
    // the client still requests a race without teams.
    const RaceMode mode = match ? match->mode : ModeOf(request->RoomAttribute());
    // Picks the track before the room is added, so a failure leaves no empty room behind.
    const std::optional<uint16_t> track = PickRandomTrack(mode, client.player.uuid);
    if (!track)
        return ECreateGameInternalError;

    Room& room = m_Rooms.emplace_back(m_Context, NewRoomProperties(mode, number, *track), match);
    // FindHostedMatch has to run before this, because Admit withdraws the client and so clears the
    // match's host. OnRoomCreated follows, so the others hear of the room only once the host has
    // been admitted.
    Admit(client, room, Equipment::Of(*request->Equip()), CreationResponse);
    if (match)
        m_Matchmaker.OnRoomCreated(*match, room);
    return ECreateGameOK;
}

// Never returns EJoinNoRoom: the client would then create its own room, where the player would only
// meet computer drivers.
EJoinResult Lobby::TryJoin(Client& client, ByteView table)
{
    using enum EJoinResult;
    const VerifiedTable<Schema::Join::Request> request(table);
    if (!request || !request->Equip())
        return EJoinInternalError;
    if (client.room)
        return EJoinAlreadyInRoom;
    if (!client.udp)
        return EJoinDontRecvUdpInfo;

    // Room numbers are reused, so the sync number must match too: a request from an old list can't
    // lead into a newer room with the same number. A matched room takes only players its match
    // still awaits, and this is checked before Admit removes them from that list.
    for (Room& room : m_Rooms)
        if (const RoomProperties& properties = room.Properties();
            properties.no == request->No() && properties.syncNumber == request->SyncNumber() &&
            room.HasSeatFor(client) &&
            (properties.matchingNumber == 0 || m_Matchmaker.IsAwaited(client, room)))
        {
            Admit(client, room, Equipment::Of(*request->Equip()), JoinResponse);
            return EJoinSuccess;
        }
    return EJoinInternalError;
}

EQuickJoinResult Lobby::TryQuickJoin(Client& client, ByteView table)
{
    using enum EQuickJoinResult;
    const VerifiedTable<Schema::QuickJoin::Request> request(table);
    if (!request || !request->Equip())
        return EQuickJoinInternalError;
    if (client.room)
        return EQuickJoinAlreadyInRoom;
    if (!client.udp)
        return EQuickJoinDontRecvUdpInfo;

    // Takes the first suitable room in order of creation. Rooms of a match are skipped, since
    // their seats are meant for the matched players.
    for (Room& room : m_Rooms)
        if (room.Properties().matchingNumber == 0 &&
            room.Properties().mode == ModeOf(request->RoomAttribute()) && room.HasSeatFor(client))
        {
            Admit(client, room, Equipment::Of(*request->Equip()), QuickJoinResponse);
            return EQuickJoinSuccess;
        }
    return EQuickJoinNoRoom;
}

void Lobby::Admit(Client& client, Room& room, const Equipment& equipment,
                  Packet (*answer)(const Room&))
{
    // Entering a room ends any waiting, so a player who joins elsewhere can't be matched
    // afterwards or be awaited in another room.
    m_Matchmaker.Withdraw(client);
    room.Enter(client, equipment, answer);
}

void Lobby::Remove(Client& client)
{
    m_Matchmaker.Withdraw(client);
    if (client.room)
        client.room->Leave(client);
    client.missedRaceSeat = 0;
    // The player may have been the last one in the room, so it is closed now rather than at the
    // next tick.
    EndEmptyRooms();
}

// Matches before the rooms run. Rooms are erased after the loop, because erasing the current one
// inside it would invalidate the iterator.
void Lobby::Tick()
{
    m_Matchmaker.Tick();
    for (Room& room : m_Rooms)
        room.Tick();
    EndEmptyRooms();
}

void Lobby::EndEmptyRooms()
{
    for (auto room = m_Rooms.begin(); room != m_Rooms.end();)
        if (room->IsOver())
        {
            engine::Log(engine::Format("Room {0} has closed; {1} still open", room->Properties().no,
                                       m_Rooms.size() - 1));
            // Must come before the erase: otherwise the match would keep a pointer to a destroyed
            // room, and SendRoomList would read it.
            m_Matchmaker.OnRoomEnded(*room);
            room = m_Rooms.erase(room);
        }
        else
            ++room;
}

RoomProperties Lobby::NewRoomProperties(RaceMode mode, uint16_t matchingNumber, uint16_t mapId)
{
    // Finds the lowest free number: with rooms 1 and 3 open, the new room gets 2.
    uint16_t no = 1;
    while (std::ranges::count(m_Rooms, no, [](const Room& room) { return room.Properties().no; }) >
           0)
        ++no;
    // The race's number is based on the time, but higher than those of all previous races, since
    // this machine's clock may have been set back.
    const auto now = std::chrono::duration_cast<std::chrono::microseconds>(
        m_Context.store.Now().time_since_epoch());
    // Considers both the last number given out in this run and the last one Leagues knows of. If
    // the higher is 1000, a clock reading of 900 gives 1001, and one of 5000 gives 5000.
    const uint64_t last =
        std::max(m_LastRoomProperties.raceNumber, Leagues(m_Context.store).LastRace());
    // The new value is built completely before it is assigned, so syncNumber still comes from the
    // previous room. It wraps from 65535 to 0.
    return m_LastRoomProperties = {.no = no,
                                   .syncNumber = uint16_t(m_LastRoomProperties.syncNumber + 1),
                                   .matchingNumber = matchingNumber,
                                   .raceNumber = std::max(last + 1, uint64_t(now.count())),
                                   .mapId = mapId,
                                   .mode = mode};
}

std::optional<uint16_t> Lobby::PickRandomTrack(RaceMode mode, Uuid host) const
{
    // A track set in the settings applies to every mode and league class, without a look at the
    // map table.
    if (m_Context.settings.race_track != 0)
        return uint16_t(m_Context.settings.race_track);

    Store& store = m_Context.store;
    const Leagues leagues(store);
    // The host's rating alone decides the class of the track, in the league that belongs to the
    // mode.
    const int32_t leagueClass = leagues.ClassOf(leagues.Rating(host, LeagueOf(mode)));
    std::vector<uint16_t> tracks;
    for (const S_MAP& map : store.tables.maps)
        if (map.is_use == 1 && map.fle_index == leagueClass &&
            map.mode == (mode == RaceMode::Speed ? SpeedMapMode : ItemMapMode))
            tracks.push_back(uint16_t(map.index));
    if (!tracks.empty())
        return store.PickRandom(tracks);
    engine::Warn(engine::Format(
        "Server/map: no track for class {0} in that mode, so no room is created", leagueClass));
    return std::nullopt;
}
}    // namespace server
