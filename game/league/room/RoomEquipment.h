// What a player drives with in a room, as the game server is asked to change it.
#pragma once

#include "game/player/YxInvenItem.h"

namespace game
{
class YxNetworkLobby;
struct YxRoomPlayer;

struct RoomEquipment
{
    static RoomEquipment Of(const YxRoomPlayer& player);

    // With this driver, or with this car and the other parts of its set. None for anything else,
    // and for a car without a set.
    std::optional<RoomEquipment> With(const InvenItem& item) const;

    void Request(YxNetworkLobby& server) const;
    void EquipInInventory() const;    // the race takes the chips of the car that is equipped there

    bool operator==(const RoomEquipment&) const = default;

    uint16_t body = 0;
    uint16_t spoiler = 0;
    uint16_t wheel = 0;
    uint16_t character = 0;
};
}    // namespace game
