// Turns a camera, or its own object, smoothly to a target and zooms in. After IsActive(false), it
// zooms out, and also turns back if mIsBackup is set.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
class HbLookAtTarget : public engine::Component
{
    COMPONENT(HbLookAtTarget, engine::Component)

public:
    void IsActive(bool looksAtTarget);
    void RestoreCamera();    // restores the original pose and field of view at once

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    engine::Routine Zoom(float degrees);

    engine::Handle<engine::SceneObject> LookAtTarget;
    engine::Handle<engine::Camera> mMyCamera;    // may be null
    // Speeds of turning and zooming: degrees per second for each degree that remains.
    float speedPos = 7.5f;
    float speedFiled = 7.5f;
    float mField_of_View = 60;    // degrees, while looking at the target
    bool mIsActive = false;       // the camera looks at the target
    bool mIsBackup = false;       // whether the camera turns back after IsActive(false)
    bool mIsCheck = false;        // the camera has finished turning back

    engine::Handle<engine::SceneObject> mTrans;    // the object that turns
    engine::Handle<engine::SceneObject> LookAtHome;
    float mField_of_View_Home = 60;
    glm::vec3 m_vOriPosCam{0};
    glm::quat m_vOriRotCam = engine::NoRotation;
    engine::RoutineHandle IEField;
};
}    // namespace game
