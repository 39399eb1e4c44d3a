/*
 * Runs a race that needs no server: every state up to ENDING hands over to the next by itself, and
 * RECORD_TIME is the last. The interface is driven by named notifications through
 * HbNotificationCenter. UpdateRace does the work of a frame, ranks first and then laps, and runs
 * in both ON_GAME and GOAL_IN. When the player completes the last lap, UpdateLocalLapCount records
 * the finish and sets GOAL_IN as the next state. Computer drivers go through UpdateAICheckGoal,
 * which doesn't change the state.
 */
#include "game/race/modes/StandAloneRace.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/HbNotificationCenter.h"
#include "game/items/skills/SkillEvents.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(StandAloneRace, CAMERA_TIME_STANDALONE_STATE, WAITING_STANDALONE_STATE,
         START_COUNT_STANDALONE_STATE, ON_GAME_STANDALONE_STATE, GOAL_IN_STANDALONE_STATE,
         ENDING_STANDALONE_STATE, RECORD_TIME_STANDALONE_STATE)

static void HideRaceUi()
{
    // START_COUNT reverses both notifications when it shows the interface.
    HbNotificationCenter::instance().PostNotification("UI_HIDE");
    HbNotificationCenter::instance().PostNotification("UI_ENABLE_TOUCHHANDLER", false);
}

engine::Routine StandAloneRace::CAMERA_TIME_STANDALONE_STATE()
{
    HideRaceUi();
    co_await m_Master.m_StartSequence.ShowFilm();
    m_Master.Leave(GameState::CAMERA_TIME, GameState::WAITING);
}

engine::Routine StandAloneRace::WAITING_STANDALONE_STATE()
{
    co_await engine::NextFrame();
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::WAITING});
    // There is nobody to wait for, so the message is switched on and off again at once.
    WaitingForPlayers.Send(true);
    WaitingForPlayers.Send(false);
    m_Master.Leave(GameState::WAITING, GameState::START_COUNT);
}

engine::Routine StandAloneRace::START_COUNT_STANDALONE_STATE()
{
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::START_COUNT});
    m_Master.NotifyLocal(Event::COUNT_STARTED);
    HbNotificationCenter& centre = HbNotificationCenter::instance();
    // Both totals are posted before UI_SHOW, so they are set by the time the interface appears.
    centre.PostNotification("UI_SET_NUM_OF_PLAYER", m_Master.CountVehicles());
    centre.PostNotification("UI_SET_NUM_OF_LAPS", m_Master.m_TotalLaps);
    centre.PostNotification("UI_SHOW");
    centre.PostNotification("UI_SHOW_COUNTDOWN");
    centre.PostNotification("UI_ENABLE_TOUCHHANDLER", true);
    // Laps are posted counting from 0: in a race of three laps, this posts 0 and GOAL_IN posts 3 -
    // 1 = 2.
    centre.PostNotification("UI_SET_CUR_LAP", 0);
    co_await m_Master.m_StartSequence.CountDown();
    // Pressed before ON_GAME releases the cars, and let go when ON_GAME ends.
    m_Master.PressAccelerator(true);
    m_Master.Leave(GameState::START_COUNT, GameState::ON_GAME);
}

engine::Routine StandAloneRace::ON_GAME_STANDALONE_STATE()
{
    YxGameGlobals::Camera().EnableFinishCamera(false);
    m_Master.m_Progress.ReleaseCars();
    if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        local->m_GaugeBooster.StartBoosterOnItemMode();
    ItemBoxesUnlocked.Send();
    // Gives the cars their ranks once, before the first UpdateRace.
    m_Master.m_Ranking.SetVehicleRank();
    m_Master.PauseIfInBackground();
    // The state is checked only at the top, so the time is still shown in the frame in which the
    // player finishes.
    while (m_Master.IsGameState(GameState::ON_GAME))
    {
        const float seconds = engine::World::Get().Time().FrameTime();
        UpdateRace(seconds);
        m_Master.m_Progress.ShowTime(seconds);
        co_await engine::NextFrame();
    }
    m_Master.PressAccelerator(false);
    m_Master.NextState();
}

engine::Routine StandAloneRace::GOAL_IN_STANDALONE_STATE()
{
    constexpr float CeremonySeconds = 4;
    m_Master.m_Goal.SetRetired(false);
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::GOAL_IN});
    YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    if (local)
        local->RaceEndState();
    YxGameGlobals::Sound().PlayGoal();
    HbNotificationCenter& centre = HbNotificationCenter::instance();
    centre.PostNotification("UI_SET_FINAL_TIME", m_Master.m_Progress.m_Record);
    centre.PostNotification("UI_SET_CUR_RANK", m_Master.m_Ranking.GetLocalRank());
    centre.PostNotification("UI_SET_CUR_LAP", m_Master.m_TotalLaps - 1);
    YxGameGlobals::Hud().UI_SET_SPEED(0);
    if (local)
        m_Master.m_Goal.GoalCeremony(*local);
    YxGameGlobals::Camera().EnableFinishCamera(true);
    // Lasts 4 seconds, or less if the state changes earlier. UpdateRace goes on, so computer
    // drivers can still finish during the ceremony.
    while (m_Master.IsGameState(GameState::GOAL_IN) &&
           m_Master.GetStateElapsedTime() < CeremonySeconds)
    {
        UpdateRace(engine::World::Get().Time().FrameTime());
        co_await engine::NextFrame();
    }
    m_Master.Leave(GameState::GOAL_IN, GameState::ENDING);
}

