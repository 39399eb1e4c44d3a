// Guides a new player through races and menus, going through the groups of "cs_tutorialTable" row
// by row. A row can name a menu or a state of the race. The manager waits until that menu is open
// or that state is reached, and then runs a step of the row's type.
//
// The manager is placed below the UI root, beside the layers, and so survives scene changes.
// TutorialManager.cpp goes through the rows, TutorialSteps.cpp implements the types of steps, and
// TutorialFunctions.cpp the functions that rows can call.
#pragma once

#include "game/context/GameMode.h"
#include "game/context/TutorialLink.h"
#include "game/tutorial/DisabledButtons.h"
#include "game/tutorial/TutorialHelp.h"
#include "game/tutorial/TutorialTargets.h"
#include "game/ui/UIServices.h"

#include <variant>

namespace game
{
class YxVehicleBase;

class TutorialManager : public BaseUI, public TutorialLink
{
    COMPONENT(TutorialManager, BaseUI)

public:
    inline static engine::Handle<TutorialManager> instance;
    static bool IsTutorial() { return instance && instance->_IsTutorial; }
    // Whether the tutorial table has the group `gid`. Also true if `gid` is below 1.
    static bool CheckTutorialState(int32_t gid);
    // True if this is the name of a function that rows of the tutorial table can call.
    static bool IsFunction(std::string_view name);

    // After a sign-in, the first call starts the account's next group of tutorial steps, and
    // returns true if this group exists. Later calls return false.
    bool StartAfterSignIn();
    void StartTutorial(int32_t startGroupID);
    int32_t CurrentTID() const { return CurrentTableData ? CurrentTableData->TID : 0; }

    bool IsUnderWay() const override { return _IsTutorial; }
    bool CheckingEvent() override;
    void OnTriggerEvent(const TutorialTrigger& trigger) override;
    bool BlocksBackKey() const override { return m_IsTeaching; }

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    using Routine = engine::Routine;
    using QuickFunction = void (TutorialManager::*)();
    using SlowFunction = Routine (TutorialManager::*)();
    using Function = std::variant<QuickFunction, SlowFunction>;

    // --- the run; these functions work on the current row ---
    Routine CheckingTutorial();
    Routine CheckingStep();
    const TutorialRow& Row() const { return CurrentTableData.value(); }
    bool CanStartStep() const;
    bool IsRaceOver() const;
    // Waits until `condition` returns true. Throws RowFailure if the race moves past the GameState
    // of the current tutorial row, or if the player leaves the race.
    Routine Await(std::function<bool()> condition);
    Routine SetPause() { return Pause(true); }
    Routine ReleasePause() { return Pause(false); }
    Routine Pause(bool isPause);
    Routine WaitMenuUIEffect();
    void UndoStep();    // closes a step's help and dialog, and resumes the race
    void EndTutorial();
    void OnRestart();

    // --- TutorialSteps.cpp ---
    Routine RunStep(eTutorialType kind);
    Routine TouchTutorial();
    Routine ExplanationTutorial();
    Routine WaitTutorial();
    Routine TriggerTutorial();
    Routine CallFunctionTutorial();
    Routine CheckingEventTutorial();
    Routine DisableButtonTutorial();
    void ActiveBackground(int32_t tid);
    void HideStepHelp();
    void OnDialogClosed() { m_IsDialogOpen = false; }

    // --- TutorialFunctions.cpp ---
    static const Function* FindFunction(std::string_view name);
    Routine CallFunction();    // runs the function named in the current tutorial row
    void FunEventLoadSpeedModeScene() { LoadRace(eGameMode::SPEED, SceneType::Tutorial_speed); }
    void FunEventLoadItemModeScene() { LoadRace(eGameMode::ITEMTEAM, SceneType::Tutorial_item); }
    void FunEventLoadLobbyScene();
    void FunEventDriftGauge();
    void FunEventMomentBooster();
    void FunEventStartBooster();
    void FunEventSetItemBooster();
    void FunEventSetItemGuard();
    void FunEventThunder();
    Routine FunEventGatherSpeed();
    Routine FunEventDriftLeft();
    Routine FunEventComeFree();
    void FunEventLeaveInSight() { m_IsBackgroundInvisible = true; }
    Routine AwaitCar(bool (*isReady)(const YxVehicleBase& car));
    void LoadRace(eGameMode mode, SceneType scene);
    void DisableStartBooster();

    // The dark layer behind a step's targets, and its two variants.
    engine::Handle<engine::SceneObject> _background;
    engine::Handle<engine::SceneObject> m_PlainBackground;
    engine::Handle<engine::SceneObject> m_GradientBackground;

    TutorialTargets m_Targets;
    TutorialHelp m_Help;
    DisabledButtons m_DisabledButtons;

    bool _IsTutorial = false;    // true from the start of a run's first step until the run ends
    int32_t CurrentGroupID = 0;
    std::optional<TutorialRow> CurrentTableData;
    bool IsWaitTrigger = false;      // the current row's trigger was reached
    bool IsCheckingEvent = false;    // the current row's event was reported

    bool m_HasStartedAfterSignIn = false;
    // True once this run of the tutorial has had a race. If it is true but there is no race now,
    // the player has left the race.
    bool m_HasRaced = false;
    bool m_IsTeaching = false;    // a Touch or Explanation step is running
    bool m_HasPaused = false;
    bool m_IsDialogOpen = false;
    bool m_IsStartBoosterOpen = false;
    bool m_IsBackgroundInvisible = false;    // the dark layer blocks taps but isn't visible
};
}    // namespace game
