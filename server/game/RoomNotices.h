// The messages that tell who is in a room.
#pragma once

#include "server/game/Room.h"

namespace server
{
// For the one who has just sat down.
Packet CreateAnswer(const Room& room);
Packet JoinAnswer(const Room& room);
Packet QuickJoinAnswer(const Room& room);

// For the others.
Packet EnterNotice(const Seat& seat);
Packet LeaveNotice(const Seat& seat);
}    // namespace server
