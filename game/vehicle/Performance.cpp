/*
 * Converts the kart's stats, its part data and the tuning tables into the settings that the car's
 * drive, drift, grip, gauge, boosters and collisions work with. ApplyStats must run before
 * SetPerformance, because the Tune methods read the stored stats: acceleration and power scale the
 * boosts, and maximum speed selects the gauge ratio. The results are copies, so after a change of
 * stats both have to run again. Missing table rows and a car without part data are replaced by
 * defaults.
 */
#include "game/vehicle/Performance.h"

#include "engine/base/Log.h"
#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(Performance)

namespace
{
// A missing value is 0, but where that would ruin the drive.
float StatValue(std::string_view name, float inPlaceOfNone = 0)
{
    float value = 0;
    // A row that exists is returned even if it holds 0; the substitute is only for missing rows.
    // Callers that divide by the result must still check it.
    if (YxCSVDataPool::Init().IfVehicleStatValues.TryGetValue(name, value) || inPlaceOfNone == 0)
        return value;
    engine::WarnOnce("c_VehicleStatValues: " + std::string(name) +
                     " is missing, karts drive with " + std::to_string(inPlaceOfNone));
    return inPlaceOfNone;
}

// km/h of a hit, as the strength that collisions work with.
float HitStrength(float kilometresPerHour)
{
    // 36 km/h is 10 m/s and gives 300 + 700 = 1000. Zero, and so a missing row, gives 300, and
    // from 144 km/h on the result stays at 3100.
    return 300 + 70 * engine::Clamp(kilometresPerHour * KilometresPerHour, 0.0f, 40.0f);
}

float TurnTime(float handling)
{
    // More handling means a shorter time: 0 gives 3, 20 gives 2, and from 52 upward the lower
    // limit of 0.4 holds.
    return engine::Clamp(3 - 0.05f * engine::Clamp(handling, 0.0f, 60.0f), 0.4f, 10.0f);
}

const tagCarPartsInfo& PartOf(const YxVehicleBase& car)
{
    // Stands in for a car without part data, so callers can read fields without a null check. It
    // is shared by all cars and must stay const.
    static const tagCarPartsInfo none;
    return car.m_CarPartsInfo ? *car.m_CarPartsInfo : none;
}
}    // namespace

void Performance::ApplyStats(float maxSpeed, float acceleration, float power)
{
    Drive& drive = m_Car.m_Drive;
    m_fStatMaxSpeed = maxSpeed;
    // With the substitute values, a stat of 100 gives 40 + 0.7 * 100 = 110 km/h.
    drive.m_MaxSpeedPerHourDefault =
        StatValue("BaseValueMaxSpeed", 40) + StatValue("MulValueMaxSpeed", 0.7f) * maxSpeed;
    drive.m_MaxSpeedMPSDefault = drive.m_MaxSpeedPerHourDefault * KilometresPerHour;
    // The limits in force are overwritten too, so a temporary limit is lost if this runs during a
    // race.
    drive.m_CurrentMaxSpeedPerHour = drive.m_MaxSpeedPerHourDefault;
    drive.m_CurrentMaxSpeedPerSecond = drive.m_MaxSpeedMPSDefault;

    m_fStatAccel = acceleration;
    m_fStatAccelKPH = StatValue("AccelAffectRatio", 0.25f) * acceleration;
    m_fStatAccelMPS = m_fStatAccelKPH * KilometresPerHour;

    m_fStatPower = power;
    const float powerForOnePercent = StatValue("PowerStatForOvercomeSlowTriggerOnePercent", 5);
    // At 5 points per percent, a power of 50 gives 10 percent, stored as 0.1. A table value of 0
    // would divide by zero, so it turns the effect off.
    m_fSlowDownTriggerOverComeRatio =
        powerForOnePercent > 0 ? power / powerForOnePercent * 0.01f : 0;
}

