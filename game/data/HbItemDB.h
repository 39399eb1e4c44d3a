// Data about everything that has an item id, such as kart parts, drivers and tracks. All tables in
// the folder "assetbundleres_csv_itemdb" are merged by id. Their column titles are the keys.
//
//     const int32_t body = HbItemDB::Instance().GetItemDB(driver, KEY_ITEMDB::i_AIBody).Int();
#pragma once

#include "engine/reflect/Enum.h"
#include "game/data/reading/KeyedCells.h"

namespace game
{
// The first letter of a key is its type: i for integers, f for floats, anything else for text.
#define ITEMDB_KEYS                                                                                \
    b_waitingroom, EN, f_Acceleration, f_AIAutoDriftPercent, f_AIEvadeObtaclePercent,              \
        f_AIOptimalCoursePercent, f_AIStartBoosterPercent, f_Consumvalue1, f_Consumvalue2,         \
        f_GainUpgradeItemPercent, f_Handling, f_Height, f_MaxSpeed, f_TrackRange, f_Turbo,         \
        i_AffectFlag, i_AffectID1, i_AffectID2, i_AffectID3, i_AIBody, i_AIBody_Skill_UpLv,        \
        i_AIBody_UpLv, i_AICharacter_Skill_UpLv, i_AICostume, i_AIPaint, i_AISpoiler_Skill_UpLv,   \
        i_AISpolier, i_AISpolier_UpLv, i_AIWheel, i_AIWheel_Skill_UpLv, i_AIWheel_UpLv,            \
        i_AIWPointSet, i_AvartarType, i_BaseTimeItem, i_BaseTimeSpeed, i_CameraFar,                \
        i_CarPartsType, i_Channel, i_CharReqLv, i_Class, i_Decompose, i_DefaultChair,              \
        i_DefaultEngine, i_DefaultGloves, i_DefaultHair, i_DefaultHandle, i_DefaultHat,            \
        i_DefaultMuffler, i_DefaultPaint, i_DefaultPants, i_DefaultShoes, i_DefaultSpoiler,        \
        i_DefaultSuspension, i_DefaultSuspensionBase, i_DefaultTop, i_DefaultWheel, i_ElementType, \
        i_FreeDrift, i_GameMode, i_GaugeGetRate, i_Illustrated, i_index, i_Index,                  \
        i_ItemGetPosition, i_ItemGrade, i_ItemPrice, i_KeyIndex, i_Level, i_MaterialIndex,         \
        i_MaxAffect, i_MinTime, i_NewTrack, i_OverrideBone, i_OverrideChair, i_OverrideEngine,     \
        i_OverrideGloves, i_OverrideHair, i_OverrideHandle, i_OverrideHat, i_OverrideMuffler,      \
        i_OverridePaint, i_OverridePants, i_OverrideShoes, i_OverrideSpoiler,                      \
        i_OverrideSuspension, i_OverrideSuspensionBase, i_OverrideTop, i_OverrideWheel, i_PaintID, \
        i_PartsExp, i_PartsType, i_Percent, i_PointBonus, i_possibleGachaPaint, i_Random,          \
        i_RaraBonus, i_RareFlag, i_ReqLv, i_RequireHair, i_SellType, i_SetID, i_show,              \
        i_SkillCoolTime1, i_SkillCoolTime2, i_SkillCoolTime3, i_SkillOpenLevel1,                   \
        i_SkillOpenLevel2, i_SkillOpenLevel3, i_StatType, i_ThemeType, i_TrackLap, i_TrackLevel,   \
        i_TrackType, i_UniqueType, i_UpgradeFlag, i_Voicetype, ItemDBKey, JP, Key, KR, s_AIAvatar, \
        s_AIName, s_Description, s_Icon, s_IconName, s_ItemType, s_MaterialName, s_Name,           \
        s_PaintColor, s_Scenename, s_ShopItemName, s_SoundName, s_ThemeName, s_Type, END

DESCRIBED_ENUM(KEY_ITEMDB, ITEMDB_KEYS)

class HbItemDB
{
public:
    static HbItemDB& Instance();

    // Reads all tables before it returns. Does nothing if they are loaded already.
    void Load();

    void Clear() { *this = HbItemDB(); }    // empty until the next Load

    bool Contains(int32_t id) const { return m_ItemDB.Contains(id); }
    bool Contains(int32_t id, KEY_ITEMDB key) const;

    // Missing values read as -1 if the key begins with i, 0.0 for f, "noText" for s, and an empty
    // value for any other letter.
    const CellValue& GetItemDB(int32_t id, KEY_ITEMDB key) const;

    // Returns the ids that begin with these numbers, in the order in which they were read. The id
    // 10203000 has the kind 1, the group 2 and the subgroup 3. Kart parts (2) have no subgroups;
    // active items (5) and products (7) have no groups either.
    std::vector<int32_t> GetItemList(int kind, int group, int subgroup) const;

    // 0 for a recipe, 1 for an ingredient, -1 for any other or unknown item.
    int GetProductType(int32_t id) const;

private:
    KeyedCells m_ItemDB{NamesOfEnum(KEY_ITEMDB()), KeyedCells::KeepFirst};
    bool m_bInit = false;
};
}    // namespace game
