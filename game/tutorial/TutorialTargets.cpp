/*
 * Turns the target paths of a step into a list of records, which the other methods share until
 * RestoreTargetObjects empties it. Find fills the list, and ListenForTouch also hooks callbacks to
 * the controls, which mark their records as complete. CheckingComplete is then polled until all
 * records are done. RaiseAboveDarkLayer changes panel depths and remembers the old ones, so a
 * restore has to follow before the targets are used normally again.
 */
#include "game/tutorial/TutorialTargets.h"

#include "engine/base/Text.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/touch/Shortcut.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/Triggers.h"
#include "game/core/logs/YxLog.h"
#include "game/hud/pad/PadButton.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
using namespace engine;

// Added to an object that has no panel of its own, because only panels can be raised above the
// tutorial's dark layer.
class LiftingPanel : public Panel
{
    COMPONENT(LiftingPanel, Panel)
};
DESCRIBE(LiftingPanel)

SceneObject* FindTarget(SceneObject& root, std::string_view path)
{
    // An exact match wins even if a looser search would meet another object first.
    if (SceneObject* const exact = root.FindPath(path))
        return exact;
    SceneObject* node = &root;
    for (const std::string_view name : Split(path, '/'))
    {
        const std::vector<SceneObject*> shown = node->Subtree(Search::ActiveOnly);
        const auto found = std::ranges::find(shown, name, &SceneObject::Name);
        // Each name is searched from the object found for the previous one. So "Pad/Left" still
        // matches when Left is three levels below Pad. A name that isn't found ends the search
        // with null.
        node = found != shown.end() ? *found : node->FindBelow(name);
        if (!node)
            break;
    }
    return node;
}

SceneObject& FindTarget(const std::string& path)
{
    SceneObject* const target = FindTarget(YxUIMgr::Get()->Object(), path);
    if (!target)
        throw RowFailure("there is no " + path);
    return *target;
}

void TutorialTargets::Find(const Names& paths)
{
    // Undoes the previous targets first, while their records still hold the callbacks to remove
    // and the depths to put back.
    RestoreTargetObjects();
    for (const std::string& path : paths)
    {
        SceneObject& target = FindTarget(path);
        // Both handles start at the target. HookTarget later narrows them to the control that
        // takes the touch.
        _originBackupDataList.push_back({target, target});
    }
}

// --- hooks ---

void TutorialTargets::ListenForTouch(const Names& paths, eTouchType touch, int32_t tid)
{
    // The type is cast from a table number, so it can be any value. Checking before Find leaves
    // the current targets alone if the row is rejected.
    if (touch != eTouchType::Click && touch != eTouchType::Press)
        throw RowFailure(Format("<color=red>TouchType을 넣어주세요 TID:{0}</color>", tid));
    Find(paths);
    // Buttons are used only if every target has one. With one button and one plain pad control,
    // both are hooked through their triggers.
    const bool areButtons = std::ranges::all_of(_originBackupDataList, [](const BackupData& record)
                                                { return record.target->GetInSubtree<Button>(); });
    // Hooking starts once the list is complete, because adding records could move them and break
    // the reference HookTarget holds.
    for (size_t i = 0; i < _originBackupDataList.size(); ++i)
        HookTarget(i, touch, areButtons);
}

// A steering button that is already held counts as pressed. Other buttons must be pressed again,
// because the step teaches their effect.
static bool IsHeldSteeringButton(const SceneObject& control)
{
    const PadButton* const button = control.Get<PadButton>();
    const Shortcut* const keys = control.Get<Shortcut>();
    // Both components are needed: without a Shortcut that acts while held, a held button doesn't
    // count.
    return button && button->IsHeld() && keys && keys->m_ActsWhileHeld;
}

