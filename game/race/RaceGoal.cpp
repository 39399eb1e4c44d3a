#include "game/race/RaceGoal.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleBase.h"

using Event = game::YxVehicleEvent::Type;

namespace game
{
DESCRIBE(RaceGoal, GOAL_IN_STATE, CoroutineRetireCount)

void RaceGoal::ComeHome(YxVehicleBase& car)
{
    Progress& progress = car.m_Progress;
    if (m_Master.m_TeamWin == DqTeamColor::NONE)
        m_Master.m_TeamWin = car.m_Team;
    if (progress.m_FinalRank == std::numeric_limits<int>::max())
        progress.m_FinalRank = m_OfflineRank++;
    progress.m_FinalRecord = m_Master.GetRaceTime();
    progress.m_IsGoal = true;
    if (car.IsVehicleLocal())
        m_IsRetired = false;
}

engine::Routine RaceGoal::GOAL_IN_STATE()
{
    constexpr float ShortCeremony = 4;
    YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    if (local)
        local->RaceEndState();
    YxGameGlobals::Sound().PlayGoal();
    m_Master.TellUI("EVENT_GUI_ENABLE_DRIFT_GAUGE", false);
    m_Master.TellUI("UI_SET_RETIRECOUNT", 0);
    m_Master.TellUI("UI_SET_FINAL_TIME", m_Master.m_Progress.m_Record);
    YxGameGlobals::Hud().UI_SET_SPEED(0);
    YxGameGlobals::Camera().EnableFinishCamera(true);
    PlayGoalAnimationLocal();

    const bool isShort = m_Master.Mode().ceremony == RaceMode::Ceremony::FourSeconds;
    while (m_Master.IsGameState(GameState::GOAL_IN))
    {
        const float seconds = engine::World::Get().Time().FrameTime();
        m_Master.m_Ranking.UpdateVehicleRank(seconds);
        m_Master.m_Progress.UpdateLaps(seconds);
        if (isShort && m_Master.GetStateElapsedTime() >= ShortCeremony)
            m_Master.SetNextState(GameState::ENDING);
        co_await engine::NextFrame();
    }
    m_Master.NextState();
}

// --- the ceremony ---

void RaceGoal::GoalCeremony(bool isWinner, int rank, YxVehicleBase* car)
{
    TellGoal(isWinner, rank, *car);
    if (car->IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(isWinner ? SOUND_FX::SYSV_INGAME_WINNER
                                                    : SOUND_FX::SYSV_INGAME_GOAL);
}

void RaceGoal::PlayGoalAnimationLocal()
{
    YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    if (!local)
        return;
    if (m_IsRetired)
        local->Notify(Event::GOAL, {-1});
    else
        TellGoal(local->m_Team == m_Master.m_TeamWin, local->m_Progress.m_FinalRank, *local);
}

// Who has lost gets no place, except on the podium of a race alone.
void RaceGoal::TellGoal(bool isWinner, int rank, YxVehicleBase& car)
{
    if (isWinner || (m_Master.IsSingleMode() && rank <= 3))
        car.Notify(Event::GOAL, {rank});
    else if (!m_Master.IsSingleMode())
        car.Notify(Event::GOAL, {-1});
}

// --- the retire count ---

void RaceGoal::StartRetireCount()
{
    if (m_Master.m_IsTutorial || m_IsGoalDone)
        return;
    m_IsGoalDone = true;
    m_Master.Start(&RaceGoal::CoroutineRetireCount);
}

engine::Routine RaceGoal::CoroutineRetireCount()
{
    constexpr int RetireSeconds = 10;
    YxEventManager& events = YxEventManager::Init();
    const double end = m_Master.RaceClock() + RetireSeconds;
    int shown = RetireSeconds;
    while (m_Master.IsOnGame() && m_Master.RaceClock() <= end)
    {
        const int left = int(end - m_Master.RaceClock());
        if (left < shown)
        {
            shown = left;
            YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::RETIRECOUNT);
            events.Broadcast("Event_RetireSetCount", shown);
        }
        co_await engine::NextFrame();
    }
    events.Broadcast("Event_RetireSetActive", false);
    if (m_Master.IsOnGame())
        m_Master.SetNextState(GameState::ENDING);
}
}    // namespace game
