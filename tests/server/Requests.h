// Messages that a game sends to the game server and the relay, for tests and benchmarks that
// simulate games.
#pragma once

#include "game/protocol/ServerSettings.h"
#include "game/wire/Datagram.h"
#include "game/wire/Results.h"
#include "game/wire/Table.h"
#include "game/wire/schema/Entering.h"
#include "game/wire/schema/Matching.h"
#include "game/wire/schema/Race.h"
#include "game/wire/schema/Relay.h"
#include "game/wire/schema/Session.h"
#include "game/wire/schema/Waiting.h"

namespace server::ask
{
using namespace game::YxNetwork;
using enum EPacket;
using enum ERoomCommand;
namespace Rooms = TRVNetwork::Room;
namespace RoomParameters = Rooms::Parameter;

// Serialises the table that `write` builds.
game::Bytes Table(auto write)
{
    // `write` must return the offset of the root table. Nested tables have to be finished before
    // the table that contains them, and the requests below ensure this by building them as
    // arguments of the outer call. The lambda runs before this function returns, so it may capture
    // the caller's parameters by reference.
    TableBuilder builder;
    return builder.Finish(write(builder));
}

inline Packet SignIn(const game::ServerSettings& settings, const std::string& session,
                     uint8_t kind = 0)
{
    namespace Login = TRVNetwork::Login::Parameter;
    return {PKT_GAME_LOGIN_RQ,
            Table(
                [&](auto& b)
                {
                    return Login::CreateRequest(
                        b, 0,
                        Login::CreateArgumentsDirect(b, kind, 0, "", session.c_str(),
                                                     settings.publisher_private_key.c_str(),
                                                     settings.client_game_id.c_str()));
                })};
}

// The address is the one that the relay saw, not one that the game chose. ScriptedClient passes on
// what the relay's connect reply contains.
inline Packet SetUpUdp(const std::string& ip, int port)
{
    namespace Setup = TRVNetwork::UDP::Setup;
    return {PKT_GAME_SETUP_UDP_RQ,
            Table(
                [&](auto& b) {
                    return Setup::CreateRequest(b,
                                                Setup::CreateArgumentsDirect(b, ip.c_str(), port));
                })};
}

inline Packet Match(bool isSpeedMode)
{
    namespace Start = RoomParameters::MatchingStart;
    return {PKT_GAME_MATCHING_START_RQ,
            Table(
                [&](auto& b) {
                    // The two flags are complements, so a request asks for exactly one mode:
                    // `true` gives (true, false), and `false` gives (false, true).
                    return Start::CreateRequest(
                        b, Start::CreateAttribute(b, isSpeedMode, !isSpeedMode));
                })};
}

// Requests a new room, with the kart `car`. Without a match, the room is for a speed race.
inline Packet Create(uint16_t matchingNumber, uint16_t car = 1)
{
    using namespace RoomParameters::Create;
    return {PKT_GAME_CREATE_GAME_RQ,
            Table(
                [&](auto& b)
                {
                    // The attribute asks for a speed race even when there is a match, because the
                    // match then decides the mode. RoomTest creates a room for an item match with
                    // this request and gets an item track. A matching number of 0 stands for a
                    // room without a match.
                    return CreateRequest(b, 1, 6, CreateAttribute(b, false, true),
                                         CreateEquipment(b, car),
                                         CreateMatchingAttribute(b, 0, matchingNumber));
                })};
}

// The three numbers identify the room and its match, and must come from a room list that the
// server has sent. `room` is only read during this call, so it may point into a message that is
// discarded afterwards.
inline Packet Join(const Rooms::Info::RoomInfo& room, uint16_t car = 1)
{
    using namespace RoomParameters::Join;
    return {PKT_GAME_JOIN_GAME_RQ, Table(
                                       [&](auto& b)
                                       {
                                           return CreateRequest(b, room.No(), room.SyncNumber(),
                                                                room.MatchingNumber(), false,
                                                                CreateEquipment(b, car));
                                       })};
}

inline Packet QuickJoin(bool isSpeedMode = true)
{
    using namespace RoomParameters::QuickJoin;
    return {PKT_GAME_QUICK_JOIN_RQ,
            Table(
                [&](auto& b)
                {
                    // As in `Match`, exactly one of the last two flags is set. The car is fixed at
                    // 1.
                    return CreateRequest(b, CreateAttribute(b, false, isSpeedMode, !isSpeedMode),
                                         CreateEquipment(b, 1));
                })};
}

inline Packet Ready(bool isReady = true)
{
    return {ERoomCommandUserReadyReq,
            Table([&](auto& b) { return Rooms::Change::Ready::CreateRequest(b, isReady); })};
}

// A player who hasn't finished sends `NoLapTime` with the distance covered. With `isBot`, the
// report is about a computer driver, not the sender.
inline Packet Goal(uint64_t lapTime, bool isBot = false, uint64_t metres = 0)
{
    using namespace Rooms::Result::Client;
    // The table takes the distance before the time, the reverse of this function's parameters.
    // Both are `uint64_t`, so the compiler wouldn't notice if they were swapped.
    return {
        ERoomCommandGameResultReq,
        Table([&](auto& b)
              { return CreateRequest(b, isBot, CreateArguments(b, 0, true, metres, lapTime)); })};
}

// The request has no field for the sender's seat, so the server has to add it when it relays the
// message. `rates` and `targets` may be empty. The table is built from pointers to the vectors,
// which is fine for the temporary default arguments, because they live until the call is over.
inline Packet UseItem(const std::vector<int16_t>& skill, const std::vector<uint8_t>& rates = {},
                      const std::vector<uint8_t>& targets = {})
{
    return {
        ERoomCommandSkillReq,
        Table([&](auto& b)
              { return Rooms::Skill::CreateRequestDirect(b, true, &skill, &rates, &targets); })};
}

inline game::Bytes UdpConnectRequest()
{
    // The asterisk applies to the result of `Write`, not to the datagram, so it unwraps the bytes
    // that were written.
    return *Datagram{
        EUDPPacket::PKTUDP_CONNECT_RQ,
        Table([](auto& b) { return TRVNetwork::UDP::Connect::CreateRequest(b, UdpVersion); })}
                .Write(Sender::Client);
}

// A car state whose fields mostly differ, so that mixed-up fields are noticed. It contains a wrong
// address, which the relay must ignore.
inline game::Bytes State(uint8_t fromPeer, uint8_t slot, uint8_t toPeer, uint32_t count = 1)
{
    using namespace TRVNetwork::UDP::SyncData;
    return *Datagram{
        EUDPPacket::PKTUDP_SERVER_RELAY_RQ,
        Table(
            [&](auto& b)
            {
                // From the third argument on, each number equals its position, counted from 0:
                // `count` is at 0, `slot` at 1, then 2 to 19. The flags at 20 and 23 can only be
                // true or false, so those two numbers are left out. A field that is read from the
                // wrong place therefore shows where it came from.
                return CreateRequestDirect(
                    b, UdpVersion, 0, fromPeer, "127.0.0.1", 9, toPeer, "127.0.0.1", 9,
                    CreateArguments(b, count, slot, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15,
                                    16, 17, 18, 19, true, 21, 22, true, 24, 25, 26));
            })}.Write(Sender::Client);
}
}    // namespace server::ask
