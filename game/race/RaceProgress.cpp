/*
 * Runs the race from the start signal until the state changes, and counts laps on the way. Each
 * frame updates the ranking first, then the clock and the laps; a completed last lap is handed to
 * RaceGoal, which ends the race for that car. The local car's laps are timed here through
 * CountLap, while other cars are only checked for having done them all. UpdateLaps also runs after
 * the local car's goal, so it must cope with cars that have already finished.
 */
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
    const bool isTimeAttack = m_Master.IsTimeAttack();
    const bool isTeamRace = m_Master.IsTeamMode();
    if (YxRoomData* const room = YxPlayerManager::ActiveRoom();
        room && !isTimeAttack && (YxGameGlobals::OnMultiPlay() || !isTeamRace))
        room->SetCurrentStatus(YxRoomData::Status::GameStarted);
    if (isTimeAttack)
        m_Master.m_TimeAttack.SendTimeAttackUpdatePlayingNow();
    YxGameGlobals::Camera().SetGameReadyState(false);
    YxGameGlobals::Camera().EnableFinishCamera(false);
    YxGameGlobals::Hud().SetNitroUI(true, isTeamRace);
    if (YxCharSkills* const skills = YxCharSkills::Of(YxGameGlobals::GetVehicleLOCAL());
        skills && isTeamRace)
        skills->SetCharSkillDuring(0, 1);
    YxGameGlobals::Hud().ShowRearNotification(!isTimeAttack);
    ReleaseCars();
    if (m_Master.IsFreeForAll())
        m_Master.PressAccelerator(true);
    co_await Race();
    m_Master.NextState();
}

// Starts the cars and the clock. If the server sends the start twice, cars and clock keep running.
void RaceProgress::ReleaseCars()
{
    // A start time of 0 means that the race hasn't started. A repeated start still notifies the
    // local car, but passes false to RaceOnState and leaves the start time alone.
    const bool isFirstStart = m_Master.m_TimeStartRace == 0;
    if (isFirstStart)
        m_Master.m_TimeStartRace = m_Master.RaceClock();
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::ON_GAME});
    if (isFirstStart)
        m_Master.AllPlayerStart();
    if (isFirstStart && m_Master.IsTeamMode())
        m_Master.m_Items.LetComputersUseSkills();
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        local->RaceOnState(isFirstStart);
}

engine::Routine RaceProgress::Race()
{
    m_Master.m_Ranking.SetVehicleRank();
    // The race can't be paused before it starts, so this handles players who left the app earlier.
    m_Master.PauseIfInBackground();
    while (m_Master.IsGameState(GameState::ON_GAME))
    {
        const float seconds = engine::World::Get().Time().FrameTime();
        // Comes before UpdateLaps, which takes its list of cars from the current ranking.
        m_Master.m_Ranking.UpdateVehicleRank(seconds);
        ShowTime(seconds);
        UpdateLaps(seconds);
        ShowFirstLap();
        co_await engine::NextFrame();
    }
    YxLog::Nor("[HbGameMaster_", m_Master.ModePostfix(), "] - ON_GAME_MULTI_STATE: Exit");
}

void RaceProgress::ShowTime(float seconds)
{
    m_UITimeTimer += seconds;
    if (m_UITimeTimer <= YxInGameOption::Get().m_UITimeUpdateTime)
        return;
    // Starts again from 0 rather than carrying over the excess, so updates come slightly later
    // than the interval, never sooner.
    m_UITimeTimer = 0;
    YxGameGlobals::Hud().SetCurrentTime(m_Master.GetRaceTime());
}

void RaceProgress::ShowFirstLap()
{
    constexpr float FirstLapBannerTime = 2.5f;
    if (!m_IsFirstLap || m_Master.GetRaceTime() <= FirstLapBannerTime)
        return;
    m_IsFirstLap = false;
    YxGameGlobals::Hud().ShowCurrentLap(1, m_Master.m_TotalLaps);
}

void RaceProgress::UpdateLaps(float seconds)
{
    for (const engine::Handle<YxVehicleBase>& car : CarsDueForLapCheck(seconds))
        car->IsVehicleLocal() ? UpdateLocalLapCount(*car)
                              : UpdateAICheckGoal(static_cast<YxVehicleRemoteController&>(*car));
}

