/*
 * Stores the player's items by slot and item index, and answers which of them are owned, in a
 * given state, selected or on a chest shelf. Network rows become shared item objects, which
 * AddInventoryItem files unless their index is already taken in that slot. Selections hold
 * pointers to these same objects, whereas the shelves hold just item indices that are looked up in
 * m_Inventory on demand. A shelf can therefore name a chest whose item hasn't been added, and the
 * lookup then gives null. Lists without equipped items depend on m_AllEquippedItems, which the
 * equipment callbacks keep up to date.
 */
#include "game/player/YxInventory.h"

#include "engine/base/Text.h"
#include "game/core/logs/Log.h"
#include "game/core/logs/YxLog.h"

namespace game
{
void YxInventory::ClearInventory()
{
    m_Inventory.Clear();
    ClearSelectedItems();
    ClearChestInventory();
    m_EquipmentsList.clear();
    m_AllEquippedItems.clear();
    m_BodyIndexToEquipmentMap.clear();
    // Without these resets, RevertEquipmentIndex could bring back a car or driver from the
    // inventory that was just cleared.
    m_BackupEquipmentIndex.reset();
    m_BackupCharacterItemIndex.reset();
    // Empty lets the next SetEquipmentsList choose the first set it receives as the current one.
    CurrentEquipmentIndex = Equipments::Empty;
}

void YxInventory::ClearInventoryBySlot(Slot slot)
{
    m_Inventory.Remove(slot);
    if (slot == Slot::CHIP)
        for (const Slot socket : ChipSockets)
            m_Inventory.Remove(socket);
}

// --- items ---

void YxInventory::AddBodyInventoryItem(const YxNetwork::R_CAR& row, State state)
{
    AddInventoryItem(Slot::CAR, std::make_shared<YxInvenBodyItem>(row, state));
}

void YxInventory::AddSpoilerInventoryItem(const YxNetwork::R_SPOILER& row, State state)
{
    AddInventoryItem(Slot::SPOILER, std::make_shared<YxInvenSpoilerItem>(row, state));
}

void YxInventory::AddWheelInventoryItem(const YxNetwork::R_TIRE& row, State state)
{
    AddInventoryItem(Slot::TIRE, std::make_shared<YxInvenWheelItem>(row, state));
}

void YxInventory::AddCharacterInventoryItem(const YxNetwork::R_CHARACTER& row, State state)
{
    AddInventoryItem(Slot::CHARACTER, std::make_shared<YxInvenCharacterItem>(row, state));
}

void YxInventory::AddChipInventoryItem(const YxNetwork::R_CHIP& row, State state)
{
    // The chip is built first because its data decides whether it can be filed. It goes under CHIP
    // and, only if that succeeds, under its socket. Both entries point to the same object, and a
    // duplicate index leaves both slots unchanged.
    const InvenItem chip = std::make_shared<YxInvenChipItem>(row, state);
    if (!chip->ItemData())
        engine::Warn(engine::Format("chip {0} is of the unknown type {1} and is skipped", row.index,
                                    row.cchi_index));
    else if (AddInventoryItem(Slot::CHIP, chip))
        AddInventoryItem(chip->Slot(), chip);
}

void YxInventory::AddChestInventoryItem(const YxNetwork::R_CHEST& row, State state)
{
    const InvenItem chest = std::make_shared<YxInvenChestItem>(row, state);
    // A chest without data is still added, since only a known coupon type rules it out.
    if (!chest->ItemData() || chest->ItemData()->Type() != YxChestItemData::CouponType)
        AddInventoryItem(Slot::CHEST, chest);
}

// Returns true only if the item was stored. Indices are unique within a slot, so a car and a
// spoiler may both have index 7.
bool YxInventory::AddInventoryItem(Slot slot, InvenItem item)
{
    if (!item)
        return false;
    if (m_Inventory.Has(slot, item->Index()))
    {
        YxLog::Nor("이미 보유하고 있는 아이템입니다.");
        return false;
    }
    m_Inventory.Set(slot, item->Index(), item);
    return true;
}

// Removes just this one entry, so a chip needs one call for CHIP and one for its socket. A
// selection has its own pointer and isn't changed.
void YxInventory::RemoveInventoryItem(Slot slot, int64_t index)
{
    m_Inventory.Remove(slot, index);
}

void YxInventory::RemoveInventoryItem(const InvenItem& item)
{
    if (item)
        RemoveInventoryItem(item->Slot(), item->Index());
}

InvenItem YxInventory::GetInvenItemWithDataIndex(Slot slot, int32_t dataIndex) const
{
    for (const InvenItem& item : GetInventoryItemList(slot))
        if (item->ItemData() && item->ItemDataIndex() == dataIndex)
            return item;
    return nullptr;
}

bool YxInventory::IsOwnedItem(Slot slot, int32_t dataIndex) const
{
    return GetInvenItemWithDataIndex(slot, dataIndex) != nullptr;
}

bool YxInventory::IsOwnedCarSet(const YxCarSetItemData& set) const
{
    // One matching part is enough, and the paint doesn't count.
    return IsOwnedItem(Slot::CAR, set.BodyIndex()) ||
           IsOwnedItem(Slot::SPOILER, set.SpoilerIndex()) ||
           IsOwnedItem(Slot::TIRE, set.WheelIndex());
}

// The result is a new list of pointers to the stored items. Callers can add or remove items while
// they go through it, and state changes made through it reach the inventory. Without a state,
// every item of the slot is returned.
InvenItems YxInventory::GetInventoryItemList(Slot slot, std::optional<State> state) const
{
    InvenItems items;
    if (const auto* const all = m_Inventory.Find(slot))
        for (const auto& [index, item] : *all)
            if (!state || item->IsState(*state))
                items.push_back(item);
    return items;
}

InvenItems YxInventory::GetInventoryItemListExceptEquipped(Slot slot,
                                                           std::optional<State> state) const
{
    InvenItems items = GetInventoryItemList(slot, state);
    // The pair includes the slot, so equipped car 12 doesn't hide spoiler 12. EquipCharacter
    // doesn't record drivers here, so the list for CHARACTER can still contain the current one.
    std::erase_if(items, [&](const InvenItem& item)
                  { return m_AllEquippedItems.contains(std::pair(slot, item->Index())); });
    return items;
}

bool YxInventory::ExistsInventoryItemWithState(Slot slot, State state) const
{
    return !GetInventoryItemList(slot, state).empty();
}

bool YxInventory::ExistsInventoryItemWithStateExceptEquipped(Slot slot, State state) const
{
    return !GetInventoryItemListExceptEquipped(slot, state).empty();
}

// A change made through CHIP also shows in the socket lists, because both hold the same objects.
void YxInventory::AddStateForInventoryItemList(Slot slot, State state)
{
    for (const InvenItem& item : GetInventoryItemList(slot))
        item->AddState(state);
}

void YxInventory::RemoveStateForInventoryItemList(Slot slot, State state)
{
    for (const InvenItem& item : GetInventoryItemList(slot))
        item->RemoveState(state);
}

void YxInventory::SetStateForInventoryItemList(Slot slot, State state)
{
    for (const InvenItem& item : GetInventoryItemList(slot))
        item->SetState(state);
}

void YxInventory::ResetStateForInventoryItemList(Slot slot)
{
    SetStateForInventoryItemList(slot, State::Default);
}

// --- selection ---

void YxInventory::SelectItem(InvenItem item)
{
    if (!item || IsSelectedItem(item))
        return;
    item->RemoveState(State::New);
    // The key is the item's own slot. For a chip this is its socket, not CHIP, so each socket has
    // its own selection.
    m_SelectedInvenItems[item->Slot()] = {item};
}

void YxInventory::MultiSelectItem(InvenItem item)
{
    if (!item)
        return;
    InvenItems& selected = m_SelectedInvenItems[item->Slot()];
    // A count above 0 means that the item was selected and has now been removed, which completes
    // the toggle.
    if (std::erase(selected, item) > 0)
        return;
    item->RemoveState(State::New);
    selected.push_back(item);
}

void YxInventory::UnselectItem(const InvenItem& item)
{
    if (item)
        UnselectItem(item->Slot(), item->Index());
}

// Can leave an empty list under the slot, which the getters treat like no entry.
void YxInventory::UnselectItem(Slot slot, int64_t index)
{
    std::erase_if(m_SelectedInvenItems[slot],
                  [index](const InvenItem& item) { return item->Index() == index; });
}

void YxInventory::UnselectItemsBySlot(Slot slot)
{
    // Chips are selected by socket, so erasing the CHIP key would leave them selected.
    if (slot == Slot::CHIP)
        UnselectAllChipItems();
    else
        m_SelectedInvenItems.erase(slot);
}

void YxInventory::UnselectAllChipItems()
{
    for (const Slot socket : ChipSockets)
        m_SelectedInvenItems.erase(socket);
}

InvenItem YxInventory::GetSelectedItem(Slot slot) const
{
    const InvenItems selected = GetSelectedItemList(slot);
    return selected.empty() ? nullptr : selected.front();
}

InvenItems YxInventory::GetSelectedItemList(Slot slot) const
{
    return m_SelectedInvenItems.contains(slot) ? m_SelectedInvenItems.at(slot) : InvenItems();
}

bool YxInventory::IsSelectedItem(const InvenItem& item) const
{
    // Compares pointers, so another object with the same index doesn't count as selected.
    return item && std::ranges::count(GetSelectedItemList(item->Slot()), item) > 0;
}

// --- chests ---

static bool IsChestSlot(int chestSlot)
{
    // Valid slots are 0 to 3. The shelf is a std::array, whose [] doesn't check the range, so
    // callers test this first.
    return chestSlot >= 0 && chestSlot < YxInventory::MaxChestCount;
}

// The first access to a league creates its shelf filled with zeros, meaning that all places are
// free.
void YxInventory::AddChestInventoryItem(eGameMode mode, int chestSlot, int64_t index)
{
    if (!IsChestSlot(chestSlot))
        engine::Warn(
            engine::Format("there is no chest slot {0}, chest {1} is skipped", chestSlot, index));
    else if (m_ChestInventory[mode][chestSlot] != 0)
        Log::Quorin.Print("Already have chest in same slot");
    else
        m_ChestInventory[mode][chestSlot] = index;
}

void YxInventory::AddChestInventoryItem(int chestSlot, std::string_view indices)
{
    const std::vector<std::string_view> parts = engine::Split(indices, ':');
    // Without a colon there is no second value, and the text is ignored without a warning.
    if (parts.size() < 2)
        return;
    const auto speed = engine::ParseNumber<int64_t>(parts[0]);
    const auto items = engine::ParseNumber<int64_t>(parts[1]);
    // Each half is handled separately: "12:x" gives a warning, puts chest 12 on the speed shelf
    // and leaves the item league's shelf as it is.
    if (!speed || !items)
        engine::Warn(
            engine::Format("chest slot {0}: values that aren't numbers are ignored", chestSlot));
    if (speed)
        AddChestInventoryItem(eGameMode::SPEED, chestSlot, speed.value);
    if (items)
        AddChestInventoryItem(eGameMode::ITEMTEAM, chestSlot, items.value);
}

void YxInventory::RemoveChestInvenItem(eGameMode mode, int chestSlot)
{
    if (!IsChestSlot(chestSlot))
        return;
    // Frees the place and gets the old index in one step. Listeners run last, so they see both the
    // shelf and the inventory without the chest.
    RemoveInventoryItem(Slot::CHEST, std::exchange(m_ChestInventory[mode][chestSlot], 0));
    OnRemoveChestListeners();
}

YxInventory::ChestShelf YxInventory::GetChestInventory(eGameMode mode) const
{
    return m_ChestInventory.contains(mode) ? m_ChestInventory.at(mode) : ChestShelf();
}

std::shared_ptr<YxInvenChestItem> YxInventory::GetChestInvenItem(eGameMode mode,
                                                                 int chestSlot) const
{
    if (!IsChestSlot(chestSlot))
        return nullptr;
    return GetInventoryItem<YxInvenChestItem>(Slot::CHEST, GetChestInventory(mode)[chestSlot]);
}

bool YxInventory::IsChestInventoryFull(eGameMode mode) const
{
    // A shelf of 5, 0, 8, 9 has one free place, so it isn't full. A league without a shelf gets
    // four zeros from GetChestInventory and isn't full either.
    return std::ranges::count(GetChestInventory(mode), 0) == 0;
}
}    // namespace game
