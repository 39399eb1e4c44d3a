// A car and an avatar for each type of track. A set is never emptied, and keeps an item that is
// sold.
#pragma once

#include "game/legacy/OwnedItems.h"

namespace game
{
class TrackTypeSets
{
public:
    static constexpr LwTrackType CurrentTrackType = LwTrackType::DEFAULT;

    explicit TrackTypeSets(const OwnedItems& owned) : m_Owned(owned) {}

    // None, and a uid that isn't owned, are passed over. DEFAULT has no avatar.
    void AddEquipTrackItems(LwTrackType trackType, std::span<const int64_t> itemUIDs);
    void AddEquipTrackItems(LwTrackType trackType, const UserItem& item);
    void AddEquipVehicleTrackItem(LwTrackType trackType, const UserItem& item);
    void AddEquipAvatarTrackItem(LwTrackType trackType, const UserItem& item);
    void UpdateEquippedTrackItem(const UserItem& item);    // wherever a car part has its uid

    // The set itself: who equips it shares it.
    std::shared_ptr<PartsMap> TryGetEquippedVehicleTrackItemList(LwTrackType trackType) const;
    UserItem TryGetEquippedVehicleTrackItem(LwTrackType trackType, VEHICLE_PARTS partsType) const;
    UserItem TryGetEquippedAvatarTrackItem(LwTrackType trackType) const;
    // The parts without the paint, then the avatar. None unless the type has both.
    std::optional<UserItems> TryGetEquippedTrackItemList(LwTrackType trackType) const;
    // The first whose list has it; else DEFAULT.
    LwTrackType GetItemTrackType(int64_t itemUID) const;

    UserItems GetEquippedAvatarTrackItemList() const;
    UserItems GetEquippedVehicleTrackItemListByParts(VEHICLE_PARTS partsType) const;    // each once
    int GetEquippedTrackTypeCount(const UserItem& item) const;      // of this very record
    bool IsTrackTypeVehicleItemSet(LwTrackType trackType) const;    // with more than the defaults

private:
    const OwnedItems& m_Owned;
    engine::OrderedMap<LwTrackType, std::shared_ptr<PartsMap>> m_EquippedVehicleTrackItems;
    engine::OrderedMap<LwTrackType, UserItem> m_EquippedAvatarTrackItems;
};
}    // namespace game
