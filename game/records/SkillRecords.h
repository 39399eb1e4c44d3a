// Records of the skills of items and drivers.
#pragma once

#include "game/records/Record.h"

namespace game::LwNetClass
{
// A skill of an item or driver, and its mastery.
struct LwPropertyInfo
{
    int32_t PropertyID = 0;    // the skill's code
    int16_t MasteryExp = 0;
    uint8_t MasteryLevel = 0;
    bool IsLock = false;

    LW_RECORD(LwPropertyInfo, PropertyID, MasteryExp, MasteryLevel, IsLock)
};

// The hidden skill of an owned item.
struct LwSkillInfo
{
    int32_t SkillID = 0;
    uint8_t SkillLevel = 0;
    int64_t UpgradeCompleteDate = 0;

    LW_RECORD(LwSkillInfo, SkillID, SkillLevel, UpgradeCompleteDate)
};
}    // namespace game::LwNetClass
