#include "game/race/RaceProgress.h"

#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/logs/YxLog.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/race/YxGameMaster.h"
#include "game/settings/YxInGameOption.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(RaceProgress, ON_GAME_STATE)

engine::Routine RaceProgress::ON_GAME_STATE()
{
    const RaceMode& mode = m_Master.Mode();
    if (YxRoomData* const room = YxPlayerManager::ActiveRoom();
        room && mode.isForRooms && (YxGameGlobals::OnMultiPlay() || !m_Master.IsTeamMode()))
        room->SetCurrentStatus(YxRoomData::Status::GameStarted);
    if (!mode.hasOpponents)
        m_Master.m_TimeAttack.SendTimeAttackUpdatePlayingNow();
    if (mode.cameraReady != RaceMode::Ready::Never)
        YxGameGlobals::Camera().SetGameReadyState(false);
    if (mode.gauge != RaceMode::Gauge::None)
        YxGameGlobals::Hud().SetNitroUI(true, mode.gauge == RaceMode::Gauge::NitroAndItems);
    if (mode.gauge == RaceMode::Gauge::NitroAndItems)
        if (YxCharSkills* const skills = YxCharSkills::Of(YxGameGlobals::GetVehicleLOCAL()))
            skills->SetCharSkillDuring(0, 1);
    YxGameGlobals::Camera().EnableFinishCamera(false);
    if (mode.isForRooms)
        YxGameGlobals::Hud().ShowRearNotification(true);
    LetGo();
    m_Master.Announce(RaceMoment::Start);

    m_Master.m_Ranking.SetVehicleRank();
    m_Master.PauseIfPlayerIsAway();    // since before the start, when nothing could be paused
    while (m_Master.IsGameState(GameState::ON_GAME))
    {
        const float seconds = engine::World::Get().Time().FrameTime();
        m_Master.m_Ranking.UpdateVehicleRank(seconds);
        UpdateLaps(seconds);
        ShowTime(seconds);
        co_await engine::NextFrame();
    }
    if (mode.isStandAlone)
        m_Master.PressAccelerator(false);
    else
        YxLog::Nor("[HbGameMaster_", mode.name, "] - ON_GAME_MULTI_STATE: Exit");
    m_Master.NextState();
}

// The server may send the start again: then the cars and the clock run on.
void RaceProgress::LetGo()
{
    const RaceMode& mode = m_Master.Mode();
    const bool isFresh = m_Master.m_TimeStartRace == 0;
    if (isFresh)
        m_Master.m_TimeStartRace = m_Master.RaceClock();
    m_Master.TellLocal(Event::STATE_ACTIVATED, {GameState::ON_GAME});
    if (isFresh)
        m_Master.AllPlayerStart();
    if (isFresh && m_Master.IsTeamMode())
        m_Master.m_Items.LetComputersUseSkills();
    YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    if (!local)
        return;
    local->RaceOnState(isFresh);
    if (mode.isStandAlone)
        local->m_GaugeBooster.StartBoosterOnItemMode();
    if (mode.accelerator == RaceMode::Press::AtStart)
        m_Master.PressAccelerator(true);
}

void RaceProgress::ShowTime(float seconds)
{
    m_UITimeTimer += seconds;
    if (m_UITimeTimer > YxInGameOption::Get().m_UITimeUpdateTime)
    {
        m_UITimeTimer = 0;
        YxGameGlobals::Hud().SetCurrentTime(m_Master.GetRaceTime());
    }
    constexpr float FirstBannerAt = 2.5f;
    if (m_IsFirstLap && !m_Master.Mode().isStandAlone && m_Master.GetRaceTime() > FirstBannerAt)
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
        if (!car->m_Progress->m_IsGoal)
            car->IsVehicleLocal()
                ? UpdateLocalLapCount(*car)
                : UpdateAICheckGoal(static_cast<YxVehicleRemoteController&>(*car));
}

int RaceProgress::LapsLeft() const
{
    return m_Master.m_TotalLaps - m_CurrentLap;
}

static int LapsOf(const YxVehicleBase& car)
{
    const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    return track ? track->GetLapCount(car.Object()) : 0;
}

void RaceProgress::UpdateAICheckGoal(YxVehicleRemoteController& car)
{
    const int laps = LapsOf(car);
    car.m_Progress.SetCurrentLap(laps);
    if (laps != m_Master.m_TotalLaps)
        return;
    m_Master.m_Goal.ComeHome(car);
    if (!car.IsPlayerTypeAI())    // its player reports it
    {
        YxLog::Nor("Remote Final Record ", car.m_Progress->m_FinalRecord);
        car.m_Remote.Goal_Remote();
        return;
    }
    YxLog::Nor("AI Final Record ", car.m_Progress->m_FinalRecord);
    car.m_Computer.Goal_AI();
    if (!m_Master.Mode().isStandAlone)
        m_Master.m_Goal.ReportGoal(car);
}

void RaceProgress::UpdateLocalLapCount(YxVehicleBase& car)
{
    const int laps = LapsOf(car);
    car.m_Progress.SetCurrentLap(std::max(car.m_Progress->m_CurrentLap, laps));
    if (laps == std::exchange(m_CurrentLap, laps))
        return;

    const float lapTime = m_Master.GetRaceTime() - m_Record;
    m_Record += lapTime;
    m_ListMylapTime.push_back(lapTime);
    if (m_BestLapTime == 0 || lapTime < m_BestLapTime)
        m_BestLapTime = lapTime;
    m_Master.Announce(RaceMoment::Lap);
    if (!m_Master.Mode().isStandAlone)
    {
        if (LapsLeft() != 0)
            YxGameGlobals::Hud().ShowCurrentLap(laps + 1, m_Master.m_TotalLaps);
        YxGameGlobals::Hud().SetBestLapTime(m_BestLapTime);
    }
    if (!m_Master.Mode().hasOpponents)
        m_Master.m_TimeAttack.CompleteLap();

    if (LapsLeft() == 0)
        m_Master.m_Goal.ComeHomeLocal(car);
    else if (LapsLeft() == 1)
        YxGameGlobals::Sound().PlayFinalLapCount();
    else
        YxGameGlobals::Sound().PlayLapCount();

    constexpr int LapsBeforeBooster = 2;
    if (laps == LapsBeforeBooster && LapsLeft() != 0 && !m_Master.Mode().isStandAlone)
        RaceItems::ApplyLapBooster(car);
}
}    // namespace game
