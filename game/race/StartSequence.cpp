/*
 * Leads the race from its first state to the moment the cars may drive: film, wait, countdown. The
 * states are routines that hand over by asking the master to leave for the next one. In a race of
 * a room, the waiting and countdown routines end without doing so and send requests over the
 * network instead. The film and the countdown report their progress through flags, a routine
 * handle and events.
 */
#include "game/race/StartSequence.h"

#include "game/context/TutorialLink.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/LogManager.h"
#include "game/core/logs/YxLog.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "game/race/YxStartCameraControl.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(StartSequence, m_StartCountDownTicks, m_StartBoosterStartTime, m_StartBoosterEndTime,
         NONE_STATE, CAMERA_TIME_STATE, WAITING_STATE, START_COUNT_STATE, CoroutineStartCountDown)

engine::Routine StartSequence::NONE_STATE()
{
    co_await engine::PhysicsStep();
    // The request is repeated each frame until the master has left the NONE state.
    while (m_Master.IsGameState(GameState::NONE))
    {
        m_Master.SetNextState(GameState::CAMERA_TIME);
        co_await engine::EndOfFrame();
    }
    m_Master.NextState();
}

// --- the film ---

engine::Routine StartSequence::CAMERA_TIME_STATE()
{
    if (!m_Master.IsTimeAttack())
        m_Master.StartState();
    YxGameGlobals::Hud().ShowUI(false);
    if (OnlineRace::IsLeaver())
        YxGameGlobals::Hud().ShowResult();
    co_await ShowFilm();
    YxGameGlobals::Camera().SetGameReadyState(true);
    m_Master.Leave(GameState::CAMERA_TIME, GameState::WAITING);
}

engine::Routine StartSequence::ShowFilm()
{
    PlayStartCamera();
    // The flags end these waits, not the durations. PlayStartCamera and PlayMainCamera set them
    // themselves when there is nothing to show, otherwise the race would hang here.
    co_await engine::Until([this] { return m_IsStartCameraDone; });
    const float flight = PlayMainCamera();
    co_await engine::Until([this] { return m_IsStartMainCameraDone; });
    // Adds a tenth of the flight's duration, so 0.3 seconds after a flight of 3 seconds.
    if (m_Master.IsFreeForAll())
        co_await engine::Seconds(flight * 0.1f);
}

// Starts the camera's flight along the track, and returns its duration in seconds.
float StartSequence::PlayStartCamera()
{
    m_Master.AllEnablePhysics(false);
    m_Master.ApplyTeamColor();
    YxGameGlobals::Camera().SetCameraOnOff(false, glm::vec3(0));
    // Stays empty without a start camera, and the film then counts as done at once.
    std::optional<float> seconds;
    if (m_StartCamera)
    {
        StartFilmBegun.Send();
        seconds = m_StartCamera->Play();
    }
    if (!seconds)
        m_IsStartCameraDone = true;
    return seconds.value_or(0);
}

// Starts the camera's flight to the local car, and returns its duration in seconds.
float StartSequence::PlayMainCamera()
{
    engine::Component* const camera = YxGameGlobals::Camera().AsComponent();
    if (camera)
    {
        camera->SetEnabled(true);
        m_Master.SetCurrentMainCamera(camera->Get<engine::Camera>());
    }
    // The flight needs both cameras. If one is missing, the view switches straight to the car and
    // the flag is set immediately.
    if (m_StartCamera && camera)
        return m_StartCamera->FlyToVehicleCamera(camera->Object());
    YxGameGlobals::Camera().SetCameraOnOff(true, glm::vec3(0));
    m_IsStartMainCameraDone = true;
    return 0;
}

// --- the countdown ---

engine::Routine StartSequence::WAITING_STATE()
{
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::WAITING});
    m_OnWaitLoadDone = false;
    m_Master.WaitState();
    YxLog::Nor("OnMultiPaly ", YxGameGlobals::OnMultiPlay());
    // Offline, the countdown follows directly. In a room, this routine reports that loading is
    // complete and ends, leaving the state unchanged.
    if (!m_Master.IsRaceOfRoom())
        co_return m_Master.Leave(GameState::WAITING, GameState::START_COUNT);
    if (!OnlineRace::IsLeaver())
        YxGameGlobals::Network().SendPacket_ReqCompleteLoading();
}

