// Shows a group of lines of "cs_ScenarioDialogBoxTable", one box after the other.
#pragma once

#include "game/core/YxSingleton.h"
#include "game/tutorial/dialogs/ScenarioDialogBoxes.h"

namespace game
{
class ScenarioDialogManager : public YxSingleton<ScenarioDialogManager>
{
public:
    void Init() override;    // reads the table
    const DialogLine* GetTableData(int32_t tid) const { return _tableData->GetData(tid); }
    bool WaitsOnGameTime(int32_t tid) const;    // a box of that line's group does

    // The whole group of that line, from its first. It runs on the UI manager, whatever becomes of
    // the caller. For an unknown line `onClose` is never called.
    void Show(YxUILayer layer, int32_t tid, engine::Callback<> onClose);
    void Abort();    // the last group shown; its `onClose` isn't called

private:
    engine::Routine ShowDialogBox(YxUILayer layer, int32_t tid, engine::Callback<> onClose);
    engine::Routine ShowLine(YxUILayer layer, DialogLine line);

    std::optional<YxCSVScenarioDialogBox> _tableData;
    engine::RoutineHandle m_Showing;
    // Each is loaded when it is first needed in a scene; the first goes after its line.
    engine::Handle<ScenarioBaseDialogBox> _dialogBaseBox;
    engine::Handle<ScenarioBaseDialogBox> _dialogTextureBox;
    engine::Handle<ScenarioBaseDialogBox> _dialogTextBox;
};
}    // namespace game
