// All that the player owns, what of it he drives with, and what he has chosen in the menus.
//
// An item is found by its slot and its index. A chip stands in two slots: CHIP, and the socket that
// it fits. The cache must know the kinds before the items come. A bad row costs a line in the log.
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

    void ClearInventory();                   // when the game starts anew
    void ClearInventoryBySlot(Slot slot);    // the items alone; CHIP takes the sockets along

    // --- items; of two with one index the first stays ---
    void AddBodyInventoryItem(const YxNetwork::R_CAR& row, State state);
    void AddSpoilerInventoryItem(const YxNetwork::R_SPOILER& row, State state);
    void AddWheelInventoryItem(const YxNetwork::R_TIRE& row, State state);
    void AddCharacterInventoryItem(const YxNetwork::R_CHARACTER& row, State state);
    void AddChipInventoryItem(const YxNetwork::R_CHIP& row, State state);
    void AddChestInventoryItem(const YxNetwork::R_CHEST& row, State state);    // not a coupon's
    bool AddInventoryItem(Slot slot, InvenItem item);
    void RemoveInventoryItem(Slot slot, int64_t index);
    void RemoveInventoryItem(const InvenItem& item);

    template <class Kind = YxInvenItem>
    std::shared_ptr<Kind> GetInventoryItem(Slot slot, int64_t index) const
    {
        const InvenItem* const item = m_Inventory.Find(slot, index);
        return item ? std::dynamic_pointer_cast<Kind>(*item) : nullptr;
    }
    InvenItem GetInvenItemWithDataIndex(Slot slot, int32_t dataIndex) const;    // the first
    bool IsOwnedItem(Slot slot, int32_t dataIndex) const;
    bool IsOwnedCarSet(const YxCarSetItemData& set) const;    // its body, spoiler or tires

    // In the order in which they came. Equipped is what any car has, not only the current one.
    InvenItems GetInventoryItemList(Slot slot, std::optional<State> state = {}) const;
    InvenItems GetInventoryItemListExceptEquipped(Slot slot, std::optional<State> state = {}) const;
    bool ExistsInventoryItemWithState(Slot slot, State state) const;
    bool ExistsInventoryItemWithStateExceptEquipped(Slot slot, State state) const;

    void AddStateForInventoryItemList(Slot slot, State state);
    void RemoveStateForInventoryItemList(Slot slot, State state);
    void SetStateForInventoryItemList(Slot slot, State state);
    void ResetStateForInventoryItemList(Slot slot);

    // --- what is chosen in the menus, by slot; that is no longer new ---
    void SelectItem(InvenItem item);         // in the place of all others
    void MultiSelectItem(InvenItem item);    // beside them, or no longer if it was
    void UnselectItem(const InvenItem& item);
    void UnselectItem(Slot slot, int64_t index);
    void UnselectItemsBySlot(Slot slot);    // CHIP stands for the sockets
    void UnselectAllChipItems();
    void ClearSelectedItems() { m_SelectedInvenItems.clear(); }

    InvenItem GetSelectedItem(Slot slot) const;    // the first
    InvenItems GetSelectedItemList(Slot slot) const;
    bool IsSelectedItem(const InvenItem& item) const;

    // --- chests: each league has a shelf of them ---
    static constexpr int MaxChestCount = 4;
    using ChestShelf = std::array<int64_t, MaxChestCount>;    // 0 where there is none

    void AddChestInventoryItem(eGameMode mode, int place, int64_t index);    // if it is free
    void AddChestInventoryItem(int place, std::string_view indices);         // "speed:items"
    void RemoveChestInvenItem(eGameMode mode, int place);
    void ClearChestInventory() { m_ChestInventory.clear(); }

    ChestShelf GetChestInventory(eGameMode mode) const;
    std::shared_ptr<YxInvenChestItem> GetChestInvenItem(eGameMode mode, int place) const;
    bool IsChestInventoryFull(eGameMode mode) const;

    engine::CallbackList<> OnRemoveChestListeners;

    // --- equipment sets, one for each car. Pointers are good until the next list comes ---
    void SetEquipmentsList(const std::vector<YxNetwork::R_INVENTORY>& rows);
    int64_t CurrentEquipmentIndex = Equipments::Empty;    // that of the car he drives

    // Around a room, where he may take another car or driver for the time being.
    void BackupEquipmentIndex();
    void RevertEquipmentIndex();

    int64_t GetEquipmentIndex(const InvenItem& item) const;    // a car's own, else the current
    Equipments* GetEquipments(int64_t setIndex);
    Equipments* GetEquipments(const InvenItem& item);
    Equipments* GetCurrentEquipments() { return GetEquipments(CurrentEquipmentIndex); }
    Equipments* GetSelectedEquipments();    // of the selected car
    InvenItem GetEquipmentItem(int64_t setIndex, Slot slot) const;

    // What he drives with now.
    InvenItem GetEquippedItem(Slot slot) const;
    std::shared_ptr<YxInvenCharacterItem> GetEquippedCharacterItem() const;
    bool IsEquippedItem(const InvenItem& item) const;
    std::array<int32_t, 4> GetEquippedVehicleParts() const;    // 1 for what is missing
    void SelectEquippedItems();

    // A car makes its own set the current one, a driver belongs to no set, and all else goes into
    // the given one. A chip that has to make way is gone.
    void EquipItem(const InvenItem& item, int64_t setIndex);
    void EquipCharacter(int64_t index) { m_EquippedCharacterItemIndex = index; }
    void EquipSelectedItem(Slot slot);
    // The change that the server has confirmed: such a car or driver is for good,
    // and is never reverted.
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
