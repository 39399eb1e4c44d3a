/*
 * Turns flat objects toward a camera, and leaves their rotation alone when there is none. Two
 * classes use the engine's main camera in Frame; AxisBillboard asks the race's script for its
 * camera in LateFrame.
 */
#include "game/render/surfaces/Billboards.h"

#include "engine/render/Camera.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(BillBoardLookAt, OnBecameVisible, OnBecameInvisible)
DESCRIBE(HbBillboard)
DESCRIBE(AxisBillboard, rotationAxis, m_MaxDistance)

void BillBoardLookAt::Frame(float seconds)
{
    if (const engine::Camera* camera = engine::Camera::Main())
        Object().LookAt(camera->Object().Position());
}

void HbBillboard::Frame(float seconds)
{
    // The camera's position plays no part, so these objects all get the same rotation.
    if (const engine::Camera* camera = engine::Camera::Main())
        Object().SetRotation(engine::LookRotation(-camera->Object().ForwardDirection(),
                                                  camera->Object().UpDirection()));
}

void AxisBillboard::LateFrame(float seconds)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    const engine::Camera* const cameraToLookAt = master ? master->GetCurrentMainCamera() : nullptr;
    if (!cameraToLookAt)
        return;
    const engine::SceneObject& eye = cameraToLookAt->Object();
    const glm::vec3 toEye = eye.Position() - Object().Position();
    // toEye points from the object to the camera. If the camera looks the same way, the object is
    // behind it and needn't turn.
    const bool isBehind = glm::dot(eye.ForwardDirection(), toEye) > 0;
    if (isBehind || glm::dot(toEye, toEye) > m_MaxDistance * m_MaxDistance)
        return;
    const glm::vec3 axis = rotationAxis == eRotationAxis::AxisX   ? engine::Right
                           : rotationAxis == eRotationAxis::AxisY ? engine::Up
                                                                  : engine::Forward;
    // Replaces the target's coordinate on the axis with the object's own. With AxisY, an object at
    // height 2 and a camera at 10, toEye.y is 8 and the target's height is 10 - 8 = 2, so the
    // object doesn't tilt.
    Object().LookAt(eye.Position() - toEye * axis);
}
}    // namespace game
