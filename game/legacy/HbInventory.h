// The older model of what the player owns and wears, on the records of the older protocol. No
// server of today fills it, and it has nothing to do with YxInventory. It tells an item's kind by
// the digits of an eight-digit id.
//
// Each topic is a member. Here is what concerns several of them, and the results of that protocol.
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

    static HbInventory& Instance();    // made at its first use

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
    void EquipCurrentTrackTypeItems();    // STRAIGHT_TYPE stands in for DEFAULT
    void UpdateOriginalItemValueByCurrentItemValue(UpdateType type);    // the take-over
    void UpdateCurrentItemValueByOriginalItemValue(UpdateType type);    // the revert
    void UnEquipAllItem();
    void UserInventory_Clear();    // defaults, sets, products and last-seen times stay

    bool IsEquipCurrentItem(const UserItem& targetItem) const;
    // The uids of the avatar, and of the parts but for paints.
    std::vector<int64_t> GetCurrentEquipItemList() const;
    bool IsChangeEquip() const;
    // Whether there is a change to send; parts go by their slot.
    bool REQ_ChangeEquipItems() const;

    // --- results: items come and go (HbInventoryResults.cpp) ---
    // All that he owns, in place of what was. It ends with the take-over.
    void RES_UserInventory(std::span<const UserItem> aryUserItem);
    bool RES_AddInventoryItem(const UserItem& AUserItem);    // false for none, and for an owned uid
    void RES_AddInventoryItem(std::span<const UserItem> arrayUserItem);
    void RES_AddInventoryItem(
        std::span<const LwNetClass::Nested<LwNetClass::LwBuyItemInfo>> buyItemArray);
    bool RemoveInventoryItem(int64_t itemUid);    // false unless a list had it
    bool RemoveInventoryItems(std::span<const int64_t> arrayItemUid);    // the answer for the last
    void RES_UnequipItem(int64_t unequipedUID);

    // --- results: upgrades. A uid that isn't owned gets a line, and nothing changes ---
    void RES_StartUpgradeTick(int64_t targetUID, int64_t upgradeStartTick, int64_t upgradeEndTick);
    // The item's id, or 0.
    int32_t RES_UpdateSkillUpgrade(int64_t targetUID,
                                   const LwNetClass::Nested<LwNetClass::LwSkillInfo>& skillInfo);
    void RES_UpgradeInventoryItem(int64_t targetUID, int32_t newItemID);    // it stays in its list
    void RES_UpgradeInventoryItemLv(int64_t targetItemUid, uint8_t targetItemLevel,
                                    int32_t targetItemId);
    void RES_UpgradeInventoryItemExpPoint(int64_t targetItemUid, int32_t targetExp,
                                          int32_t targetItemId);
    void RES_UpgradeInventoryItemClass(int64_t targetItemUid, uint8_t targetItemLevel,
                                       uint8_t targetItemClass, int32_t targetItemId);
    void RES_UpgradeCharacter(int64_t targetItemUid, uint8_t targetItemLevel, int32_t targetItemId);
    // Unless it comes from a lucky box, "NET_OPEN_HIDDEN_SKILL_RESULT" gets the uid and false.
    void RES_OpenHiddenSkill(int64_t targetItemUid, int32_t SkillID, bool is_gacha);
    // A new record takes the old one's place in table, list and sets.
    void RES_UpgradePartsItem(int64_t targetItemUid, UserItem upgradePartsItem);

private:
    void File(const UserItem& item);
    bool RemoveInventoryVehicleItem(int64_t itemUid);
    UserItem FindTarget(int64_t uid) const;
    // Gives it the new id, and gives it and the record of its uid in `list` to `change`.
    UserItem Upgrade(int64_t uid, int32_t itemId, const UserItems& list,
                     const std::function<void(LwNetClass::LwUserItem&)>& change);
    const UserItems& ListOfPartsType(int32_t itemId) const;
};
}    // namespace game
