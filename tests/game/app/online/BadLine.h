// Stands between games and the local server, at another address of this machine but on the same
// ports. It delays everything. Of the datagrams it loses some, doubles some, and holds some back
// until later ones have passed.
#pragma once

#include "game/protocol/ServerSettings.h"

#include <memory>

class BadLine
{
public:
    static constexpr const char* Host = "127.0.0.2";

    struct Quality
    {
        int delay = 100;    // milliseconds each way, on average: each parcel's differs by up to 40
        unsigned lostPercent = 5;
    };

    explicit BadLine(const game::ServerSettings& server) : BadLine(server, Quality()) {}
    BadLine(const game::ServerSettings& server, Quality quality);
    ~BadLine();

    int LostDatagrams() const;

private:
    struct Inside;
    std::unique_ptr<Inside> m_Inside;
};
