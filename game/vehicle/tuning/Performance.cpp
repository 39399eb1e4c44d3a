/*
 * Turns a car's stats into driving values and passes the tuning data on to its other topics. The
 * Refresh methods store a stat and derive speed, acceleration or power from it with factors from
 * the stat table. SetPerformance then tunes each part of the car, and reads the skill factor that
 * SetEachSkillValues stores, so the skill values have to be set first.
 */
#include "game/vehicle/tuning/Performance.h"

#include "game/core/logs/YxLog.h"
#include "game/core/motion/Speed.h"
#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemValues.h"
#include "game/vehicle/tuning/PartsFunc.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(Performance, m_PowerMoveRatio)

void Performance::RefreshValuesAffectedBySpeedStat(float stat)
{
    m_fStatMaxSpeed = stat;
    // With the default factors, a stat of 100 gives 40 + 0.7 * 100 = 110.
    m_Car.m_Drive.ApplyMaxSpeed(StatValue("BaseValueMaxSpeed", 40) +
                                StatValue("MulValueMaxSpeed", 0.7f) * stat);
}

void Performance::RefreshValuesAffectedByAccelStat(float stat)
{
    m_fStatAccel = stat;
    // With the default ratio, a stat of 80 gives 20 km/h per second, about 5.6 m/s per second.
    m_fStatAccelKPH = StatValue("AccelAffectRatio", 0.25f) * stat;
    m_fStatAccelMPS = KMHToMPS(m_fStatAccelKPH);
}

void Performance::RefreshValuesAffectedByPowerStat(float stat)
{
    m_fStatPower = stat;
    const float powerForOnePercent = StatValue("PowerStatForOvercomeSlowTriggerOnePercent", 5);
    // With the default of 5 points for one percent, a stat of 50 gives 50 / 5 * 0.01 = 0.1. The
    // check avoids a division by zero.
    m_fSlowDownTriggerOverComeRatio =
        powerForOnePercent > 0 ? stat / powerForOnePercent * 0.01f : 0;
}

void Performance::SetPerformance()
{
    // A car without parts info is tuned with the default values of the struct.
    static const tagCarPartsInfo none;
    const tagCarPartsInfo& part = m_Car.m_CarPartsInfo ? *m_Car.m_CarPartsInfo : none;
    m_Car.m_Chassis.Tune(part);
    m_Car.m_Ground.Tune();
    m_Car.m_Road.Tune();
    m_Car.m_Drive.Tune(part);
    m_Car.m_Grip.Tune();
    m_Car.m_Drift.Tune(part);
    m_Car.m_DriftSwing.Tune();
    m_Car.m_DriftGauge.Tune(part);
    m_Car.m_GaugeBooster.Tune(part);
    m_Car.m_MomentBooster.Tune(part);
    m_Car.m_Collisions.Tune();
    if (m_Car.IsVehicleLocal() && m_Car.m_CarPartsInfo)
        SetItemValuesOfBody(part);
    m_fOvercomeRatioByPowerMove = m_PowerMoveRatio * m_Car.m_SkillVariables.m_fPowerMoveAffectRatio;
}

float Performance::GetDriftGaugeMaxSpeedBase() const
{
    // The first row that fits wins, so the rows must be sorted by rising m_Max. An m_Max of -1
    // fits every stat, and a ratio of 0 ends the search with the neutral 1.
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

// --- skills ---

void Performance::SetEachSkillValues(const skillValues& values)
{
    m_Car.m_SkillVariables.m_fPowerMoveAffectRatio = values.m_PowerMoveAffectRatio;
    m_DriftActionSpeedDecreaseKPS = values.m_MulDecreaseRatio;
    m_DriftActionSpeedDecreaseKPSBySteer = values.m_MulSteerAbs;
    m_SkillBoosterDurationAddMAX = values.m_MulNitroOilMastery;
}

void Performance::InitMastery()
{
    // Without part skills, the topics keep the durations they have.
    if (!m_Car.m_PartsSkill)
        return;
    m_Car.m_SlipStream.InitMastery();
    m_Car.m_DriftGauge.InitMastery();
}

float Performance::SetSpeedPartsProperty(PARTS_FUNC skill, float duration) const
{
    constexpr auto Skill = YxLog::E_Category::SkillTest;
    constexpr float MasterVal = 0;    // the fraction by which the skill extends the duration
    YxLog::Normal(Skill, "SetSpeedProperty:", int(skill));
    if (!m_Car.m_PartsSkill)
    {
        YxLog::Error(Skill, "SetSpeedProperty m_PartFunction == null:", duration);
        return duration;
    }
    if (duration == 0)
    {
        YxLog::Normal(Skill, "SetSpeedProperty InDuration == 0 MasterVal: ", MasterVal);
        return MasterVal;
    }
    // While MasterVal is 0, a duration of 3 gives 3 + 3 * 0 = 3.
    const float total = duration + duration * MasterVal;
    YxLog::Normal(Skill, "SetSpeedProperty Duration:", duration);
    YxLog::Normal(Skill, "SetSpeedProperty MasterVal:", MasterVal);
    YxLog::Normal(Skill, "SetSpeedProperty (Duration * MasterVal):", duration * MasterVal);
    YxLog::Normal(Skill, "SetSpeedProperty total Duration: ", total);
    return total;
}

void Performance::AddToSkillDialogList(PARTS_FUNC skill) const
{
    if (m_Car.IsVehicleLocal())
        PartsSkillMessage.Send(skill);
}
}    // namespace game
