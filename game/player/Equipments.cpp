/*
 * Keeps a map from each of the eight slots to the inventory index of the item in it, and tells two
 * optional listeners about changes. The constructor creates every slot, and a slot missing from
 * the map counts as unknown and can't be filled. The getters look the items up in YxInventory on
 * each call, so the set itself stores only indices. Values below 1 mean that nothing is equipped.
 */
#include "game/player/Equipments.h"

#include "game/player/YxInventory.h"

namespace game
{
template <class From, class Convert>
static auto ConvertAllFour(const std::array<From, 4>& all, Convert convert)
{
    return std::array{convert(all[0]), convert(all[1]), convert(all[2]), convert(all[3])};
}

static const YxItemData* DataOfItem(const InvenItem& item)
{
    return item ? item->ItemData() : nullptr;
}

static int32_t DataIndexOfItem(const InvenItem& item)
{
    return item ? item->ItemDataIndex() : Equipments::Empty;
}

Equipments::Equipments(int64_t index, Listener onEquip, Listener onUnequip)
    : m_Index(index), OnEquipItem(std::move(onEquip)), OnUnequipItem(std::move(onUnequip))
{
    for (const auto& slots : {VehicleSlots, ChipSockets})
        for (const eRESOURCE_INDEX slot : slots)
            m_Equipments[slot] = Empty;
}

Equipments::Equipments(const Equipments& other, Listener onEquip, Listener onUnequip)
    : Equipments(other.m_Index, std::move(onEquip), std::move(onUnequip))
{
    // Copies the map directly instead of calling Equip(), so the new listeners aren't told about
    // items that were already in the set.
    m_Equipments = other.m_Equipments;
}

void Equipments::Equip(eRESOURCE_INDEX slot, int64_t inventoryIndex)
{
    // Equipping the same item again must do nothing, because unequipping a chip destroys it.
    if (!m_Equipments.contains(slot) || m_Equipments[slot] == inventoryIndex)
        return;
    // The old item goes first, so its listener runs before the new one's. For an index below 1,
    // this is all that happens.
    Unequip(slot);
    if (inventoryIndex <= 0)
        return;
    m_Equipments[slot] = inventoryIndex;
    // The slot already holds the new index here, so a listener that reads the set finds the new
    // item.
    if (OnEquipItem)
        OnEquipItem(slot, inventoryIndex);
}

void Equipments::Unequip(eRESOURCE_INDEX slot)
{
    const int64_t equipped = GetInventoryIndex(slot);
    // Covers an empty slot (-1) and an unknown one (0), so the assignment below can't add a slot
    // to the map.
    if (equipped <= 0)
        return;
    // Runs before the slot is emptied, so the listener can still find the item through
    // GetEquipment().
    if (OnUnequipItem)
        OnUnequipItem(slot, equipped);
    m_Equipments[slot] = Empty;
}

int64_t Equipments::GetInventoryIndex(eRESOURCE_INDEX slot) const
{
    return m_Equipments.contains(slot) ? m_Equipments.at(slot) : 0;
}

InvenItem Equipments::GetEquipment(eRESOURCE_INDEX slot) const
{
    return YxInventory::Get().GetInventoryItem(slot, GetInventoryIndex(slot));
}

std::array<InvenItem, 4> Equipments::GetVehicleEquipments() const
{
    return ConvertAllFour(VehicleSlots,
                          [this](eRESOURCE_INDEX slot) { return GetEquipment(slot); });
}

std::array<const YxItemData*, 4> Equipments::GetVehicleEquipmentData() const
{
    return ConvertAllFour(GetVehicleEquipments(), DataOfItem);
}

std::array<int32_t, 4> Equipments::GetVehicleEquipmentDataIndicies() const
{
    return ConvertAllFour(GetVehicleEquipments(), DataIndexOfItem);
}

std::array<InvenItem, 4> Equipments::GetChipEquipments() const
{
    return ConvertAllFour(ChipSockets, [this](eRESOURCE_INDEX slot) { return GetEquipment(slot); });
}

std::array<const YxItemData*, 4> Equipments::GetChipEquipmentData() const
{
    return ConvertAllFour(GetChipEquipments(), DataOfItem);
}

std::array<int32_t, 4> Equipments::GetChipEquipmentDataIndicies() const
{
    return ConvertAllFour(GetChipEquipments(), DataIndexOfItem);
}
}    // namespace game
