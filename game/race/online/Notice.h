// The body of a server's notice, read as the table that it should be.
#pragma once

#include "engine/base/Log.h"
#include "game/wire/Table.h"

namespace game
{
inline void DropNotice(std::string_view name)
{
    engine::Warn(std::string(name) + ": the server's notice can't be read, it is dropped");
}

// False, with a line, if it isn't.
template <class Table>
YxNetwork::Verified<Table> ReadNotice(const Bytes& body, std::string_view name)
{
    YxNetwork::Verified<Table> notice(body);
    if (!notice)
        DropNotice(name);
    return notice;
}

inline float SecondsOf(uint64_t milliseconds)
{
    return float(milliseconds) / 1000;
}

// The nearest, as the race clock shows it.
inline uint32_t MillisecondsOf(float seconds)
{
    return uint32_t(std::lround(seconds * 1000));
}
}    // namespace game
