// Runs the steps of a tutorial: one routine for each eTutorialType.
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/dialogs/ScenarioDialogManager.h"

namespace game
{
using engine::Routine;

// Truncates the value; returns 0 if it is out of range.
static int32_t ToIntOrZero(float value)
{
    // Int32 ends near 2.147e9, so the limit keeps the conversion defined. 3.9 gives 3, -3.9 gives
    // -3, and 3e9 or NaN gives 0, because a comparison with NaN is false.
    return std::abs(value) < 2e9f ? int32_t(value) : 0;
}

// Returns the chosen step's routine for the caller to await. None and unknown numbers give an
// empty routine.
Routine TutorialManager::RunStep(eTutorialType kind)
{
    switch (kind)
    {
    case eTutorialType::Touch:
        return TouchTutorial();
    case eTutorialType::Explanation:
        return ExplanationTutorial();
    case eTutorialType::Wait:
        return WaitTutorial();
    case eTutorialType::Trigger:
        return TriggerTutorial();
    case eTutorialType::CallFunction:
        return CallFunctionTutorial();
    case eTutorialType::WaitCheckingEvent:
        return CheckingEventTutorial();
    case eTutorialType::DisabelButton:
        return DisableButtonTutorial();
    default:
        return {};
    }
}

Routine TutorialManager::TouchTutorial()
{
    if (!IsNone(Row().FunctionName))
        co_await CallFunction();
    m_IsTeaching = true;
    m_DisabledButtons.CheckingDisableButton(Row().TID);
    // Comes before the wait and the dark layer: a missing target throws before anything is
    // darkened, and a touch during the menu effect already counts. Raising and pointing below use
    // the list filled here.
    m_Targets.ListenForTouch(Row().TargetPath, eTouchType(Row().TouchType), Row().TID);
    co_await WaitMenuUIEffect();
    ActiveBackground(Row().TID);
    m_Targets.RaiseAboveDarkLayer();
    co_await SetPause();
    m_Help.HelpPrefabe(Row().HelpPrefabName, m_Targets.ObjectsToPointAt(), true);

    // CheckingComplete throws RowFailure if an unfinished target can no longer be touched, so the
    // step can't wait for a control that is gone.
    const std::function<bool()> isDone = [this] { return m_Targets.CheckingComplete(); };
    co_await Await(isDone);
    HideStepHelp();
    DisableStartBooster();
    co_await ReleasePause();
}

Routine TutorialManager::ExplanationTutorial()
{
    m_IsTeaching = true;
    const bool hasTargets = !IsNone(Row().TargetPath);
    if (hasTargets)
        m_Targets.Find(Row().TargetPath);
    co_await WaitMenuUIEffect();

    ScenarioDialogManager& dialogs = ScenarioDialogManager::Get();
    const ScenarioDialogBoxTableData* const line = dialogs.GetTableData(Row().DescriptionTID);
    // Show never calls back for an unknown line, so without this check the loop below would wait
    // forever.
    if (!line)
        throw RowFailure(engine::Format("there is no dialog {0}", Row().DescriptionTID));
    if (line->Type != eDialogType::TextType)
        ActiveBackground(Row().TID);
    if (hasTargets)
    {
        // A TextType line skips ActiveBackground, but its targets still need the background
        // object.
        _background->SetActive(true);
        m_Targets.RaiseAboveDarkLayer();
        m_Help.HelpPrefabe(Row().HelpPrefabName, m_Targets.ObjectsToPointAt(), false);
    }
    // Don't pause for a dialog that closes after some game time: it would stay open forever.
    if (!dialogs.WaitsOnGameTime(line->TID))
        co_await SetPause();
    m_DisabledButtons.CheckingDisableButton(Row().TID);

    // Set before Show, so that a close reported during that call isn't overwritten.
    m_IsDialogOpen = true;
    dialogs.Show(YxUILayer::Scenario, line->TID, {this, &TutorialManager::OnDialogClosed});
    while (m_IsDialogOpen)
        co_await engine::NextFrame();
    HideStepHelp();
    if (m_HasPaused)
        co_await ReleasePause();
}

Routine TutorialManager::WaitTutorial()
{
    co_await SetPause();
    // Real seconds are used because the game is paused here. Zero or a negative value skips only
    // the wait; the button check and the release still follow.
    if (Row().Value > 0)
        co_await engine::RealSeconds(Row().Value);
    m_DisabledButtons.CheckingDisableButton(Row().TID);
    co_await ReleasePause();
}

Routine TutorialManager::TriggerTutorial()
{
    // Cleared first, so a trigger that fired before this step doesn't count.
    IsWaitTrigger = false;
    const std::function<bool()> isReached = [this] { return IsWaitTrigger; };
    co_await Await(isReached);
    m_DisabledButtons.CheckingDisableButton(Row().TID);

    using enum eTutorialType;
    // The next step reads the same row. A value of 2 runs Explanation; 3 (Wait) or 4 (Trigger)
    // runs nothing, so a trigger row can't start itself again.
    if (const auto next = eTutorialType(ToIntOrZero(Row().Value));
        next == Touch || next == Explanation || next == CallFunction)
        co_await RunStep(next);
}

Routine TutorialManager::CallFunctionTutorial()
{
    co_await SetPause();
    m_DisabledButtons.CheckingDisableButton(Row().TID);
    co_await CallFunction();
    co_await ReleasePause();
}

Routine TutorialManager::CheckingEventTutorial()
{
    // Forgets events reported before this step, so only a new one ends the wait.
    IsCheckingEvent = false;
    const std::function<bool()> isReported = [this] { return IsCheckingEvent; };
    co_await Await(isReported);
    if (!IsNone(Row().FunctionName))
        co_await CallFunctionTutorial();
}

Routine TutorialManager::DisableButtonTutorial()
{
    co_await SetPause();
    m_DisabledButtons.Disable(Row().TargetPath, ToIntOrZero(Row().Value));
    co_await ReleasePause();
}

void TutorialManager::ActiveBackground(int32_t tid)
{
    constexpr int32_t StepShowingTheRoad = 10215;
    _background->SetActive(true);
    // At most one of the two backgrounds is shown. The invisible flag hides only the plain one;
    // the road step gets its gradient regardless.
    m_PlainBackground->SetActive(tid != StepShowingTheRoad && !m_IsBackgroundInvisible);
    m_GradientBackground->SetActive(tid == StepShowingTheRoad);
}

void TutorialManager::HideStepHelp()
{
    m_IsTeaching = false;
    // The flag lasts for one step, so the next one starts with a visible background.
    m_IsBackgroundInvisible = false;
    _background->SetActive(false);
    // This also empties the target list and removes its callbacks, so it has to come after the
    // wait for touches.
    m_Targets.RestoreTargetObjects();
    m_Help.HideHelpPrefabAll(Object());
}
}    // namespace game
