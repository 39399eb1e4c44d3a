#include "game/vehicle/tuning/Performance.h"

#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(Performance)

void Performance::RefreshValuesAffectedBySpeedStat(float stat)
{
    m_fStatMaxSpeed = stat;
    m_Car.ApplyMaxSpeed(StatValue("BaseValueMaxSpeed", 40) +
                        StatValue("MulValueMaxSpeed", 0.7f) * stat);
}

void Performance::RefreshValuesAffectedByAccelStat(float stat)
{
    m_fStatAccel = stat;
    m_fStatAccelKPH = StatValue("AccelAffectRatio", 0.25f) * stat;
    m_fStatAccelMPS = m_fStatAccelKPH * KilometresPerHour;
}

void Performance::RefreshValuesAffectedByPowerStat(float stat)
{
    m_fStatPower = stat;
    const float forOnePercent = StatValue("PowerStatForOvercomeSlowTriggerOnePercent", 5);
    m_fSlowDownTriggerOverComeRatio = forOnePercent > 0 ? stat / forOnePercent * 0.01f : 0;
}

void Performance::SetPerformance()
{
    static const tagCarPartsInfo none;
    const tagCarPartsInfo& part = m_Car.m_CarPartsInfo ? *m_Car.m_CarPartsInfo : none;
    m_Topics.m_Chassis.Tune(part);
    m_Topics.m_Ground.Tune();
    m_Topics.m_Road.Tune();
    m_Topics.m_Drive.Tune(part);
    m_Topics.m_Grip.Tune();
    m_Topics.m_Drift.Tune(part);
    m_Topics.m_DriftSwing.Tune();
    m_Topics.m_DriftGauge.Tune(part);
    m_Topics.m_GaugeBooster.Tune(part);
    m_Topics.m_MomentBooster.Tune(part);
    m_Topics.m_Collisions.Tune();
}

float Performance::GetDriftGaugeMaxSpeedBase() const
{
    for (const tagDriftGaugeMaxSpeed& row :
         YxCSVDataPool::Init().IfInGameDBDriftGaugeMaxSpeed.data())
    {
        if (row.m_Ratio == 0)
            return 1;
        if (m_fStatMaxSpeed <= float(row.m_Max) || row.m_Max == -1)
            return row.m_Ratio;
    }
    return 1;
}
}    // namespace game
