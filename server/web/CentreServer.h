// The publisher's centre server: says who may sign in, and sends the bulletin that everybody else
// sees.
#pragma once

#include "game/protocol/ServerSettings.h"
#include "server/net/Http.h"

namespace server
{
HttpResponse AnswerAsCentre(const HttpRequest& request, const game::ServerSettings& settings);
HttpResponse RejectCentreRequest(HttpStatus status);    // for unknown and malformed requests
}    // namespace server
