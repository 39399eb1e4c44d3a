// A set of one car and one avatar for each type of track. Sets can contain items that have been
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

    // Ignores null items, uids that aren't owned, and avatars for the type DEFAULT.
    void AddEquipTrackItems(LwTrackType trackType, std::span<const int64_t> itemUIDs);
    void AddEquipTrackItems(LwTrackType trackType, const UserItem& item);
    void AddEquipVehicleTrackItem(LwTrackType trackType, const UserItem& item);
    void AddEquipAvatarTrackItem(LwTrackType trackType, const UserItem& item);
    // Replaces the car part with the same uid in all sets.
    void UpdateEquippedTrackItem(const UserItem& item);

    // Returns the set itself, not a copy, so changes affect everything that uses it.
    std::shared_ptr<PartsMap> TryGetEquippedVehicleTrackItemList(LwTrackType trackType) const;
    UserItem TryGetEquippedVehicleTrackItem(LwTrackType trackType, VEHICLE_PARTS partsType) const;
    UserItem TryGetEquippedAvatarTrackItem(LwTrackType trackType) const;
    // The parts without the paint, then the avatar. Nullopt unless the type has both.
    std::optional<UserItems> TryGetEquippedTrackItemList(LwTrackType trackType) const;
    // The first type whose list contains the item; otherwise DEFAULT.
    LwTrackType GetItemTrackType(int64_t itemUID) const;

    UserItems GetEquippedAvatarTrackItemList() const;
    // The parts in this slot, without duplicates.
    UserItems GetEquippedVehicleTrackItemListByParts(VEHICLE_PARTS partsType) const;
    // The number of sets that contain this very record. Other records with the same uid don't
    // count.
    int GetEquippedTrackTypeCount(const UserItem& item) const;
    // True if a part of the set isn't the default one. Ignores the paint.
    bool IsTrackTypeVehicleItemSet(LwTrackType trackType) const;

private:
    const OwnedItems& m_Owned;
    engine::OrderedMap<LwTrackType, std::shared_ptr<PartsMap>> m_EquippedVehicleTrackItems;
    engine::OrderedMap<LwTrackType, UserItem> m_EquippedAvatarTrackItems;
};
}    // namespace game
