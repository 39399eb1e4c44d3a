// The dialogue of tutorials and scenarios, in groups of boxes shown one after another.
// YxCSVDataPool doesn't contain this table: code that shows dialogue creates its own.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
enum class eDialogType : uint8_t
{
    TextureType = 1,    // shows a portrait
    AutoTextType,       // adapts its height to the text
    TextType,           // closes by itself after three seconds; used at the finish line
    BoosterZoneType,    // shows a picture of a speed pad
    ItemBoxType         // shows a picture of an item box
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
    // The table is empty until LoadLocal is called.
    YxCSVScenarioDialogBox() : YxCSVLoadBase("cs_ScenarioDialogBoxTable") {}

    const ScenarioDialogBoxTableData* GetData(int32_t tid) const { return m_data.Find(tid); }

    // The box and all others in its group, in file order; empty if the id is unknown.
    std::vector<const ScenarioDialogBoxTableData*> GetGroup(int32_t tid) const;
};
}    // namespace game
