// Players matched for one room. The host creates the room, and the others find it in the room lists
// they are sent.
#pragma once

#include "server/game/Visitor.h"

namespace server
{
struct Match
{
    uint16_t number = 0;
    RaceMode mode = RaceMode::Speed;
    Uuid hostAccount = 0;
    Visitor* host = nullptr;          // null once the host has created the room or left
    std::vector<Visitor*> awaited;    // the other players, until they join
    Room* room = nullptr;
    Instant roomMade{};
    Instant lastList{};
    int lists = 0;
};
}    // namespace server
