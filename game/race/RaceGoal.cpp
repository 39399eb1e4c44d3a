/*
 * Gives finished cars their place and time, then brings the race to its end. The local car goes
 * through FinishLocal, which asks for the GOAL_IN state and holds the ceremony; other cars need
 * only Finish. Offline, the first reported finish starts the retire countdown, which moves the
 * race on to its ending; online, finishes are sent to the server instead. Places are handed out in
 * order of arrival until RankByTime sorts them by time.
 */
#include "game/race/RaceGoal.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "game/race/online/Notice.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(RaceGoal, GOAL_IN_STATE, CoroutineRetireCount)

void RaceGoal::RecordFinish(YxVehicleBase& car, float seconds)
{
    const bool isBot = IsBot(car);
    // Once the server has sent the results, only those of computer drivers can still be added.
    if (m_Master.m_IsGameFinish && !isBot)
        return;
    // The first finisher who may win decides the winning team. A computer driver may win only if
    // there are no human rivals, and nobody may once the results are in.
    const bool canWin = !m_Master.m_IsGameFinish && !(isBot && m_Master.HasHumanRivals());
    if (m_Master.m_TeamWin == DqTeamColor::NONE && canWin)
        m_Master.m_TeamWin = car.m_Team;
    // The largest int stands for no place yet. A car that already has a place keeps it and uses up
    // no number of the counter.
    if (car.m_Progress->m_FinalRank == std::numeric_limits<int>::max())
        car.m_Progress.SetFinalRank(m_OfflineRank++);
    // An infinite time means that none is recorded. Before the results are in, a newer time
    // replaces the old one; afterwards only a missing time is filled in.
    if (!m_Master.m_IsGameFinish || std::isinf(car.m_Progress->m_FinalRecord))
        car.m_Progress.SetFinalRecord(seconds);
}

void RaceGoal::Finish(YxVehicleBase& car)
{
    RecordFinish(car, RaceProgress::RaceTimeAfterLatestLap(car));
    car.m_Progress.SetFinished();
}

void RaceGoal::FinishLocal(YxVehicleBase& car)
{
    // Must come first: the ceremony reads the car's place and time, and ReportFinish sends the
    // recorded time.
    Finish(car);
    YxGameGlobals::Hud().SetCurrentTime(m_Master.m_Progress.m_Record);
    SetRetired(false);
    m_Master.SetNextState(GameState::GOAL_IN);
    GoalCeremony(car);
    if (YxGameGlobals::OnMultiPlay())
        YxLog::Nor("[GOALIN] UpdateLocalLapCount");
    ReportFinish(car);
}

// Online, a computer driver's finish is no longer reported once the retire countdown has started.
void RaceGoal::ReportFinish(const YxVehicleBase& car)
{
    const bool isBot = !car.IsVehicleLocal();
    if (!YxGameGlobals::OnMultiPlay())
        StartRetireCount();
    else if (m_Master.IsRaceOfRoom() && !m_Master.m_IsGameFinish && !(isBot && m_IsGoalDone))
        m_Master.m_Result.SendGameResult(MillisecondsOf(car.m_Progress->m_FinalRecord), isBot);
}

// Equal times are ordered by slot, so that all devices agree.
void RaceGoal::RankByTime()
{
    // Cars without a time are left out and keep the rank they have. With 60.9 s in slot 4 and 61.2
    // s in slots 3 and 1, slots 4, 1 and 3 get places 1, 2 and 3, and the next car to finish gets
    // 4.
    auto cars = m_Master.Cars();
    std::erase_if(cars, [](const auto* car) { return std::isinf(car->m_Progress->m_FinalRecord); });
    std::ranges::sort(cars, {},
                      [](const auto* car)
                      { return std::pair(car->m_Progress->m_FinalRecord, car->m_PlayerSlot); });
    m_OfflineRank = 1;
    for (YxVehicleBase* const car : cars)
        car->m_Progress.SetFinalRank(m_OfflineRank++);
}

