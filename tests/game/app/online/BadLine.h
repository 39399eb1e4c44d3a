// Stands between games and the local server, at another address of this machine but on the same
// ports. It delays everything by 100 ± 40 ms. Of the datagrams it loses 5 %, doubles some, and
// holds some back until later ones have passed.
#pragma once

#include "game/protocol/ServerSettings.h"

#include <memory>

class BadLine
{
public:
    static constexpr const char* Host = "127.0.0.2";

    explicit BadLine(const game::ServerSettings& server);
    ~BadLine();

    int LostDatagrams() const;

private:
    struct Inside;
    std::unique_ptr<Inside> m_Inside;
};
