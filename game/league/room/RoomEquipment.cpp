/*
 * Turns a choice in the inventory into a request to the server, and the room's data back into
 * equipped items. Of reads what a player has, With makes a changed copy, and Request sends all
 * four indices together. EquipInInventory then matches the player's items by type.
 */
#include "game/league/room/RoomEquipment.h"

#include "game/context/YxRoomPlayer.h"
#include "game/net/lobby/YxNetworkLobby.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"

namespace game
{
RoomEquipment RoomEquipment::Of(const YxRoomPlayer& player)
{
    // Missing parts become 0: parts {12, 7} give body 12, spoiler 7 and wheel 0.
    const auto part = [&parts = player.m_ArrayVehicleParts](size_t index)
    { return uint16_t(index < parts.size() ? parts[index] : 0); };
    return {part(0), part(1), part(2), uint16_t(player.m_CharacterTopID)};
}

std::optional<RoomEquipment> RoomEquipment::With(const InvenItem& item) const
{
    if (!item)
        return std::nullopt;
    const auto index = uint16_t(item->ItemDataIndex());
    if (item->Slot() == eRESOURCE_INDEX::CHARACTER)
        return RoomEquipment{body, spoiler, wheel, index};

    // The set is looked up before the item's slot is checked, so for an item that is not a car the
    // result is ignored.
    const auto set = YxDataManager::Get().GetCarSetDataWithBodyIndex(index);
    if (item->Slot() != eRESOURCE_INDEX::CAR || !set)
        return std::nullopt;
    return RoomEquipment{index, uint16_t(set->SpoilerIndex()), uint16_t(set->WheelIndex()),
                         character};
}

void RoomEquipment::Request(YxNetworkLobby& server) const
{
    server.ChangeEquipment(body, spoiler, wheel, character);
}

// Equips an item of this type, unless one is equipped already. Prefers the selected item, because
// two cars of the same type can have different chips.
static void EquipItemOfType(eRESOURCE_INDEX slot, int32_t kind)
{
    YxInventory& inventory = YxInventory::Get();
    const auto fits = [kind](const InvenItem& item)
    { return item && item->ItemDataIndex() == kind; };
    // Checked first, so that an equipped car of the right type isn't swapped for one with other
    // chips.
    if (fits(inventory.GetEquippedItem(slot)))
        return;
    const InvenItem selected = inventory.GetSelectedItem(slot);
    inventory.EquipItem(fits(selected) ? selected : inventory.GetInvenItemWithDataIndex(slot, kind),
                        inventory.CurrentEquipmentIndex);
}

void RoomEquipment::EquipInInventory() const
{
    EquipItemOfType(eRESOURCE_INDEX::CAR, body);
    EquipItemOfType(eRESOURCE_INDEX::CHARACTER, character);
}
}    // namespace game
