#include "game/race/StartSequence.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/race/YxGameMaster.h"
#include "game/race/YxStartCameraControl.h"
#include "game/vehicle/YxVehicleBase.h"

using Event = game::YxVehicleEvent::Type;

namespace game
{
DESCRIBE(StartSequence, m_StartCountDownTicks, m_StartBoosterStartTime, m_StartBoosterEndTime,
         CAMERA_TIME_STATE, WAITING_STATE, START_COUNT_STATE, CoroutineStartCountDown)

// --- the film ---

engine::Routine StartSequence::CAMERA_TIME_STATE()
{
    const RaceMode& mode = m_Master.Mode();
    m_Master.TellUI("UI_ENABLE_TOUCHHANDLER", false);
    PlayStartCamera();
    co_await engine::Until([this] { return m_IsStartCameraDone; });
    const float flight = PlayMainCamera();
    co_await engine::Until([this] { return m_IsStartMainCameraDone; });
    if (mode.restsAfterFilm)
        co_await engine::Seconds(flight * 0.1f);
    if (mode.cameraReady == RaceMode::Ready::AfterFilm)
        YxGameGlobals::Camera().SetGameReadyState(true);
    m_Master.SetNextState(GameState::WAITING);
    m_Master.NextState();
}

void StartSequence::PlayStartCamera()
{
    m_Master.AllEnablePhysics(false);
    YxGameGlobals::Camera().SetCameraOnOff(false, glm::vec3(0));
    YxEventManager::Init().Broadcast("EVENT_STARTOF_CAMERA_TIME");
    if (!m_StartCamera || !m_StartCamera->Play())
        m_IsStartCameraDone = true;
}

// Seconds that the flight to the local car takes.
float StartSequence::PlayMainCamera()
{
    engine::Component* const camera = YxGameGlobals::Camera().Script();
    if (camera)
        camera->SetEnabled(true);
    if (m_StartCamera && camera)
        return m_StartCamera->FlyToVehicleCamera(camera->Object());
    YxGameGlobals::Camera().SetCameraOnOff(true, glm::vec3(0));
    m_IsStartMainCameraDone = true;
    return 0;
}

// --- the countdown ---

engine::Routine StartSequence::WAITING_STATE()
{
    m_Master.TellLocal(Event::STATE_ACTIVATED, {GameState::WAITING});
    m_Master.AllEnablePhysics(false);
    m_Master.SetNextState(GameState::START_COUNT);
    m_Master.NextState();
    co_return;
}

engine::Routine StartSequence::START_COUNT_STATE()
{
    YxGameGlobals::Hud().ShowUI(true);
    m_Master.TellUI("UI_ENABLE_TOUCHHANDLER", true);
    m_Master.TellLocal(Event::STATE_ACTIVATED, {GameState::START_COUNT});
    m_Master.TellLocal(Event::COUNT_STARTED);
    co_await StartCountDown();
    m_Master.SetNextState(GameState::ON_GAME);
    m_Master.NextState();
}

engine::RoutineHandle StartSequence::StartCountDown()
{
    YxEventManager::Init().Broadcast("OnStartCount");
    m_Master.Stop(&StartSequence::CoroutineStartCountDown);
    return m_Master.Start(&StartSequence::CoroutineStartCountDown);
}

engine::Routine StartSequence::CoroutineStartCountDown()
{
    YxEventManager& events = YxEventManager::Init();
    float left = m_StartCountDownTicks - 1;
    int nextTick = int(left);
    events.Broadcast("UpdateStartBooster", 1);
    m_Master.TellLocal(Event::START_READY_ACTION_END);
    for (;;)
    {
        left -= engine::World::Get().Time().StepTime();
        events.Broadcast("ShowCount", left);
        if (left <= float(nextTick))
            Tick(nextTick--);
        if (left < m_StartBoosterEndTime)
            break;
        if (left <= m_StartBoosterStartTime)
            events.Broadcast("UpdateStartBooster", 2);
        co_await engine::PhysicsStep();
    }
    events.Broadcast("UpdateStartBooster", 4);
    events.Broadcast("UpdateMomentBooster", 1);
}

void StartSequence::Tick(int secondsLeft)
{
    if (secondsLeft == 1)
        m_Master.TellLocal(Event::START_READY_ACTION_VEHICLE);
    if (secondsLeft == 0)
        m_IsCountdownComplete = true;
}
}    // namespace game
