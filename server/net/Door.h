// Lets TCP connections in, for as long as the loop runs.
#pragma once

#include "server/net/EventLoop.h"

#include <boost/asio/ip/tcp.hpp>

namespace server
{
// The port that it listens on; 0 asks for any free one. Throws, with a line for the log, if it
// can't.
uint16_t OpenDoor(EventLoop& loop, const std::string& address, uint16_t port,
                  std::function<void(boost::asio::ip::tcp::socket)> admit);

// That line, for a socket of any kind.
std::runtime_error CantListen(const std::string& address, uint16_t port,
                              const boost::system::error_code& error);
}    // namespace server
