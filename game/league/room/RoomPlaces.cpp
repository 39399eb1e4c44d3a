/*
 * Supplies the current room by reference, so callers can read it without a null check.
 */
#include "game/league/room/RoomPlaces.h"

#include "game/context/YxPlayerManager.h"
#include "game/data/YxGlobals.h"

namespace game
{
YxRoomData& CurrentRoom()
{
    // Static, so the returned reference stays valid after the call.
    static YxRoomData emptyRoom;
    YxRoomData* const room = YxGlobals::PlayerM ? YxGlobals::PlayerM->GameRoomData() : nullptr;
    return room ? *room : emptyRoom;
}
}    // namespace game
