// Sets up the server, and runs it until it is asked to quit.
#pragma once

#include "game/protocol/ServerSettings.h"

namespace server
{
// `isAttached`: started by a game (game/protocol/LocalServer.h), which receives the ports and stops
// the server when it exits. Throws, with a message for the log, if the server can't start.
void Serve(game::ServerSettings settings, const std::filesystem::path& dataFolder, bool isAttached);
}    // namespace server
