// Logs traffic with the game server and the relay.
#pragma once

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/core/logs/DeveloperConsole.h"
#include "game/wire/Packet.h"

namespace game::YxNetwork
{
// Only logs with --show wire. Use it for frequent lines, and for lines that contain an address.
template <class... Values> void LogWire(std::string_view pattern, const Values&... values)
{
    if (WireLogSwitch)
        engine::Log(engine::Format(pattern, values...));
}

inline void LogDropped(std::string_view message)
{
    engine::Warn(engine::Format("game server: {0} can't be read and is ignored", message));
}
}    // namespace game::YxNetwork
