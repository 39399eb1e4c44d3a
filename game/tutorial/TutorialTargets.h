// The controls that a step speaks of: it finds them, hears their clicks or presses, and lifts them
// over the dark layer.
//
// A target is lifted by the depth of a panel and stays where it hangs. So it keeps its anchors and
// the screen that carries out its actions, and ends with that screen.
#pragma once

#include "engine/widget/Panel.h"
#include "game/tutorial/TutorialRow.h"

namespace game
{
// The path may leave nodes out, as the pad's buttons change their parents. Of several nodes with
// a name, one that is shown comes first.
engine::SceneObject* FindTarget(engine::SceneObject& root, std::string_view path);
// From the interface's root. Fails the row if there is none.
engine::SceneObject& FindTarget(const std::string& path);

class TutorialTargets
{
public:
    static constexpr int LiftedDepth = 360;    // the dark layer lies at 350, dialogs from 400 on

    // These fail the row for a target that isn't there, or that nobody could complete.
    void Find(const Names& paths);
    void Hook(const Names& paths, eTouchType touch, int32_t tid);
    bool CheckingComplete() const;

    void Lift();
    void RestoreTargetObjects();    // and forgets them

    // Of each target, what is to be touched or looked at.
    std::vector<engine::Handle<engine::SceneObject>> Spots() const;

private:
    struct BackupData
    {
        engine::Handle<engine::SceneObject> target;
        engine::Handle<engine::SceneObject> TragetTransform;    // it carries the first hook
        bool IsComplete = false;
        std::vector<std::function<void()>> unhooks = {};
    };

    void HookTarget(size_t index, eTouchType touch, bool byButton);
    void Raise(engine::SceneObject& target);

    std::vector<BackupData> _originBackupDataList;
    std::vector<std::pair<engine::Handle<engine::Panel>, int>> m_PanelDepths;    // as they were
};
}    // namespace game
