// Finds the controls that a step is about, listens for their clicks or presses, and raises them
// above the dark layer.
//
// Targets are raised by panel depth, without changing their parents. So they keep their anchors and
// the screen that handles their actions, and are destroyed with that screen.
#pragma once

#include "engine/widget/Panel.h"
#include "game/tutorial/TutorialRow.h"

namespace game
{
// Finds the object at a path below `root`; null if there is none. If no object matches the path
// exactly, each name may be several levels below the previous one, because the pad's buttons change
// their parents. Active objects then take precedence over inactive ones with the same name.
engine::SceneObject* FindTarget(engine::SceneObject& root, std::string_view path);
// Searches from the UI root. Throws RowFailure if there is no such target.
engine::SceneObject& FindTarget(const std::string& path);

class TutorialTargets
{
public:
    static constexpr int LiftedDepth = 360;    // the dark layer is at 350, dialogs start at 400

    // These throw RowFailure if a target is missing, or if the player can't touch it as required.
    void Find(const Names& paths);
    void ListenForTouch(const Names& paths, eTouchType touch, int32_t tid);
    bool CheckingComplete() const;

    void RaiseAboveDarkLayer();
    void RestoreTargetObjects();    // also clears the list of targets

    // For each target, the object to touch or look at.
    std::vector<engine::Handle<engine::SceneObject>> ObjectsToPointAt() const;

private:
    struct BackupData
    {
        engine::Handle<engine::SceneObject> target;
        // In a touch step, the control to touch; in other steps, the target itself.
        engine::Handle<engine::SceneObject> TragetTransform;
        bool IsComplete = false;
        std::vector<std::function<void()>> unhooks = {};
    };

    void HookTarget(size_t index, eTouchType touch, bool usesButton);
    void Raise(engine::SceneObject& target);

    std::vector<BackupData> _originBackupDataList;
    // The raised panels with their original depths.
    std::vector<std::pair<engine::Handle<engine::Panel>, int>> m_PanelDepths;
};
}    // namespace game
