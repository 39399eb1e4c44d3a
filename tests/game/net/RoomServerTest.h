// The scripted game server's messages about matches and rooms. A `place` is a seat in the room,
// numbered from 1.
#pragma once

#include "game/player/YxDataManager.h"
#include "game/wire/schema/Entering.h"
#include "game/wire/schema/Matching.h"
#include "game/wire/schema/Waiting.h"
#include "tests/game/net/GameServerTest.h"

namespace Room = TRVNetwork::Room;
namespace RoomParameters = Room::Parameter;
using Status = YxRoomData::Status;

// Each function that returns a Packet pairs a command code with a finished FlatBuffers table. It
// uses a builder of its own, so the packets share no state and can be made in any order. The
// player under test is recognised by OwnUuid(); in a match or a joined room the other members get
// ids counted up from it.
class RoomServerTest : public GameServerTest
{
protected:
    // Matched always announces this number, while List takes its number as an argument, so a test
    // can list a room for this match or for another one.
    static constexpr uint16_t MatchNumber = 77;

    // The index is looked up in the game's own data, so that data has to contain J_02 before
    // Created or Joined is called.
    static uint16_t Track() { return uint16_t(YxDataManager::Get().GetTrackData("J_02")->Index()); }

    // The player has place 2 and another user place 1. The host flag is passed on for the player
    // and inverted for the other, so exactly one of them is host whatever isHost is.
    static Packet Matched(bool isHost, uint8_t bots, const char* server = "first", int result = 1)
    {
        using namespace RoomParameters::MatchingComplete;
        TableBuilder b;
        const std::vector members{CreateUser(b, !isHost, 1, OwnUuid() + 1),
                                  CreateUser(b, isHost, 2, OwnUuid())};
        return {PKT_GAME_MATCHING_COMPLETE_RQ,
                b.Finish(CreateRequestDirect(b, result, server,
                                             CreateRoomCreateInfoDirect(b, false, true, &members),
                                             CreateMatchingAttribute(b, 3, MatchNumber, bots)))};
    }
    // The only room in the list has the same 11 and 12 as the rooms in Created and Joined. Change
    // them together, or the messages no longer agree.
    static Packet List(uint16_t matchNumber)
    {
        TableBuilder b;
        const std::vector rooms{Room::Info::CreateRoomInfo(b, 11, 12, matchNumber, 1, 6)};
        return {PKT_GAME_LOBBY_GAMEROOMLIST_NT,
                b.Finish(Room::Info::CreateResponseDirect(b, &rooms))};
    }
    static Packet Created(int result)
    {
        using namespace RoomParameters::Create;
        TableBuilder b;
        const std::vector members{CreateUserDirect(b, true, 1, 0, "", OwnUuid(), 0, "192.0.2.7", 1,
                                                   CreateEquipment(b, 1, 2, 3, 1, 4, 1))};
        return {PKT_GAME_CREATE_GAME_AK,
                b.Finish(CreateResponse(
                    b, result, CreateRoomInfoDirect(b, 11, 12, 0, 1, Track(), 5000, &members)))};
    }
    // Place 1 is the host and the last place is the player. With people = 3 the ids are OwnUuid()
    // + 2, OwnUuid() + 1 and OwnUuid().
    static Packet Joined(int result, uint8_t people = 2)
    {
        using namespace RoomParameters::Join;
        TableBuilder b;
        // FlatBuffers can't build one table inside another, so each user is finished before the
        // room that refers to it is begun.
        std::vector<flatbuffers::Offset<User>> members;
        for (uint8_t place = 1; place <= people; ++place)
            members.push_back(CreateUserDirect(b, place == 1, place, 0, "",
                                               OwnUuid() + people - place, "Ann", 30, "192.0.2.8",
                                               7000 + place, CreateEquipment(b, 5, 6, 7, 1, 8, 1)));
        return {PKT_GAME_JOIN_GAME_AK,
                b.Finish(CreateResponse(
                    b, result, CreateRoomInfoDirect(b, 11, 12, 0, 1, Track(), 5000, &members)))};
    }
    // The newcomer's id is fixed, so two of these packets with different places describe the same
    // user in two seats.
    static Packet Entered(uint8_t place)
    {
        using namespace Room::NotifyEnter;
        TableBuilder b;
        return {PKT_GAME_JOIN_GAME_NT,
                b.Finish(CreateResponse(
                    b, CreateUserDirect(b, false, place, 0, "", 42000, "Bo", 0, "192.0.2.9", 9,
                                        CreateEquipment(b, 1, 2, 3, 4, 5, 6))))};
    }
    static Packet Left(uint8_t place)
    {
        return {PKT_GAME_LEAVE_GAME_NT, TableOf(Room::NotifyLeave::CreateResponse, place)};
    }
    static Packet Readied(uint8_t place, bool isReady = true)
    {
        return {ERoomCommandUserReadyNotify,
                TableOf(Room::Change::Ready::CreateResponse, place, isReady)};
    }
    static Packet NewHost(uint8_t place)
    {
        return {ERoomCommandChangeHostNotify, TableOf(Room::Change::Host::CreateResponse, place)};
    }
    // With the defaults the equipment holds 21, 22, 23 and 24. As they all differ, a test can tell
    // when two of these fields are mixed up.
    static Packet NewCar(uint8_t place, uint16_t car = 21, uint16_t driver = 24)
    {
        using namespace Room::Change::Cars;
        TableBuilder b;
        return {ERoomCommandChangedCarNotify,
                b.Finish(CreateResponse(b, place,
                                        CreateEquipment(b, car, car + 1, car + 2, 1, driver, 1)))};
    }
};
