/*
 * Decides whether items are new by comparing their RegDateTick with the tick at which their list
 * was last viewed. Viewing a list stores the current time under its slot or class, and the queries
 * pass those marks to HasNew. Car parts and avatars have separate marks from separate clocks, so a
 * mark of one kind must not be used for the other.
 */
#include "game/legacy/NewItemMarks.h"

#include "game/core/YxRealTime.h"

namespace game
{
namespace
{
template <class Key>
bool HasNew(const UserItems& items, const std::map<Key, int64_t>& lastSeenTicks, Key key)
{
    // A list without a mark counts from 0, so an item with a positive tick is new. With a mark of
    // 500, an item registered at 500 is old and one at 501 is new.
    const int64_t since = lastSeenTicks.contains(key) ? lastSeenTicks.at(key) : 0;
    return std::ranges::any_of(items,
                               [&](const UserItem& item) { return item->RegDateTick > since; });
}
}    // namespace

void NewItemMarks::NewItemAllTickValueChange(VEHICLE_PARTS partsType)
{
    VehiclePartsItemDataTick[partsType] = ToTicks(YxRealTime::NowRealTime());
}

bool NewItemMarks::IsNewItemInventory_UserItem(const UserItem& userItem) const
{
    return HasNew({userItem}, VehiclePartsItemDataTick, HbItemUtil::GetPartsType(userItem->itemId));
}

bool NewItemMarks::IsNewItemInventory_MyRoom(VEHICLE_PARTS partsType) const
{
    return HasNew(m_Owned.GetVehicleItemInventory_MyRoom(partsType), VehiclePartsItemDataTick,
                  partsType);
}

void NewItemMarks::NewAvatarAllValueChange()
{
    // Read once, so that all classes get the same tick.
    const int64_t now = ToTicks(DeviceTime());
    for (const auto& [avatarClass, list] : m_Owned.AvatarLists())
        m_AvatarItemTickList[avatarClass] = now;
}

bool NewItemMarks::IsNewAvatarInventory_UserItem(const UserItem& userItem) const
{
    return std::ranges::any_of(m_Owned.AvatarLists(), [&](const auto& entry)
                               { return HasNew({userItem}, m_AvatarItemTickList, entry.first); });
}

bool NewItemMarks::IsNewAvatarInventory_MyRoom() const
{
    return std::ranges::any_of(m_Owned.AvatarLists(), [&](const auto& entry)
                               { return HasNew(entry.second, m_AvatarItemTickList, entry.first); });
}

bool NewItemMarks::IsNewItemInInventory() const
{
    return IsNewItemInventory_MyRoom(VEHICLE_PARTS::BODY) ||
           IsNewItemInventory_MyRoom(VEHICLE_PARTS::SPOILER) ||
           IsNewItemInventory_MyRoom(VEHICLE_PARTS::WHEEL) || IsNewAvatarInventory_MyRoom();
}
}    // namespace game
