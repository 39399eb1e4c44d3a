// A player's car and driver in a room, and the request to the game server to change them.
#pragma once

#include "game/player/YxInvenItem.h"

namespace game
{
class YxNetworkLobby;
struct YxRoomPlayer;

struct RoomEquipment
{
    static RoomEquipment Of(const YxRoomPlayer& player);

    // Returns a copy with this driver, or with this car and the other parts of its set. Null for
    // anything else, and for a car without a set.
    std::optional<RoomEquipment> With(const InvenItem& item) const;

    void Request(YxNetworkLobby& server) const;
    void EquipInInventory() const;    // needed because races use the equipped car's chips

    bool operator==(const RoomEquipment&) const = default;

    uint16_t body = 0;
    uint16_t spoiler = 0;
    uint16_t wheel = 0;
    uint16_t character = 0;
};
}    // namespace game
