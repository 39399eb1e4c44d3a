// Films the start: along the track, around the local car's place on the grid, and then down to the
// camera behind the car. It stands on the root of the start points; all its cameras hang below.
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
    // Plays both films; StartSequence::m_IsStartCameraDone tells their end. Returns the seconds of
    // the first; none if there is nothing to play.
    std::optional<float> Play();
    // Moves to where the race camera is, and hands over to it. Returns the seconds that this takes.
    float FlyToVehicleCamera(engine::SceneObject& raceCamera);

    // The same two for a career: its shots one after the other, and the flight from the first.
    void PlayForCareerMode();
    float FlyToVehicleCameraForCareer(engine::SceneObject& raceCamera);

    // Switches all its cameras on; or off, and then they are gone for good.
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

    engine::Handle<engine::Camera> m_CameraFullShot;    // has an animation with "Camera_First4"
    // One for each place on the grid, with a camera below it and the clips "Camera_New0" and, for
    // races against the clock, "Camera_New1".
    Shots m_ArrayAnimation;
    Shots m_ArrayAnimationCareer;                  // each with a camera and a default clip
    float m_TimeFlytoVehicleCamera = 2.5f;         // seconds
    float m_LerpRatioFlytoVehicleCamera = 3.5f;    // share of the way in a second

    std::vector<engine::Handle<engine::Camera>> m_ArrayCamera;    // all below it
    engine::Handle<engine::Camera> m_MovingCamera;                // the one that shows
};
}    // namespace game
