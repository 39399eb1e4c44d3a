// A game that is connected to the game server, and what all parts of that server share.
#pragma once

#include "game/protocol/ServerSettings.h"
#include "server/net/Line.h"
#include "server/rules/Accounts.h"
#include "server/rules/League.h"

namespace server
{
using game::Bytes;
using game::ByteView;
using Instant = std::chrono::steady_clock::time_point;

struct House
{
    Instant Now() const { return clock(); }
    bool HasPassed(float seconds, Instant since) const
    {
        return Now() - since >= std::chrono::duration<double>(seconds);
    }

    Store& store;
    const game::ServerSettings& settings;
    std::function<Instant()> clock = std::chrono::steady_clock::now;    // for waits, not for dates
    // Of the packages that games fetch: another after each change.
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

// Of any of the schema's attributes; an absent one has all at false.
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

struct Visitor
{
    void Send(const Packet& packet) const { line.Send(packet); }

    Line& line;
    Player player;                 // uuid 0 until he has signed in
    std::string edition;           // of the packages that he races with
    std::optional<Address> udp;    // where the relay reaches him
    int64_t roundTrip = 0;         // milliseconds
    Room* room = nullptr;
    uint8_t missedPlace = 0;    // in the race that began while he was still loading
};
}    // namespace server
