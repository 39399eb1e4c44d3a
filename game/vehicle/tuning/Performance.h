// What the tables make of a car: speed, acceleration and power from its stats.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class Performance : public VehicleTopic
{
    GROUP(Performance)

public:
    using VehicleTopic::VehicleTopic;

    void RefreshValuesAffectedBySpeedStat(float stat);
    void RefreshValuesAffectedByAccelStat(float stat);
    void RefreshValuesAffectedByPowerStat(float stat);
    void SetPerformance();    // at the car's start, after the stats: each topic tunes itself
    float GetDriftGaugeMaxSpeedBase() const;

    float m_fStatMaxSpeed = 0;
    float m_fStatAccel = 0;
    float m_fStatPower = 0;
    float m_fStatAccelKPH = 0;    // km/h per second
    float m_fStatAccelMPS = 0;    // m/s per second
    // Share of a slow-down zone that the car's power overcomes.
    float m_fSlowDownTriggerOverComeRatio = 0;
};
}    // namespace game
