// Films the start: along the track, around the local car on the grid, then down to the camera
// behind the car. It belongs on the root of the start points, with all its cameras below it.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/render/Camera.h"

#include <optional>

namespace game
{
class YxStartCameraControl : public engine::Component
{
    COMPONENT(YxStartCameraControl, engine::Component)

public:
    engine::Camera* FullShotCamera() const { return m_CameraFullShot.Get(); }
    // Plays the film along the track, then the one around the local car, and sets
    // StartSequence::m_IsStartCameraDone. Returns the length of the first film in seconds, or null
    // if there is nothing to play.
    std::optional<float> Play();
    // Flies to the race camera and hands over to it. Returns the length of the flight in seconds.
    float FlyToVehicleCamera(engine::SceneObject& raceCamera);

    // Like Play and FlyToVehicleCamera, but for career races, which have their own shots.
    void PlayForCareerMode();
    float FlyToVehicleCameraForCareer(engine::SceneObject& raceCamera);

    // Enables all its cameras, or disables and destroys them.
    void CameraActive(bool isActive);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    using Shots = std::vector<engine::Handle<engine::ClipPlayer>>;

    engine::Routine CoroutinePlay(float fullShotSeconds);
    engine::Routine CoroutineFlyTo(engine::Handle<engine::SceneObject> raceCamera);
    engine::Routine CoroutinePlayCareer();
    engine::Routine CoroutineFlyToForCareer(engine::Handle<engine::SceneObject> raceCamera);
    engine::Routine FlyAndHandOver(engine::Handle<engine::SceneObject> raceCamera,
                                   const Shots* shots);

    void Show(engine::Camera* camera);
    float ShowCareerShot(engine::ClipPlayer& shot);
    void SetCameraOption(engine::Camera& camera) const;
    engine::ClipPlayer* SlotAnimation() const;

    engine::Handle<engine::Camera> m_CameraFullShot;    // has the clip "Camera_First4"
    // One clip player per grid slot, with a camera below it and the clips "Camera_New0" and, for
    // time attack, "Camera_New1".
    Shots m_ArrayAnimation;
    Shots m_ArrayAnimationCareer;                  // each with a camera and a default clip
    float m_TimeFlytoVehicleCamera = 2.5f;         // seconds
    float m_LerpRatioFlytoVehicleCamera = 3.5f;    // m/s per metre of remaining distance

    std::vector<engine::Handle<engine::Camera>> m_ArrayCamera;    // all cameras below this object
    engine::Handle<engine::Camera> m_ShownCamera;
};
}    // namespace game
