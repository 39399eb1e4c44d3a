/*
 * Adds acceleration and top speed to a car under the RoadUp key when it enters and removes both
 * when it leaves, or adds to its rush on entry, with nothing to undo.
 */
#include "game/triggers/YxTriggerRoadSpeedUp.h"

#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerRoadSpeedUp, m_eRoadType, m_MaxSpeedVal, m_AccelVal)

// Unlike most triggers, also acts on cars that another device moves or whose physics is off.
void YxTriggerRoadSpeedUp::OnTriggerEnter(engine::Collider& other)
{
    constexpr int DragonRush = 20;
    YxVehicleBase* const car = CarOf(other);
    if (car && m_eRoadType == eRoadType::DRAGON)
        car->m_Slots.AddRaceingItemForce(DragonRush);
    else if (car && m_eRoadType == eRoadType::SPEED1)
    {
        car->m_Boosts.AddDicAccel(eAddSpeedID::RoadUp, m_AccelVal);
        car->m_Boosts.AddDicMaxSpeed(eAddSpeedID::RoadUp, m_MaxSpeedVal);
    }
}

void YxTriggerRoadSpeedUp::OnTriggerExit(engine::Collider& other)
{
    // Repeats the type check made on entry, so changing m_eRoadType while a car is inside would
    // leave its bonuses in place.
    if (YxVehicleBase* car = CarOf(other); car && m_eRoadType == eRoadType::SPEED1)
    {
        car->m_Boosts.RemoveDicAccel(eAddSpeedID::RoadUp);
        car->m_Boosts.RemoveDicMaxSpeed(eAddSpeedID::RoadUp);
    }
}
}    // namespace game
