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

    void Equip(eRESOURCE_INDEX slot, int64_t inventoryIndex);    // an index below 1 only unequips
    void Unequip(eRESOURCE_INDEX slot);

    // 0 if equipment sets have no such slot.
    int64_t GetInventoryIndex(eRESOURCE_INDEX slot) const;
    InvenItem GetEquipment(eRESOURCE_INDEX slot) const;

    // Body, spoiler, tyres and paint. Missing items are null, or Empty as an index.
    std::array<InvenItem, 4> GetVehicleEquipments() const;
    std::array<const YxItemData*, 4> GetVehicleEquipmentData() const;
    std::array<int32_t, 4> GetVehicleEquipmentDataIndicies() const;

    // The chips in the four sockets. Empty sockets give null, or Empty as an index.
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