engine::Routine StandAloneRace::ENDING_STANDALONE_STATE()
{
    RaceEnd& end = m_Master.m_End;
    RetireCountShown.Send(false);
    YxGameGlobals::Camera().EnableFinishCamera(true);
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::ENDING});
    HideRaceUi();
    co_await engine::Seconds(end.m_ConstEndRaceTime);

    const bool isRetired = m_Master.m_Goal.GetRetired();
    // Posted for finishers too; the value tells the interface whether the player retired.
    HbNotificationCenter::instance().PostNotification("UI_SHOW_RACEOVER", isRetired);
    end.AnnounceRaceOver();
    // A finisher has already had the ceremony in GOAL_IN, so only a retired player gets the
    // animation here.
    if (isRetired)
        m_Master.m_Goal.PlayGoalAnimationLocal();
    co_await engine::Seconds(end.m_StateEndRaceTime);
    m_Master.Leave(GameState::ENDING, GameState::RECORD_TIME);
}

engine::Routine StandAloneRace::RECORD_TIME_STANDALONE_STATE()
{
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::RECORD_TIME});
    co_await engine::EndOfFrame();
    // The results are written before the result screen is requested.
    m_Master.m_End.WriteRaceResults();
    if (!YxGameGlobals::OnMultiPlay())
        YxGameGlobals::Hud().ShowResult();
    HbNotificationCenter::instance().PostNotification("UI_SHOW_RESULT");
    co_await engine::Seconds(m_Master.m_End.m_StateRecordTime);
    // The music plays on until the result has been up for m_StateRecordTime.
    YxGameGlobals::Sound().StopBGM();
}

// --- laps ---

void StandAloneRace::UpdateRace(float seconds)
{
    // Ranks come first, so a finish found below is handled after this frame's ranking update.
    m_Master.m_Ranking.UpdateVehicleRank(seconds);
    // Only the cars due in this frame are checked. The cast isn't verified at run time, so each
    // car that isn't local must be a YxVehicleRemoteController.
    for (const engine::Handle<YxVehicleBase>& car : m_Master.m_Progress.CarsDueForLapCheck(seconds))
        car->IsVehicleLocal() ? UpdateLocalLapCount(*car)
                              : UpdateAICheckGoal(static_cast<YxVehicleRemoteController&>(*car));
}

void StandAloneRace::UpdateLocalLapCount(YxVehicleBase& car)
{
    const RaceProgress& progress = m_Master.m_Progress;
    // False means that no lap was completed, and nothing is posted. After true, m_ListMylapTime
    // must have an entry, because back() is read below.
    if (!m_Master.m_Progress.CountLap(car))
        return;
    HbNotificationCenter& centre = HbNotificationCenter::instance();
    // -1 announces the last lap. Otherwise the number counts from 0: with m_CurrentLap at 2 and
    // two laps left, 1 is posted.
    centre.PostNotification("UI_SHOW_CUR_LAP",
                            progress.LapsLeft() == 1 ? -1 : progress.m_CurrentLap - 1);
    centre.PostNotification("UI_SET_CUR_LAPTIME", progress.m_ListMylapTime.back());
    centre.PostNotification("UI_SET_BEST_LAPTIME", progress.m_BestLapTime);
    // With laps left, the player gets the lap bonus and the race goes on; the finish below is
    // reached only at 0.
    if (progress.LapsLeft() != 0)
    {
        SkillBonusDue.Send(YxCharSkills::TYPE::LAP_BOOSTER);
        return progress.AnnounceLap();
    }
    // The finish is recorded before the change of state is requested, since GOAL_IN goes on to
    // post the final time and rank.
    m_Master.m_Goal.Finish(car);
    m_Master.m_Goal.SetRetired(false);
    m_Master.SetNextState(GameState::GOAL_IN);
}

void StandAloneRace::UpdateAICheckGoal(YxVehicleRemoteController& car)
{
    if (!m_Master.m_Progress.HasDoneAllLaps(car))
        return;
    // The finish is recorded first, and then the computer driver is told that its race is over.
    m_Master.m_Goal.Finish(car);
    car.m_Computer.Goal_AI();
}
}    // namespace game
