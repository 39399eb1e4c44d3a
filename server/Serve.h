// Sets up the server, and runs it until it is asked to quit.
#pragma once

#include "game/protocol/ServerSettings.h"

namespace server
{
// `isStartedByGame` is true if a game has started the server (game/protocol/LocalServer.h). That
// game receives the ports, and the server stops when the game exits. Throws, with a message for the
// log, if the server can't start.
void Serve(game::ServerSettings settings, const std::filesystem::path& dataFolder,
           bool isStartedByGame);
}    // namespace server
