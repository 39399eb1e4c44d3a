/*
 * Writes a zone's speed and flags into a car's effect data on entry and clears them on exit.
 * SpeedZone handles the events and works out the factor, while each derived class picks the fields
 * to write. The zones don't touch the velocity themselves.
 */
#include "game/triggers/zones/SpeedZones.h"

#include "game/core/motion/Speed.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(SpeedZone)
DESCRIBE(HbTriggerForceMaxSpeed, m_ForcedMaxSpeed)
DESCRIBE(HbTriggerLimitsMaxSpeed, m_LimitedMaxSpeed)
DESCRIBE(HbTriggerLimitsMinSpeed, m_LimitedMinSpeed)

void SpeedZone::Begin(YxVehicleBase* car) const
{
    // With an overcome ratio of 0.2 the factor is 1.2, so a zone of 100 km/h stores 120 for this
    // car.
    if (car)
        SetZoneFlags(car->m_Effects, true, 1 + car->m_Performance->m_fSlowDownTriggerOverComeRatio);
}

// Includes cars whose physics is off, because a reset moves cars out of the zone in that state.
void SpeedZone::End(YxVehicleBase* car) const
{
    if (car)
        SetZoneFlags(car->m_Effects, false, 0);
}

void HbTriggerForceMaxSpeed::SetZoneFlags(EffectFlags& car, bool isInside, float factor) const
{
    // Both flags change together, and on exit the factor of 0 also sets the stored speed to 0.
    car.m_bOnForcedMaxSpeedTrigger = car.m_bOnForcedMaxSpeedZone = isInside;
    car.m_fForcedMaxSpeed = m_ForcedMaxSpeed * factor;
}

void HbTriggerLimitsMaxSpeed::SetZoneFlags(EffectFlags& car, bool isInside, float factor) const
{
    car.m_bOnLimitedMaxSpeedTrigger = car.m_bOnLimitedMaxSpeedZone = isInside;
    car.m_fLimitedMaxSpeed = m_LimitedMaxSpeed * factor;
}

void HbTriggerLimitsMinSpeed::SetZoneFlags(EffectFlags& car, bool isInside, float factor) const
{
    car.m_bOnLimitedMinSpeedTrigger = car.m_bOnLimitedMinSpeedZone = isInside;
    // Unlike the two maximum speeds, which stay in km/h, this one is stored in m/s: 100 km/h
    // becomes about 27.8.
    car.m_fLimitedMinSpeed = KMHToMPS(m_LimitedMinSpeed * factor);
}
}    // namespace game
