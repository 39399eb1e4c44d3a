// Where a room's screens show a slot.
#pragma once

#include "game/context/YxRoomData.h"

namespace game
{
// In a team race the even slots are one team and come first; else a slot is its own place.
inline int GetGameRoomSlotIndex(int slot, eGameMode mode)
{
    constexpr int Places = YxRoomData::s_MaxPlayerCount;
    if (mode != eGameMode::ITEMTEAM || slot < 0 || slot >= Places)
        return slot;
    return slot / 2 + slot % 2 * (Places / 2);
}

// None for a slot beyond the cards.
template <class Card>
Card* CardOfSlot(const std::vector<engine::Handle<Card>>& cards, int slot, eGameMode mode)
{
    const int place = GetGameRoomSlotIndex(slot, mode);
    return place >= 0 && place < std::ssize(cards) ? cards[place].Get() : nullptr;
}

// The player manager's; an empty one where there is none.
YxRoomData& CurrentRoom();
}    // namespace game
