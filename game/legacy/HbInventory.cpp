/*
 * Routes equipment operations to the avatar or the vehicle member, and combines their answers
 * where both count. When a single item is equipped or checked, its id decides which side is
 * responsible, and whatever isn't an avatar goes to the vehicle. Changes are confirmed or undone
 * through the two Update functions, whose type can limit them to one side.
 */
#include "game/legacy/HbInventory.h"

#include "game/data/YxGlobals.h"

namespace game
{
// Created on the first call and kept until the program ends.
HbInventory& HbInventory::Instance()
{
    static HbInventory instance;
    return instance;
}

HbInventory& YxGlobals::s_ScriptInventoryM()
{
    return HbInventory::Instance();
}

void HbInventory::EquipCurrentItem(int64_t itemUid)
{
    const UserItem item = m_Owned.TryGetValueUserInvetory(itemUid);
    if (!item)
        return;
    if (HbItemUtil::IsAvatar(item->itemId))
        m_Avatar.EquipCurrentAvatar(item);
    else
        m_Vehicle.EquipCurrentVehicle(item);
}

void HbInventory::EquipCurrentItems(std::span<const int64_t> itemUidArray)
{
    for (const int64_t uid : itemUidArray)
        EquipCurrentItem(uid);
}

void HbInventory::EquipCurrentTrackTypeItems()
{
    const LwTrackType trackType = TrackTypeSets::CurrentTrackType == LwTrackType::DEFAULT
                                      ? LwTrackType::STRAIGHT_TYPE
                                      : TrackTypeSets::CurrentTrackType;
    // A missing set or avatar leaves what is currently equipped in place.
    if (const auto parts = m_Sets.TryGetEquippedVehicleTrackItemList(trackType))
        m_Vehicle.UseSet(parts);
    if (const UserItem avatar = m_Sets.TryGetEquippedAvatarTrackItem(trackType))
        m_Avatar.EquipCurrentAvatar(avatar);
}

void HbInventory::UpdateOriginalItemValueByCurrentItemValue(UpdateType type)
{
    // Each test excludes only the other side, so ALL passes both.
    if (type != UpdateType::VEHICLE)
        m_Avatar.ConfirmChanges();
    if (type != UpdateType::AVATAR)
        m_Vehicle.ConfirmChanges();
}

void HbInventory::UpdateCurrentItemValueByOriginalItemValue(UpdateType type)
{
    if (type != UpdateType::VEHICLE)
        m_Avatar.Revert();
    if (type != UpdateType::AVATAR)
        m_Vehicle.Revert();
}

void HbInventory::UnEquipAllItem()
{
    m_Vehicle.Clear();
    m_Avatar.Clear();
    m_Owned.TempUnequipAllItems();
}

void HbInventory::UserInventory_Clear()
{
    // The equipment must be emptied before RES_UserInventory, which ends by making the current
    // items the original ones and would otherwise confirm the old ones again. Clear keeps the
    // selected classes, so they are reset separately.
    m_Vehicle.Clear();
    m_Avatar.Clear();
    m_Avatar.SetAvatarType(DqAvatarClass::TOTO);
    RES_UserInventory({});
}

bool HbInventory::IsEquipCurrentItem(const UserItem& targetItem) const
{
    // `targetItem` must not be null.
    return HbItemUtil::IsAvatar(targetItem->itemId)
               ? m_Avatar.IsContainCurrentAvatar(targetItem->itemUid)
               : m_Vehicle.IsContainCurrentVehicleParts(targetItem->itemUid);
}

std::vector<int64_t> HbInventory::GetCurrentEquipItemList() const
{
    std::vector<int64_t> uids;
    // Equipped avatars are stored under END, so one kept under another class isn't listed.
    if (const UserItem avatar = m_Avatar.GetCurrentAvatarValue(DqAvatarClass::END))
        uids.push_back(avatar->itemUid);
    for (const auto& [slot, part] : m_Vehicle.getCurrentVehicleValue())
        if (slot != VEHICLE_PARTS::PAINT)
            uids.push_back(part->itemUid);
    return uids;
}

bool HbInventory::IsChangeEquip() const
{
    return m_Avatar.IsChangeEquipAvatar() || m_Avatar.IsChangeEquipCostume() ||
           m_Vehicle.IsChangeEquipVehicle();
}

bool HbInventory::REQ_ChangeEquipItems() const
{
    return m_Avatar.IsChangeEquipAvatar() || m_Avatar.IsChangeEquipCostume() ||
           DiffersFrom(m_Vehicle.getCurrentVehicleValue(), m_Vehicle.getOriginalVehicleValue());
}
}    // namespace game
