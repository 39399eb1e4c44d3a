// Messages about who is in a room.
#pragma once

#include "server/game/Room.h"

namespace server
{
// Responses for the player who just entered.
Packet CreationResponse(const Room& room);
Packet JoinResponse(const Room& room);
Packet QuickJoinResponse(const Room& room);

// Notifications about another player.
Packet EnterNotice(const Seat& seat);
Packet LeaveNotice(const Seat& seat);
}    // namespace server
