// Maps a room's slots to positions on the screen.
#pragma once

#include "game/context/YxRoomData.h"

namespace game
{
// Returns where a slot is shown on the screen. In a team race, the team in the even slots comes
// first. In other races, the slots keep their order.
inline int GetGameRoomSlotIndex(int slot, eGameMode mode)
{
    constexpr int SlotCount = YxRoomData::s_MaxPlayerCount;
    if (mode != eGameMode::ITEMTEAM || slot < 0 || slot >= SlotCount)
        return slot;
    return slot / 2 + slot % 2 * (SlotCount / 2);
}

// Null if there is no card for the slot.
template <class Card>
Card* CardOfSlot(const std::vector<engine::Handle<Card>>& cards, int slot, eGameMode mode)
{
    const int cardIndex = GetGameRoomSlotIndex(slot, mode);
    return cardIndex >= 0 && cardIndex < std::ssize(cards) ? cards[cardIndex].Get() : nullptr;
}

// The player manager's room, or an empty one if there is none.
YxRoomData& CurrentRoom();
}    // namespace game
