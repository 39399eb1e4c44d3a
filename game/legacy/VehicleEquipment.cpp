/*
 * Tries parts on the player's car and bike, and confirms or undoes the changes to the car.
 * EquipCurrentVehicle sends bike parts to a map of their own and car parts to the DEFAULT set of
 * TrackTypeSets, which then serves as the current map, so edits also change that set.
 * ConfirmChanges copies the current map to the confirmed one and Revert copies it back, but both
 * copies point to the same item records. The isEquip flag is stored in those shared records, so
 * EquipVehicle checks the other sets before clearing it.
 */
#include "game/legacy/VehicleEquipment.h"

#include "game/core/logs/YxLog.h"
#include "game/data/YxCSVDataPool.h"

namespace game
{
// --- equipping ---

void VehicleEquipment::EquipCurrentVehicle(const UserItem& item)
{
    const VEHICLE_PARTS slot = HbItemUtil::GetPartsType(item->itemId);
    if (HbItemUtil::IsBike(item->itemId))
        EquipBike(slot, item);
    else
        EquipVehicle(slot, item);
}

void VehicleEquipment::EquipVehicle(VEHICLE_PARTS slot, UserItem item)
{
    const auto set = m_Sets.TryGetEquippedVehicleTrackItemList(TrackTypeSets::CurrentTrackType);
    if (!set)
        return;
    // From here on the current parts are the set's own map, not a copy. The confirmed map stays as
    // it is.
    m_CurrentVehicleValue = set;
    // The old part is still in this set, so a count of 1 means that no other set uses it. With a
    // count of 2 it stays marked as equipped.
    if (const UserItem old = FindOrNull(*set, slot);
        old && m_Sets.GetEquippedTrackTypeCount(old) <= 1)
        old->isEquip = false;
    // Must follow the clearing above: if the same record is equipped again, the flag has to end up
    // true.
    item->isEquip = true;
    PlacePart(*set, slot, item);
}

void VehicleEquipment::EquipBike(VEHICLE_PARTS slot, UserItem item)
{
    if (const UserItem old = FindOrNull(m_CurrentBikeValue, slot))
        old->isEquip = false;
    PlacePart(m_CurrentBikeValue, slot, item);
}

void VehicleEquipment::ChangeCurrentVehicle(UserItem item)
{
    if (HbItemUtil::IsAvatar(item->itemId))
        return;
    // Has to come first, because it may refill body, spoiler and wheel. Equipping the item last
    // lets it win its slot over a default part or another record with the same id.
    CheckAllInOneByUserItem(item);
    EquipCurrentVehicle(item);
}

void VehicleEquipment::CheckAllInOneByUserItem(const UserItem& item)
{
    if (HbItemUtil::IsAllInOneParts(item->itemId))
        EquipAllInOne(item);
    else
        UnEquipAllInOne();
}

void VehicleEquipment::EquipAllInOne(const UserItem& item)
{
    // Parts of the set that the player doesn't own are skipped, and their slots keep what they
    // had.
    if (const tagSetItemInfo* const set = HbItemUtil::GetAllInOneInfo(item->itemId))
        for (const int32_t itemId : {set->BodyID, set->SpoilerID, set->WheelID})
            if (const UserItem part = m_Owned.TryGetValueByItemId(itemId))
                EquipCurrentVehicle(part);
}

void VehicleEquipment::UnEquipAllInOne()
{
    // Does nothing unless the current body belongs to an all-in-one car, so ordinary parts can be
    // mixed freely.
    const UserItem body = GetCurrentVehicelValue(BODY);
    if (!body || !HbItemUtil::IsAllInOneParts(body->itemId))
        return;
    // A default part is equipped only if the player owns it. Otherwise the slot stays empty until
    // ConfirmChanges or Revert fills it.
    for (const VEHICLE_PARTS slot : {BODY, SPOILER, WHEEL})
        if (const UserItem part = m_Owned.TryGetValueByItemId(m_Owned.GetDefaultVehicleParts(slot)))
            EquipCurrentVehicle(part);
        else
            m_CurrentVehicleValue->Remove(slot);
}

void VehicleEquipment::RemoveCurrentVehicleParts(VEHICLE_PARTS slot)
{
    m_CurrentVehicleValue->Remove(slot);
    if (slot == BODY)
        m_CurrentVehicleValue->Remove(PAINT);
}

void VehicleEquipment::SetOriginalVehicleValue(VEHICLE_PARTS slot, const UserItem& item)
{
    assert(item && "to empty a slot, remove its part");
    m_OriginalVehicleValue->Set(slot, item);
}

void VehicleEquipment::ReplaceRemovedPart(VEHICLE_PARTS slot, int64_t itemUid)
{
    const UserItem current = GetCurrentVehicelValue(slot);
    if (!current || current->itemUid != itemUid)
        return;
    // If uid 7 is removed while uid 5 is confirmed, 5 returns. If 7 itself was confirmed, the
    // default part is used.
    const UserItem confirmed = GetOriginalVehiclePartsValue(slot);
    if (const UserItem other = confirmed && confirmed->itemUid != itemUid
                                   ? confirmed
                                   : m_Owned.GetDefaultVehicleItem(slot))
        EquipCurrentVehicle(other);
    else
        YxLog::Err("Can't change vehicle item when delete vehicle item");
}

// --- current and confirmed parts ---

void VehicleEquipment::ConfirmChanges()
{
    // The order matters: filling the slots supplies the body and paint that UpdatePaintId needs,
    // and the copy comes last so that the confirmed map gets both results. Afterwards the two maps
    // are separate, and trying on parts leaves the confirmed ones alone.
    CheckingEmptyParts(*m_CurrentVehicleValue);
    UpdatePaintId();
    m_OriginalVehicleValue = std::make_shared<PartsMap>(*m_CurrentVehicleValue);
}

// Sets the paint's item id to match the body. A paint record that was created along with the body
// is modified in place. Any other is replaced by a new record, because the inventory or the
// defaults may still refer to it.
void VehicleEquipment::UpdatePaintId()
{
    const UserItem body = GetCurrentVehicelValue(BODY);
    const UserItem paint = GetCurrentVehicelValue(PAINT);
    if (!body || !paint)
        return;
    const int32_t paintId = m_Owned.GetPaintPartsItemID(body->itemUid);
    // The uid 0 marks a paint made by CreatePaintItem, unless the inventory itself has this record
    // under 0.
    if (paint->itemUid == 0 && m_Owned.TryGetValueUserInvetory(0) != paint)
    {
        paint->itemId = paintId;
        return;
    }
    m_CurrentVehicleValue->Set(PAINT, CreatePaintItem(paintId));
    // Counted after the replacement, so the current map no longer adds to the count if it is one
    // of the sets.
    if (m_Sets.GetEquippedTrackTypeCount(paint) == 0)
        paint->isEquip = false;
}

void VehicleEquipment::Revert()
{
    // Fills the confirmed map first, so that the current one receives the defaults too.
    CheckingEmptyParts(*m_OriginalVehicleValue);
    // Assigns a copy, because both pointers may refer to the same map.
    *m_CurrentVehicleValue = PartsMap(*m_OriginalVehicleValue);
}

void VehicleEquipment::CheckingEmptyParts(PartsMap& parts) const
{
    for (const VEHICLE_PARTS slot : {BODY, SPOILER, WHEEL, PAINT})
    {
        if (parts.Has(slot))
            continue;
        // Sets the slot directly, because PlacePart would replace an existing paint when it adds a
        // body. Without a default item the slot stays empty and is only logged.
        if (const UserItem defaultItem = m_Owned.GetDefaultVehicleItem(slot))
            parts.Set(slot, defaultItem)->isEquip = true;
        else
            YxLog::Nor("Vehicle item is empty");
    }
}

void VehicleEquipment::UseSet(const std::shared_ptr<PartsMap>& set)
{
    // Both pointers share one map, so direct edits change the current and the confirmed parts
    // alike until ConfirmChanges makes a copy. The set must not be null, since other methods
    // dereference it unchecked.
    m_OriginalVehicleValue = m_CurrentVehicleValue = set;
}

// The bike's parts are kept.
void VehicleEquipment::Clear()
{
    m_OriginalVehicleValue = std::make_shared<PartsMap>();
    m_CurrentVehicleValue = std::make_shared<PartsMap>();
}

// --- queries ---

int32_t VehicleEquipment::ItemIdOrDefault(const PartsMap& parts, VEHICLE_PARTS slot) const
{
    return ItemIdOr(FindOrNull(parts, slot), m_Owned.GetDefaultVehicleParts(slot));
}

bool VehicleEquipment::IsContainOriginalVehicleParts(int64_t itemUid) const
{
    return FindByUid(*m_OriginalVehicleValue, itemUid) != nullptr;
}

bool VehicleEquipment::IsContainCurrentVehicleParts(int64_t itemUid) const
{
    return FindByUid(*m_CurrentVehicleValue, itemUid) != nullptr;
}

std::vector<int32_t> VehicleEquipment::GetOriginalVehiclePartsAffectIDs() const
{
    std::vector<int32_t> skills;
    // Skips skills that are still locked or that the skill table doesn't know. Two parts with the
    // same skill add its id twice.
    for (const auto& [slot, item] : *m_OriginalVehicleValue)
        if (item->isOpenSkill && item->SkillInfo &&
            YxCSVDataPool::Init().IfSkill.IsContainSkillID(item->SkillInfo->SkillID))
            skills.push_back(item->SkillInfo->SkillID);
    return skills;
}

std::array<int32_t, 5> VehicleEquipment::GetCurrnetVehiclePartsArray() const
{
    const auto idIn = [&](VEHICLE_PARTS slot) { return ItemIdOr(GetCurrentVehicelValue(slot), 0); };
    return {idIn(BODY), idIn(SPOILER), idIn(WHEEL), idIn(PAINT), idIn(CAVREL)};
}

std::vector<int64_t> VehicleEquipment::GetVehicleUidArrayByInDict(const PartsMap& parts)
{
    std::vector<int64_t> uids;
    // A position doesn't identify the slot: without a spoiler, the wheel's uid comes second.
    for (const VEHICLE_PARTS slot : {BODY, SPOILER, WHEEL})
        if (const UserItem item = FindOrNull(parts, slot))
            uids.push_back(item->itemUid);
    return uids;
}

bool VehicleEquipment::IsChangeVehicleParts(VEHICLE_PARTS ePartsType, int64_t itemUID) const
{
    const UserItem confirmed = GetOriginalVehiclePartsValue(ePartsType);
    return confirmed && confirmed->itemUid != itemUID;
}

bool VehicleEquipment::IsChangeVehicleParts(int32_t nItemID, int64_t itemUID) const
{
    return IsChangeVehicleParts(HbItemUtil::GetPartsType(nItemID), itemUID);
}

bool VehicleEquipment::IsChangeVehicleParts(const UserItem& item) const
{
    return IsChangeVehicleParts(item->itemId, item->itemUid);
}

bool VehicleEquipment::IsChangeEquipVehicle() const
{
    return std::ranges::any_of(*m_CurrentVehicleValue, [&](const PartsMap::Entry& entry)
                               { return IsChangeVehicleParts(entry.second); });
}
}    // namespace game
