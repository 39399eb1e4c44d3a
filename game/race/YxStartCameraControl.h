// Films the start: along the track, around the local car's place on the grid, and then down to the
// camera behind the car. It stands on the root of the start points; all its cameras hang below.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/render/Camera.h"

namespace game
{
class YxStartCameraControl : public engine::Component
{
    COMPONENT(YxStartCameraControl, engine::Component)

public:
    // Plays both films; StartSequence::m_IsStartCameraDone tells their end. False if there is
    // nothing to play.
    bool Play();

    // Moves to where the race camera is, and hands over to it. Returns the seconds that this takes.
    float FlyToVehicleCamera(engine::SceneObject& raceCamera);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    engine::Routine CoroutinePlay(float fullShotSeconds);
    engine::Routine CoroutineFlyTo(engine::Handle<engine::SceneObject> raceCamera);
    void Show(engine::Camera* camera);
    engine::ClipPlayer* SlotAnimation() const;

    engine::Handle<engine::Camera> m_CameraFullShot;    // has an animation with "Camera_First4"
    // One for each place on the grid, with a camera below it and the clips "Camera_New0" and, for
    // races against the clock, "Camera_New1".
    std::vector<engine::Handle<engine::ClipPlayer>> m_ArrayAnimation;
    float m_TimeFlytoVehicleCamera = 2.5f;         // seconds
    float m_LerpRatioFlytoVehicleCamera = 3.5f;    // share of the way in a second
    engine::Handle<engine::Camera> m_MovingCamera;
};
}    // namespace game
