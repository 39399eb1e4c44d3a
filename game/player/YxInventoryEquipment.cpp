/*
 * Builds the equipment sets from network rows and changes what the player drives, wears on the car
 * and who drives. Each set reports its changes through two callbacks, which maintain
 * m_AllEquippedItems and delete chips that leave their socket. The current car is known only
 * through CurrentEquipmentIndex, while the driver has an index outside the sets. A temporary
 * change needs BackupEquipmentIndex before it and RevertEquipmentIndex after it.
 */
#include "game/player/YxInventory.h"

#include "engine/base/Format.h"
#include "game/core/logs/LogManager.h"

namespace game
{
void YxInventory::SetEquipmentsList(const std::vector<YxNetwork::R_INVENTORY>& rows)
{
    // The three containers describe the same sets, so they are emptied together before the rows
    // fill them again.
    m_EquipmentsList.clear();
    m_AllEquippedItems.clear();
    m_BodyIndexToEquipmentMap.clear();
    for (const YxNetwork::R_INVENTORY& row : rows)
    {
        // Constructs the set inside the map, and only if the index is new. The callbacks are bound
        // to this inventory.
        const auto [entry, isNew] = m_EquipmentsList.try_emplace(
            row.index, row.index, std::bind_front(&YxInventory::OnItemEquipped, this),
            std::bind_front(&YxInventory::OnItemUnequipped, this));
        if (!isNew)
        {
            engine::Warn(engine::Format(
                "the server has sent equipment set {0} twice, the first one is kept", row.index));
            // Skipping here also keeps the second row's car out of m_BodyIndexToEquipmentMap.
            continue;
        }
        m_BodyIndexToEquipmentMap[row.rca_index] = row.index;

        Equipments& set = entry->second;
        set.Equip(Slot::CAR, row.rca_index);
        set.Equip(Slot::SPOILER, row.rsp_index);
        set.Equip(Slot::TIRE, row.rti_index);
        set.Equip(Slot::PAINT, row.rpa_index);
        set.Equip(Slot::CHIP_1, row.rchi_index_1);
        set.Equip(Slot::CHIP_2, row.rchi_index_2);
        set.Equip(Slot::CHIP_3, row.rchi_index_3);
        set.Equip(Slot::CHIP_4, row.rchi_index_4);
    }
    // An earlier choice survives a new list. Only if there is none does the first row win: with
    // sets 5 and 8, set 5 becomes current.
    if (CurrentEquipmentIndex == Equipments::Empty && !rows.empty())
        CurrentEquipmentIndex = rows.front().index;
}

void YxInventory::BackupEquipmentIndex()
{
    m_BackupEquipmentIndex = CurrentEquipmentIndex;
    m_BackupCharacterItemIndex = m_EquippedCharacterItemIndex;
}

void YxInventory::RevertEquipmentIndex()
{
    // Without a backup, the current value stays. The backups aren't cleared, so reverting again
    // restores the same values.
    CurrentEquipmentIndex = m_BackupEquipmentIndex.value_or(CurrentEquipmentIndex);
    EquipCharacter(m_BackupCharacterItemIndex.value_or(m_EquippedCharacterItemIndex));
}

int64_t YxInventory::GetEquipmentIndex(const InvenItem& item) const
{
    if (item && item->Slot() == Slot::CAR && m_BodyIndexToEquipmentMap.contains(item->Index()))
        return m_BodyIndexToEquipmentMap.at(item->Index());
    return CurrentEquipmentIndex;
}

Equipments* YxInventory::GetEquipments(int64_t setIndex)
{
    const auto found = m_EquipmentsList.find(setIndex);
    return found == m_EquipmentsList.end() ? nullptr : &found->second;
}

Equipments* YxInventory::GetEquipments(const InvenItem& item)
{
    return GetEquipments(GetEquipmentIndex(item));
}

Equipments* YxInventory::GetSelectedEquipments()
{
    const InvenItem car = GetSelectedItem(Slot::CAR);
    // Without this check, GetEquipments would fall back to the current set when no car is
    // selected.
    return car ? GetEquipments(car) : nullptr;
}

InvenItem YxInventory::GetEquipmentItem(int64_t setIndex, Slot slot) const
{
    // Repeats the lookup because GetEquipments isn't const.
    const auto found = m_EquipmentsList.find(setIndex);
    return found == m_EquipmentsList.end() ? nullptr : found->second.GetEquipment(slot);
}

// --- equipment in use ---

InvenItem YxInventory::GetEquippedItem(Slot slot) const
{
    // The driver belongs to the player and not to a car's set.
    if (slot == Slot::CHARACTER)
        return GetEquippedCharacterItem();
    return GetEquipmentItem(CurrentEquipmentIndex, slot);
}

std::shared_ptr<YxInvenCharacterItem> YxInventory::GetEquippedCharacterItem() const
{
    return GetInventoryItem<YxInvenCharacterItem>(Slot::CHARACTER, m_EquippedCharacterItemIndex);
}

bool YxInventory::IsEquippedItem(const InvenItem& item) const
{
    return item && item == GetEquippedItem(item->Slot());
}

std::array<int32_t, 4> YxInventory::GetEquippedVehicleParts() const
{
    std::array<int32_t, 4> parts{};
    for (size_t i = 0; i < parts.size(); ++i)
    {
        const InvenItem item = GetEquippedItem(VehicleSlots[i]);
        // The fallback also covers an item without data. If only the first two slots are filled,
        // with data indices 7 and 3, the result is 7, 3, 1, 1.
        parts[i] = item && item->ItemData() ? item->ItemDataIndex() : 1;
    }
    return parts;
}

void YxInventory::SelectEquippedItems()
{
    // SelectItem ignores null, so empty slots need no check here.
    for (const Slot slot : VehicleSlots)
        SelectItem(GetEquippedItem(slot));
    SelectItem(GetEquippedCharacterItem());
}

// --- changes ---

void YxInventory::EquipItem(const InvenItem& item, int64_t setIndex)
{
    // Choosing the current car or driver again stops here and sends no log.
    if (!item || IsEquippedItem(item))
        return;
    const std::string kind = std::to_string(item->ItemDataIndex());
    if (item->Slot() == Slot::CAR)
    {
        // A car isn't put into a set. Its own set is looked up and made current, and setIndex
        // isn't used.
        CurrentEquipmentIndex = GetEquipmentIndex(item);
        LogManager::Get().SendLog(eLogIndex::MYROOM_CHANGE_CAR, kind);
    }
    else if (item->Slot() == Slot::CHARACTER)
    {
        EquipCharacter(item->Index());
        LogManager::Get().SendLog(eLogIndex::MYROOM_CHANGE_CHARACTER, kind);
    }
    else if (Equipments* const set = GetEquipments(setIndex))
        set->Equip(item->Slot(), item->Index());
    else
        engine::Warn(
            engine::Format("there is no equipment set {0}, nothing is equipped", setIndex));
}

void YxInventory::EquipSelectedItem(Slot slot)
{
    EquipItem(GetSelectedItem(slot), CurrentEquipmentIndex);
}

void YxInventory::EquipSelectedItem(Slot slot, int64_t setIndex)
{
    // Only the matching backup is dropped. After a confirmed car change, RevertEquipmentIndex
    // keeps the new car but can still restore the driver.
    if (slot == Slot::CAR)
        m_BackupEquipmentIndex.reset();
    if (slot == Slot::CHARACTER)
        m_BackupCharacterItemIndex.reset();
    EquipItem(GetSelectedItem(slot), setIndex);
}

static bool IsChipSocket(eRESOURCE_INDEX slot)
{
    return std::ranges::count(ChipSockets, slot) > 0;
}

// Chip 40 in socket 2 is recorded as both CHIP_2, 40 and CHIP, 40, so
// GetInventoryItemListExceptEquipped leaves it out of either list.
void YxInventory::OnItemEquipped(Slot slot, int64_t index)
{
    m_AllEquippedItems.emplace(slot, index);
    if (IsChipSocket(slot))
        m_AllEquippedItems.emplace(Slot::CHIP, index);
}

void YxInventory::OnItemUnequipped(Slot slot, int64_t index)
{
    m_AllEquippedItems.erase({slot, index});
    if (!IsChipSocket(slot))
        return;
    // Other parts return to the list of free items, but a chip is used up. It is filed under two
    // slots, so it must be removed from both.
    m_AllEquippedItems.erase({Slot::CHIP, index});
    RemoveInventoryItem(slot, index);
    RemoveInventoryItem(Slot::CHIP, index);
}
}    // namespace game