engine::Routine RaceGoal::GOAL_IN_STATE()
{
    constexpr float TimeAttackCeremonySeconds = 4;
    const bool isTimeAttack = m_Master.IsTimeAttack();
    EndLocalRace();
    while (m_Master.IsGameState(GameState::GOAL_IN))
    {
        const float seconds = engine::World::Get().Time().FrameTime();
        m_Master.m_Ranking.UpdateVehicleRank(seconds);
        // Laps are still counted in this state, so that cars still on the road can finish after
        // the local one.
        m_Master.m_Progress.UpdateLaps(seconds);
        if (isTimeAttack && m_Master.GetStateElapsedTime() >= TimeAttackCeremonySeconds)
            m_Master.SetNextState(GameState::ENDING);
        co_await engine::NextFrame();
    }
    if (isTimeAttack)
        LogManager::Get().SendLog(eLogIndex::TIME_ATTACK_FINISH);
    m_Master.NextState();
}

void RaceGoal::EndLocalRace()
{
    SetRetired(false);
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        local->RaceEndState();
    YxGameGlobals::Sound().PlayGoal();
    if (m_Master.IsFreeForAll())
    {
        DriftGaugeShown.Send(false);
        RetireCountReset.Send(0);
        FinalTime.Send(m_Master.m_Progress.m_Record);
    }
    YxGameGlobals::Hud().UI_SET_SPEED(0);
    YxGameGlobals::Hud().ShowRearNotification(false);
    YxGameGlobals::Camera().EnableFinishCamera(true);
    PlayGoalAnimationLocal();    // repeats the reaction, because RaceEndState disabled its effects
}

// --- the ceremony ---

void RaceGoal::GoalCeremony(YxVehicleBase& car)
{
    NotifyGoal(car);
    if (car.IsVehicleLocal())
        YxGameGlobals::Sound().PlaySoundFx(m_Master.HasWon(car) ? SOUND_FX::SYSV_INGAME_WINNER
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
        NotifyGoal(*local);
}

// Without teams, everyone who finishes cheers.
void RaceGoal::NotifyGoal(YxVehicleBase& car)
{
    // A driver who cheers is sent his place, anyone else -1. A car that comes second in a losing
    // team therefore gets -1, not 2.
    const bool cheers =
        m_Master.IsTeamMode() ? m_Master.HasWon(car) : !std::isinf(car.m_Progress->m_FinalRecord);
    car.Notify(Event::GOAL, {cheers ? car.m_Progress->m_FinalRank : -1});
}

void RaceGoal::SetEndVehicle()
{
    for (YxVehicleRemoteController* car : m_Master.Cars())
        if (!car->IsVehicleLocal() && car->IsPlayerTypeRemoteAI())
            car->m_Computer.Goal_AI();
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
    const double end = m_Master.RaceClock() + m_ConstRetireCount;
    int shown = m_ConstRetireCount;
    while (m_Master.IsOnGame() && m_Master.RaceClock() <= end)
    {
        // The fraction is cut off, so 9.98 s left gives 9 and the last second gives 0; the
        // starting value of 10 is never sent. A long frame that jumps from 7 to 5 sends only 5,
        // with one sound.
        const int left = int(end - m_Master.RaceClock());
        if (left < shown)
        {
            shown = left;
            YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::RETIRECOUNT);
            RetireCount.Send(shown);
            YxLog::Nor("Vehicle Retire Count ", shown);
        }
        co_await engine::NextFrame();
    }
    RetireCountShown.Send(false);
    if (m_IsRetired && m_Master.IsRaceOfRoom())
    {
        m_Master.m_Result.SendGameResult(GameResult::Retired, false);
        YxLog::Nor("CoroutineRetireCount - SetRetired ", GameResult::Retired);
    }
    if (m_Master.IsOnGame())
        m_Master.SetNextState(GameState::ENDING);
}

void RaceGoal::EndRace()
{
    // Stopped first, so that the countdown can't go on to report a retirement or ask for the
    // ending itself.
    m_Master.Stop(&RaceGoal::CoroutineRetireCount);
    m_Master.SetNextState(GameState::ENDING);
}
}    // namespace game
