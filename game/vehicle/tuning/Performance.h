// What the tables make of a car: speed, acceleration and power from its stats.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct PerformanceState
{
    float m_fStatMaxSpeed = 0;
    float m_fStatAccel = 0;
    float m_fStatPower = 0;
    float m_fStatAccelKPH = 0;    // km/h per second
    float m_fStatAccelMPS = 0;    // m/s per second
    // Share of a slow-down zone that the car's power overcomes.
    float m_fSlowDownTriggerOverComeRatio = 0;

    float m_PowerMoveRatio = 0;
    float m_fOvercomeRatioByPowerMove = 0;    // the same with the skill's share
    float m_DriftActionSpeedDecreaseKPS = 3.5f;
    float m_DriftActionSpeedDecreaseKPSBySteer = 5.5f;
    // Their product is the seconds that skills add to a gauge boost.
    float m_SkillBoosterDurationAddRatio = 1;
    float m_SkillBoosterDurationAddMAX = 2;
};

class Performance : public VehicleTopic<PerformanceState>
{
    GROUP(Performance)

public:
    using VehicleTopic::VehicleTopic;

    // --- for the car and its other topics ---
    void RefreshValuesAffectedBySpeedStat(float stat);
    void RefreshValuesAffectedByAccelStat(float stat);
    void RefreshValuesAffectedByPowerStat(float stat);
    void SetPerformance();    // at the car's start, after the stats: each topic tunes itself
    float GetDriftGaugeMaxSpeedBase() const;
    void SetEachSkillValues(const skillValues& values);
    void InitMastery();    // for a car whose parts have skills
    // A duration as a skill of the parts makes it; so far none adds anything.
    float SetSpeedPartsProperty(PARTS_FUNC skill, float duration) const;
    void AddToSkillDialogList(PARTS_FUNC skill) const;    // tells the player that it is at work
};
}    // namespace game
