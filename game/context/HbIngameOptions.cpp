/*
 * Tells whether a race feature is on by reading its table row at each call. The feature checks
 * pass a pair of rows to IsOn, and the stored preference picks one, so a changed preference
 * applies from the next check.
 */
#include "game/context/HbIngameOptions.h"

#include "engine/storage/StoredValues.h"
#include "game/data/YxInGameDB.h"

namespace game
{
using enum eINGAME_OPTIONS;

int32_t HbIngameOptions::ValueOf(eINGAME_OPTIONS option)
{
    return YxInGameDB::Instance()
        .GetInGameDB(INGAME_DBTABLE::c_IngameOptions, int32_t(option), KEY_INGAMEDB::i_UseOption)
        .Int();
}

bool HbIngameOptions::IsDifficult()
{
    return engine::Preferences::GetInt("_USE_DIFFICULT_CONTROL_") != 0;
}

static bool IsOn(eINGAME_OPTIONS usual, eINGAME_OPTIONS difficult)
{
    // For CheckUseSteerHelp, a preference of 0 reads row 22 and any other value row 23. Only a
    // table value of 1 means on, so a missing row, read as -1, means off.
    return HbIngameOptions::CheckUseOption(HbIngameOptions::IsDifficult() ? difficult : usual);
}

bool HbIngameOptions::CheckUseDriftGaugeSystem()
{
    return IsOn(USE_DRIFT_GAUGE_SYSTEM_BGN, USE_DRIFT_GAUGE_SYSTEM_MST);
}
bool HbIngameOptions::CheckUseDynamicCamera()
{
    return IsOn(USE_DYNAMIC_CAMERA_FOR_ALL_TRACK_BGN, USE_DYNAMIC_CAMERA_FOR_ALL_TRACK_MST);
}
bool HbIngameOptions::CheckUseCameraOption()
{
    return IsOn(USE_VEHICLE_CAMERA_OPTION_BGN, USE_VEHICLE_CAMERA_OPTION_MST);
}
bool HbIngameOptions::CheckUseEasyDriftOut()
{
    return IsOn(USE_EASY_DRIFTOUT_WHEN_STEERHELP_ON_BGN, USE_EASY_DRIFTOUT_WHEN_STEERHELP_ON_MST);
}
bool HbIngameOptions::CheckUseSteerHelp()
{
    return IsOn(USE_STEERHELP_BGN, USE_STEERHELP_MST);
}
}    // namespace game
