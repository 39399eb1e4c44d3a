#include "game/triggers/YxTriggerRoadSpeedUp.h"

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerRoadSpeedUp, m_eRoadType, m_MaxSpeedVal, m_AccelVal)

namespace
{
YxVehicleBase* CarOf(const engine::Collider& collider)
{
    const engine::RigidBody* const body = collider.AttachedBody();
    return body ? YxGameGlobals::GetVehicleScript(&body->Object()) : nullptr;
}
}    // namespace

void YxTriggerRoadSpeedUp::OnTriggerEnter(engine::Collider& other)
{
    if (YxVehicleBase* car = CarOf(other); car && m_eRoadType == eRoadType::SPEED1)
    {
        car->m_Boosts.AddDicAccel(eAddSpeedID::RoadUp, m_AccelVal);
        car->m_Boosts.AddDicMaxSpeed(eAddSpeedID::RoadUp, m_MaxSpeedVal);
    }
}

void YxTriggerRoadSpeedUp::OnTriggerExit(engine::Collider& other)
{
    if (YxVehicleBase* car = CarOf(other); car && m_eRoadType == eRoadType::SPEED1)
    {
        car->m_Boosts.RemoveDicAccel(eAddSpeedID::RoadUp);
        car->m_Boosts.RemoveDicMaxSpeed(eAddSpeedID::RoadUp);
    }
}
}    // namespace game
