/*
 * Runs the camera shots before a race as routines and passes the picture on through Show, which
 * disables the previous camera before it enables the next. Play leads from the full shot to the
 * shot of the local car's slot, and the career variant goes through its own list; both then set
 * m_IsStartCameraDone. The flight moves whichever camera is shown towards the race camera, so it
 * must begin while a shot is still up. FlyAndHandOver ends both variants and sets
 * m_IsStartMainCameraDone.
 */
#include "game/race/YxStartCameraControl.h"

#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxCSVDataPool.h"
#include "game/presentation/camera/YxPostFx.h"
#include "game/race/RaceEvents.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxStartCameraControl, m_CameraFullShot, m_ArrayAnimation, m_ArrayAnimationCareer,
         m_TimeFlytoVehicleCamera, m_LerpRatioFlytoVehicleCamera, CoroutinePlay,
         CoroutinePlayCareer)

namespace
{
constexpr const char* FullShotClip = "Camera_First4";

YxGameMaster* Master()
{
    // Null if there is no race or if it is not a YxGameMaster.
    return dynamic_cast<YxGameMaster*>(YxGameGlobals::m_ScriptGM.Get());
}

Camera* CameraOf(const ClipPlayer* shot)
{
    // Includes inactive objects, because a shot may be switched off until Show activates it.
    return shot ? shot->Object().GetInSubtree<Camera>(Search::WithInactive) : nullptr;
}
}    // namespace

void YxStartCameraControl::OnCreate()
{
    Object().SetName("@StartPointRoot");
    // All cameras start disabled, so none of them draws before Show picks it. CameraActive later
    // works on the list gathered here.
    for (Camera* camera : Object().GetAllInSubtree<Camera>(Search::WithInactive))
    {
        camera->SetEnabled(false);
        camera->SetDepth(2);
        camera->SetFieldOfView(50);
        m_ArrayCamera.push_back(camera);
    }
}

void YxStartCameraControl::OnStart()
{
    if (YxGameMaster* const master = Master())
        master->m_StartSequence.m_StartCamera = *this;
}

// --- its cameras ---

ClipPlayer* YxStartCameraControl::SlotAnimation() const
{
    const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL();
    // Without a local car the shot of slot 0 is used. A negative slot becomes a huge size_t and
    // fails the range test below, just like a slot without a shot, so the result is null.
    const size_t slot = local ? size_t(local->m_PlayerSlot) : 0;
    return slot < m_ArrayAnimation.size() ? m_ArrayAnimation[slot].Get() : nullptr;
}

void YxStartCameraControl::SetCameraOption(Camera& camera) const
{
    constexpr uint32_t VisibleLayers = 33636097;    // layers 0, 8 to 13, 16 and 25
    // The table's distance counts only if it is positive; a value of 0 falls back to 1000.
    const float far = YxCSVDataPool::Init().IfConstFloatInfo.GetValue("StartCamera_FarDistance");
    camera.SetRange(camera.Near(), far > 0 ? far : 1000);
    camera.SetLayers(VisibleLayers);
}

// Shows only this camera; null shows none.
void YxStartCameraControl::Show(Camera* camera)
{
    if (m_ShownCamera)
        m_ShownCamera->SetEnabled(false);
    m_ShownCamera = camera;
    if (!camera)
        return;
    SetCameraOption(*camera);
    // Enabling the camera is not enough if its object is inactive, so the object is activated
    // first.
    camera->Object().SetActive(true);
    camera->SetEnabled(true);
    YxGameGlobals::m_ScriptGM->SetCurrentMainCamera(camera);
}

void YxStartCameraControl::CameraActive(bool isActive)
{
    for (const Handle<Camera>& camera : m_ArrayCamera)
    {
        // FlyAndHandOver may have destroyed some of the cameras already.
        if (!camera)
            continue;
        camera->SetEnabled(isActive);
        if (YxPostFx* const glow = camera->Get<YxPostFx>())
            glow->SetEnabled(isActive);
        if (!isActive)
            camera->Object().Destroy();
    }
}

// --- the film ---

std::optional<float> YxStartCameraControl::Play()
{
    YxLog::Err("Camera.Play");
    // Null tells the caller that no film runs and that m_IsStartCameraDone will not be set by this
    // call.
    if (!Master())
        return std::nullopt;
    ClipPlayer* const film =
        m_CameraFullShot ? m_CameraFullShot->Object().GetInSubtree<ClipPlayer>(Search::WithInactive)
                         : nullptr;
    if (!film || !film->Has(FullShotClip))
    {
        Warn("the opening shot is skipped: the start camera has no clip Camera_First4");
        return std::nullopt;
    }
    Show(m_CameraFullShot.Get());
    StartCameraChanged.Send(m_CameraFullShot, -1, true);
    // Time attack skips the full shot: the length stays 0 and the slot's shot follows without
    // delay. The result is then 0 rather than null, because a film is still playing.
    float seconds = 0;
    if (!Master()->IsGameMode(eGameMode::TIMEATTACK))
    {
        film->Play(FullShotClip);
        seconds = film->Length(FullShotClip);
    }
    Start(&YxStartCameraControl::CoroutinePlay, seconds);
    return seconds;
}