void Performance::SetPerformance()
{
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    const tagCarPartsInfo& part = PartOf(m_Car);
    m_CornerRoadAngle = tables.IfConstFloatInfo.GetValue("Corner_Road_Angle");

    Ground& ground = m_Car.m_Ground;
    // The Korean keys are row names in the stat table. If one is changed here alone, the lookup
    // misses and the substitute applies. Rows in percent are stored as fractions, so 95 becomes
    // 0.95.
    ground.m_fFlyBoosterHeight = StatValue("공중 부스터 높이m", 3);
    ground.m_fFlyAddAccel = StatValue("공중 추가 가속도%") * 0.01f;
    ground.m_fFlyToRoadDecAccel = StatValue("공중 착지 감속%", 95) * 0.01f;
    ground.m_DBWeight = 25;

    m_Car.m_Chassis.m_AngularDrag = 1;
    m_Car.m_Chassis.m_ConstSideBreakConstant = part.i_drift_stats;

    Drive& drive = m_Car.m_Drive;
    drive.m_Handler = engine::Clamp(float(part.i_handling), 0.0f, 20.0f);
    // The part gives separate handling values for steering with the drift, against it and not at
    // all; each becomes a time.
    drive.m_DBRotForceEqual = TurnTime(part.f_drift_handling);
    drive.m_DBRotForceUnEqual = TurnTime(part.f_drift_handlingReturn);
    drive.m_DBRotForceNONE = TurnTime(part.f_drift_handlingNone);

    TuneDrift();
    TuneBoosters();
    TuneCollisions();
}

void Performance::TuneDrift()
{
    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    const tagCarPartsInfo& part = PartOf(m_Car);
    Drift& drift = m_Car.m_Drift;
    drift.m_OnDriftStartAngler = StatValue("드리프트 시작a", 25);
    drift.m_OnDriftStartSecond = StatValue("드리프트 시작1s", 1);
    drift.m_OnDriftStartSecond2 = StatValue("드리프트 시작2s", 1);
    drift.m_OnDriftEndAngler = StatValue("드리프트 끝a", 15);
    drift.m_fDriftSkidMarkAngleMin = StatValue("드리프트 스키드마크 최소a");
    // These are the drift times at which each boost level is reached.
    drift.m_DriftTimeBoostLevel0 = part.f_drft_1tear_start;
    drift.m_DriftTimeBoostLevel1 = part.f_drft_2tear_start;
    drift.m_DriftTimeBoostLevel2 = part.f_drft_3tear_start;

    Grip& grip = m_Car.m_Grip;
    grip.m_DriftStiffness = engine::Clamp(StatValue("드리프트 미끄러짐v"), 0.0f, 175.0f);
    // The table value says how much grip a drift takes away, so a larger one slides more. If the
    // constant default were 200, a value of 150 would leave 50 during a drift. The upper limit of
    // 175 bounds the loss.
    grip.m_DriftDeltaStiffness = grip.m_ConstDefaultStiffness - grip.m_DriftStiffness;
    // Discards a value set through Grip::SetDefaultStiffness. Only the field changes here; the
    // wheels follow with the next blend.
    grip.m_DefaultStiffness = grip.m_ConstDefaultStiffness;

    DriftGauge& gauge = m_Car.m_DriftGauge;
    gauge.m_DriftGaugeStraightPenaltyValue =
        tables.IfConstFloatInfo.GetValue("drift_gauge_straight_penalty");
    gauge.m_DriftGaugeFencePenaltyValue =
        tables.IfConstFloatInfo.GetValue("drift_gauge_fence_penalty");
    gauge.m_DriftGaugeDefaultIncreasePerSec = part.f_nitro_recovery;
    // Scaled by the maximum speed stat, which must be set by now.
    gauge.m_DriftGaugeTakeRatio = part.f_nitro_acquire * GetDriftGaugeMaxSpeedBase();
}

