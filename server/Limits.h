// Limits on what clients can send and use, most of them per client. Normal use never reaches them,
// even on a slow connection or after an outage of 50 s.
#pragma once

#include <chrono>
#include <cstddef>

namespace server::Limits
{
using namespace std::chrono_literals;

// --- connections to the game server ---
// Connections per address that aren't signed in yet. Enough for six clients behind a router, each
// with one retry.
inline constexpr int MaxUnauthenticatedConnectionsPerAddress = 12;
// After this many refused sign-ins, the connection is closed. A client tries at most twice, and
// each attempt costs a database query.
inline constexpr int MaxRefusedSignIns = 3;
// Maximum length of a compressed frame after decompression. Normal frames are under 1 KB, and
// decompressing larger ones would slow down all races.
inline constexpr size_t MaxInflatedFrameBytes = 8 * 1024;
// Each message uses up this much of the sender's time budget, so a client can send 5 messages per
// second on average. An item race needs one or two per second.
inline constexpr std::chrono::milliseconds TimePerMessage = 200ms;
// The largest time budget that a client can save up. After an outage, the messages of a whole
// minute may arrive together.
inline constexpr std::chrono::milliseconds MaxTimeBudget = 200 * TimePerMessage;
// Maximum number of bytes that wait to be sent, besides those already being sent. Enough for a
// minute of the other players' messages.
inline constexpr size_t MaxUnsentBytes = 64 * 1024;
// The longest item list that the server forwards: one entry per car, plus one for the skill.
inline constexpr size_t MaxItemListLength = 7;
// The server measures up to this many laps of a time attack. No track has more.
inline constexpr size_t MaxLaps = 100;
// The server remembers up to this many accounts that were chosen as host but haven't created a
// room.
inline constexpr size_t MaxUnprovenHosts = 1000;

// --- web connections ---
// A client briefly opens up to 19 connections. Each uses memory, even when idle.
inline constexpr long MaxWebConnections = 2000;
// Enough for six clients behind a router. With a higher limit, one address could keep other players
// out.
inline constexpr int MaxWebConnectionsPerAddress = 200;
// More than enough: a client's headers are under 1 KB.
inline constexpr size_t MaxHeaderBytes = 8 * 1024;
// More than enough: a client's longest request, the report of a race, is under 1 KB.
inline constexpr size_t MaxBodyBytes = 64 * 1024;
// The system buffers this much of a response for a slow reader: 0.1 s at 10 Mbit/s.
inline constexpr int SendBufferBytes = 128 * 1024;
// An account can be signed in on several devices. Exceeding the limit ends the oldest session.
inline constexpr int MaxSessionsPerAccount = 16;
}    // namespace server::Limits
