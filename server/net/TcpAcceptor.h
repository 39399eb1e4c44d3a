// Accepts TCP connections while the event loop runs.
#pragma once

#include "server/net/EventLoop.h"

#include <boost/asio/ip/tcp.hpp>

namespace server
{
// Returns the port that it listens on; `port` 0 means any free one. Throws, with a message for the
// log, if that fails.
uint16_t AcceptConnections(EventLoop& loop, const std::string& address, uint16_t port,
                           std::function<void(boost::asio::ip::tcp::socket)> admit);

// Returns the exception to throw if a TCP or UDP port can't be opened.
std::runtime_error ListenError(const std::string& address, uint16_t port,
                               const boost::system::error_code& error);
}    // namespace server
