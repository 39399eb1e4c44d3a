// Race tuning in small tables with numbered rows: the texts in the folder
// "assetbundleres_csv_ingamedb". They are loaded on first use.
//
//     const YxInGameDB& tuning = YxInGameDB::Instance();
//     tuning.GetInGameDB(INGAME_DBTABLE::c_IngameOptions, 5, KEY_INGAMEDB::i_UseOption).Int();
#pragma once

#include "engine/reflect/Enum.h"
#include "game/data/reading/KeyedCells.h"

#include <map>

namespace game
{
#define INGAMEDB_TABLES                                                                            \
    c_ActiveSkillIconName, c_CameraForBigCar, c_ControlSensitivity, c_DefaultCharacter,            \
        c_ForceResetCondition, c_IngameOptions, c_SlipSensitivity, c_SlowdownRoadSensitivity,      \
        c_VehicleCameraOption, c_WaitingRoomMatchingButton, cs_GoodsEvent_Track, END

DESCRIBED_ENUM(INGAME_DBTABLE, INGAMEDB_TABLES)

// The first letter of a key is its type: i for integers, f for floats, anything else for text.
#define INGAMEDB_KEYS                                                                              \
    f_AdditionalHeight, f_AdditionalRotationRatio, f_AngleMaxX, f_AngleMaxY, f_AngleMaxZ,          \
        f_AngleX, f_AngleY, f_AngleZ, f_CameraFollowRatio, f_ClampForce, f_coin_regen,             \
        f_DecreasePercent, f_DecreasePerHour, f_DelayTime, f_DriftSideForce, f_DriftSlipStiffness, \
        f_ForceResetValue, f_keep_time, f_MinSlowDownSpeed, f_MoveSensitivityX,                    \
        f_MoveSensitivityY, f_MoveSensitivityZ, f_MulSideForce, f_MulSideForceDirChanged,          \
        f_PhysicsRatio, f_PositionMaxX, f_PositionMaxY, f_PositionMaxZ, f_PositionMinX,            \
        f_PositionMinY, f_PositionMinZ, f_probability, f_SlipStiffness, f_TargetAngleOfBody,       \
        f_TimeToReturnZero, f_TimeToTargetAngle, f_TransformDelay, f_TransformDuration,            \
        f_VibrationDuration, f_VibrationMaxX, f_VibrationMaxY, f_VibrationMaxZ, f_VibrationMinX,   \
        f_VibrationMinY, f_VibrationMinZ, f_VibrationRate, i_bool, i_CarBodyID, i_CharacterID,     \
        i_event_type, i_event_value, i_get_gold, i_HandleRatio, i_index, i_Index, i_IndexLevel,    \
        i_IsDefault, i_lap, i_Max, i_OptionIndex, i_PhysicsRatio, i_Sensitivity, i_SkillID,        \
        i_track_id, i_UseOption, s_ActiveSkillIconName, s_help_text, s_Name, s_OptionName,         \
        s_track_name, s_type, s_VariableName, s_VehicleState, END

DESCRIBED_ENUM(KEY_INGAMEDB, INGAMEDB_KEYS)

class YxInGameDB
{
public:
    static YxInGameDB& Instance();    // loads the tables on first use

    // Reads all tables before it returns. Does nothing if they are loaded already.
    void LoadAllInGameDB();
    void Clear() { *this = YxInGameDB(); }

    // Missing values read as -1 if the key begins with i, 0.0 for f, "noText" for s, and an empty
    // value for any other letter.
    const CellValue& GetInGameDB(INGAME_DBTABLE table, int32_t row, KEY_INGAMEDB key) const;
    const CellValue& GetInGameDB(INGAME_DBTABLE table, int32_t row, std::string_view key) const;

private:
    void LoadInGameDBTable(const std::string& name, std::string_view text);
    const CellValue* Find(INGAME_DBTABLE table, int32_t row, KEY_INGAMEDB key) const;

    std::map<INGAME_DBTABLE, KeyedCells> m_InGameDB;
    bool m_bInit = false;
};
}    // namespace game
