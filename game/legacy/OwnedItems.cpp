/*
 * Keeps the player's items in a table by uid, and again in lists of car parts by slot and avatars
 * by class. Except in Clear, the table and the lists are changed by separate calls: adding,
 * replacing or removing in one doesn't touch the other, so a caller has to do both. The
 * constructor loads the item database and derives the default parts and costumes from it. Changes
 * to a single field are written through the item pointer, so each holder of the same pointer sees
 * them.
 */
#include "game/legacy/OwnedItems.h"

#include "game/data/YxCSVDataPool.h"

namespace game
{
namespace
{
template <class Key>
const UserItems& ListOf(const engine::OrderedMap<Key, UserItems>& lists, Key key)
{
    // One shared empty list, so that a key without a list still yields a valid reference.
    static const UserItems none;
    const UserItems* const list = lists.Find(key);
    return list ? *list : none;
}

template <class Key> int CountOfAll(const engine::OrderedMap<Key, UserItems>& lists)
{
    int count = 0;
    for (const auto& [key, list] : lists)
        count += int(list.size());
    return count;
}

bool RemoveFirst(UserItems& list, int64_t uid)
{
    // The projection dereferences each entry it visits, so the lists must not contain null.
    const auto found = std::ranges::find(list, uid, &LwNetClass::LwUserItem::itemUid);
    if (found == list.end())
        return false;
    list.erase(found);
    return true;
}
}    // namespace

OwnedItems::OwnedItems()
{
    using enum KEY_ITEMDB;
    // Must come first: the ItemValue calls below read the defaults from this database.
    HbItemDB::Instance().Load();
    for (const auto& [avatarClass, face] : {std::pair(DqAvatarClass::RIO, defaultRioFace),
                                            {DqAvatarClass::VANILLA, defaultVanillaFace},
                                            {DqAvatarClass::TOTO, defaultTotoFace},
                                            {DqAvatarClass::CAVREL, defaultCavrelFace}})
    {
        DefaultCostume.Set(avatarClass, ItemValue(face, i_DefaultTop));
        // An empty list is registered for each of these classes, so loops over the classes visit
        // them before the player owns an avatar.
        m_AvatarItemList.Set(avatarClass, {});
    }
    DefaultVehicle = {{VEHICLE_PARTS::BODY, DefaultBody},
                      {VEHICLE_PARTS::SPOILER, ItemValue(DefaultBody, i_DefaultSpoiler)},
                      {VEHICLE_PARTS::WHEEL, ItemValue(DefaultBody, i_DefaultWheel)},
                      {VEHICLE_PARTS::PAINT, ItemValue(DefaultBody, i_DefaultPaint)}};
    for (const auto& [slot, itemId] : DefaultVehicle)
        VehiclePartsItemList.Set(slot, {});
}

// --- the table ---

UserItem OwnedItems::TryGetValueUserInvetory(int64_t uid) const
{
    return FindOrNull(m_UserInventory, uid);
}

UserItem OwnedItems::TryGetValueByItemId(int32_t itemId) const
{
    return FindByItemId(m_UserInventory, itemId);
}

int64_t OwnedItems::GetItemUIDForItemID(int32_t itemId) const
{
    return UidOf(TryGetValueByItemId(itemId));
}

bool OwnedItems::IsOpenSkillForItemUID(int64_t uid) const
{
    const UserItem item = TryGetValueUserInvetory(uid);
    return item && item->isOpenSkill;
}

bool OwnedItems::Add(const UserItem& item)
{
    // For a duplicate uid, the item already stored stays; Replace is the call that overwrites.
    if (!item || m_UserInventory.Has(item->itemUid))
        return false;
    m_UserInventory.Set(item->itemUid, item);
    return true;
}

void OwnedItems::Replace(int64_t uid, const UserItem& item)
{
    // The item is stored under `uid` without a look at its own itemUid, so the two have to match.
    if (m_UserInventory.Has(uid))
        m_UserInventory.Set(uid, item);
}

void OwnedItems::ChangeEquipStateForInventoryItem(int64_t uid, bool isEquip)
{
    if (const UserItem item = TryGetValueUserInvetory(uid))
        item->isEquip = isEquip;
}

void OwnedItems::TempUnequipAllItems()
{
    for (const auto& [uid, item] : m_UserInventory)
        item->isEquip = false;
}

void OwnedItems::PeriodItemUpdate(int64_t uid, int64_t expirationTick)
{
    if (const UserItem item = TryGetValueUserInvetory(uid))
        item->lExpirationDateTick = expirationTick;
}

void OwnedItems::SortUserInventory()
{
    // The map iterates in insertion order, so sorting means copying the entries, clearing the map
    // and setting them again in the new order. The copy has to exist before Clear. Items with the
    // same id keep their relative order.
    std::vector<std::pair<int64_t, UserItem>> entries(m_UserInventory.begin(),
                                                      m_UserInventory.end());
    std::ranges::stable_sort(entries, {}, [](const auto& entry) { return entry.second->itemId; });
    m_UserInventory.Clear();
    for (const auto& [uid, item] : entries)
        m_UserInventory.Set(uid, item);
}

void OwnedItems::Clear()
{
    // DefaultVehicleItem is left alone, so GetDefaultVehicleItem still works after a clear.
    m_UserInventory.Clear();
    ClearAvatarItem();
    ClearVehiclePartsItem();
}

// --- car parts ---

const UserItems& OwnedItems::GetVehicleItemInventory_MyRoom(VEHICLE_PARTS slot) const
{
    return ListOf(VehiclePartsItemList, slot);
}

bool OwnedItems::IsContainsVehiclePartsItem(VEHICLE_PARTS slot, int32_t itemId) const
{
    return FindByItemId(GetVehicleItemInventory_MyRoom(slot), itemId) != nullptr;
}

void OwnedItems::AddVehiclePartsItem(const UserItem& item)
{
    const VEHICLE_PARTS slot = HbItemUtil::GetPartsType(item->itemId);
    VehiclePartsItemList[slot].push_back(item);
    // Remembers the player's copy of a default part. Removal doesn't reset this entry; a later
    // item that matches the default overwrites it.
    if (DefaultVehicle.Has(slot) && item->itemId == GetDefaultVehicleParts(slot))
        DefaultVehicleItem.Set(slot, item);
}

void OwnedItems::ChangeVehiclePartsItem(VEHICLE_PARTS slot, const UserItem& changeItem)
{
    UserItems* const list = VehiclePartsItemList.Find(slot);
    const UserItem newItem = changeItem;    // `changeItem` may refer to the list's own entry
    // An item whose uid isn't in this slot's list is ignored, not appended.
    if (list && RemoveFirst(*list, newItem->itemUid))
        list->push_back(newItem);
}

std::optional<VEHICLE_PARTS> OwnedItems::RemoveVehiclePartsItem(int64_t uid)
{
    // The uid doesn't tell the slot, so the lists are searched in turn up to the first match. The
    // table still has the item until Remove is called.
    for (auto& [slot, list] : VehiclePartsItemList)
        if (RemoveFirst(list, uid))
            return slot;
    return std::nullopt;
}

void OwnedItems::SortVehiclePartsItem(VEHICLE_PARTS slot)
{
    if (UserItems* const list = VehiclePartsItemList.Find(slot))
        std::ranges::stable_sort(*list, {}, &LwNetClass::LwUserItem::itemId);
}

void OwnedItems::ClearVehiclePartsItem()
{
    // Only the contents go. The slots stay registered, so later calls still find their lists.
    for (auto& [slot, list] : VehiclePartsItemList)
        list.clear();
}

// --- avatars ---

const UserItems& OwnedItems::GetAvatarItemInventory_MyRoom(DqAvatarClass avatarClass) const
{
    return ListOf(m_AvatarItemList, avatarClass);
}

UserItem OwnedItems::GetMyAvatarInfo(DqAvatarClass avatarClass, int32_t itemId) const
{
    return FindByItemId(GetAvatarItemInventory_MyRoom(avatarClass), itemId);
}

bool OwnedItems::IsContainsAvatarItem(DqAvatarClass avatarClass, int32_t itemId) const
{
    return GetMyAvatarInfo(avatarClass, itemId) != nullptr;
}

bool OwnedItems::IsExistCharacter(int32_t itemId) const
{
    return std::ranges::any_of(m_AvatarItemList, [&](const auto& entry)
                               { return IsContainsAvatarItem(entry.first, itemId); });
}

void OwnedItems::AddAvatarItem(const UserItem& item)
{
    // The constructor registers no list for END, so the first avatar filed there creates it.
    m_AvatarItemList[HbItemUtil::GetAvatarType(item->itemId)].push_back(item);
}

bool OwnedItems::RemoveInventoryAvatarItem(int64_t uid)
{
    for (auto& [avatarClass, list] : m_AvatarItemList)
        if (RemoveFirst(list, uid))
            return true;
    return false;
}

void OwnedItems::ClearAvatarItem()
{
    for (auto& [avatarClass, list] : m_AvatarItemList)
        list.clear();
}

// --- counts ---

int OwnedItems::GetCount_VehicleItemInventory_MyRoom(VEHICLE_PARTS partsType) const
{
    return partsType == VEHICLE_PARTS::END ? CountOfAll(VehiclePartsItemList)
                                           : GetCount_VehicleItemInventory_PartsType(partsType);
}

int OwnedItems::GetCount_VehicleItemInventory_PartsType(VEHICLE_PARTS slot) const
{
    return int(GetVehicleItemInventory_MyRoom(slot).size());
}

int OwnedItems::GetCount_VehicleItemInventory_PartsClass(ItemClass itemClass) const
{
    int count = 0;
    for (const auto& [slot, list] : VehiclePartsItemList)
        for (const UserItem& item : list)
            count += HbItemUtil::GetItemClass(item->itemId) == itemClass;
    return count;
}

int OwnedItems::GetCount_AvatarItemInventory_MyRoom() const
{
    return CountOfAll(m_AvatarItemList);
}

bool OwnedItems::CheckInventoryItemMAX(int32_t nAddPartCount, int32_t& nTotalCount) const
{
    // Summed in 64 bits so that a large nAddPartCount can't overflow. Only the output is clamped;
    // the comparison below uses the full total.
    const int64_t total =
        int64_t(nAddPartCount) + CountOfAll(VehiclePartsItemList) + CountOfAll(m_AvatarItemList);
    nTotalCount = ClampToInt32(total);
    const auto limit =
        int32_t(YxCSVDataPool::Init().IfConstValueInfo.GetValue("Item_Inventory_MAX"));
    // With a limit of 100 and 98 items, adding 2 gives 100 and fits, while adding 3 gives 101 and
    // doesn't. With 0 to add, a total of 100 already counts as full.
    return nAddPartCount != 0 ? total > limit : total >= limit;
}

// --- defaults ---

int32_t OwnedItems::GetDefaultVehicleParts(VEHICLE_PARTS slot) const
{
    const int32_t* const itemId = DefaultVehicle.Find(slot);
    if (!itemId)
        return -1;
    if (slot == VEHICLE_PARTS::PAINT && IsContainsVehiclePartsItem(VEHICLE_PARTS::BODY, *itemId) &&
        IsContainsItemID(*itemId))
        return GetPaintPartsItemID(GetItemUIDForItemID(*itemId));
    return *itemId;
}

UserItem OwnedItems::GetDefaultVehicleItem(VEHICLE_PARTS slot) const
{
    return FindOrNull(DefaultVehicleItem, slot);
}

bool OwnedItems::IsDefaultVehicleParts(int32_t itemId) const
{
    // Compares with the fixed default from the constructor, without the check of owned items that
    // GetDefaultVehicleParts makes for paints.
    const int32_t* const defaultId = DefaultVehicle.Find(HbItemUtil::GetPartsType(itemId));
    return defaultId && *defaultId == itemId;
}

int32_t OwnedItems::GetDefaultCostume(DqAvatarClass avatarClass) const
{
    const int32_t* const itemId = DefaultCostume.Find(avatarClass);
    return itemId ? *itemId : -1;
}

int32_t OwnedItems::GetPaintPartsItemID(int64_t bodyItemUid) const
{
    const UserItem item = TryGetValueUserInvetory(bodyItemUid);
    // A uid that isn't in the table gives 0, unlike the -1 of the other default lookups.
    if (!item)
        return 0;
    return HbItemUtil::IsPaint(item->itemId) ? item->itemId
                                             : ItemValue(item->itemId, KEY_ITEMDB::i_DefaultPaint);
}
}    // namespace game
