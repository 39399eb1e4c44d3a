// Serves HTTP or HTTPS on one port while the event loop runs.
#pragma once

#include "server/net/EventLoop.h"
#include "server/net/Http.h"

#include <chrono>

namespace server
{
struct HttpListener
{
    std::string address;
    uint16_t port = 0;    // 0: any free port
    // Timeout for a whole request, and for each part of a response.
    std::chrono::milliseconds timeout;
    std::string keyAndCertificate;    // PEM; if set, HTTPS is used
    HttpHandler answer;
    // Answers requests that are too large or malformed.
    std::function<HttpResponse(HttpStatus)> rejectRequest;

    // Returns the port that it listens on. Throws, with a message for the log, if that fails.
    uint16_t Listen(EventLoop& loop) const;
};
}    // namespace server
