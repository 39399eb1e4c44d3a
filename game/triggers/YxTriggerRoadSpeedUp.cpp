#include "game/triggers/YxTriggerRoadSpeedUp.h"

#include "game/context/RaceLayers.h"
#include "game/triggers/CarContacts.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxTriggerRoadSpeedUp, m_eRoadType, m_MaxSpeedVal, m_AccelVal)

namespace
{
// Whoever simulates it; but not one that was taken off the layers of cars.
YxVehicleBase* CarOnRoad(const engine::Collider& collider)
{
    YxVehicleBase* const car = CarOf(collider);
    const int layer = car ? car->Object().Layer() : m_LayerDefault;
    return layer == m_LayerVehicle || layer == m_LayerWheel ? car : nullptr;
}
}    // namespace

void YxTriggerRoadSpeedUp::OnTriggerEnter(engine::Collider& other)
{
    constexpr int DragonRush = 20;
    YxVehicleBase* const car = CarOnRoad(other);
    if (car && m_eRoadType == eRoadType::DRAGON)
        car->AddRaceingItemForce(DragonRush);
    else if (car && m_eRoadType == eRoadType::SPEED1)
    {
        car->AddDicAccel(eAddSpeedID::RoadUp, m_AccelVal);
        car->AddDicMaxSpeed(eAddSpeedID::RoadUp, m_MaxSpeedVal);
    }
}

void YxTriggerRoadSpeedUp::OnTriggerExit(engine::Collider& other)
{
    if (YxVehicleBase* car = CarOnRoad(other); car && m_eRoadType == eRoadType::SPEED1)
    {
        car->RemoveDicAccel(eAddSpeedID::RoadUp);
        car->RemoveDicMaxSpeed(eAddSpeedID::RoadUp);
    }
}
}    // namespace game
