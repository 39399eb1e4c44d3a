// The publisher's centre server: it tells who may sign in, and what the others are to read.
#pragma once

#include "game/protocol/ServerSettings.h"
#include "server/net/Http.h"

namespace server
{
HttpResponse AnswerAsCentre(const HttpRequest& request, const game::ServerSettings& settings);
HttpResponse TurnAwayAsCentre(HttpStatus status);    // a request that is none of the game's
}    // namespace server
