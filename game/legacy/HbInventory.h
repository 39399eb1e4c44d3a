// The older model of the player's items and equipment, based on the records of the older protocol.
// Current servers don't fill it, and it is unrelated to YxInventory. HbItemUtil derives an item's
// type from its eight-digit id and the item database.
//
// Each topic, such as the car or the avatar, has its own class and is a member here. HbInventory
// itself contains the functions that involve several topics, and handles the results of the older
// protocol.
#pragma once

#include "game/legacy/AvatarEquipment.h"
#include "game/legacy/NewItemMarks.h"
#include "game/legacy/ProductStacks.h"
#include "game/legacy/VehicleEquipment.h"

namespace game
{
class HbInventory
{
public:
    enum class UpdateType
    {
        ALL,
        VEHICLE,
        AVATAR
    };

    static HbInventory& Instance();

    HbInventory() = default;
    HbInventory(const HbInventory&) = delete;

    OwnedItems m_Owned;
    TrackTypeSets m_Sets{m_Owned};
    VehicleEquipment m_Vehicle{m_Owned, m_Sets};
    AvatarEquipment m_Avatar{m_Owned, m_Sets};
    NewItemMarks m_NewMarks{m_Owned};
    ProductStacks m_Products;

    // --- car and avatar together ---
    void EquipCurrentItem(int64_t itemUid);
    void EquipCurrentItems(std::span<const int64_t> itemUidArray);
    void EquipCurrentTrackTypeItems();    // on a DEFAULT track, equips the STRAIGHT_TYPE set
    // Confirms changes: the current items become the original ones.
    void UpdateOriginalItemValueByCurrentItemValue(UpdateType type);
    // Undoes changes: the original items become the current ones.
    void UpdateCurrentItemValueByOriginalItemValue(UpdateType type);
    void UnEquipAllItem();
    void UserInventory_Clear();    // keeps defaults, sets, products and last-viewed times

    bool IsEquipCurrentItem(const UserItem& targetItem) const;
    // The uids of the avatar and of all parts except paints.
    std::vector<int64_t> GetCurrentEquipItemList() const;
    bool IsChangeEquip() const;
    // Whether there is a change to send to the server. Compares the parts slot by slot.
    bool REQ_ChangeEquipItems() const;

    // --- results: items added and removed (HbInventoryResults.cpp) ---
    // Replaces all of the player's items, and then confirms the equipment.
    void RES_UserInventory(std::span<const UserItem> aryUserItem);
    // Returns false if the item is null or an item with the same uid is already owned.
    bool RES_AddInventoryItem(const UserItem& AUserItem);
    void RES_AddInventoryItem(std::span<const UserItem> arrayUserItem);
    void RES_AddInventoryItem(
        std::span<const LwNetClass::Nested<LwNetClass::LwBuyItemInfo>> buyItemArray);
    bool RemoveInventoryItem(int64_t itemUid);    // true if a list contained the item
    // Returns the result for the last item.
    bool RemoveInventoryItems(std::span<const int64_t> arrayItemUid);
    void RES_UnequipItem(int64_t unequipedUID);

    // --- results: upgrades. A uid that isn't owned is logged and ignored ---
    void RES_StartUpgradeTick(int64_t targetUID, int64_t upgradeStartTick, int64_t upgradeEndTick);
    // Returns the item's id, or 0 if the item isn't owned or `skillInfo` is null.
    int32_t RES_UpdateSkillUpgrade(int64_t targetUID,
                                   const LwNetClass::Nested<LwNetClass::LwSkillInfo>& skillInfo);
    // Only changes the item's id. The item stays in its list.
    void RES_UpgradeInventoryItem(int64_t targetUID, int32_t newItemID);
    void RES_UpgradeInventoryItemLv(int64_t targetItemUid, uint8_t targetItemLevel,
                                    int32_t targetItemId);
    void RES_UpgradeInventoryItemExpPoint(int64_t targetItemUid, int32_t targetExp,
                                          int32_t targetItemId);
    void RES_UpgradeInventoryItemClass(int64_t targetItemUid, uint8_t targetItemLevel,
                                       uint8_t targetItemClass, int32_t targetItemId);
    void RES_UpgradeCharacter(int64_t targetItemUid, uint8_t targetItemLevel, int32_t targetItemId);
    // Sends HiddenSkillOpened, unless the skill comes from a lucky box.
    void RES_OpenHiddenSkill(int64_t targetItemUid, int32_t SkillID, bool is_gacha);
    // Replaces the part's record among the owned items, in its slot's list and in the equipment
    // sets.
    void RES_UpgradePartsItem(int64_t targetItemUid, UserItem upgradePartsItem);

private:
    void AddToLists(const UserItem& item);
    bool RemoveInventoryVehicleItem(int64_t itemUid);
    UserItem FindTarget(int64_t uid) const;
    // Finds the owned item `uid`, sets its item id to `itemId`, and passes the item to `change`. If
    // `list` also has an item with this uid, passes that one, too.
    UserItem Upgrade(int64_t uid, int32_t itemId, const UserItems& list,
                     const std::function<void(LwNetClass::LwUserItem&)>& change);
    const UserItems& ListOfPartsType(int32_t itemId) const;
};
}    // namespace game
