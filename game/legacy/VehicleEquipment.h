// The parts of the player's car, stored twice: those being tried on ("current") and the confirmed
// ones ("original"). TrackTypeSets may use the same maps, so Clear replaces them instead of
// emptying them.
#pragma once

#include "game/legacy/TrackTypeSets.h"

namespace game
{
class VehicleEquipment
{
public:
    using enum VEHICLE_PARTS;

    VehicleEquipment(const OwnedItems& owned, const TrackTypeSets& sets)
        : m_Owned(owned), m_Sets(sets)
    {
    }

    // --- equipping. Car parts are ignored if the current track type has no set ---
    void EquipCurrentVehicle(const UserItem& item);
    void EquipVehicle(VEHICLE_PARTS slot, UserItem item);
    void EquipBike(VEHICLE_PARTS slot, UserItem item);
    void ChangeCurrentVehicle(UserItem item);    // all-in-one cars are changed as a whole
    void CheckAllInOneByUserItem(const UserItem& item);
    void EquipAllInOne(const UserItem& item);
    void UnEquipAllInOne();
    void RemoveCurrentVehicleParts(VEHICLE_PARTS slot);    // removing a body also removes its paint
    void SetOriginalVehicleValue(VEHICLE_PARTS slot, const UserItem& item);
    // If the removed item is a current part, equips the confirmed or the default part.
    void ReplaceRemovedPart(VEHICLE_PARTS slot, int64_t itemUid);

    // --- current and confirmed parts. ConfirmChanges and Revert fill empty slots with defaults ---
    void ConfirmChanges();
    void Revert();
    void UseSet(const std::shared_ptr<PartsMap>& set);
    void Clear();

    // --- the confirmed parts. For an empty slot: null, the default part's id, or the uid 0 ---
    const PartsMap& getOriginalVehicleValue() const { return *m_OriginalVehicleValue; }
    UserItem GetOriginalVehiclePartsValue(VEHICLE_PARTS slot) const
    {
        return FindOrNull(*m_OriginalVehicleValue, slot);
    }
    bool IsContainOriginalVehicleParts(VEHICLE_PARTS slot) const
    {
        return m_OriginalVehicleValue->Has(slot);
    }
    bool IsContainOriginalVehicleParts(int64_t itemUid) const;
    int32_t getOriginalBodyItemID() const { return ItemIdOrDefault(*m_OriginalVehicleValue, BODY); }
    int32_t getOriginalSpoilerItemID() const
    {
        return ItemIdOrDefault(*m_OriginalVehicleValue, SPOILER);
    }
    int32_t getOriginalWheelItemID() const
    {
        return ItemIdOrDefault(*m_OriginalVehicleValue, WHEEL);
    }
    int32_t GetEquipPiantItemId() const { return ItemIdOrDefault(*m_OriginalVehicleValue, PAINT); }
    int64_t getOriginalVehiclePartsItemUID(VEHICLE_PARTS slot) const
    {
        return UidOf(GetOriginalVehiclePartsValue(slot));
    }
    int64_t getOriginalBodyItemUID() const { return getOriginalVehiclePartsItemUID(BODY); }
    int64_t getOriginalSpoilerItemUID() const { return getOriginalVehiclePartsItemUID(SPOILER); }
    int64_t getOriginalWheelItemUID() const { return getOriginalVehiclePartsItemUID(WHEEL); }
    std::vector<int64_t> GetOriginalVehicleUidArray() const
    {
        return GetVehicleUidArrayByInDict(*m_OriginalVehicleValue);
    }
    // The unlocked hidden skills of the parts that the player has confirmed.
    std::vector<int32_t> GetOriginalVehiclePartsAffectIDs() const;

    // --- the current parts. For an empty slot: null, the default part's id, or the uid 0 ---
    const PartsMap& getCurrentVehicleValue() const { return *m_CurrentVehicleValue; }
    const PartsMap& getVehicleValue() const { return getCurrentVehicleValue(); }
    const PartsMap& getBikeValue() const { return m_CurrentBikeValue; }
    UserItem GetCurrentVehicelValue(VEHICLE_PARTS slot) const
    {
        return FindOrNull(*m_CurrentVehicleValue, slot);
    }
    bool IsContainCurrentVehicleParts(VEHICLE_PARTS slot) const
    {
        return m_CurrentVehicleValue->Has(slot);
    }
    bool IsContainCurrentVehicleParts(int64_t itemUid) const;
    int32_t getCurrentBodyItemID() const { return ItemIdOrDefault(*m_CurrentVehicleValue, BODY); }
    int32_t getCurrentSpoilerItemID() const
    {
        return ItemIdOrDefault(*m_CurrentVehicleValue, SPOILER);
    }
    int32_t getCurrentWheelItemID() const { return ItemIdOrDefault(*m_CurrentVehicleValue, WHEEL); }
    int64_t getCurrentVehicleItemUID(VEHICLE_PARTS slot) const
    {
        return UidOf(GetCurrentVehicelValue(slot));
    }
    int64_t getCurrentBodyItemUID() const { return getCurrentVehicleItemUID(BODY); }
    int64_t getCurrentSpoilerItemUID() const { return getCurrentVehicleItemUID(SPOILER); }
    int64_t getCurrentWheelItemUID() const { return getCurrentVehicleItemUID(WHEEL); }
    std::vector<int64_t> GetCurrentVehicleUidArray() const
    {
        return GetVehicleUidArrayByInDict(*m_CurrentVehicleValue);
    }
    // The ids of body, spoiler, wheel, paint and CAVREL; 0 if empty. Despite its name,
    // GetOriginalVehiclePartsArray also returns the current parts, not the confirmed ones.
    std::array<int32_t, 5> GetCurrnetVehiclePartsArray() const;
    std::array<int32_t, 5> GetOriginalVehiclePartsArray() const
    {
        return GetCurrnetVehiclePartsArray();
    }

    // The uids of the body, spoiler and wheel. Missing parts are left out.
    static std::vector<int64_t> GetVehicleUidArrayByInDict(const PartsMap& parts);

    // --- whether a part differs from the confirmed one; an empty slot counts as unchanged ---
    bool IsChangeVehicleParts(VEHICLE_PARTS ePartsType, int64_t itemUID) const;
    bool IsChangeVehicleParts(int32_t nItemID, int64_t itemUID) const;
    bool IsChangeVehicleParts(const UserItem& item) const;
    bool IsChangeEquipVehicle() const;    // true if any current part has changed

private:
    int32_t ItemIdOrDefault(const PartsMap& parts, VEHICLE_PARTS slot) const;
    void CheckingEmptyParts(PartsMap& parts) const;
    void UpdatePaintId();

    const OwnedItems& m_Owned;
    const TrackTypeSets& m_Sets;
    std::shared_ptr<PartsMap> m_OriginalVehicleValue = std::make_shared<PartsMap>();
    std::shared_ptr<PartsMap> m_CurrentVehicleValue = std::make_shared<PartsMap>();
    PartsMap m_CurrentBikeValue;
};
}    // namespace game
