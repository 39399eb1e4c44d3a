// Helpers that read the bodies of server notices and convert the notices' times.
#pragma once

#include "engine/base/Log.h"
#include "game/wire/Table.h"

namespace game
{
inline void LogDroppedNotice(std::string_view name)
{
    engine::Warn(std::string(name) + ": the server's notice can't be read, it is dropped");
}

// If the body is invalid, logs that and returns a result that tests as false.
template <class Table>
YxNetwork::VerifiedTable<Table> ReadNotice(const Bytes& body, std::string_view name)
{
    YxNetwork::VerifiedTable<Table> notice(body);
    if (!notice)
        LogDroppedNotice(name);
    return notice;
}

inline float ToSeconds(uint64_t milliseconds)
{
    return float(milliseconds) / 1000;
}

// Rounds to the nearest millisecond, like GetRaceTimeString.
inline uint32_t MillisecondsOf(float seconds)
{
    return uint32_t(std::lround(seconds * 1000));
}
}    // namespace game
