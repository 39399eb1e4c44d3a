// Answers the game's web requests: checks who asks, runs the path's route in one transaction, and
// ciphers the reply. Its log lines hold a known path and a code, never what a caller has sent.
#pragma once

#include "game/protocol/ServerSettings.h"
#include "server/net/Http.h"

namespace server
{
class Store;
struct Route;

class WebServer
{
public:
    WebServer(Store& store, const game::ServerSettings& settings)
        : m_Store(store), m_Settings(settings)
    {
    }

    HttpResponse Answer(const HttpRequest& request);
    HttpResponse TurnAway(HttpStatus status) const;    // a request that reaches no route

private:
    std::string Grant(const Route& route, const HttpRequest& request);
    HttpResponse Respond(const Route& route, HttpStatus status, const std::string& reply) const;

    Store& m_Store;
    const game::ServerSettings& m_Settings;
};
}    // namespace server