engine::Routine StartSequence::START_COUNT_STATE()
{
    YxGameGlobals::Hud().ShowUI(true);
    m_Master.NotifyLocal(Event::STATE_ACTIVATED, {GameState::START_COUNT});
    m_Master.NotifyLocal(Event::COUNT_STARTED);
    if (m_Master.IsTimeAttack())
        YxGameGlobals::Hud().PrevBestTime_TimeAttack();
    co_await CountDown();
    // In a room, the end of the countdown doesn't start the race here; Tick has the host request
    // the start.
    if (m_Master.IsRaceOfRoom())
        co_return;
    if (m_Master.IsTimeAttack())
        LogManager::Get().SendLog(eLogIndex::TIME_ATTACK_START);
    else
        YxLog::Nor("Offline move to OnGame");
    m_Master.Leave(GameState::START_COUNT, GameState::ON_GAME);
}

engine::Routine StartSequence::CountDown()
{
    YxLog::War("startcount step 3 - StartCountDownTicks : ", m_StartCountDownTicks);
    YxLog::War("startcount step 4 - state-countdown");
    StartCountDown();
    // Doesn't wait for the routine that StartCountDown returns, because a restart replaces it.
    co_await engine::Until([this] { return !m_CountDown.IsRunning(); });
}

void StartSequence::SetStartCountDownTicks(int64_t seconds)
{
    m_StartCountDownTicks = static_cast<float>(seconds != 0 ? seconds : m_ConstStartCount);
}

engine::RoutineHandle StartSequence::StartCountDown()
{
    CountDownBegun.Send();
    // The old countdown has to stop first, or two would run side by side and both would reach
    // zero.
    m_CountDown.Stop();
    m_CountDown = m_Master.Start(&StartSequence::CoroutineStartCountDown);
    return m_CountDown;
}

engine::Routine StartSequence::CoroutineStartCountDown()
{
    // With the default of 4, this starts at 3. The first step takes it just below 3 and calls
    // Tick(3) at once; Tick(2), Tick(1) and Tick(0) follow about a second apart.
    float left = m_StartCountDownTicks - 1;
    int nextTick = int(left);
    StartButtonState.Send(1);
    YxGameGlobals::Hud().ShowNickNames();
    m_Master.NotifyLocal(Event::START_READY_ACTION_END);
    for (;;)
    {
        left -= engine::World::Get().Time().StepTime();
        CountDownTime.Send(left);
        // This comes before the check that ends the loop, so that the step that passes zero still
        // calls Tick(0). An m_StartBoosterEndTime above 0 can end the loop earlier, and then the
        // countdown isn't marked complete and the host doesn't request the start.
        if (left <= float(nextTick))
            Tick(nextTick--);
        if (left < m_StartBoosterEndTime)
            break;
        if (left <= m_StartBoosterStartTime)
            StartButtonState.Send(2);
        co_await engine::PhysicsStep();
    }
    StartButtonState.Send(4);
    MomentButtonState.Send(1);
}

void StartSequence::Tick(int secondsLeft)
{
    YxLog::Nor("ShowCount ", secondsLeft);
    if (secondsLeft == 1)
        m_Master.NotifyLocal(Event::START_READY_ACTION_VEHICLE);
    if (secondsLeft != 0)
        return;
    m_IsCountdownComplete = true;
    // The host alone sends the request, so one countdown in the room leads to one request.
    if (m_Master.IsRaceOfRoom() && OnlineRace::IsHost())
    {
        YxLog::Nor("startcount step 5 - host start send");
        YxGameGlobals::Network().SendPacket_ReqStartPlaying();
    }
    else
        YxLog::War("startcount step 5 - start wait");
    if (m_Master.IsTutorial())
        TutorialLink::Get().CheckingEvent();
}

bool StartSequence::IsSuccessBoostStartup(float latestBoostTime, float latestExcellentTime,
                                          float& boostRatio)
{
    const float elapsed = m_Master.GetStateElapsedTime();
    // This check comes first, so an excellent start counts even if latestBoostTime is lower. With
    // limits of 0.5 and 0.1 seconds, a delay of 0.05 gives 1.2, 0.3 gives 0.8 and 0.6 gives -1.
    // Callers have to look at the ratio, not at the returned value.
    if (elapsed < latestExcellentTime)
    {
        boostRatio = 1.2f;
        m_Master.NotifyLocal(Event::DRIFT_EXCELLENT);
    }
    else
        boostRatio = elapsed > latestBoostTime ? -1 : 1.1f - elapsed;
    return true;
}
}    // namespace game
