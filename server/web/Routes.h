// The web server's paths and their handlers.
#pragma once

#include "game/protocol/ServerSettings.h"
#include "server/net/Http.h"
#include "server/store/Store.h"
#include "server/web/Body.h"

namespace server
{
// A request that has passed all checks.
struct Call
{
    Store& store;
    const game::ServerSettings& settings;
    const HttpRequest& request;
    Body body;
    std::string sessionId;
    Uuid caller = 0;    // the session's account
};

struct Route
{
    std::string_view path;
    std::string (*answer)(const Call&);    // returns the reply's JSON text; may throw a Refusal
    bool needsSession = true;
    bool isEncrypted = true;
};

const Route* FindRoute(std::string_view path);
}    // namespace server
