// Shows a group of lines from "cs_ScenarioDialogBoxTable", one box after another.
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
    // True if any of the dialog boxes for `tid` closes by itself after some game time. Pausing the
    // game would keep that box open.
    bool WaitsOnGameTime(int32_t tid) const;

    // Shows all lines of the group that contains line `tid`. Runs on the UI manager, so it
    // continues if the caller is destroyed. For an unknown line, `onClose` is never called.
    void Show(YxUILayer layer, int32_t tid, engine::Callback<> onClose);
    void Abort();    // closes the last group shown, without calling its `onClose`

private:
    engine::Routine ShowDialogBox(YxUILayer layer, int32_t tid, engine::Callback<> onClose);
    engine::Routine ShowLine(YxUILayer layer, DialogLine line);

    std::optional<YxCSVScenarioDialogBox> _tableData;
    engine::RoutineHandle m_ShowRoutine;
    // Each box is loaded on first use in a scene. _dialogBaseBox is destroyed after each line.
    engine::Handle<ScenarioBaseDialogBox> _dialogBaseBox;
    engine::Handle<ScenarioBaseDialogBox> _dialogTextureBox;
    engine::Handle<ScenarioBaseDialogBox> _dialogTextBox;
};
}    // namespace game
