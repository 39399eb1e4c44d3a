// What the server takes from one caller before it closes his connection or refuses his request.
// Each limit lies well above what a game needs, also on a slow line, or on one that heals after it
// was cut for 50 s.
#pragma once

#include <chrono>
#include <cstddef>

namespace server::Limits
{
using namespace std::chrono_literals;

// --- game connections ---
// Six games behind a router, each with a second try. More would keep other players out.
inline constexpr int NewcomersOfAddress = 12;
// A game tries twice. Each try costs a look into the accounts.
inline constexpr int RefusedSignIns = 3;
// A game's longest frame has less than 1 KB. One that inflates to more slows all races down.
inline constexpr size_t FrameBytes = 8 * 1024;
// Each message takes some time up. A race with items brings one or two a second.
inline constexpr std::chrono::milliseconds TimeForMessage = 200ms;
// When a cut line heals, a minute's messages come at once: time that wasn't used is worth 200.
inline constexpr std::chrono::milliseconds SavedTime = 200 * TimeForMessage;
// They wait for a game beside what the system holds: the others' messages of a minute.
inline constexpr size_t UnsentBytes = 64 * 1024;
// A list about items has one entry for each car, and the skill. The others get it as it is.
inline constexpr size_t ListLength = 7;
// No track has more; a time attack notes when each lap was reported.
inline constexpr size_t Laps = 100;
// Accounts that haven't made their match's room. Each is remembered until it does.
inline constexpr size_t DoubtfulHosts = 1000;

// --- web connections ---
// A game opens up to 19, for a moment. Each costs memory, also one that says nothing.
inline constexpr long WebConnections = 2000;
// Six games behind a router. More would keep other players out.
inline constexpr int WebConnectionsOfAddress = 200;
// A game's headers have less than 1 KB...
inline constexpr size_t HeaderBytes = 8 * 1024;
// ...and so has its longest request, the report of a race.
inline constexpr size_t BodyBytes = 64 * 1024;
// The system holds so much of a response for a slow reader: 0.1 s at 10 Mbit/s.
inline constexpr int UnreadBytes = 128 * 1024;
// An account may be signed in on several devices. One more ends the oldest session.
inline constexpr int Sessions = 16;
}    // namespace server::Limits
