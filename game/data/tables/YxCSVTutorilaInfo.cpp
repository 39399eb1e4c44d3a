#include "game/data/tables/YxCSVTutorilaInfo.h"

#include "engine/base/Text.h"

namespace game
{
bool ReadCell(std::string_view cell, WrittenFlag& flag)
{
    cell = engine::Trim(cell);
    flag.isSet = engine::EqualsIgnoringCase(cell, "true");
    return flag || engine::EqualsIgnoringCase(cell, "false");
}

TABLE_COLUMNS(TutorialTableData, TID, GroupID, Step, ModeType, SubModeType, IsPause, PlayType,
              TargetPath, TouchType, HelpPrefabName, DescriptionTID, FunctionName, Value)
}    // namespace game
