// The player's avatar, stored twice: the version being tried on ("current") and the confirmed one
// ("original"). Each has a record per class, and a selected class.
#pragma once

#include "game/legacy/TrackTypeSets.h"

namespace game
{
class AvatarEquipment
{
public:
    using enum DqAvatarClass;

    AvatarEquipment(const OwnedItems& owned, TrackTypeSets& sets) : m_Owned(owned), m_Sets(sets) {}

    // --- equipping. Equipped items are stored under the class END ---
    void EquipCurrentAvatar(const UserItem& item);
    // Replaces the current costume. Ignores items that aren't costumes.
    void ChangeCurrentAvatar(UserItem item);
    void ChangeCurrentAvatar(int64_t itemUid);

    void SetAvatarType(DqAvatarClass type)
    {
        m_SelectOriginalAvatarType = m_CurrentAvatarType = type;
    }
    void setCurrentAvatarType(DqAvatarClass type) { m_CurrentAvatarType = type; }
    void setSelectOriginalAvatarType(DqAvatarClass type) { m_SelectOriginalAvatarType = type; }
    void SetOriginalAvatarValue(DqAvatarClass type, const UserItem& item)
    {
        m_OriginalAvatarValue.Set(type, item);
    }
    void SetCurrentAvatarValue(DqAvatarClass type, const UserItem& item)
    {
        m_CurrentAvatarValue.Set(type, item);
    }
    void RemoveOriginalAvatar(DqAvatarClass type) { m_OriginalAvatarValue.Remove(type); }
    void RemoveCurrentAvatar(DqAvatarClass type) { m_CurrentAvatarValue.Remove(type); }

    void ConfirmChanges();
    void Revert();
    void Clear();    // removes the records, but keeps the selected classes

    // --- the confirmed avatar ---
    DqAvatarClass getSelectOriginalAvatarType() const { return m_SelectOriginalAvatarType; }
    const AvatarMap& getOriginalAvatarValue() const { return m_OriginalAvatarValue; }
    UserItem GetOriginalAvatarValue(DqAvatarClass type) const
    {
        return FindOrNull(m_OriginalAvatarValue, type);
    }
    bool IsContainOriginalAvatarType(DqAvatarClass type) const
    {
        return m_OriginalAvatarValue.Has(type);
    }
    bool IsContainOriginalAvatar(int64_t itemUid) const;
    int32_t GetOriginalAvatarID() const;           // defaults to the face of the avatar class TOTO
    int32_t GetOriginalAvatarCostumeID() const;    // defaults to the class's default costume
    int64_t GetOriginalAvatarUID() const { return UidOf(ConfirmedAvatar()); }

    // --- the current avatar, with the same defaults ---
    const AvatarMap& getCurrentAvatarValue() const { return m_CurrentAvatarValue; }
    UserItem GetCurrentAvatarValue(DqAvatarClass type) const
    {
        return FindOrNull(m_CurrentAvatarValue, type);
    }
    bool IsContainCurrentAvatarType(DqAvatarClass type) const
    {
        return m_CurrentAvatarValue.Has(type);
    }
    bool IsContainCurrentAvatar(int64_t itemUid) const;
    int32_t GetCurrentAvatarID() const;
    int32_t GetCostumeIdByAvatarClass(DqAvatarClass avatarClass) const;
    int64_t GetCurrentAvatarUID() const { return UidOf(CurrentAvatar()); }
    // The id of the current class's default face. For CAVREL, the current item's id; for END, 0.
    int32_t GetCurrentAvatarItemID() const;
    // Returns `fallback` for CAVREL and END.
    static int32_t GetDefaultFaceId(DqAvatarClass avatarType, int32_t fallback);

    bool IsChangeEquipAvatar() const { return m_SelectOriginalAvatarType != END; }
    bool IsChangeEquipCostume() const
    {
        return DiffersFrom(m_CurrentAvatarValue, m_OriginalAvatarValue);
    }

    // --- skills ---
    void ChangeCharacterSkillExp(int64_t itemUID,
                                 const LwNetClass::Array<LwPropertyInfo>& propertyList);
    // The properties of an owned avatar that its level has unlocked.
    std::vector<LwPropertyInfo> GetEnableOperationAvatarSkillList(int64_t nAvatarUID) const;

private:
    UserItem ConfirmedAvatar() const { return GetOriginalAvatarValue(m_SelectOriginalAvatarType); }
    UserItem CurrentAvatar() const { return GetCurrentAvatarValue(m_CurrentAvatarType); }

    const OwnedItems& m_Owned;
    TrackTypeSets& m_Sets;
    DqAvatarClass m_SelectOriginalAvatarType = TOTO;
    DqAvatarClass m_CurrentAvatarType = TOTO;
    AvatarMap m_OriginalAvatarValue;
    AvatarMap m_CurrentAvatarValue;
};
}    // namespace game
