/*
 * Reads the tutorial's flags and vectors from text, and finds its steps by group or id.
 */
#include "game/data/tables/YxCSVTutorilaInfo.h"

#include "engine/base/Text.h"

namespace game
{
bool ReadCell(std::string_view cell, TextFlag& flag)
{
    cell = engine::Trim(cell);
    // " TRUE " sets the flag. Text that is neither word clears it and makes the function return
    // false.
    flag.isSet = engine::EqualsIgnoringCase(cell, "true");
    return flag || engine::EqualsIgnoringCase(cell, "false");
}

TABLE_COLUMNS(TutorialTableData, TID, GroupID, Step, ModeType, SubModeType, IsPause, PlayType,
              TargetPath, TouchType, HelpPrefabName, DescriptionTID, FunctionName, Value)

std::vector<const TutorialTableData*> YxCSVTutorilaInfo::GroupData(int16_t groupId) const
{
    return RowsOfGroup(m_data, groupId);
}

bool YxCSVTutorilaInfo::IsGroupID(int32_t groupId) const
{
    // The group is compared as a full int32_t, so 65537 isn't mistaken for group 1.
    return std::ranges::find(m_data, groupId, &TutorialTableData::GroupID) != m_data.end();
}

int32_t YxCSVTutorilaInfo::GetGroupIndex(int32_t tid) const
{
    const auto step = std::ranges::find(m_data, tid, &TutorialTableData::TID);
    // If an id occurs twice, the first step in the table counts.
    return step == m_data.end() ? -1 : step->GroupID;
}

std::optional<glm::vec3> YxCSVTutorilaInfo::ConvertVector3(std::string_view text)
{
    glm::vec3 vector;
    // The vector is used only if reading succeeded.
    return ReadVector(text, ';', vector) ? std::optional(vector) : std::nullopt;
}
}    // namespace game