// With a full shot of 6 s and a slot clip of 4 s, m_IsStartCameraDone is set about 10 s after
// Play, or after about 4 s in time attack.
Routine YxStartCameraControl::CoroutinePlay(float fullShotSeconds)
{
    co_await Seconds(fullShotSeconds);
    const Handle<YxGameMaster> master = Master();
    ClipPlayer* const film = SlotAnimation();
    if (Camera* const camera = CameraOf(film))
    {
        const char* const clip =
            master->IsGameMode(eGameMode::TIMEATTACK) ? "Camera_New1" : "Camera_New0";
        Show(camera);
        if (const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
            StartCameraChanged.Send(camera, local->m_PlayerSlot, true);
        master->NotifyLocal(YxVehicleEvent::Type::STATE_ACTIVATED, {GameState::CAMERA_TIME});
        master->NotifyLocal(YxVehicleEvent::Type::START_READY_ACTION);
        film->Play(clip);
        co_await Seconds(film->Length(clip));
    }
    // Set even if the slot has no camera, so code waiting for the film does not wait forever.
    master->m_StartSequence.m_IsStartCameraDone = true;
}

// --- the film of a career ---

void YxStartCameraControl::PlayForCareerMode()
{
    if (Master())
        Start(&YxStartCameraControl::CoroutinePlayCareer);
}

// Returns the shot's length in seconds.
float YxStartCameraControl::ShowCareerShot(ClipPlayer& shot)
{
    Show(CameraOf(&shot));
    shot.Play();
    return shot.Length(shot.DefaultClip());
}

// Plays all shots, and then the first one again. The flight to the race camera begins during this
// last shot.
Routine YxStartCameraControl::CoroutinePlayCareer()
{
    const Handle<YxGameMaster> master = Master();
    // Empty entries are removed up front, because the loop and the call of front() below use the
    // shots without a test.
    std::erase(m_ArrayAnimationCareer, nullptr);
    for (const Handle<ClipPlayer>& shot : m_ArrayAnimationCareer)
    {
        master->ApplyTeamColor(0);
        co_await Seconds(ShowCareerShot(*shot));
    }
    // The length of this repeated shot is not awaited. With shots of 3 s and 2 s, the flag below
    // is set after 5 s, while the first shot is running again.
    if (!m_ArrayAnimationCareer.empty())
        ShowCareerShot(*m_ArrayAnimationCareer.front());
    if (const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        master->ApplyTeamColor(local->m_PlayerSlot);
    master->NotifyLocal(YxVehicleEvent::Type::STATE_ACTIVATED, {GameState::CAMERA_TIME});
    master->m_StartSequence.m_IsStartCameraDone = true;
}

// --- the flight to the race camera ---

float YxStartCameraControl::FlyToVehicleCamera(SceneObject& raceCamera)
{
    // The routine gets a handle instead of the reference, so it can notice if the race camera is
    // destroyed during the flight.
    Start(&YxStartCameraControl::CoroutineFlyTo, Handle<SceneObject>(raceCamera));
    return m_TimeFlytoVehicleCamera;
}

float YxStartCameraControl::FlyToVehicleCameraForCareer(SceneObject& raceCamera)
{
    Start(&YxStartCameraControl::CoroutineFlyToForCareer, Handle<SceneObject>(raceCamera));
    return m_TimeFlytoVehicleCamera;
}

Routine YxStartCameraControl::CoroutineFlyTo(Handle<SceneObject> raceCamera)
{
    if (const YxVehicleBase* const local = YxGameGlobals::GetVehicleLOCAL())
        StartFilmEnds.Send(local->m_PlayerSlot);
    Routine flight = FlyAndHandOver(raceCamera, &m_ArrayAnimation);
    co_await std::move(flight);
    // The slots' shots are gone by now; this removes the remaining cameras, such as that of the
    // full shot.
    CameraActive(false);
}

Routine YxStartCameraControl::CoroutineFlyToForCareer(Handle<SceneObject> raceCamera)
{
    // Passes on the shared routine as it is: no StartFilmEnds is sent, and only the career shots
    // are destroyed.
    return FlyAndHandOver(raceCamera, &m_ArrayAnimationCareer);
}

// Flies to the race camera and hands over to it, then destroys the shots.
Routine YxStartCameraControl::FlyAndHandOver(Handle<SceneObject> raceCamera, const Shots* shots)
{
    // An enabled clip would keep the camera in place.
    for (const Handle<ClipPlayer>& shot : *shots)
        if (shot)
            shot->SetEnabled(false);
    // Ends early if either camera disappears; the handover below still takes place, so the race
    // gets its camera in any case.
    for (float flown = 0; flown <= m_TimeFlytoVehicleCamera && m_ShownCamera && raceCamera;)
    {
        const float seconds = World::Get().Time().FrameTime();
        // Each frame covers a share of what remains, so the flight slows down towards its end.
        // With frames of 0.02 s and a ratio of 3.5 the share is 0.07: a field of view of 50
        // heading for 60 becomes 50.7, then 51.351.
        const float fraction = seconds * m_LerpRatioFlytoVehicleCamera;
        if (const Camera* const target = raceCamera->Get<Camera>())
            m_ShownCamera->SetFieldOfView(
                Lerp(m_ShownCamera->FieldOfView(), target->FieldOfView(), fraction));
        SceneObject& camera = m_ShownCamera->Object();
        // The target pose is read anew in each frame, so the flight follows a race camera that
        // moves.
        camera.SetPose(Slerp(camera.Position(), raceCamera->Position(), fraction),
                       Slerp(camera.Rotation(), raceCamera->Rotation(), fraction));
        flown += seconds;
        co_await EndOfFrame();
    }
    // The race camera is switched on before Show(nullptr) turns off the film's camera, with no
    // wait in between, so no frame is left without a picture.
    YxGameGlobals::Camera().SetCameraOnOff(true, glm::vec3(0));
    StartCameraChanged.Send(nullptr, -1, false);
    if (YxGameMaster* const master = Master())
        master->m_StartSequence.m_IsStartMainCameraDone = true;
    Show(nullptr);
    for (const Handle<ClipPlayer>& shot : *shots)
        if (shot)
            shot->Object().Destroy();
}
}    // namespace game
