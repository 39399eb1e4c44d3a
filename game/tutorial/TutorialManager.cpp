/*
 * Runs the tutorial as a routine that can be stopped at any frame. CheckingTutorial makes one row
 * after another current; CheckingStep waits until the row can start and then runs it. A RowFailure
 * thrown on the way skips just that row, after UndoStep has cleaned up. Events and triggers don't
 * advance the run themselves: they set flags while a matching row is current. EndTutorial must
 * come before a new run, because both would share the current row, the pause and the disabled
 * controls.
 */
#include "game/tutorial/TutorialManager.h"

#include "engine/object/World.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxGlobals.h"
#include "game/flow/YxSceneMgr.h"
#include "game/net/login/YxLogin.h"
#include "game/screens/ServerWait.h"
#include "game/session/YxApplicationMgr.h"
#include "game/triggers/TutorialTrigger.h"
#include "game/tutorial/dialogs/ScenarioDialogManager.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
using engine::Routine;

DESCRIBE(TutorialManager, _background, m_PlainBackground, m_GradientBackground, CheckingTutorial)
REQUIRED(TutorialManager, _background, m_PlainBackground, m_GradientBackground)

static const YxCSVTutorilaInfo& TutorialTable()
{
    return YxCSVDataPool::Init().TutorialTable;
}

// --- lifecycle ---

void TutorialManager::OnCreate()
{
    instance = this;
    s_TutorialManager = this;
    Super::OnCreate();
    _background->SetActive(false);
}

void TutorialManager::OnStart()
{
    if (YxApplicationMgr* const application = YxApplicationMgr::Get())
        application->AppRestartListeners.Add({this, &TutorialManager::OnRestart});
}

void TutorialManager::OnDestroy()
{
    if (YxApplicationMgr* const application = YxApplicationMgr::Get())
        application->AppRestartListeners.Remove({this, &TutorialManager::OnRestart});
    // Leaves the pointer alone if another manager has registered itself since.
    if (s_TutorialManager == this)
        s_TutorialManager = nullptr;
    m_Targets.RestoreTargetObjects();
    m_Help.DestroyAll();
    Super::OnDestroy();
}

void TutorialManager::OnRestart()
{
    EndTutorial();
    // Lets StartAfterSignIn start a run once more.
    m_HasStartedAfterSignIn = false;
}

// --- the run ---

bool TutorialManager::CheckTutorialState(int32_t gid)
{
    return gid < 1 || TutorialTable().IsGroupID(gid);
}

bool TutorialManager::StartAfterSignIn()
{
    // Without a web client, the || stops before the exchange, so a call that comes too early
    // doesn't use up the one start.
    if (!ServerWait::WebClient() || std::exchange(m_HasStartedAfterSignIn, true))
        return false;
    const int32_t group = YxGlobals::login->m_TutorialGID;
    StartTutorial(group);
    return TutorialTable().IsGroupID(group);
}

void TutorialManager::StartTutorial(int32_t startGroupID)
{
    // Stops an earlier run before CurrentGroupID changes, because its routine reads and increments
    // that member.
    EndTutorial();
    CurrentGroupID = startGroupID;
    Start(&TutorialManager::CheckingTutorial);
}

Routine TutorialManager::CheckingTutorial()
{
    if (TutorialTable().IsGroupID(CurrentGroupID))
        ScenarioDialogManager::Get().Init();    // the title screen may have downloaded new tables
    // Stops at the first gap in the IDs: with groups 1, 2 and 4, a run from 1 ends after 2.
    for (; TutorialTable().IsGroupID(CurrentGroupID); ++CurrentGroupID)
    {
        const std::vector<const TutorialRow*> group =
            TutorialTable().GroupData(int16_t(CurrentGroupID));
        for (const TutorialRow* const row : group)
        {
            // Must be set before the step runs, because Row() throws while there is no current
            // row.
            CurrentTableData = *row;
            LogManager::Get().SendLog(eLogIndex::TUTORIAL_STEP, std::to_string(row->TID));
            try
            {
                co_await CheckingStep();
            }
            catch (const RowFailure& failure)
            {
                engine::Warn(
                    engine::Format("Tutorial step {0} is skipped: {1}", Row().TID, failure.what()));
                // The step may have failed while it was still waiting to start, so the controls
                // due back at it are enabled here.
                m_DisabledButtons.CheckingDisableButton(Row().TID);
                UndoStep();
            }
            CurrentTableData.reset();
        }
        // Reports the group even if some of its rows were skipped.
        if (Web* const web = ServerWait::WebClient())
            web->SetTutorialState(CurrentGroupID);
        // Lets a frame pass per group, even if none of its rows had to wait.
        co_await engine::NextFrame();
    }
    YxLog::Nor("<color=green>--- 튜토리얼 종료 -----</color>");
    // Frees controls whose step didn't come up in this run.
    m_DisabledButtons.EnableAll();
    _IsTutorial = false;
}

