// Lines about what comes from game server and relay, and what goes there.
#pragma once

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/core/logs/DeveloperConsole.h"
#include "game/wire/Packet.h"

namespace game::YxNetwork
{
// What comes with each message or names an address: only with --show wire.
template <class... Values> void LogWire(std::string_view pattern, const Values&... values)
{
    if (ShowWire)
        engine::Log(engine::Format(pattern, values...));
}

inline void LogDropped(std::string_view message)
{
    engine::Warn(engine::Format("game server: {0} can't be read, and is dropped", message));
}
}    // namespace game::YxNetwork
