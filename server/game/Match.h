// Players who are to meet in one room. Its host makes the room, and the others find it in the lists
// that they are sent.
#pragma once

#include "server/game/Visitor.h"

namespace server
{
struct Match
{
    uint16_t number = 0;
    RaceMode mode = RaceMode::Speed;
    Uuid hostAccount = 0;
    Visitor* host = nullptr;          // until he has made the room
    std::vector<Visitor*> awaited;    // the others, until they join
    Room* room = nullptr;
    Instant roomMade{};
    Instant lastList{};
    int lists = 0;
};
}    // namespace server
