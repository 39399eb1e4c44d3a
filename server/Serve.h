// Puts the server together, and runs it until it is told to end.
#pragma once

#include "game/protocol/ServerSettings.h"

namespace server
{
// `isAttached`: a game has started it (game/protocol/LocalServer.h), is told the ports, and takes
// the server with it when it ends. Throws, with a line for the log, if the server can't start.
void Serve(game::ServerSettings settings, const std::filesystem::path& dataFolder, bool isAttached);
}    // namespace server
