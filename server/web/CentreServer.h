// The publisher's centre server: decides who may sign in, and sends a bulletin to players who may
// not.
#pragma once

#include "game/protocol/ServerSettings.h"
#include "server/net/Http.h"

namespace server
{
HttpResponse AnswerAsCentre(const HttpRequest& request, const game::ServerSettings& settings);
HttpResponse RejectCentreRequest(HttpStatus status);    // for unknown and malformed requests
}    // namespace server
