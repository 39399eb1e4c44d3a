/*
 * Looks up the kart and the camera once at the start, then copies the direction between them into
 * the object's rotation in each frame. The object's own position plays no part.
 */
#include "game/presentation/showcase/YxLootAtCamera.h"

#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxLootAtCamera)

void YxLootAtCamera::OnStart()
{
    m_YxVehicleBase = YxGameGlobals::GetVehicleLOCAL();
    m_YxVehicleCamera = YxGameGlobals::Camera().AsComponent();
    if (!m_YxVehicleBase || !m_YxVehicleCamera)
        SetEnabled(false);
}

void YxLootAtCamera::Frame(float seconds)
{
    if (m_YxVehicleBase && m_YxVehicleCamera)
        Object().SetRotation(engine::LookRotation(m_YxVehicleCamera->Object().Position() -
                                                  m_YxVehicleBase->Object().Position()));
}
}    // namespace game
