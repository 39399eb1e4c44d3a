/*
 * Keeps a map of car parts and an avatar for each track type and answers which items are in which
 * set. Adding sorts an item into one of the two maps by its id, and a car's map is created with
 * its first part. Lookups hand out the stored maps and records themselves, so a change made
 * through them is seen by all queries here. The type DEFAULT never gets an avatar, so the lists
 * that need both a car and an avatar don't exist for it.
 */
#include "game/legacy/TrackTypeSets.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace game
{
void TrackTypeSets::AddEquipTrackItems(LwTrackType trackType, std::span<const int64_t> itemUIDs)
{
    // The order of the uids matters: placing a body overwrites the paint, so a paint survives only
    // if it comes after its body.
    for (const int64_t uid : itemUIDs)
        AddEquipTrackItems(trackType, m_Owned.TryGetValueUserInvetory(uid));
}

void TrackTypeSets::AddEquipTrackItems(LwTrackType trackType, const UserItem& item)
{
    // A null item takes the second branch, which ignores it.
    if (item && HbItemUtil::IsAvatar(item->itemId))
        AddEquipAvatarTrackItem(trackType, item);
    else
        AddEquipVehicleTrackItem(trackType, item);
}

void TrackTypeSets::AddEquipVehicleTrackItem(LwTrackType trackType, const UserItem& item)
{
    // Must come before the map access below, which would otherwise leave an empty set for this
    // type, and lookups would report it as present.
    if (!item)
        return;
    std::shared_ptr<PartsMap>& parts = m_EquippedVehicleTrackItems[trackType];
    if (!parts)
        parts = std::make_shared<PartsMap>();
    const VEHICLE_PARTS slot = HbItemUtil::GetPartsType(item->itemId);
    PlacePart(*parts, slot, item);
    engine::Log(engine::Format("ItemID: {0} / PartsType: {1} / TrackType: {2} / IsEquip: {3}",
                               item->itemId, engine::EnumName(slot), engine::EnumName(trackType),
                               item->isEquip ? "True" : "False"));
}

void TrackTypeSets::AddEquipAvatarTrackItem(LwTrackType trackType, const UserItem& item)
{
    if (item && trackType != LwTrackType::DEFAULT)
        m_EquippedAvatarTrackItems.Set(trackType, item);
}

// Swaps the pointer in each slot that holds the uid, because GetEquippedTrackTypeCount compares
// records, not uids. The item must not be null.
void TrackTypeSets::UpdateEquippedTrackItem(const UserItem& item)
{
    if (HbItemUtil::IsAvatar(item->itemId))
        return;
    for (const auto& [trackType, parts] : m_EquippedVehicleTrackItems)
        for (auto& [slot, part] : *parts)
            if (part->itemUid == item->itemUid)
                part = item;
}

std::shared_ptr<PartsMap>
TrackTypeSets::TryGetEquippedVehicleTrackItemList(LwTrackType trackType) const
{
    return FindOrNull(m_EquippedVehicleTrackItems, trackType);
}

UserItem TrackTypeSets::TryGetEquippedVehicleTrackItem(LwTrackType trackType,
                                                       VEHICLE_PARTS partsType) const
{
    const auto parts = TryGetEquippedVehicleTrackItemList(trackType);
    return parts ? FindOrNull(*parts, partsType) : nullptr;
}

UserItem TrackTypeSets::TryGetEquippedAvatarTrackItem(LwTrackType trackType) const
{
    return FindOrNull(m_EquippedAvatarTrackItems, trackType);
}

std::optional<UserItems> TrackTypeSets::TryGetEquippedTrackItemList(LwTrackType trackType) const
{
    const auto parts = TryGetEquippedVehicleTrackItemList(trackType);
    const UserItem avatar = TryGetEquippedAvatarTrackItem(trackType);
    if (!parts || !avatar)
        return std::nullopt;
    UserItems items;
    // The paint may be a record from CreatePaintItem, which has the body's id and isn't owned.
    for (const auto& [slot, part] : *parts)
        if (slot != VEHICLE_PARTS::PAINT)
            items.push_back(part);
    items.push_back(avatar);
    return items;
}

LwTrackType TrackTypeSets::GetItemTrackType(int64_t itemUID) const
{
    using enum LwTrackType;
    // An item in both the CORNER_TYPE and POWER_TYPE sets yields CORNER_TYPE. A type without an
    // avatar is skipped, even if its car has the item.
    for (const LwTrackType trackType : {STRAIGHT_TYPE, CORNER_TYPE, POWER_TYPE, SPECIAL_TYPE})
        if (const auto items = TryGetEquippedTrackItemList(trackType);
            items && FindByUid(*items, itemUID))
            return trackType;
    return DEFAULT;
}

UserItems TrackTypeSets::GetEquippedAvatarTrackItemList() const
{
    UserItems avatars;
    for (const auto& [trackType, avatar] : m_EquippedAvatarTrackItems)
        avatars.push_back(avatar);
    return avatars;
}

UserItems TrackTypeSets::GetEquippedVehicleTrackItemListByParts(VEHICLE_PARTS partsType) const
{
    UserItems items;
    // Compares pointers, so two records with the same uid would both be listed.
    for (const auto& [trackType, parts] : m_EquippedVehicleTrackItems)
        if (const UserItem part = FindOrNull(*parts, partsType);
            part && std::ranges::count(items, part) == 0)
            items.push_back(part);
    return items;
}

int TrackTypeSets::GetEquippedTrackTypeCount(const UserItem& item) const
{
    // An avatar used for three types counts three times. A car part counts once per set, even if
    // it fills several slots there.
    int count = int(std::ranges::count(GetEquippedAvatarTrackItemList(), item));
    for (const auto& [trackType, parts] : m_EquippedVehicleTrackItems)
        count += std::ranges::count(*parts, item, &PartsMap::Entry::second) > 0;
    return count;
}

bool TrackTypeSets::IsTrackTypeVehicleItemSet(LwTrackType trackType) const
{
    const auto parts = TryGetEquippedVehicleTrackItemList(trackType);
    const auto isChosen = [&](const PartsMap::Entry& entry)
    {
        return entry.first != VEHICLE_PARTS::PAINT &&
               !m_Owned.IsDefaultVehicleParts(entry.second->itemId);
    };
    return parts && std::ranges::any_of(*parts, isChosen);
}
}    // namespace game
