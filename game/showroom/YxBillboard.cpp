/*
 * Measures the offset to the main camera, shows or hides m_DisObject by distance, and then sets
 * the object's angles in a way chosen by IsForceCamera and IsUI.
 */
#include "game/showroom/YxBillboard.h"

#include "engine/render/Camera.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxBillboard, Distance, m_DisObject, IsForceCamera, IsUI)

void YxBillboard::LateFrame(float)
{
    const engine::Camera* const main = engine::Camera::Main();
    if (!main)
        return;
    const engine::SceneObject& camera = main->Object();
    const glm::vec3 toCamera = camera.Position() - Object().Position();
    if (Distance > 0)
    {
        const bool isNear = engine::Length(toCamera) <= float(Distance);
        if (m_DisObject)
            m_DisObject->SetActive(isNear);
        if (!isNear)
            return;
    }

    const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    // Only the yaw is replaced, so vec keeps the pitch and roll read in OnStart.
    if (!IsForceCamera)
        vec.y = engine::ToEuler(engine::LookRotation(IsUI ? -toCamera : toCamera)).y;
    else if (IsUI)
        vec = camera.Euler();
    else
        vec = engine::ToEuler(
            engine::LookRotation(toCamera, car ? car->m_Ground->m_GroundedNormal : engine::Up));
    Object().SetEuler(vec);
}
}    // namespace game
