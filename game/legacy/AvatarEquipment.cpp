/*
 * Keeps the avatar being tried on and the confirmed avatar as two parallel pairs, each made of a
 * selected class and a map of records by class. Of the two pairs, equipping writes only the
 * current one; ConfirmChanges copies it over the original pair, and Revert copies the original
 * back. The id getters look up a record by class and fall back to a default when there is none. A
 * pair's class and map must therefore change together, or the lookups use the wrong key.
 */
#include "game/legacy/AvatarEquipment.h"

#include "game/data/YxCSVDataPool.h"

namespace game
{
// Unlike ChangeCurrentAvatar, this also records the item in the equipment set of the current track
// type.
void AvatarEquipment::EquipCurrentAvatar(const UserItem& item)
{
    m_CurrentAvatarType = END;
    m_CurrentAvatarValue.Set(END, item);
    m_Sets.AddEquipAvatarTrackItem(TrackTypeSets::CurrentTrackType, item);
}

// `item` must not be null. The uid overload below passes on only items that are owned.
void AvatarEquipment::ChangeCurrentAvatar(UserItem item)
{
    if (!HbItemUtil::IsAvatar(item->itemId))
        return;
    // Drops the record of the class selected until now, so that the costume under END takes its
    // place instead of joining it.
    if (m_CurrentAvatarType != END)    // the entry for END is replaced below
        m_CurrentAvatarValue.Remove(m_CurrentAvatarType);
    m_CurrentAvatarType = END;
    m_CurrentAvatarValue.Set(END, item);
}

void AvatarEquipment::ChangeCurrentAvatar(int64_t itemUid)
{
    if (const UserItem item = m_Owned.TryGetValueUserInvetory(itemUid))
        ChangeCurrentAvatar(item);
}

void AvatarEquipment::ConfirmChanges()
{
    m_SelectOriginalAvatarType = END;
    m_OriginalAvatarValue = m_CurrentAvatarValue;
}

void AvatarEquipment::Revert()
{
    m_CurrentAvatarType = m_SelectOriginalAvatarType;
    m_CurrentAvatarValue = m_OriginalAvatarValue;
}

void AvatarEquipment::Clear()
{
    m_OriginalAvatarValue.Clear();
    m_CurrentAvatarValue.Clear();
}

bool AvatarEquipment::IsContainOriginalAvatar(int64_t itemUid) const
{
    return FindByUid(m_OriginalAvatarValue, itemUid) != nullptr;
}

bool AvatarEquipment::IsContainCurrentAvatar(int64_t itemUid) const
{
    return FindByUid(m_CurrentAvatarValue, itemUid) != nullptr;
}

int32_t AvatarEquipment::GetOriginalAvatarID() const
{
    return ItemIdOr(ConfirmedAvatar(), OwnedItems::defaultTotoFace);
}

int32_t AvatarEquipment::GetCurrentAvatarID() const
{
    return ItemIdOr(CurrentAvatar(), OwnedItems::defaultTotoFace);
}

int32_t AvatarEquipment::GetOriginalAvatarCostumeID() const
{
    return ItemIdOr(ConfirmedAvatar(), m_Owned.GetDefaultCostume(m_SelectOriginalAvatarType));
}

int32_t AvatarEquipment::GetCostumeIdByAvatarClass(DqAvatarClass avatarClass) const
{
    return ItemIdOr(GetCurrentAvatarValue(avatarClass), m_Owned.GetDefaultCostume(avatarClass));
}

int32_t AvatarEquipment::GetCurrentAvatarItemID() const
{
    return m_CurrentAvatarType == CAVREL ? ItemIdOr(CurrentAvatar(), 0)
                                         : GetDefaultFaceId(m_CurrentAvatarType, 0);
}

int32_t AvatarEquipment::GetDefaultFaceId(DqAvatarClass avatarType, int32_t fallback)
{
    switch (avatarType)
    {
    case RIO:
        return OwnedItems::defaultRioFace;
    case VANILLA:
        return OwnedItems::defaultVanillaFace;
    case TOTO:
        return OwnedItems::defaultTotoFace;
    default:
        return fallback;
    }
}

// Also updates the equipped records, which can be older copies of the owned item's record.
void AvatarEquipment::ChangeCharacterSkillExp(int64_t itemUID,
                                              const LwNetClass::Array<LwPropertyInfo>& propertyList)
{
    const UserItem owned = m_Owned.TryGetValueUserInvetory(itemUID);
    if (!owned)
        return;
    owned->PropertyInfoArray = propertyList;
    // Either lookup can give null, and a record can be the owned one itself; setting the same
    // array twice does no harm.
    for (const UserItem& item : {GetCurrentAvatarValue(END), ConfirmedAvatar()})
        if (item && item->itemUid == itemUID)
            item->PropertyInfoArray = propertyList;
}

// Later stages of a skill have consecutive codes, and each stage unlocks one level after the
// previous one.
std::vector<LwPropertyInfo>
AvatarEquipment::GetEnableOperationAvatarSkillList(int64_t nAvatarUID) const
{
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    const UserItem item = m_Owned.TryGetValueUserInvetory(nAvatarUID);
    // Stays null for an item that isn't owned, so the check below returns before it reads `item`.
    const tagCharacter* const character =
        item ? tables.IfCharacter.data().Find(item->itemId) : nullptr;
    if (!character || !item->PropertyInfoArray)
        return {};

    std::vector<LwPropertyInfo> skills;
    const auto& properties = *item->PropertyInfoArray;
    // Property i belongs to the character's skill i, so the shorter of the two lists sets the
    // limit.
    for (size_t i = 0; i < std::min(properties.size(), character->m_SkillInfo.size()); ++i)
    {
        if (!properties[i] || !tables.IfSkill.IsContainSkillID(properties[i]->PropertyID))
            continue;
        // The distance from the skill's first code is its stage. With first code 500 and open
        // level 10, property 502 is stage 2 and needs level 12.
        const int64_t stage =
            int64_t(properties[i]->PropertyID) - character->m_SkillInfo[i].i_SkillID;
        if (stage >= 0 && stage < HbItemUtil::GetSkilMaxCount() &&
            character->m_SkillInfo[i].i_SkillOpenLevel + stage <= item->upgradeLevel)
            skills.push_back({properties[i]->PropertyID, 0, 1, false});
    }
    return skills;
}
}    // namespace game
