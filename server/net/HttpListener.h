// Serves HTTP or HTTPS on one port, for as long as the loop runs.
#pragma once

#include "server/net/EventLoop.h"
#include "server/net/Http.h"

#include <chrono>

namespace server
{
struct HttpListener
{
    std::string address;
    uint16_t port = 0;                     // 0: any free one
    std::chrono::milliseconds patience;    // for a whole request, or any byte of a response to go
    std::string keyAndCertificate;         // PEM; with them it speaks HTTPS
    HttpHandler answer;
    std::function<HttpResponse(HttpStatus)> turnAway;    // what is too large, or no HTTP

    // The port that it listens on. Throws, with a line for the log, if it can't.
    uint16_t Listen(EventLoop& loop) const;
};
}    // namespace server