void Performance::TuneBoosters()
{
    const tagCarPartsInfo& part = PartOf(m_Car);

    // A better engine accelerates boosts more and keeps them longer.
    Drift::Booster* const dash = m_Car.m_Drift.m_fDriftBooster;
    // The braces hold speed, acceleration and duration in that order. The stat leaves the speed
    // alone: with an acceleration of 5, an addition of 0.1 and a stat of 40, the boost accelerates
    // by 5 + 4 = 9.
    dash[0] = {part.f_drft_dash_1tear_speed,
               part.f_drft_dash_1tear_accel + part.f_drft_dash_1tear_add_accel * m_fStatAccel,
               part.f_drft_dash_1tear_time + part.f_drft_dash_1tear_add_time * m_fStatAccel};
    dash[1] = {part.f_drft_dash_2tear_speed,
               part.f_drft_dash_2tear_accel + part.f_drft_dash_2tear_add_accel * m_fStatAccel,
               part.f_drft_dash_2tear_time + part.f_drft_dash_2tear_add_time * m_fStatAccel};
    dash[2] = {part.f_drft_dash_3tear_speed,
               part.f_drft_dash_3tear_accel + part.f_drft_dash_3tear_add_accel * m_fStatAccel,
               part.f_drft_dash_3tear_time + part.f_drft_dash_3tear_add_time * m_fStatAccel};

    GaugeBooster& booster = m_Car.m_GaugeBooster;
    // Same scheme as the drift boosts, but scaled by power instead of acceleration. Index 0 is
    // level 1, as CoroutineActivateGaugeBooster expects.
    booster.m_GaugeBooster[0] = {
        part.f_drft_booster_1tear_speed,
        part.f_drft_booster_1tear_accel + part.f_drft_booster_1tear_add_accel * m_fStatPower,
        part.f_drft_booster_1tear_time + part.f_drft_booster_1tear_add_time * m_fStatPower};
    booster.m_GaugeBooster[1] = {
        part.f_drft_booster_2tear_speed,
        part.f_drft_booster_2tear_accel + part.f_drft_booster_2tear_add_accel * m_fStatPower,
        part.f_drft_booster_2tear_time + part.f_drft_booster_2tear_add_time * m_fStatPower};
    booster.m_GaugeBooster[2] = {
        part.f_drft_booster_3tear_speed,
        part.f_drft_booster_3tear_accel + part.f_drft_booster_3tear_add_accel * m_fStatPower,
        part.f_drft_booster_3tear_time + part.f_drft_booster_3tear_add_time * m_fStatPower};

    // The start, fly and landing boosters come straight from the part; no stat improves them.
    booster.m_fStartBoosterExcellentInterval = part.f_start_booster_success_ratio;
    booster.m_fStartBoosterExcellent_SpeedBonus = part.f_start_booster_success_speed;
    booster.m_fStartBoosterExcellent_AccelBonus = part.f_start_booster_success_accel;
    booster.m_fStartBoosterExcellentDuration = part.f_start_booster_success_time;
    booster.m_fStartBoosterExcellentDurationMul = part.f_start_booster_success_add_time;

    MomentBooster& moment = m_Car.m_MomentBooster;
    moment.m_fFlyBoosterDelay = StatValue("공중착지 UI 버튼 딜레이s");
    moment.m_FlyBooster = {part.f_Fly_Booster_speed, part.f_Fly_Booster_accel,
                           part.f_Fly_Booster_time};
    moment.m_FlyToRoadBooster = {part.f_FlyToRoad_Booster_speed, part.f_FlyToRoad_Booster_accel,
                                 part.f_FlyToRoad_Booster_time};
}

void Performance::TuneCollisions()
{
    Collisions& collisions = m_Car.m_Collisions;
    collisions.m_DBDriveCrachForce = HitStrength(StatValue("차량과 벽 충돌 힘"));
    // Unlike the forces, which don't fall below 300, the count and its time become 0 if their rows
    // are missing.
    collisions.m_DBDriveCrachForceCount =
        engine::Clamp(StatValue("차량과 벽 충돌 횟수"), 0.0f, 10.0f);
    collisions.m_DBDriveCrachForceCountToForce =
        HitStrength(StatValue("차량과 벽 충돌 횟수 후 힘"));
    collisions.m_DBDriveCrachForceCountTime =
        engine::Clamp(StatValue("차량과 벽 충돌 시간"), 0.0f, 5.0f);
    collisions.m_DBDriveCrachForCarForce = HitStrength(StatValue("차량과 차량 충돌 힘"));
}

float Performance::GetDriftGaugeMaxSpeedBase() const
{
    // The first matching row wins, so rows must be sorted by rising m_Max, with the open-ended -1
    // last. Given rows of 100 with 1.0, 150 with 0.9 and -1 with 0.8, a stat of 120 returns 0.9
    // and 200 returns 0.8.
    for (const tagDriftGaugeMaxSpeed& row :
         YxCSVDataPool::Init().IfInGameDBDriftGaugeMaxSpeed.data())
    {
        // A row without a ratio ends the search before its range is looked at, since a ratio of 0
        // would stop the gauge from gaining anything through m_DriftGaugeTakeRatio.
        if (row.m_Ratio == 0)
            return 1;
        if (m_fStatMaxSpeed <= float(row.m_Max) || row.m_Max == -1)
            return row.m_Ratio;
    }
    // An empty table, or a stat above the last range, leaves the part's value unscaled.
    return 1;
}
}    // namespace game
