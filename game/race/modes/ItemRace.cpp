/*
 * Runs an item race as one coroutine for each game state, from the opening film to the ending.
 * They act through m_Master and its parts, and most end by handing over to the next state with
 * Leave or NextState. In a race of a room, WAITING and START_COUNT finish without doing so, and
 * the change of state has to come from outside these coroutines. After the local finish, GOAL_IN
 * keeps the race running for the other cars until the state changes or the race is ended on this
 * device.
 */
#include "game/race/modes/ItemRace.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(ItemRace, CAMERA_TIME_ITEM_STATE, WAITING_ITEM_STATE, START_COUNT_ITEM_STATE,
         ON_GAME_ITEM_STATE, GOAL_IN_ITEM_STATE, ENDING_ITEM_STATE)

engine::Routine ItemRace::CAMERA_TIME_ITEM_STATE()
{
    m_Master.StartState();
    // The interface stays hidden through the film and the waiting, until START_COUNT shows it.
    YxGameGlobals::Hud().ShowUI(false);
    TouchInputEnabled.Send(false);
    co_await m_Master.m_StartSequence.ShowFilm();
    m_Master.Leave(GameState::CAMERA_TIME, GameState::WAITING);
}

engine::Routine ItemRace::WAITING_ITEM_STATE()
{
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::WAITING});
    TouchInputEnabled.Send(false);
    DriftGaugeShown.Send(true);
    // The flag is cleared as it is read, so the message goes out once for each time it was set.
    if (std::exchange(m_Master.m_StartSequence.m_OnWaitLoadDone, false))
        WaitingForPlayers.Send(true);
    m_Master.WaitState();
    // Outside a room there is nobody to wait for. In a room this device only sends its loading
    // packet and remains in WAITING.
    if (!m_Master.IsRaceOfRoom())
        co_return m_Master.Leave(GameState::WAITING, GameState::START_COUNT);
    YxGameGlobals::Network().SendPacket_ReqCompleteLoading();
}

engine::Routine ItemRace::START_COUNT_ITEM_STATE()
{
    YxGameGlobals::Hud().ShowUI(true);
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::START_COUNT});
    m_Master.NotifyLocal(Event::COUNT_STARTED);
    WaitingForPlayers.Send(false);
    co_await m_Master.m_StartSequence.CountDown();
    // In a room the routine ends here, still in START_COUNT.
    if (m_Master.IsRaceOfRoom())
        co_return;
    YxLog::Nor("Offline move to OnGame");
    m_Master.Leave(GameState::START_COUNT, GameState::ON_GAME);
}

engine::Routine ItemRace::ON_GAME_ITEM_STATE()
{
    YxGameGlobals::Camera().EnableFinishCamera(false);
    m_Master.m_Progress.ReleaseCars();
    m_Master.PressAccelerator(true);
    // Nothing below runs until Race has ended.
    co_await m_Master.m_Progress.Race();
    m_Master.NextState();
}

// Ends the race on this device if the server is lost, or doesn't end the race in time.
engine::Routine ItemRace::GOAL_IN_ITEM_STATE()
{
    m_Master.m_Goal.EndLocalRace();
    while (m_Master.IsGameState(GameState::GOAL_IN))
    {
        const float seconds = engine::World::Get().Time().FrameTime();
        // Other cars may still be driving, so ranks and laps must go on being updated.
        m_Master.m_Ranking.UpdateVehicleRank(seconds);
        m_Master.m_Progress.UpdateLaps(seconds);
        // Comes before CheckOffLineMode, so a timeout takes effect in the same frame. Without it,
        // a server that never ends the race would keep this loop going.
        if (YxGameGlobals::OnMultiPlay() &&
            m_Master.GetStateElapsedTime() >= RaceGoal::m_ConstRetireCount)
            m_Master.m_Online.m_Disconnected = true;
        // Returns without NextState, which is only for a loop that ended because the state had
        // changed.
        if (m_Master.m_End.CheckOffLineMode())
            co_return;
        co_await engine::NextFrame();
    }
    m_Master.NextState();
}

// Shows the driver's reaction only if the player has retired. GOAL_IN_ITEM_STATE has already shown
// the reaction to a finish.
engine::Routine ItemRace::ENDING_ITEM_STATE()
{
    co_await m_Master.m_End.ShowRaceEnd();
    if (m_Master.m_Goal.GetRetired())
        m_Master.m_Goal.PlayGoalAnimationLocal();
    co_await engine::Seconds(m_Master.m_End.m_StateEndRaceTime);
    m_Master.Leave(GameState::ENDING, GameState::RECORD_TIME);
}

// --- another way to count laps: a finish sets place and time, without a ceremony ---

void ItemRace::UpdateLocalLapCount_ITEM()
{
    RaceProgress& progress = m_Master.m_Progress;
    YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    if (!car || !progress.CountLap(*car))
        return;
    YxGameGlobals::Hud().BestTime(progress.m_ListMylapTime.back());
    if (progress.LapsLeft() != 0)
        return progress.StartNextLap(*car);

    m_Master.m_Goal.SetRetired(false);
    m_Master.SetNextState(GameState::GOAL_IN);
    m_Master.m_Goal.RecordFinish(*car, progress.m_Record);
    if (!YxGameGlobals::OnMultiPlay())
        return;
    YxLog::Nor("[GOALIN] UpdateLocalLapCount_ITEM");
    m_Master.m_Goal.ReportFinish(*car);
}

void ItemRace::UpdateAICheckGoal_ITEM()
{
    for (YxVehicleRemoteController* const car : m_Master.Cars())
    {
        const int lapsBefore = car->m_Progress->m_CurrentLap;
        if (car->IsVehicleLocal() || !m_Master.m_Progress.HasDoneAllLaps(*car) ||
            lapsBefore == m_Master.m_TotalLaps)
            continue;
        m_Master.m_Goal.RecordFinish(*car, RaceProgress::RaceTimeAfterLatestLap(*car));
        m_Master.m_Goal.ReportFinish(*car);
        car->m_Computer.Goal_AI();
    }
}
}    // namespace game
