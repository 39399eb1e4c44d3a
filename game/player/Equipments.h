// The equipment set of one car: the owned items that are its body, spoiler, tyres and paint, and
// the chips in its four sockets.
#pragma once

#include "game/player/YxInvenItem.h"

#include <map>

namespace game
{
class Equipments
{
public:
    static constexpr int32_t Empty = -1;
    using Listener = std::function<void(eRESOURCE_INDEX slot, int64_t inventoryIndex)>;

    explicit Equipments(int64_t index, Listener onEquip = {}, Listener onUnequip = {});
    // Copies the set, but not its listeners.
    Equipments(const Equipments& other, Listener onEquip, Listener onUnequip);

    int64_t Index() const { return m_Index; }

    // If `inventoryIndex` is below 1, only empties the slot.
    void Equip(eRESOURCE_INDEX slot, int64_t inventoryIndex);
    void Unequip(eRESOURCE_INDEX slot);

    // Returns Empty for an empty slot, and 0 if equipment sets have no such slot.
    int64_t GetInventoryIndex(eRESOURCE_INDEX slot) const;
    InvenItem GetEquipment(eRESOURCE_INDEX slot) const;

    // The body, spoiler, tyres and paint. A missing item is null or, in the array of indices,
    // Empty.
    std::array<InvenItem, 4> GetVehicleEquipments() const;
    std::array<const YxItemData*, 4> GetVehicleEquipmentData() const;
    std::array<int32_t, 4> GetVehicleEquipmentDataIndicies() const;

    // The chips in the four sockets. An empty socket gives null or, in the array of indices, Empty.
    std::array<InvenItem, 4> GetChipEquipments() const;
    std::array<const YxItemData*, 4> GetChipEquipmentData() const;
    std::array<int32_t, 4> GetChipEquipmentDataIndicies() const;

private:
    int64_t m_Index;
    std::map<eRESOURCE_INDEX, int64_t> m_Equipments;
    Listener OnEquipItem;
    Listener OnUnequipItem;
};
}    // namespace game
