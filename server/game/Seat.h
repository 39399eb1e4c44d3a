// A room's properties and its seats.
#pragma once

#include "game/wire/Results.h"
#include "server/game/Client.h"

namespace server
{
struct RoomProperties
{
    uint16_t no = 0;
    uint16_t syncNumber = 0;        // distinguishes the room from earlier ones with the same number
    uint16_t matchingNumber = 0;    // 0 if anybody can join
    uint64_t raceNumber = 0;
    uint16_t mapId = 0;
    RaceMode mode = RaceMode::Speed;
};

// The ids of a kart's parts and its driver, as sent by the player.
struct Equipment
{
    // Works with all of the schema's Equipment tables.
    static Equipment Of(const auto& table)
    {
        return {table.Car(),   table.Spoiler(),   table.Tire(),
                table.Paint(), table.Character(), table.Pet()};
    }
    auto Write(auto& builder, auto createEquipment) const
    {
        return createEquipment(builder, car, spoiler, tire, paint, character, pet);
    }

    uint16_t car, spoiler, tire, paint, character, pet;
};

// A player's place in a room. It stays taken after the player leaves: on the other devices, a
// computer driver takes over.
struct Seat
{
    bool HasFinished() const { return lapTime && *lapTime != NoLapTime; }
    bool HasGivenUp() const { return !client && !HasFinished(); }

    Client* client;    // null once the player has left
    uint8_t place;     // the seat's number in the room, from 1; slots start at 0
    Player player;
    Equipment equipment;
    bool isHost = false;
    bool isReady = false;
    bool hasLoaded = false;
    bool hasLeftBeforeLoading = false;
    std::optional<uint64_t> lapTime;    // for the whole race, once reported
    uint64_t metres = 0;                // driven, reported together with `lapTime`
    // When the first computer driver finished on this player's device.
    std::optional<uint64_t> firstBotTime;
};
}    // namespace server
