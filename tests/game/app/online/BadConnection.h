// A bad connection: a proxy between games and the local server, at another loopback address but on
// the same ports. It delays everything, and loses, duplicates and reorders some datagrams.
#pragma once

#include "game/protocol/ServerSettings.h"

#include <memory>

class BadConnection
{
public:
    static constexpr const char* Host = "127.0.0.2";

    struct Quality
    {
        // Milliseconds each way, give or take 40; a few datagrams take much longer.
        int delay = 100;
        unsigned lostPercent = 5;
    };

    explicit BadConnection(const game::ServerSettings& server) : BadConnection(server, Quality()) {}
    BadConnection(const game::ServerSettings& server, Quality quality);
    ~BadConnection();

    int LostDatagramCount() const;

private:
    struct Impl;
    std::unique_ptr<Impl> m_Impl;
};
