#include "game/race/YxStartCameraControl.h"

#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxCSVDataPool.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxStartCameraControl, m_CameraFullShot, m_ArrayAnimation, m_TimeFlytoVehicleCamera,
         m_LerpRatioFlytoVehicleCamera, CoroutinePlay)

static constexpr const char* FullShot = "Camera_First4";

static StartSequence* Sequence()
{
    auto* const master = dynamic_cast<YxGameMaster*>(YxGameGlobals::m_ScriptGM.Get());
    return master ? &master->m_Begin : nullptr;
}

void YxStartCameraControl::OnCreate()
{
    Object().SetName("@StartPointRoot");
    for (Camera* camera : Object().GetAllInSubtree<Camera>(Search::WithInactive))
    {
        camera->SetEnabled(false);
        camera->SetDepth(2);
        camera->SetFieldOfView(50);
    }
}

void YxStartCameraControl::OnStart()
{
    if (StartSequence* const sequence = Sequence())
        sequence->m_StartCamera = *this;
}

ClipPlayer* YxStartCameraControl::SlotAnimation() const
{
    const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    const size_t slot = local ? size_t(local->m_PlayerSlot) : 0;
    return slot < m_ArrayAnimation.size() ? m_ArrayAnimation[slot].Get() : nullptr;
}

// One camera at a time; none switches all off.
void YxStartCameraControl::Show(Camera* camera)
{
    if (m_MovingCamera)
        m_MovingCamera->SetEnabled(false);
    m_MovingCamera = camera;
    if (!camera)
        return;
    constexpr uint32_t Shown = 33636097;    // layers 0, 8 to 13, 16 and 25
    const float far = YxCSVDataPool::Init().IfConstFloatInfo.GetValue("StartCamera_FarDistance");
    camera->SetRange(camera->Near(), far > 0 ? far : 1000);
    camera->SetLayers(Shown);
    camera->Object().SetActive(true);
    camera->SetEnabled(true);
}

bool YxStartCameraControl::Play()
{
    ClipPlayer* const film =
        m_CameraFullShot ? m_CameraFullShot->Object().GetInSubtree<ClipPlayer>(Search::WithInactive)
                         : nullptr;
    if (!film || !film->Has(FullShot))
    {
        Warn("the start isn't filmed: the start camera has no clip Camera_First4");
        return false;
    }
    Show(m_CameraFullShot.Get());
    YxEventManager::Init().Broadcast("EVENT_PLAY_CAMERA_ENABLED",
                                     Arguments(m_CameraFullShot, -1, true));
    const bool isAgainstClock = YxGameGlobals::m_ScriptGM->IsGameMode(eGameMode::TIMEATTACK);
    if (!isAgainstClock)
        film->Play(FullShot);
    Start(&YxStartCameraControl::CoroutinePlay, isAgainstClock ? 0.0f : film->Length(FullShot));
    return true;
}

Routine YxStartCameraControl::CoroutinePlay(float fullShotSeconds)
{
    co_await Seconds(fullShotSeconds);
    ClipPlayer* const film = SlotAnimation();
    Camera* const camera =
        film ? film->Object().GetInSubtree<Camera>(Search::WithInactive) : nullptr;
    if (camera)
    {
        const bool isAgainstClock = YxGameGlobals::m_ScriptGM->IsGameMode(eGameMode::TIMEATTACK);
        const char* const clip = isAgainstClock ? "Camera_New1" : "Camera_New0";
        Show(camera);
        if (YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        {
            YxEventManager::Init().Broadcast(
                "EVENT_PLAY_CAMERA_ENABLED",
                Arguments(Handle<Camera>(camera), local->m_PlayerSlot, true));
            local->Notify(YxVehicleEvent::Type::STATE_ACTIVATED, {GameState::CAMERA_TIME});
            local->Notify(YxVehicleEvent::Type::START_READY_ACTION);
        }
        film->Play(clip);
        co_await Seconds(film->Length(clip));
    }
    if (StartSequence* const sequence = Sequence())
        sequence->m_IsStartCameraDone = true;
}

float YxStartCameraControl::FlyToVehicleCamera(SceneObject& raceCamera)
{
    Start(&YxStartCameraControl::CoroutineFlyTo, Handle<SceneObject>(raceCamera));
    return m_TimeFlytoVehicleCamera;
}

Routine YxStartCameraControl::CoroutineFlyTo(Handle<SceneObject> raceCamera)
{
    if (const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        YxEventManager::Init().Broadcast("EVENT_ENDOF_CAMERA_TIME", local->m_PlayerSlot);
    // The clip has ended, but would hold the camera where it did.
    if (ClipPlayer* const film = SlotAnimation())
        film->SetEnabled(false);
    for (float flown = 0; flown <= m_TimeFlytoVehicleCamera && m_MovingCamera && raceCamera;)
    {
        const float seconds = World::Get().Time().FrameTime();
        const float share = seconds * m_LerpRatioFlytoVehicleCamera;
        if (const Camera* const target = raceCamera->Get<Camera>())
            m_MovingCamera->SetFieldOfView(
                Lerp(m_MovingCamera->FieldOfView(), target->FieldOfView(), share));
        SceneObject& camera = m_MovingCamera->Object();
        camera.SetPose(Slerp(camera.Position(), raceCamera->Position(), share),
                       Slerp(camera.Rotation(), raceCamera->Rotation(), share));
        flown += seconds;
        co_await EndOfFrame();
    }
    YxGameGlobals::Camera().SetCameraOnOff(true, glm::vec3(0));
    YxEventManager::Init().Broadcast("EVENT_PLAY_CAMERA_ENABLED",
                                     Arguments(Handle<Camera>(), -1, false));
    if (StartSequence* const sequence = Sequence())
        sequence->m_IsStartMainCameraDone = true;
    Show(nullptr);
    for (Camera* camera : Object().GetAllInSubtree<Camera>(Search::WithInactive))
        camera->Object().Destroy();
}
}    // namespace game
