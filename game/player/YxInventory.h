// The player's items: which are owned, which are equipped, and which are selected in the menus.
//
// Items are found by slot and index. A chip is in two slots: CHIP, and the socket that it fits.
// YxDataManager must know the item types before items are added. Otherwise the items have no data,
// and chips are skipped.
#pragma once

#include "engine/base/OrderedMap.h"
#include "game/context/GameMode.h"
#include "game/core/YxSingleton.h"
#include "game/player/Equipments.h"

#include <set>

namespace game
{
class YxInventory : public YxSingleton<YxInventory>
{
public:
    using Slot = eRESOURCE_INDEX;
    using State = YxInvenItem::State;

    void ClearInventory();
    // Removes the slot's items, but keeps selections and equipment. If the slot is CHIP, also
    // removes the items of all chip sockets.
    void ClearInventoryBySlot(Slot slot);

    // --- items; if two have the same index, the first stays ---
    void AddBodyInventoryItem(const YxNetwork::R_CAR& row, State state);
    void AddSpoilerInventoryItem(const YxNetwork::R_SPOILER& row, State state);
    void AddWheelInventoryItem(const YxNetwork::R_TIRE& row, State state);
    void AddCharacterInventoryItem(const YxNetwork::R_CHARACTER& row, State state);
    void AddChipInventoryItem(const YxNetwork::R_CHIP& row, State state);
    // Ignores chests from coupons.
    void AddChestInventoryItem(const YxNetwork::R_CHEST& row, State state);
    bool AddInventoryItem(Slot slot, InvenItem item);
    void RemoveInventoryItem(Slot slot, int64_t index);
    void RemoveInventoryItem(const InvenItem& item);

    template <class Kind = YxInvenItem>
    std::shared_ptr<Kind> GetInventoryItem(Slot slot, int64_t index) const
    {
        const InvenItem* const item = m_Inventory.Find(slot, index);
        return item ? std::dynamic_pointer_cast<Kind>(*item) : nullptr;
    }
    InvenItem GetInvenItemWithDataIndex(Slot slot, int32_t dataIndex) const;    // the first match
    bool IsOwnedItem(Slot slot, int32_t dataIndex) const;
    // True if the player owns the set's body, spoiler or tyres.
    bool IsOwnedCarSet(const YxCarSetItemData& set) const;

    // Lists are in the order in which the items were added. "Equipped" means on any car, not just
    // the current one.
    InvenItems GetInventoryItemList(Slot slot, std::optional<State> state = {}) const;
    InvenItems GetInventoryItemListExceptEquipped(Slot slot, std::optional<State> state = {}) const;
    bool ExistsInventoryItemWithState(Slot slot, State state) const;
    bool ExistsInventoryItemWithStateExceptEquipped(Slot slot, State state) const;

    void AddStateForInventoryItemList(Slot slot, State state);
    void RemoveStateForInventoryItemList(Slot slot, State state);
    void SetStateForInventoryItemList(Slot slot, State state);
    void ResetStateForInventoryItemList(Slot slot);

    // --- selection in the menus, by slot; selected items are no longer new ---
    void SelectItem(InvenItem item);    // replaces the slot's selection
    // Selects or unselects the item, and keeps the slot's other selections.
    void MultiSelectItem(InvenItem item);
    void UnselectItem(const InvenItem& item);
    void UnselectItem(Slot slot, int64_t index);
    void UnselectItemsBySlot(Slot slot);    // CHIP means all sockets
    void UnselectAllChipItems();
    void ClearSelectedItems() { m_SelectedInvenItems.clear(); }

    InvenItem GetSelectedItem(Slot slot) const;    // the first, if several are selected
    InvenItems GetSelectedItemList(Slot slot) const;
    bool IsSelectedItem(const InvenItem& item) const;

    // --- chests: each league has a shelf of them ---
    static constexpr int MaxChestCount = 4;
    // The chests' item indices; 0 for none.
    using ChestShelf = std::array<int64_t, MaxChestCount>;

    // `chestSlot` is the chest's slot on the shelf. Does nothing if this slot doesn't exist or is
    // taken.
    void AddChestInventoryItem(eGameMode mode, int chestSlot, int64_t index);
    // Adds one chest to each league's shelf. `indices` contains the two chests' item indices, such
    // as "12:34": first the speed league's, then the item league's.
    void AddChestInventoryItem(int chestSlot, std::string_view indices);
    void RemoveChestInvenItem(eGameMode mode, int chestSlot);
    void ClearChestInventory() { m_ChestInventory.clear(); }

    ChestShelf GetChestInventory(eGameMode mode) const;
    std::shared_ptr<YxInvenChestItem> GetChestInvenItem(eGameMode mode, int chestSlot) const;
    bool IsChestInventoryFull(eGameMode mode) const;

    engine::CallbackList<> OnRemoveChestListeners;

    // --- equipment sets, one for each car. SetEquipmentsList invalidates pointers to them ---
    void SetEquipmentsList(const std::vector<YxNetwork::R_INVENTORY>& rows);
    // The index of the current car's equipment set.
    int64_t CurrentEquipmentIndex = Equipments::Empty;

    // Save and restore the current car and driver, which the player may change temporarily in a
    // room.
    void BackupEquipmentIndex();
    void RevertEquipmentIndex();

    // Returns the index of a car's equipment set. For other items, and for cars without a set,
    // returns CurrentEquipmentIndex.
    int64_t GetEquipmentIndex(const InvenItem& item) const;
    Equipments* GetEquipments(int64_t setIndex);
    Equipments* GetEquipments(const InvenItem& item);
    Equipments* GetCurrentEquipments() { return GetEquipments(CurrentEquipmentIndex); }
    Equipments* GetSelectedEquipments();    // the set of the selected car
    InvenItem GetEquipmentItem(int64_t setIndex, Slot slot) const;

    // Here, "equipped" means in the current set or, for drivers, the current driver.
    InvenItem GetEquippedItem(Slot slot) const;
    std::shared_ptr<YxInvenCharacterItem> GetEquippedCharacterItem() const;
    bool IsEquippedItem(const InvenItem& item) const;
    std::array<int32_t, 4> GetEquippedVehicleParts() const;    // 1 for a missing part
    void SelectEquippedItems();

    // Equips an item: a car's own set becomes the current one, a driver replaces the current
    // driver, and other items go into the given set. Replaced chips are lost.
    void EquipItem(const InvenItem& item, int64_t setIndex);
    void EquipCharacter(int64_t index) { m_EquippedCharacterItemIndex = index; }
    void EquipSelectedItem(Slot slot);
    // Equips the slot's selected item for good: RevertEquipmentIndex doesn't undo it. Call this
    // after the server has confirmed the change.
    void EquipSelectedItem(Slot slot, int64_t setIndex);

private:
    void OnItemEquipped(Slot slot, int64_t index);
    void OnItemUnequipped(Slot slot, int64_t index);

    engine::TwoKeyMap<Slot, int64_t, InvenItem> m_Inventory;
    std::map<Slot, InvenItems> m_SelectedInvenItems;
    std::map<eGameMode, ChestShelf> m_ChestInventory;

    std::map<int64_t, Equipments> m_EquipmentsList;
    std::set<std::pair<Slot, int64_t>> m_AllEquippedItems;
    std::map<int64_t, int64_t> m_BodyIndexToEquipmentMap;
    int64_t m_EquippedCharacterItemIndex = 0;
    std::optional<int64_t> m_BackupEquipmentIndex;
    std::optional<int64_t> m_BackupCharacterItemIndex;
};
}    // namespace game
