// Turns a camera, or its own object, smoothly to a target and zooms in; released, it turns home.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
class HbLookAtTarget : public engine::Component
{
    COMPONENT(HbLookAtTarget, engine::Component)

public:
    void IsActive(bool looksAtTarget);
    void RestoreCamera();    // at once as it was made

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    engine::Routine Zoom(float degrees);

    engine::Handle<engine::SceneObject> LookAtTarget;
    engine::Handle<engine::Camera> mMyCamera;    // may be none
    float speedPos = 7.5f;                       // shares of the way that is left, a second
    float speedFiled = 7.5f;
    float mField_of_View = 60;    // degrees, on the target
    bool mIsActive = false;       // it looks at the target
    bool mIsBackup = false;       // it has a home to turn back to
    bool mIsCheck = false;        // it has got there

    engine::Handle<engine::SceneObject> mTrans;    // what is turned
    engine::Handle<engine::SceneObject> LookAtHome;
    float mField_of_View_Home = 60;
    glm::vec3 m_vOriPosCam{0};
    glm::quat m_vOriRotCam = engine::NoRotation;
    engine::RoutineHandle IEField;
};
}    // namespace game
