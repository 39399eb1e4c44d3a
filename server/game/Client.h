// A client that is connected to the game server, and the context that the parts of that server
// share.
#pragma once

#include "game/protocol/ServerSettings.h"
#include "server/net/GameConnection.h"
#include "server/rules/Accounts.h"
#include "server/rules/League.h"

namespace server
{
using game::Bytes;
using game::ByteView;
using Instant = std::chrono::steady_clock::time_point;

struct ServerContext
{
    Instant Now() const { return clock(); }
    bool HasTimePassed(float seconds, Instant since) const
    {
        return Now() - since >= std::chrono::duration<double>(seconds);
    }

    Store& store;
    const game::ServerSettings& settings;
    // For measuring durations, not for dates.
    std::function<Instant()> clock = std::chrono::steady_clock::now;
    // Returns an id for the current version of the packages that clients download.
    std::function<std::string()> edition = [] { return std::string(); };
};

inline int64_t InMilliseconds(auto span)
{
    return std::chrono::duration_cast<std::chrono::milliseconds>(span).count();
}

enum class RaceMode
{
    Speed,
    Items,
    ItemTeams
};

// `attribute` can be any of the schema's Attribute tables. If it is null, the mode is Items.
RaceMode ModeOf(const auto* attribute)
{
    if (attribute && attribute->IsSpeed())
        return RaceMode::Speed;
    return attribute && attribute->IsTeam() ? RaceMode::ItemTeams : RaceMode::Items;
}

inline League LeagueOf(RaceMode mode)
{
    return mode == RaceMode::Speed ? League::Speed : League::Items;
}

class Room;

struct Client
{
    void Send(const Packet& packet) const { connection.Send(packet); }

    GameConnection& connection;
    Player player;                 // uuid is 0 until signed in
    std::string edition;           // the version of the packages when the player signed in
    std::optional<Address> udp;    // where the player receives datagrams from the relay
    int64_t roundTripMilliseconds = 0;
    Room* room = nullptr;
    // Seat in a race that started before the player had finished loading; 0 if none.
    uint8_t missedRaceSeat = 0;
};
}    // namespace server
