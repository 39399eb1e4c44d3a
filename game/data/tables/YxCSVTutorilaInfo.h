// The steps of the tutorial, in groups.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

#include <optional>

namespace game
{
// A flag that the table stores as "true" or "false".
struct TextFlag
{
    bool isSet = false;
    operator bool() const { return isSet; }
};
bool ReadCell(std::string_view cell, TextFlag& flag);

struct TutorialTableData
{
    int32_t TID = 0;
    int16_t GroupID = 0;
    int16_t Step = 0;
    int32_t ModeType = 0;       // the screen to which the step applies
    int32_t SubModeType = 0;    // the race state in which the step applies
    TextFlag IsPause;
    int32_t PlayType = 0;
    CellList<std::string, ';'> TargetPath;
    uint8_t TouchType = 0;
    CellList<std::string, ';'> HelpPrefabName;
    int32_t DescriptionTID = 0;
    std::string FunctionName;
    float Value = 0;

    static std::span<const TableColumn> Columns();
};

class YxCSVTutorilaInfo : public YxCSVList<TutorialTableData>
{
public:
    YxCSVTutorilaInfo() : YxCSVList("cs_tutorialTable") {}

    // The steps of a group, in file order.
    std::vector<const TutorialTableData*> GroupData(int16_t groupId) const;
    bool IsGroupID(int32_t groupId) const;
    int32_t GetGroupIndex(int32_t tid) const;    // the group of a step; -1 if unknown

    static std::optional<glm::vec3> ConvertVector3(std::string_view text);    // x;y;z
};
}    // namespace game
