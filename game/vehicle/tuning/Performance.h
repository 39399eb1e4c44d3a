// A car's performance: its speed, acceleration and power, calculated from its stats and the tables.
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
    // The fraction by which the car's power weakens instant slow-downs and raises the speeds of
    // speed zones.
    float m_fSlowDownTriggerOverComeRatio = 0;

    float m_PowerMoveRatio = 0;
    float m_fOvercomeRatioByPowerMove = 0;    // m_PowerMoveRatio times the skill's factor
    float m_DriftActionSpeedDecreaseKPS = 3.5f;
    float m_DriftActionSpeedDecreaseKPSBySteer = 5.5f;
    // CoroutineActivateGaugeBooster_M adds the product of these two values, in seconds, to a boost.
    float m_SkillBoosterDurationAddRatio = 1;
    float m_SkillBoosterDurationAddMAX = 2;
};

class Performance : public VehicleTopic<PerformanceState>
{
    GROUP(Performance)

public:
    using VehicleTopic::VehicleTopic;

    // --- for the car and its other VehicleTopics ---
    void RefreshValuesAffectedBySpeedStat(float stat);
    void RefreshValuesAffectedByAccelStat(float stat);
    void RefreshValuesAffectedByPowerStat(float stat);
    // Applies the tuning tables to the car. Set the car's stats before calling this.
    void SetPerformance();
    float GetDriftGaugeMaxSpeedBase() const;
    void SetEachSkillValues(const skillValues& values);
    void InitMastery();    // does nothing for another player's car
    // Returns `duration` unchanged, because no skill extends it yet.
    float SetSpeedPartsProperty(PARTS_FUNC skill, float duration) const;
    // Shows the player that the skill is active.
    void AddToSkillDialogList(PARTS_FUNC skill) const;
};
}    // namespace game
