// What the tutorial and scenarios say, in groups of boxes that are shown one after the other. It is
// no table of the pool: who shows them has one of his own.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
enum class eDialogType : uint8_t
{
    TextureType = 1,    // with a portrait
    AutoTextType,       // as large as its text
    TextType,           // at the finish
    BoosterZoneType,    // with a picture of a pad
    ItemBoxType         // with a picture of a box
};

struct ScenarioDialogBoxTableData
{
    int32_t TID = 0;
    int16_t GroupID = 0;
    int16_t GroupStep = 0;
    eDialogType Type = eDialogType::TextureType;
    std::string TextKey;
    glm::vec2 Position{0};

    static std::span<const TableColumn> Columns();
};

class YxCSVScenarioDialogBox
    : public YxCSVLoadBase<ScenarioDialogBoxTableData, &ScenarioDialogBoxTableData::TID>
{
public:
    // Empty until LoadLocal.
    YxCSVScenarioDialogBox() : YxCSVLoadBase("cs_ScenarioDialogBoxTable") {}

    const ScenarioDialogBoxTableData* GetData(int32_t tid) const { return m_data.Find(tid); }

    // That box and all others of its group, in the order of the file; empty for an unknown one.
    std::vector<const ScenarioDialogBoxTableData*> GetGroup(int32_t tid) const;
};
}    // namespace game
