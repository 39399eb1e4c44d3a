/*
 * Builds the messages that describe a room and its seats. The create, join and quick join
 * responses carry the whole room through WriteRoom, which calls WriteUser for each seat;
 * EnterNotice uses WriteUser for a single one. FlatBuffers can't start a string, vector or table
 * while another table is open, so everything runs from the inside out: strings and equipment, then
 * the user, the list of members, the room and finally the response.
 */
#include "server/game/RoomNotices.h"

#include "game/wire/Table.h"
#include "game/wire/schema/Entering.h"

namespace server
{
namespace
{
namespace Create = TRVNetwork::Room::Parameter::Create;
namespace Join = TRVNetwork::Room::Parameter::Join;
namespace QuickJoin = TRVNetwork::Room::Parameter::QuickJoin;
namespace NotifyEnter = TRVNetwork::Room::NotifyEnter;
using enum EPacket;

template <class User>
flatbuffers::Offset<User> WriteUser(TableBuilder& builder, const Seat& seat, auto createEquipment)
{
    // Checks at compile time whether this message's user table has a nickname, so one template
    // serves both kinds.
    constexpr bool hasName = requires(const User& user)
    {
        user.NickName();
    };
    // A connected player must already have a UDP address, or value() throws. For a player who has
    // left, the address stays at its defaults and the ping below is 0.
    const Address udp = seat.client ? seat.client->udp.value() : Address();
    const auto name = hasName ? builder.CreateString(seat.player.nickName) : 0;
    const auto ip = builder.CreateString(udp.ip);
    const auto equipment = seat.equipment.Write(builder, createEquipment);

    typename User::Builder user(builder);
    user.add_IsHost(seat.isHost);
    user.add_IndexAtRoom(seat.place);
    user.add_Uuid(uint64_t(seat.player.uuid));
    // Has to be `if constexpr`: for a table without a nickname, add_NickName doesn't exist and a
    // plain `if` wouldn't compile.
    if constexpr (hasName)
        user.add_NickName(name);
    user.add_PingValue(seat.client ? uint64_t(seat.client->roundTripMilliseconds) : 0);
    user.add_ClientUdpIp(ip);
    user.add_ClientUdpPort(udp.port);
    user.add_Equip(equipment);
    return user.Finish();
}

// A template, because each message has its own table types for rooms and users.
template <class RoomInfo, class User>
flatbuffers::Offset<RoomInfo> WriteRoom(TableBuilder& builder, const Room& room,
                                        auto createEquipment)
{
    std::vector<flatbuffers::Offset<User>> users;
    // Includes the seats of players who have left, so CurrentUser below counts them too.
    // Room::Enter sends a LeaveNotice for each of them right after the response.
    for (const Seat& seat : room.Seats())
        users.push_back(WriteUser<User>(builder, seat, createEquipment));
    const auto members = builder.CreateVector(users);

    const RoomProperties& properties = room.Properties();
    typename RoomInfo::Builder info(builder);
    info.add_No(properties.no);
    info.add_SyncNumber(properties.syncNumber);
    // Only some of the room tables have this field, so it's written where the builder offers it.
    if constexpr (requires { info.add_MatchingNumber(0); })
        info.add_MatchingNumber(properties.matchingNumber);
    info.add_CurrentUser(uint8_t(users.size()));
    info.add_MapId(properties.mapId);
    info.add_IdentifyingNumber(properties.raceNumber);
    info.add_Members(members);
    return info.Finish();
}
}    // namespace

// Like the two responses below, this has the signature that Room::Enter expects for its `answer`,
// and always reports success. It must run after the player has got a seat, or that seat would be
// missing.
Packet CreationResponse(const Room& room)
{
    TableBuilder builder;
    const auto info =
        WriteRoom<Create::RoomInfo, Create::User>(builder, room, Create::CreateEquipment);
    return {PKT_GAME_CREATE_GAME_AK,
            builder.Finish(
                Create::CreateResponse(builder, int32_t(ECreateGameResult::ECreateGameOK), info))};
}

Packet JoinResponse(const Room& room)
{
    TableBuilder builder;
    const auto info = WriteRoom<Join::RoomInfo, Join::User>(builder, room, Join::CreateEquipment);
    return {PKT_GAME_JOIN_GAME_AK, builder.Finish(Join::CreateResponse(
                                       builder, int32_t(EJoinResult::EJoinSuccess), info))};
}

Packet QuickJoinResponse(const Room& room)
{
    TableBuilder builder;
    const auto info =
        WriteRoom<QuickJoin::RoomInfo, QuickJoin::User>(builder, room, QuickJoin::CreateEquipment);
    const RaceMode mode = room.Properties().mode;
    // At most one of the last two flags is set: the first for Speed, the second for ItemTeams. Any
    // other mode leaves both false.
    const auto attribute = QuickJoin::CreateAttribute(builder, false, mode == RaceMode::Speed,
                                                      mode == RaceMode::ItemTeams);
    return {PKT_GAME_QUICK_JOIN_AK,
            builder.Finish(QuickJoin::CreateResponse(
                builder, int32_t(EQuickJoinResult::EQuickJoinSuccess), info, attribute))};
}

Packet EnterNotice(const Seat& seat)
{
    TableBuilder builder;
    const auto member = WriteUser<NotifyEnter::User>(builder, seat, NotifyEnter::CreateEquipment);
    return {PKT_GAME_JOIN_GAME_NT, builder.Finish(NotifyEnter::CreateResponse(builder, member))};
}

// Uses only the place, because the seat's client is already null when Room sends this.
Packet LeaveNotice(const Seat& seat)
{
    TableBuilder builder;
    return {PKT_GAME_LEAVE_GAME_NT,
            builder.Finish(TRVNetwork::Room::NotifyLeave::CreateResponse(builder, seat.place))};
}
}    // namespace server