// Tries a Button's click first, then all CallbackTriggers, then one ActionTrigger, and throws if
// none fits.
void TutorialTargets::HookTarget(size_t index, eTouchType touch, bool usesButton)
{
    BackupData& record = _originBackupDataList[index];
    const auto hook = [&record]<class Control>(Control& control, auto list, auto callback)
    {
        (control.*list).Add(callback);
        // No unhooks yet means this is the first control hooked, so it becomes the one to point at
        // and to check. Later controls of a group only add callbacks.
        if (record.unhooks.empty())
            record.TragetTransform = control.Object();
        // The handle lets the removal skip a control that was destroyed in the meantime.
        record.unhooks.push_back(
            [owner = Handle<Control>(control), list, callback]
            {
                if (owner)
                    (owner.Get()->*list).Remove(callback);
            });
    };
    // Looks the record up by index at the time of the touch, so the callback keeps no pointer into
    // the list.
    const Callback<> complete = [this, index]
    { _originBackupDataList.at(index).IsComplete = true; };
    const Callback<SceneObject&> OnClickEvent = [complete](SceneObject&) { complete(); };
    const Callback<SceneObject&, bool> OnPressEvent = [complete](SceneObject&, bool isDown)
    {
        YxLog::Nor("<color=red>******** Press Event:", isDown, "</color>");
        // The same event reports releases with isDown false; those must not complete the step.
        if (isDown)
            complete();
    };

    Button* const button = usesButton ? record.target->GetInSubtree<Button>() : nullptr;
    // From here on only the button is searched for triggers, and later only the button is raised.
    if (button)
        record.target = button->Object();
    const bool isClick = touch == eTouchType::Click;
    // The target can be a group of two drift buttons. Pressing either one is enough.
    const std::vector<CallbackTrigger*> listeners =
        record.target->GetAllInSubtree<CallbackTrigger>();
    ActionTrigger* const trigger = record.target->GetInSubtree<ActionTrigger>();
    if (button && isClick)
        hook(*button, &Button::m_OnClick, complete);
    else if (!listeners.empty())
        for (CallbackTrigger* const listener : listeners)
            isClick ? hook(*listener, &CallbackTrigger::Clicked, OnClickEvent)
                    : hook(*listener, &CallbackTrigger::Pressed, OnPressEvent);
    else if (trigger)
        hook(*trigger, isClick ? &ActionTrigger::m_OnClick : &ActionTrigger::m_OnPress, complete);
    else
        throw RowFailure(record.target->Name() + " has no control for this kind of touch");
    // Needs the control chosen by the hooks above. A click always starts incomplete.
    record.IsComplete = !isClick && IsHeldSteeringButton(*record.TragetTransform);
}

static bool TakesTouches(const SceneObject* control)
{
    const TouchArea* const area = control ? control->Get<TouchArea>() : nullptr;
    return area && area->IsEnabled() && control->IsActiveInTree();
}

bool TutorialTargets::CheckingComplete() const
{
    bool isComplete = true;
    for (const BackupData& record : _originBackupDataList)
    {
        // Only unfinished targets must stay touchable. A finished one may vanish, for example when
        // its click closes the menu.
        if (!record.IsComplete && !TakesTouches(record.TragetTransform.Get()))
            throw RowFailure("its target is gone or disabled");
        isComplete &= record.IsComplete;
    }
    // True for an empty list, since nothing is left to touch.
    return isComplete;
}

std::vector<Handle<SceneObject>> TutorialTargets::ObjectsToPointAt() const
{
    std::vector<Handle<SceneObject>> objectsToPointAt;
    for (const BackupData& record : _originBackupDataList)
        objectsToPointAt.push_back(record.TragetTransform);
    return objectsToPointAt;
}

// --- raising above the dark layer, and restoring ---

void TutorialTargets::RaiseAboveDarkLayer()
{
    for (const BackupData& record : _originBackupDataList)
        if (record.target)
            Raise(*record.target);
}

// Raises the target above the dark layer. Panels inside the target keep their order.
void TutorialTargets::Raise(SceneObject& target)
{
    // Read before a LiftingPanel is added, so the base depth comes from the panel the target
    // belongs to.
    const Panel* const around = target.GetAtOrAbove<Panel>();
    const int depth = around ? around->Depth() : 0;
    // A LiftingPanel from the previous step is about to be destroyed, so it is replaced.
    if (!target.Get<Panel>() || target.Get<LiftingPanel>())
        target.Add<LiftingPanel>().SetDepth(depth);
    for (Panel* const panel : target.GetAllInSubtree<Panel>(Search::WithInactive))
    {
        m_PanelDepths.emplace_back(panel, panel->Depth());
        // With a base depth of 20, panels at 20 and 23 go to 360 and 363, and one at 15 goes to
        // 360. Offsets of 40 or more would reach the dialogs.
        panel->SetDepth(LiftedDepth + std::max(panel->Depth() - depth, 0));
    }
}

void TutorialTargets::RestoreTargetObjects()
{
    // Goes backwards because nested targets can raise a panel twice. If 20 and then 360 were
    // recorded, 360 is set first and 20 last, which leaves the original depth.
    for (; !m_PanelDepths.empty(); m_PanelDepths.pop_back())
    {
        const auto& [panel, depth] = m_PanelDepths.back();
        if (panel)
            panel->SetDepth(depth);
        // A destroyed panel gives null here and is skipped.
        if (dynamic_cast<LiftingPanel*>(panel.Get()))
            panel->Destroy();
    }
    // The list is emptied before the callbacks are removed, while the loop works on the old
    // records.
    for (const BackupData& record : std::exchange(_originBackupDataList, {}))
        for (const std::function<void()>& unhook : record.unhooks)
            unhook();
}
}    // namespace game
