// What a room is, and who sits in it.
#pragma once

#include "game/wire/Results.h"
#include "server/game/Visitor.h"

namespace server
{
struct RoomCard
{
    uint16_t no = 0;
    uint16_t syncNumber = 0;        // tells it from an earlier room of that number
    uint16_t matchingNumber = 0;    // 0: it is open to anybody
    uint64_t identifyingNumber = 0;
    uint16_t mapId = 0;
    RaceMode mode = RaceMode::Speed;
};

// The ids of a kart's parts and its driver, as the player has told them.
struct Equipment
{
    // Of any of the schema's tables of this name.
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

// Whoever leaves keeps it: on the others' devices a computer driver goes on for him.
struct Seat
{
    bool HasFinished() const { return lapTime && *lapTime != NoLapTime; }
    bool HasGivenUp() const { return !visitor && !HasFinished(); }

    Visitor* visitor;    // none when he has left
    uint8_t place;       // from 1; its slot counts from 0
    Player player;
    Equipment equipment;
    bool isHost = false;
    bool isReady = false;
    bool hasLoaded = false;
    bool isExcused = false;                   // gone before there was a race that he could lose
    std::optional<uint64_t> lapTime;          // of the whole race, once he has reported
    uint64_t metres = 0;                      // that he had driven by then
    std::optional<uint64_t> computersTime;    // of the first computer driver at home on his device
};
}    // namespace server
