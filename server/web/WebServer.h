// Answers the clients' web requests: checks the caller, runs the path's route in one transaction,
// and encrypts the reply if the route requires it. Only logs known paths and codes, never data sent
// by the caller.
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
    HttpResponse RejectRequest(HttpStatus status) const;    // for unknown and malformed requests

private:
    std::string Grant(const Route& route, const HttpRequest& request);
    HttpResponse Respond(const Route& route, HttpStatus status, const std::string& reply) const;

    Store& m_Store;
    const game::ServerSettings& m_Settings;
};
}    // namespace server