// Sorts the cars by when they completed their latest lap, so that if two cars finish between two
// checks, the first over the line is ranked first.
YxGM::CarList RaceProgress::CarsDueForLapCheck(float seconds)
{
    m_LapCheckTimer += seconds;
    if (m_LapCheckTimer < YxInGameOption::Get().m_LocalLapUpdateTime)
        return {};
    m_LapCheckTimer = 0;
    YxGM::CarList cars = m_Master.m_Ranking.TakeCurrentRankList();
    // Drops cars that are already at the goal, so that no finish is recorded or reported twice.
    std::erase_if(cars, [](const auto& car) { return car->m_Progress->m_IsGoal; });
    // The sort is stable, so cars with equal times stay in the order of the ranking.
    std::ranges::stable_sort(cars, {},
                             [](const auto& car) { return RaceTimeAfterLatestLap(*car); });
    return cars;
}

int RaceProgress::LapsLeft() const
{
    return m_Master.m_TotalLaps - m_CurrentLap;
}

static int LapsOf(const YxVehicleBase& car)
{
    // Without a track there are 0 laps, so no car can complete one.
    const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    return track ? track->GetLapCount(car.Object()) : 0;
}

float RaceProgress::RaceTimeAfterLatestLap(const YxVehicleBase& car)
{
    const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    return track ? track->GetRaceTimeAfterLatestLap(car.Object()) : 0;
}

bool RaceProgress::HasDoneAllLaps(YxVehicleBase& car) const
{
    const int laps = LapsOf(car);
    // The check also stores the lap count on the car, so it has to run even for cars that are far
    // from finishing.
    car.m_Progress.SetCurrentLap(laps);
    return laps == m_Master.m_TotalLaps;
}

void RaceProgress::UpdateAICheckGoal(YxVehicleRemoteController& car)
{
    if (!HasDoneAllLaps(car))
        return;
    m_Master.m_Goal.Finish(car);
    // The finish of a remote player is recorded on this device as well, but not sent to the server
    // from here.
    if (!car.IsPlayerTypeAI())    // remote players report their own finish
    {
        YxLog::Nor("Remote Final Record ", car.m_Progress->m_FinalRecord);
        car.m_RemoteDriver.Goal_Remote();
        return;
    }
    YxLog::Nor("AI Final Record ", car.m_Progress->m_FinalRecord);
    car.m_Computer.Goal_AI();
    m_Master.m_Goal.ReportFinish(car);
}

bool RaceProgress::CountLap(YxVehicleBase& car)
{
    const int laps = LapsOf(car);
    // The car's own lap count never goes down, while m_CurrentLap follows the track's count
    // exactly. An unchanged count ends the check here.
    car.m_Progress.SetCurrentLap(std::max(car.m_Progress->m_CurrentLap, laps));
    if (laps == std::exchange(m_CurrentLap, laps))
        return false;
    // m_Record still holds the race time at the previous lap, so it must be read before it is
    // overwritten. If that was 40 s and this lap ends at 78.5 s, the lap took 38.5 s and m_Record
    // becomes 78.5. A best time of 0 means there is none yet.
    const float lapTime = RaceTimeAfterLatestLap(car) - m_Record;
    m_Record = RaceTimeAfterLatestLap(car);
    m_ListMylapTime.push_back(lapTime);
    if (m_BestLapTime == 0 || lapTime < m_BestLapTime)
        m_BestLapTime = lapTime;
    return true;
}

void RaceProgress::UpdateLocalLapCount(YxVehicleBase& car)
{
    if (!CountLap(car))
        return;
    YxGameGlobals::Hud().SetBestLapTime(m_BestLapTime);
    if (m_Master.IsTimeAttack())
        m_Master.m_TimeAttack.CompleteLap();
    // By now CountLap has stored the final time in m_Record, which FinishLocal shows. Returning
    // here keeps the next lap from being announced after the last one.
    if (LapsLeft() == 0)
        return m_Master.m_Goal.FinishLocal(car);

    // Shows the lap that now begins: after the first of three laps, 2 of 3.
    YxGameGlobals::Hud().ShowCurrentLap(m_CurrentLap + 1, m_Master.m_TotalLaps);
    StartNextLap(car);
}

void RaceProgress::StartNextLap(YxVehicleBase& car) const
{
    AnnounceLap();
    constexpr int LapsBeforeBooster = 2;
    // Given once two laps are complete, at the start of the third. A race of two laps never gets
    // here, because the finish comes first.
    if (m_CurrentLap == LapsBeforeBooster)
        RaceItems::ApplyLapBooster(car);
}

void RaceProgress::AnnounceLap() const
{
    // One lap left means that the final lap is just beginning.
    if (LapsLeft() == 1)
        YxGameGlobals::Sound().PlayFinalLapCount();
    else
        YxGameGlobals::Sound().PlayLapCount();
}
}    // namespace game
