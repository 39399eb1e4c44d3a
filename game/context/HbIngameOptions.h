// Race features that are switched on and off in the table c_IngameOptions.
#pragma once

#include <cstdint>

namespace game
{
// The rows of the table c_IngameOptions. BGN is for the normal controls, MST for the difficult
// ones.
enum class eINGAME_OPTIONS : int32_t
{
    USE_DRIFT_RESISTANCE = 1,
    USE_ACTIVESKILL = 2,
    USE_0_01_FIXEDTIME = 3,
    USE_FULL_MANUAL_MODE = 4,
    BEGINNER_MODE_HANDLE_SENSITIVITY = 5,
    MASTER_MODE_HANDLE_SENSITIVITY = 6,
    USE_AUTO_HANDLE = 7,
    USE_AUTO_DRIFT = 8,
    USE_AUTO_ITEM = 9,
    USE_AUTO_ACTIVESKILL = 10,
    USE_REARMIRROR = 11,
    USE_DRIFT_GAUGE_SYSTEM_BGN = 12,
    USE_DRIFT_GAUGE_SYSTEM_MST = 13,
    USE_DRIFT_EFFECT_SYSTEM = 14,
    USE_JPVER_DRIFT_CONDITION = 15,
    USE_DYNAMIC_CAMERA_FOR_ALL_TRACK_BGN = 16,
    USE_DYNAMIC_CAMERA_FOR_ALL_TRACK_MST = 17,
    USE_VEHICLE_CAMERA_OPTION_BGN = 18,
    USE_VEHICLE_CAMERA_OPTION_MST = 19,
    USE_EASY_DRIFTOUT_WHEN_STEERHELP_ON_BGN = 20,
    USE_EASY_DRIFTOUT_WHEN_STEERHELP_ON_MST = 21,
    USE_STEERHELP_BGN = 22,
    USE_STEERHELP_MST = 23,
    SHOW_NETWORK_LOG = 24,
    CHANGE_DRIFT_AXIS = 25,
    USE_SUSPENSION_ROTATION = 26,
    USE_IMMEDIATE_STEERING = 27,
    USE_SKILL_DIALOG_SYSTEM = 28,
    MAX_SKILL_DIALOG_COUNT = 29,
    USE_NEW_RACERESULT = 30,
    USE_GOV_DRIFT = 33,
    END = 34
};

struct HbIngameOptions
{
    // The option's value in the table, or -1 if the row is missing.
    static int32_t ValueOf(eINGAME_OPTIONS option);
    static bool CheckUseOption(eINGAME_OPTIONS option) { return ValueOf(option) == 1; }

    // Each of these features has two switches in the table. IsDifficult, the player's choice of
    // controls, decides which one applies.
    static bool IsDifficult();
    static bool CheckUseDriftGaugeSystem();
    static bool CheckUseDynamicCamera();
    static bool CheckUseCameraOption();
    static bool CheckUseEasyDriftOut();
    static bool CheckUseSteerHelp();
};
}    // namespace game
