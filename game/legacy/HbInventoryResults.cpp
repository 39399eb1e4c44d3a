// Applies the results of the older protocol to the inventory.
#include "game/core/logs/YxLog.h"
#include "game/legacy/HbInventory.h"
#include "game/legacy/InventoryEvents.h"

namespace game
{
using LwNetClass::LwBuyItemInfo;
using LwNetClass::LwSkillInfo;
using LwNetClass::LwUserItem;

namespace
{
// Uses i_PartsType from the database, while HbItemUtil::GetPartsType uses the digits of i_Index.
VEHICLE_PARTS SlotByPartsType(int32_t itemId)
{
    // Other parts types, such as 1, count as BODY, so callers always get a slot.
    switch (ItemValue(itemId, KEY_ITEMDB::i_PartsType))
    {
    case 2:
        return VEHICLE_PARTS::SPOILER;
    case 3:
        return VEHICLE_PARTS::WHEEL;
    case 4:
        return VEHICLE_PARTS::PAINT;
    case 5:
    case 7:
        return VEHICLE_PARTS::CAVREL;
    default:
        return VEHICLE_PARTS::BODY;
    }
}

// Builds an owned-item record from a purchase. The class comes from the item database, the other
// values from the purchase itself.
UserItem ItemFromPurchase(const LwBuyItemInfo& bought)
{
    const auto item = std::make_shared<LwUserItem>();
    item->itemUid = bought.itemUID;
    // With a nonzero attachItemID, AddToLists doesn't look up a paint for a bought body.
    item->itemId = item->attachItemID = bought.itemID;
    item->isEquip = bought.isEquip;
    item->upgradeLevel = bought.upgradeLevel;
    item->itemClass = uint8_t(ItemValue(bought.itemID, KEY_ITEMDB::i_Class));
    item->bPeriod = bought.isPeriod;
    item->lExpirationDateTick = bought.lExpirationDateTick;
    item->PropertyInfoArray = bought.PropertyInfoArray;
    item->RegDateTick = bought.RegDate;
    return item;
}
}    // namespace

// --- items added ---

void HbInventory::RES_UserInventory(std::span<const UserItem> aryUserItem)
{
    // Copy the items first, because `aryUserItem` may refer to a list that Clear empties.
    const UserItems items(aryUserItem.begin(), aryUserItem.end());
    m_Owned.Clear();
    // Add rejects some items, such as a second one with the same uid, and those must not reach the
    // lists either.
    for (const UserItem& item : items)
        if (m_Owned.Add(item))
            AddToLists(item);
    // AddToLists has equipped the items marked isEquip as current ones. Confirming once at the end
    // makes them the original ones too, so that undoing later changes returns to them.
    UpdateOriginalItemValueByCurrentItemValue(UpdateType::ALL);
}

bool HbInventory::RES_AddInventoryItem(const UserItem& AUserItem)
{
    if (!m_Owned.Add(AUserItem))
        return false;
    m_Owned.SortUserInventory();
    // The item must be among the owned items before this call, because equipping finds it there by
    // its uid.
    AddToLists(AUserItem);
    return true;
}

void HbInventory::RES_AddInventoryItem(std::span<const UserItem> arrayUserItem)
{
    for (const UserItem& item : arrayUserItem)
        RES_AddInventoryItem(item);
}

void HbInventory::RES_AddInventoryItem(
    std::span<const LwNetClass::Nested<LwBuyItemInfo>> buyItemArray)
{
    for (const auto& bought : buyItemArray)
        if (bought)
            RES_AddInventoryItem(ItemFromPurchase(*bought));
}

// Adds a car part or a costume to the list for its slot or class. Ignores other items, including
// paints.
void HbInventory::AddToLists(const UserItem& item)
{
    const ItemType kind = HbItemUtil::GetItemType(item->itemId);
    if (kind == ItemType::VEHICLE)
    {
        // A body without an attached paint gets the one that the owned items give for its uid. A
        // nonzero value is kept.
        if (HbItemUtil::GetPartsType(item->itemId) == VEHICLE_PARTS::BODY &&
            item->attachItemID == 0)
            item->attachItemID = m_Owned.GetPaintPartsItemID(item->itemUid);
        m_Owned.AddVehiclePartsItem(item);
    }
    else if (kind == ItemType::COSTUME)
        m_Owned.AddAvatarItem(item);
    else
        return;
    // Reached only for car parts and costumes, so isEquip has no effect here on other items.
    if (item->isEquip)
        EquipCurrentItem(item->itemUid);
}

// --- items removed ---

bool HbInventory::RemoveInventoryItem(int64_t itemUid)
{
    // The id decides which list to search, so the item is looked up before it is removed. It
    // leaves the owned items even if no list had it, so false doesn't mean that nothing was
    // removed.
    const UserItem item = m_Owned.TryGetValueUserInvetory(itemUid);
    if (!item)
        return false;
    const bool wasListed = HbItemUtil::IsCarParts(item->itemId)    // includes bike parts
                               ? RemoveInventoryVehicleItem(itemUid)
                               : m_Owned.RemoveInventoryAvatarItem(itemUid);
    m_Owned.Remove(itemUid);
    return wasListed;
}

bool HbInventory::RemoveInventoryVehicleItem(int64_t itemUid)
{
    // The slot tells the vehicle which part to replace. If no list had the item, the equipment
    // stays as it is.
    const std::optional<VEHICLE_PARTS> slot = m_Owned.RemoveVehiclePartsItem(itemUid);
    if (slot)
        m_Vehicle.ReplaceRemovedPart(*slot, itemUid);
    return slot.has_value();
}

bool HbInventory::RemoveInventoryItems(std::span<const int64_t> arrayItemUid)
{
    // Each result overwrites the one before: a listed part followed by an unknown uid gives false.
    // An empty array gives false, too.
    bool wasListed = false;
    for (const int64_t uid : arrayItemUid)
        wasListed = RemoveInventoryItem(uid);
    return wasListed;
}

void HbInventory::RES_UnequipItem(int64_t unequipedUID)
{
    // Uid 0 stands for no item. Only the owned items are told; the current equipment isn't changed
    // here.
    if (unequipedUID != 0)
        m_Owned.ChangeEquipStateForInventoryItem(unequipedUID, false);
}

// --- upgrades ---

UserItem HbInventory::FindTarget(int64_t uid) const
{
    const UserItem item = m_Owned.TryGetValueUserInvetory(uid);
    if (!item)
        YxLog::Error(YxLog::E_Category::None, "User Inventory Item error -  Not found targetUID");
    return item;
}

// The upgrade results pass the new item id, so the listed record is found only if the upgraded
// item belongs to the same slot as before.
const UserItems& HbInventory::ListOfPartsType(int32_t itemId) const
{
    return m_Owned.GetVehicleItemInventory_MyRoom(SlotByPartsType(itemId));
}

// `change` usually runs twice on the same record, so it must assign fixed values: setting level 5
// twice is harmless, adding 1 twice is not. The item id is set directly only on the owned record.
UserItem HbInventory::Upgrade(int64_t uid, int32_t itemId, const UserItems& list,
                              const std::function<void(LwUserItem&)>& change)
{
    const UserItem item = FindTarget(uid);
    if (!item)
        return nullptr;
    item->itemId = itemId;
    change(*item);
    if (const UserItem listed = FindByUid(list, uid))    // usually the same record as `item`
        change(*listed);
    return item;
}

void HbInventory::RES_StartUpgradeTick(int64_t targetUID, int64_t upgradeStartTick,
                                       int64_t upgradeEndTick)
{
    const UserItem item = FindTarget(targetUID);
    if (!item)
        return;
    YxLog::Nor("start tick : " + std::to_string(upgradeStartTick));
    YxLog::Nor("end tick : " + std::to_string(upgradeEndTick));
    // Only the end is stored; the start is just logged. RES_UpgradeInventoryItemLv and
    // RES_UpgradeInventoryItemExpPoint set this value back to 0.
    item->UpgradeCompleteDate = upgradeEndTick;
}

int32_t HbInventory::RES_UpdateSkillUpgrade(int64_t targetUID,
                                            const LwNetClass::Nested<LwSkillInfo>& skillInfo)
{
    const UserItem item = FindTarget(targetUID);
    if (!item || !skillInfo)
        return 0;
    YxLog::Nor("end tick : " + std::to_string(skillInfo->UpgradeCompleteDate));
    item->SkillInfo = skillInfo;
    return item->itemId;
}

void HbInventory::RES_UpgradeInventoryItem(int64_t targetUID, int32_t newItemID)
{
    if (const UserItem item = FindTarget(targetUID))
        item->itemId = newItemID;
}

void HbInventory::RES_UpgradeInventoryItemLv(int64_t targetItemUid, uint8_t targetItemLevel,
                                             int32_t targetItemId)
{
    if (const UserItem item =
            Upgrade(targetItemUid, targetItemId, ListOfPartsType(targetItemId),
                    [&](LwUserItem& each) { each.upgradeLevel = targetItemLevel; }))
        item->UpgradeCompleteDate = 0;
}

void HbInventory::RES_UpgradeInventoryItemExpPoint(int64_t targetItemUid, int32_t targetExp,
                                                   int32_t targetItemId)
{
    if (const UserItem item = Upgrade(targetItemUid, targetItemId, ListOfPartsType(targetItemId),
                                      [&](LwUserItem& each) { each.ExpPoint = targetExp; }))
        item->UpgradeCompleteDate = 0;
}

void HbInventory::RES_UpgradeInventoryItemClass(int64_t targetItemUid, uint8_t targetItemLevel,
                                                uint8_t targetItemClass, int32_t targetItemId)
{
    Upgrade(targetItemUid, targetItemId, ListOfPartsType(targetItemId),
            [&](LwUserItem& each)
            {
                each.upgradeLevel = targetItemLevel;
                each.itemClass = targetItemClass;
            });
}

void HbInventory::RES_UpgradeCharacter(int64_t targetItemUid, uint8_t targetItemLevel,
                                       int32_t targetItemId)
{
    // AddToLists keeps costumes apart from the car parts, so the second record comes from the
    // avatar list for END.
    Upgrade(targetItemUid, targetItemId, m_Owned.GetAvatarItemInventory_MyRoom(DqAvatarClass::END),
            [&](LwUserItem& each) { each.upgradeLevel = targetItemLevel; });
}

void HbInventory::RES_OpenHiddenSkill(int64_t targetItemUid, int32_t SkillID, bool is_gacha)
{
    const UserItem item = FindTarget(targetItemUid);
    if (!item)
        return;
    item->isOpenSkill = true;
    // An existing record keeps its other values and only gets the new id. If there is none, a
    // record is created with 1 and 0 in the fields after the id.
    if (item->SkillInfo)
        item->SkillInfo->SkillID = SkillID;
    else
        item->SkillInfo = std::make_shared<LwSkillInfo>(LwSkillInfo{SkillID, 1, 0});
    if (!is_gacha)
        HiddenSkillOpened.Send(targetItemUid, false);
}

void HbInventory::RES_UpgradePartsItem(int64_t targetItemUid, UserItem upgradePartsItem)
{
    const UserItem old = FindTarget(targetItemUid);
    if (!old || !upgradePartsItem)
        return;
    m_Owned.Replace(targetItemUid, upgradePartsItem);

    VEHICLE_PARTS slot = SlotByPartsType(upgradePartsItem->itemId);
    // Only spoilers and wheels are looked up in their own lists; PAINT and CAVREL are treated as
    // BODY. The uid check below then keeps an item that isn't in that list from being written into
    // it.
    if (slot != VEHICLE_PARTS::SPOILER && slot != VEHICLE_PARTS::WHEEL)
        slot = VEHICLE_PARTS::BODY;
    if (FindByUid(m_Owned.GetVehicleItemInventory_MyRoom(slot), old->itemUid))
        m_Owned.ChangeVehiclePartsItem(slot, upgradePartsItem);
    m_Sets.UpdateEquippedTrackItem(upgradePartsItem);
}
}    // namespace game
