/*
 * Makes a car's topics available by name to scenes and templates, and gives each topic a reference
 * to the whole set, so that it can reach its neighbours.
 */
#include "game/vehicle/VehicleTopics.h"

#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(VehicleTopics, m_Chassis, m_Performance, m_Motion, m_Ground, m_Road, m_Drive, m_Grip,
         m_SlipForce, m_BodyLean, m_AutoDrive, m_Drift, m_DriftSwing, m_DriftGauge, m_Boosts,
         m_GaugeBooster, m_MomentBooster, m_SlipStream, m_SlowDowns, m_Stops, m_Progress,
         m_WrongWay, m_Collisions, m_PassThrough, m_Respawn, m_Statistics, m_Slots, m_Aim,
         m_ActiveSkill, m_Patterns, m_Hits, m_Flatten)

VehicleTopic::VehicleTopic(YxVehicleBase& car) : m_Car(car), m_Topics(TopicsOf(car)) {}

// Only hands out a reference, so it reads no topic that isn't built yet.
VehicleTopics& VehicleTopic::TopicsOf(YxVehicleBase& car)
{
    return car.m_Topics;
}
}    // namespace game
