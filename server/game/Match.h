// Players matched for one room. The host creates the room, and the others find it in the room lists
// they are sent.
#pragma once

#include "server/game/Client.h"

namespace server
{
struct Match
{
    uint16_t number = 0;
    RaceMode mode = RaceMode::Speed;
    Uuid hostAccount = 0;
    Client* host = nullptr;          // null once the host has created the room or left
    std::vector<Client*> awaited;    // the other players, until they join
    Room* room = nullptr;
    Instant roomCreationTime{};
    Instant lastListTime{};
    int sentListCount = 0;
};
}    // namespace server
