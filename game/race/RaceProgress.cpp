#include "game/race/RaceProgress.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/race/YxGameMaster.h"
#include "game/settings/YxInGameOption.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using Event = game::YxVehicleEvent::Type;

namespace game
{
DESCRIBE(RaceProgress, ON_GAME_STATE)

engine::Routine RaceProgress::ON_GAME_STATE()
{
    const bool isFresh = m_Master.m_TimeStartRace == 0;    // the server may send the start again
    YxGameGlobals::Camera().SetGameReadyState(false);
    YxGameGlobals::Camera().EnableFinishCamera(false);
    YxGameGlobals::Hud().SetNitroUI(true, m_Master.NeedRaceItemSystem());
    m_Master.TellLocal(Event::STATE_ACTIVATED, {GameState::ON_GAME});
    if (isFresh)
    {
        m_Master.m_TimeStartRace = m_Master.RaceClock();
        for (YxVehicleRemoteController* car : m_Master.Cars())
            car->SetStart();
    }
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
    {
        local->RaceOnState(isFresh);
        if (m_Master.Mode().boostsAtStart)
            local->m_GaugeBooster.StartBoosterOnItemMode();
        local->Notify(Event::ACCEL_ON);
    }
    m_Master.m_Ranking.SetVehicleRank();
    while (m_Master.IsGameState(GameState::ON_GAME))
    {
        const float seconds = engine::World::Get().Time().FrameTime();
        m_Master.m_Ranking.UpdateVehicleRank(seconds);
        UpdateLaps(seconds);
        ShowTime();
        co_await engine::NextFrame();
    }
    YxLog::Nor("[HbGameMaster_", m_Master.Mode().name, "] - ON_GAME_MULTI_STATE: Exit");
    m_Master.NextState();
}

void RaceProgress::ShowTime()
{
    YxGameGlobals::Hud().SetCurrentTime(m_Master.GetRaceTime());
    constexpr float FirstBannerAt = 2.5f;
    if (m_IsFirstLap && m_Master.GetRaceTime() > FirstBannerAt)
    {
        m_IsFirstLap = false;
        YxGameGlobals::Hud().ShowCurrentLap(1, m_Master.m_TotalLaps);
    }
}

// In the order of the race, so that of two who come home between two looks the first is the first.
void RaceProgress::UpdateLaps(float seconds)
{
    m_LapTimer += seconds;
    if (m_LapTimer < YxInGameOption::Get().m_LocalLapUpdateTime)
        return;
    m_LapTimer = 0;
    const auto ranked = m_Master.m_Ranking.TakeCurrentRankList();
    for (const engine::Handle<YxVehicleBase>& car : ranked)
        if (!car->IsGoal())
            car->IsVehicleLocal()
                ? UpdateLocalLapCount(*car)
                : UpdateAICheckGoal(static_cast<YxVehicleRemoteController&>(*car));
}

static int LapsOf(const YxVehicleBase& car)
{
    const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    return track ? track->GetLapCount(car.Object()) : 0;
}

void RaceProgress::UpdateAICheckGoal(YxVehicleRemoteController& car)
{
    const int laps = LapsOf(car);
    const bool isNew = laps != std::exchange(car.m_Progress.m_CurrentLap, laps);
    if (!isNew || laps != m_Master.m_TotalLaps)
        return;
    m_Master.m_Goal.ComeHome(car);
    YxLog::Nor("AI Final Record ", car.m_Progress.m_FinalRecord);
    car.m_Computer.Goal_AI();
    m_Master.m_Goal.StartRetireCount();
}

void RaceProgress::UpdateLocalLapCount(YxVehicleBase& car)
{
    const int laps = LapsOf(car);
    car.m_Progress.m_CurrentLap = std::max(car.m_Progress.m_CurrentLap, laps);
    if (laps == std::exchange(m_CurrentLap, laps))
        return;

    const float lapTime = m_Master.GetRaceTime() - m_Record;
    m_Record += lapTime;
    m_ListMylapTime.push_back(lapTime);
    if (m_BestLapTime == 0 || lapTime < m_BestLapTime)
        m_BestLapTime = lapTime;
    YxGameGlobals::Hud().SetBestLapTime(m_BestLapTime);

    const int lapsLeft = m_Master.m_TotalLaps - laps;
    if (lapsLeft == 0)
    {
        m_Master.m_Goal.ComeHome(car);
        m_Master.SetNextState(GameState::GOAL_IN);
        m_Master.m_Goal.GoalCeremony(car.m_Team == m_Master.m_TeamWin, car.m_Progress.m_FinalRank,
                                     &car);
        m_Master.m_Goal.StartRetireCount();
        return;
    }
    YxGameGlobals::Hud().ShowCurrentLap(laps + 1, m_Master.m_TotalLaps);
    if (lapsLeft == 1)
        YxGameGlobals::Sound().PlayFinalLapCount();
    else
        YxGameGlobals::Sound().PlayLapCount();
}
}    // namespace game
