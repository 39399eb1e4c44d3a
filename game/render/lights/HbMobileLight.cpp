/*
 * Moves a light after its target, while its rotation stays as set at the start.
 */
#include "game/render/lights/HbMobileLight.h"

#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(HbMobileLight, m_Target, distance, height, damping, Horrizon)

void HbMobileLight::OnStart()
{
    constexpr float RotationX = 50, RotationY = 30, RotationZ = 0;
    Object().SetEuler({RotationX, RotationY, RotationZ});
}

void HbMobileLight::Frame(float seconds)
{
    if (!m_Target)
    {
        // The car may not exist yet, so the lookup is repeated each frame until it succeeds.
        m_Target = YxGameGlobals::GetVehicleLOCAL_OBJECT();
        return;
    }
    const glm::vec3 wanted = m_Target->PointToWorld({Horrizon, height, -distance});
    // Covers part of the remaining way: with damping 5 and a frame of 0.02 seconds, a tenth.
    Object().SetPosition(engine::Lerp(Object().Position(), wanted, seconds * damping));
}
}    // namespace game