Routine TutorialManager::CheckingStep()
{
    const std::function<bool()> canStart = [this] { return CanStartStep(); };
    co_await Await(canStart);
    // Set after the wait, so PupilRescue stays idle until the first step can start.
    _IsTutorial = true;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    m_HasRaced |= master != nullptr;
    YxLog::Nor("**** Tutorial TiD:", Row().TID,
               "  GameState :", master ? engine::EnumName(master->GetGameState()) : "");
    co_await RunStep(eTutorialType(Row().PlayType));
}

void TutorialManager::UndoStep()
{
    HideStepHelp();
    DisableStartBooster();
    if (std::exchange(m_IsDialogOpen, false))
        ScenarioDialogManager::Get().Abort();
    // The exchange comes first, so the flag is cleared even if the race is gone and can't carry
    // over to the next one.
    if (std::exchange(m_HasPaused, false) && YxGameGlobals::m_ScriptGM)
        YxGameGlobals::m_ScriptGM->Object().Send("OnForcedPause", std::array{engine::Value(false)});
}

void TutorialManager::EndTutorial()
{
    // Comes first, so that no step can go on and reopen what UndoStep closes.
    StopAllRoutines();
    UndoStep();
    m_DisabledButtons.EnableAll();
    CurrentTableData.reset();
    _IsTutorial = m_HasRaced = false;
}

// --- events ---

bool TutorialManager::CheckingEvent()
{
    const bool isAwaited =
        CurrentTableData && eTutorialType(Row().PlayType) == eTutorialType::WaitCheckingEvent;
    // Keeps an event that was already reported. When the current row isn't waiting for one, the
    // flag stays as it is and the caller gets false.
    IsCheckingEvent |= isAwaited;
    return isAwaited;
}

void TutorialManager::OnTriggerEvent(const TutorialTrigger& trigger)
{
    // A trigger that belongs to another row is dropped, not remembered for later.
    if (!CurrentTableData || trigger.TutorialTID() != Row().TID)
        return;
    IsWaitTrigger = true;
    YxLog::Nor("<color=red>******** Trigger TID:", Row().TID, "</color>");
}

// --- conditions ---

bool TutorialManager::CanStartStep() const
{
    const auto view = ManagedUI::ViewID(Row().ModeType);
    const MenuUI* const menu = YxUIMgr::Get()->CurrentMenu();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // A row without a menu starts at once. A race row can also start by state, which must match
    // exactly; if the race is already past it, IsRaceOver ends the wait.
    return view == ManagedUI::ViewID::None || (menu && menu->ID() == view) ||
           (view == ManagedUI::ViewID::IngameUI && master &&
            master->IsGameState(GameState(Row().SubModeType)));
}

bool TutorialManager::IsRaceOver() const
{
    // A race object that is missing during a scene change must not look like a race that the
    // player has left.
    if (ManagedUI::ViewID(Row().ModeType) != ManagedUI::ViewID::IngameUI ||
        YxSceneMgr::IsChangingScene())
        return false;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Relies on the order of the GameState values: a row for state 3 is over at 4, not at 3.
    // Without a race, the row keeps waiting if this run hasn't had one yet.
    return master ? master->GetGameState() > GameState(Row().SubModeType) : m_HasRaced;
}

Routine TutorialManager::Await(std::function<bool()> condition)
{
    // The condition is tested first, so it wins if it comes true in the same frame in which the
    // race moves on. If it is true at once, no frame passes.
    while (!condition())
    {
        if (IsRaceOver())
            throw RowFailure("its part of the race is over");
        co_await engine::NextFrame();
    }
}

Routine TutorialManager::Pause(bool isPause)
{
    // A handle, not a pointer, so that the checks below notice if the race disappears during the
    // wait.
    const engine::Handle<YxGM> master = YxGameGlobals::m_ScriptGM;
    if (!Row().IsPause || !master)
        co_return;
    const GameState state = GameState(Row().SubModeType);
    // Also true once the race is gone or past the state, so the wait ends in either case and the
    // check after it throws.
    const std::function<bool()> isStateReached = [master, state]
    { return !master || master->GetGameState() >= state; };
    co_await Await(isStateReached);
    if (!master || !master->IsGameState(state))
        throw RowFailure("the race is past the state in which it pauses");
    // Records a release as well, so UndoStep resumes the race only if a pause was the last thing
    // sent.
    m_HasPaused = isPause;
    master->Object().Send("OnForcedPause", std::array{engine::Value(isPause)});
}

Routine TutorialManager::WaitMenuUIEffect()
{
    // Asks for the menu anew each frame, because it can change or close during the wait.
    while (YxUIMgr::Get()->CurrentMenu() && YxUIMgr::Get()->CurrentMenu()->IsShowing())
        co_await engine::NextFrame();
}
}    // namespace game
