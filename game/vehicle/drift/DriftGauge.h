// The gauge that drifting fills. Each time it is full, the car gains a level, up to three, and the
// gauge restarts from 0. The gauge booster uses up one level.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct DriftGaugeState
{
    float m_DriftGaugeAccum = 0;         // 0 to 1
    int m_DriftGaugeLevel = 0;           // 0 to 3
    int m_DriftGaugeAcitvatLevel = 0;    // level of the latest gauge boost
    float m_DriftGaugeAccumTemp = 0;     // added to the gauge when a computer driver's drift ends
    // The gauge's value before this drift, restored when the car hits a fence.
    float m_DriftGaugeAccumBefore = 0;
    // Gain per second from drifting, before it is reduced for small slip angles.
    float m_DriftGaugeXSpeedCurrent = 0;
    // Set when the gauge grows in a drift or becomes full; cleared when the car hits a fence.
    bool last_drift_result = false;
    float m_DriftXAccumDistance = 0;
    bool m_OnHoldGauge = false;

    float m_DriftGaugeLimit = 0.999f;
    float m_DriftGaugeFullDistance = 220;
    float m_DriftGaugeExDistance = 50;
    float m_DriftGaugeTakeRatio = 0.75f;
    float m_DriftGaugeStraightPenaltyValue = 1;
    float m_DriftGaugeDefaultIncreasePerSec = 0.005f;
    float m_DriftGaugeIncreaseMastery = 0;
    float m_SkillGaugeIncreaseRatio = 1;
};

class DriftGauge : public VehicleTopic<DriftGaugeState>
{
    GROUP(DriftGauge)

public:
    using VehicleTopic::VehicleTopic;

    // Fills the gauge during a drift, faster while a gauge boost is active. Unused in races.
    void UpdateIncreaseGaugeOnDrifting_AI();
    // Adds to the gauge, up to 1, without gaining a level.
    void Fill(float fraction);
    void PlusDriftGauge(float fraction);
    void CalcDriftGaugeLevel(bool spendsLevel, bool spendsTwoLevels);
    void SetLevel(int level) { m_DriftGaugeLevel = level; }
    void SetActiveBoostLevel(int level) { m_DriftGaugeAcitvatLevel = level; }

    engine::Routine CoroutineHoldGauge(float seconds);

    // --- for the car and its other VehicleTopics ---
    void Tune(const tagCarPartsInfo& part);
    void InitMastery();
    void UpdateIncreaseGaugeOnDrifting();
    void UpdateDriftGaugeIncrease();    // fills the gauge slowly while the car isn't drifting
    void RevertDriftGain();
    // Saves the gauge's current value. When the computer driver's drift ends, the saved value is
    // added to the gauge.
    void SavePendingGain() { m_DriftGaugeAccumTemp = m_DriftGaugeAccum; }
    void DecreaseDriftGaugeAccumTemp(float fraction);
    void ClearPendingGain();
    void EndDrift();

private:
    float GainPerFrame();
};
}    // namespace game
