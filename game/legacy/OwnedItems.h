// The player's items, lists of them by slot and class, and the default items.
#pragma once

#include "game/legacy/UserItem.h"

namespace game
{
class OwnedItems
{
public:
    static constexpr int32_t defaultRioFace = 10199000;
    static constexpr int32_t defaultVanillaFace = 10299000;
    static constexpr int32_t defaultTotoFace = 10399000;
    static constexpr int32_t defaultCavrelFace = 10999000;
    static constexpr int32_t DefaultBody = 20000000;

    using SlotLists = engine::OrderedMap<VEHICLE_PARTS, UserItems>;
    using ClassLists = engine::OrderedMap<DqAvatarClass, UserItems>;

    OwnedItems();    // reads the defaults from the tables

    // --- the table. For unowned items, lookups return null, false or 0; changes are ignored ---
    const engine::OrderedMap<int64_t, UserItem>& Table() const { return m_UserInventory; }
    UserItem TryGetValueUserInvetory(int64_t uid) const;
    UserItem TryGetValueByItemId(int32_t itemId) const;
    bool IsContainsUserInventoryByUid(int64_t uid) const { return m_UserInventory.Has(uid); }
    bool IsContainsItemID(int32_t itemId) const { return TryGetValueByItemId(itemId) != nullptr; }
    int64_t GetItemUIDForItemID(int32_t itemId) const;
    bool IsOpenSkillForItemUID(int64_t uid) const;

    // Adds the item to Table(), but not to the lists of car parts and avatars. Returns false if the
    // item is null or its uid exists already.
    bool Add(const UserItem& item);
    void Remove(int64_t uid) { m_UserInventory.Remove(uid); }
    void Replace(int64_t uid, const UserItem& item);
    void ChangeUserItem(const UserItem& item) { Replace(item->itemUid, item); }
    void ChangeEquipStateForInventoryItem(int64_t uid, bool isEquip);
    void TempUnequipAllItems();
    void PeriodItemUpdate(int64_t uid, int64_t expirationTick);
    void SortUserInventory();    // sorts by item id
    void Clear();

    // --- car parts by slot ---
    const UserItems& GetVehicleItemInventory_MyRoom(VEHICLE_PARTS slot) const;
    bool IsContainsVehiclePartsItem(VEHICLE_PARTS slot, int32_t itemId) const;
    void AddVehiclePartsItem(const UserItem& item);
    // Replaces the item with the same uid. The new item goes to the end of the list.
    void ChangeVehiclePartsItem(VEHICLE_PARTS slot, const UserItem& changeItem);
    // Returns the slot whose list contained the item.
    std::optional<VEHICLE_PARTS> RemoveVehiclePartsItem(int64_t uid);
    void SortVehiclePartsItem(VEHICLE_PARTS slot);
    void ClearVehiclePartsItem();

    // --- avatars by class. Ids don't include the class, so all avatars are under END ---
    const ClassLists& AvatarLists() const { return m_AvatarItemList; }
    const UserItems& GetAvatarItemInventory_MyRoom(DqAvatarClass avatarClass) const;
    UserItem GetMyAvatarInfo(DqAvatarClass avatarClass, int32_t itemId) const;
    bool IsContainsAvatarItem(DqAvatarClass avatarClass, int32_t itemId) const;
    bool IsExistCharacter(int32_t itemId) const;
    void AddAvatarItem(const UserItem& item);
    bool RemoveInventoryAvatarItem(int64_t uid);
    void ClearAvatarItem();

    // --- counts. Items that are only in the table are left out ---
    // For END, counts the items of all slots.
    int GetCount_VehicleItemInventory_MyRoom(VEHICLE_PARTS partsType) const;
    int GetCount_VehicleItemInventory_PartsType(VEHICLE_PARTS slot) const;
    int GetCount_VehicleItemInventory_PartsClass(ItemClass itemClass) const;
    int GetCount_AvatarItemInventory_MyRoom() const;
    // True if `nAddPartCount` more items don't fit. For 0, true if the inventory is full.
    bool CheckInventoryItemMAX(int32_t nAddPartCount, int32_t& nTotalCount) const;

    // --- defaults; -1 for a slot or class without one ---
    int32_t GetDefaultVehicleParts(VEHICLE_PARTS slot) const;
    // The default item, if the player has ever owned it. It remains available after it is removed
    // from the inventory.
    UserItem GetDefaultVehicleItem(VEHICLE_PARTS slot) const;
    bool IsDefaultVehicleParts(int32_t itemId) const;
    int32_t GetDefaultCostume(DqAvatarClass avatarClass) const;
    // The id of an owned body's paint. For a paint, returns its own id.
    int32_t GetPaintPartsItemID(int64_t bodyItemUid) const;

private:
    engine::OrderedMap<int64_t, UserItem> m_UserInventory;
    SlotLists VehiclePartsItemList;
    ClassLists m_AvatarItemList;
    engine::OrderedMap<VEHICLE_PARTS, int32_t> DefaultVehicle;
    PartsMap DefaultVehicleItem;
    engine::OrderedMap<DqAvatarClass, int32_t> DefaultCostume;
};
}    // namespace game
