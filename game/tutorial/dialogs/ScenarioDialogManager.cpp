/*
 * Plays the lines of a dialog group in order, in a routine that runs on the UI manager.
 * ShowDialogBox awaits ShowLine for each line, and ShowLine picks a box by the line's type, loads
 * it if needed and returns its routine. Init has to run first, because the lookups use the table
 * without checking that it is loaded.
 */
#include "game/tutorial/dialogs/ScenarioDialogManager.h"

#include "game/ui/YxUIMgr.h"

namespace game
{
using engine::Routine;

void ScenarioDialogManager::Init()
{
    _tableData.emplace().LoadLocal();
}

bool ScenarioDialogManager::WaitsOnGameTime(int32_t tid) const
{
    // Checks the whole group, since a later line can be the timed one.
    return std::ranges::any_of(_tableData->GetGroup(tid), [](const DialogLine* line)
                               { return line->Type == eDialogType::TextType; });
}

void ScenarioDialogManager::Show(YxUILayer layer, int32_t tid, engine::Callback<> onClose)
{
    m_ShowRoutine = YxUIMgr::Get()->Run(ShowDialogBox(layer, tid, std::move(onClose)));
}

void ScenarioDialogManager::Abort()
{
    // Stopped before the boxes are destroyed, so the routine can't go on to the next line and load
    // a box again.
    m_ShowRoutine.Stop();
    for (auto* const box : {&_dialogBaseBox, &_dialogTextureBox, &_dialogTextBox})
        if (*box)
            std::exchange(*box, nullptr)->Object().Destroy();
}

Routine ScenarioDialogManager::ShowDialogBox(YxUILayer layer, int32_t tid,
                                             engine::Callback<> onClose)
{
    // Copies the lines, so the routine holds no table pointers while it waits across frames.
    std::vector<DialogLine> lines;
    for (const DialogLine* const line : _tableData->GetGroup(tid))
        lines.push_back(*line);
    if (lines.empty())
        co_return engine::LogError(
            engine::Format("Not Found ScenarioDialogBoxTableData TID({0})", tid));
    for (const DialogLine& line : lines)
        co_await ShowLine(layer, line);
    onClose();
}

// Does nothing if the line's type is unknown or the box can't be loaded.
Routine ScenarioDialogManager::ShowLine(YxUILayer layer, DialogLine line)
{
    const auto show = [&](engine::Handle<ScenarioBaseDialogBox>& box, const std::string& name,
                          engine::Callback<> finished = {})
    {
        // The handle is also null after a scene change destroyed the box, which then loads again.
        if (!box)
            box =
                YxUIMgr::Get()->LoadUI<ScenarioBaseDialogBox>("UI_Prefabs/Tutorial/" + name, layer);
        // ShowLine isn't a coroutine, so its line is gone once it returns; ShowBox keeps its own
        // copy. An empty routine lets the group continue.
        return box ? box->ShowBox(line, finished) : Routine();
    };
    switch (line.Type)
    {
    case eDialogType::TextureType:
    case eDialogType::BoosterZoneType:
    case eDialogType::ItemBoxType:
        return show(_dialogTextureBox, "ScenarioDialogBox");
    case eDialogType::AutoTextType:
        return show(_dialogTextBox, "ScenarioTextDialogBox");
    case eDialogType::TextType:
        // Clears the handle before destroying the box, so the next line of this type loads a new
        // one.
        return show(_dialogBaseBox, "ScenarioTextDialogBox_TrackFinish",
                    [this] { std::exchange(_dialogBaseBox, nullptr)->Object().Destroy(); });
    }
    return {};
}
}    // namespace game
