#include "game/race/RaceEnd.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/data/YxLocalization.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(RaceEnd, m_StateEndRaceTime, m_StateRecordTime, ENDING_STATE, RECORD_TIME_STATE,
         ENDING_Off_STATE, RECORD_Off_STATE, CoroutineOffLineResultProcess)

engine::Routine RaceEnd::ENDING_STATE()
{
    co_await ShowRaceEnd();
    if (m_Master.m_Goal.GetRetired() || !m_Master.IsTimeAttack())
        m_Master.m_Goal.PlayGoalAnimationLocal();
    co_await engine::Seconds(m_StateEndRaceTime);
    m_Master.Leave(GameState::ENDING, GameState::RECORD_TIME);
}

engine::Routine RaceEnd::ShowRaceEnd()
{
    const bool isTimeAttack = m_Master.IsTimeAttack();
    const bool isFreeForAll = m_Master.IsFreeForAll();
    if (!isTimeAttack)
    {
        YxGameGlobals::Hud().ShowGameOver();
        YxGameGlobals::Hud().HideOptionPopup();
    }
    RetireCountShown.Send(false);
    YxGameGlobals::Camera().EnableFinishCamera(true);
    if (!isTimeAttack)
        StopLocalCar();
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::ENDING});
    if (isFreeForAll)
    {
        DriftGaugeShown.Send(false);
        RetireCountReset.Send(0);
    }
    m_Master.m_Goal.SetEndVehicle();
    co_await engine::Seconds(m_ConstEndRaceTime);

    if (isFreeForAll)
        RaceOverShown.Send(m_Master.m_Goal.GetRetired());
    AnnounceRaceOver();
}

// Does nothing if the car has already finished and stopped. Stopping it twice would disturb the
// camera that circles it, and repeat the confetti.
void RaceEnd::StopLocalCar()
{
    YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    const bool isFinished = local && local->m_Progress->m_IsGoal && !local->m_Drive->m_OnDriving;
    if (local && !isFinished)
        local->RaceEndState();
}

void RaceEnd::AnnounceRaceOver()
{
    const bool isRetired = m_Master.m_Goal.GetRetired();
    YxGameGlobals::Sound().RaceOver(isRetired);
    YxGameGlobals::Sound().PlaySoundFx(isRetired ? SOUND_FX::SYSV_INGAME_RETIRE
                                                 : SOUND_FX::SYSV_INGAME_RACEOVER);
}

static void ShowResultOf(const YxGameMaster& race)
{
    RaceHud& hud = YxGameGlobals::Hud();
    if (!race.IsTimeAttack())
        return hud.ShowResult();
    const RaceProgress& run = race.m_Progress;
    hud.ShowTimeAttackResult(run.m_ListMylapTime, run.m_Record);
    hud.BestTime_TimeAttack(run.m_Record);
}

// Shows the result of an offline race. Online, it is shown when the server has answered.
engine::Routine RaceEnd::RECORD_TIME_STATE()
{
    YxGameGlobals::Camera().EnableFinishCamera(true);
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::RECORD_TIME});
    co_await engine::EndOfFrame();
    WriteRaceResults();
    if (!YxGameGlobals::OnMultiPlay())
        ShowResultOf(m_Master);
    else if (m_Master.IsTimeAttack())
        co_await engine::Seconds(m_StateRecordTime);
    YxGameGlobals::Sound().StopBGM();    // otherwise the finish music would loop forever
}

// In team races the winning team comes first; the order within each team stays.
void RaceEnd::WriteRaceResults()
{
    auto& ranked = m_Master.m_Ranking.TakeCurrentRankList();
    if (m_Master.IsTeamMode())
        std::ranges::stable_partition(ranked, [top = m_Master.GetTeamOnTop()](const auto& car)
                                      { return car->m_Team == top; });
}

// --- without the server ---

bool RaceEnd::CheckOffLineMode()
{
    const bool isDisconnected = m_Master.m_Online.m_Disconnected;
    if (isDisconnected && m_Master.IsGameState(GameState::GOAL_IN))
        EndOffLineRace();
    return isDisconnected;
}

void RaceEnd::EndOffLineRace()
{
    m_Master.Start(&RaceEnd::ENDING_Off_STATE);
}

// Shows the result without waiting for the server. NextState starts the mode's own ending routine,
// which handles cars, camera and sound.
engine::Routine RaceEnd::ENDING_Off_STATE()
{
    m_Master.SetNextState(GameState::ENDING);
    m_Master.NextState();
    HbNotificationCenter& centre = HbNotificationCenter::instance();
    centre.PostNotification("UI_HIDE");
    centre.PostNotification("UI_ENABLE_TOUCHHANDLER", false);
    centre.PostNotification("UI_SET_RETIRECOUNT", 0);
    centre.PostNotification("UI_SET_FINAL_TIME", 0);
    co_await engine::Seconds(m_ConstEndRaceTime);
    centre.PostNotification("UI_SHOW_RACEOVER", m_Master.m_Goal.GetRetired());
    co_await engine::Seconds(m_StateEndRaceTime);
    m_Master.Start(&RaceEnd::RECORD_Off_STATE);
}

engine::Routine RaceEnd::RECORD_Off_STATE()
{
    co_await engine::EndOfFrame();
    CheckShowResult();
}

void RaceEnd::CheckShowResult()
{
    WriteRaceResults();
    YxGameGlobals::Hud().ShowResult();
    HbNotificationCenter::instance().PostNotification("UI_SHOW_RESULT");
    m_Master.Stop(&RaceEnd::CoroutineOffLineResultProcess);
    m_Master.Start(&RaceEnd::CoroutineOffLineResultProcess);
}

// Shows a message about the lost connection beside the result for six seconds.
engine::Routine RaceEnd::CoroutineOffLineResultProcess()
{
    co_await engine::Seconds(3);
    const char* const key = m_Master.IsGameMode(eGameMode::TIMEATTACK)
                                ? "disconnect_timeattackmessage"
                                : "disconnect_message";
    OfflineMessage.Send(YxLocalization::Get().GetFormattedText(key));
    co_await engine::Seconds(6);
    OfflineMessage.Send("");
}
}    // namespace game
