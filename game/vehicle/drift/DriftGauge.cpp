/*
 * Collects a fraction from 0 to 1 from drifting and from waiting, and exchanges a full gauge for a
 * level. The functions that add drift gain don't limit the sum; CalcDriftGaugeLevel clamps it,
 * handles spent levels and empties the gauge when a level is reached. m_OnDriftState decides which
 * source is active, so the slow refill stops during a drift. A computer driver's drift also keeps
 * a pending amount, which EndDrift adds at the end.
 */
#include "game/vehicle/drift/DriftGauge.h"

#include "game/context/YxGameGlobals.h"
#include "game/data/tables/tagCarPartsInfo.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/PartsFunc.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(DriftGauge, m_DriftGaugeLimit, CoroutineHoldGauge)

namespace
{
constexpr int MaxLevels = 3;
}

void DriftGauge::Tune(const tagCarPartsInfo& part)
{
    m_DriftGaugeStraightPenaltyValue = ConstFloat("drift_gauge_straight_penalty");
    m_DriftGaugeDefaultIncreasePerSec = part.f_nitro_recovery;
    // The equipment bonus is added to the part's own value first, so the performance factor scales
    // both.
    m_DriftGaugeTakeRatio = (part.f_nitro_acquire +
                             m_Car.m_EquipItem.GetMainEquipEffectVal(eEquipEffect::NITRO_ACQUIRE)) *
                            m_Car.m_Performance.GetDriftGaugeMaxSpeedBase();
    // The addition accumulates: with the defaults, the first call turns 220 into 270.
    m_DriftGaugeFullDistance += m_DriftGaugeExDistance;
    if (m_Car.IsVehicleLocal())
        DriftGaugeResized.Send(m_DriftGaugeExDistance);
}

void DriftGauge::InitMastery()
{
    m_DriftGaugeIncreaseMastery =
        m_Car.m_Performance.SetSpeedPartsProperty(PARTS_FUNC::CHARGE_MASTER, 0);
}

void DriftGauge::UpdateIncreaseGaugeOnDrifting()
{
    // Outside a drift the snapshot follows the gauge, so during a drift it still holds the value
    // from just before. RevertDriftGain relies on this.
    if (!m_Car.m_Drift->m_OnDriftState)
        m_DriftGaugeAccumBefore = m_DriftGaugeAccum;
    else if (m_DriftGaugeLevel >= MaxLevels)
        m_DriftXAccumDistance = 0;
    else
    {
        m_DriftGaugeAccum +=
            GainPerFrame() *
            (m_Car.m_Drift->m_OnStraightLine ? m_DriftGaugeStraightPenaltyValue : 1);
        last_drift_result = true;
    }
}

void DriftGauge::UpdateIncreaseGaugeOnDrifting_AI()
{
    if (!m_Car.m_Drift->m_OnDriftState)
        return;
    // The bonus depends on the level that is left: at level 2 with an active gauge boost it is
    // 0.3, so the gain is multiplied by 1.3.
    const float bonus =
        m_Car.m_Boosts.CheckBooster(BOOST::GAUGE) ? 0.1f * float(m_DriftGaugeLevel + 1) : 0;
    if (m_DriftGaugeLevel >= MaxLevels)
        m_DriftXAccumDistance = 0;
    else
        m_DriftGaugeAccum += GainPerFrame() * m_SkillGaugeIncreaseRatio * (1 + bonus);
}

// The gain grows with the speed and the slip angle, and is 0 in the air.
float DriftGauge::GainPerFrame()
{
    const Motion& motion = m_Car.m_Motion;
    // At 20 m/s with a ratio of 0.5 and a take ratio of 0.75, the gain is 10 * 0.75 * 0.01 = 0.075
    // per second. A slip angle of 20 degrees then reduces it to 0.05625; exactly 30 degrees gives
    // the full gain.
    const float sideways = motion->m_fVelocityMag * motion->m_fSinDecelerationRatio;
    m_DriftGaugeXSpeedCurrent =
        m_Car.m_Ground->m_IsWheelGroundedAny ? sideways * m_DriftGaugeTakeRatio * 0.01f : 0;
    const float slip = motion->m_fVelocityAngle;
    return m_DriftGaugeXSpeedCurrent * motion->m_UpdateDelta *
           (slip < 15   ? 0.5f
            : slip < 30 ? 0.75f
                        : 1);
}

void DriftGauge::Fill(float fraction)
{
    // A gauge filled to 1 stays there until the next CalcDriftGaugeLevel turns it into a level.
    m_DriftGaugeAccum = engine::Clamp(m_DriftGaugeAccum + fraction, 0.0f, 1.0f);
}

void DriftGauge::UpdateDriftGaugeIncrease()
{
    if (m_Car.m_Drift->m_OnDriftState || m_OnHoldGauge)
        return;
    const float rate =
        m_DriftGaugeDefaultIncreasePerSec + m_Car.m_Effects.m_DriftGaugeIncreasePerSec;
    // Mastery is a share added to the rate: 0.2 makes it 1.2 times as fast. At the default 0.005
    // per second without bonuses, a level takes about 200 seconds.
    PlusDriftGauge(m_Car.m_Motion->m_UpdateDelta * (rate + rate * m_DriftGaugeIncreaseMastery));
    CalcDriftGaugeLevel(false, false);
}

void DriftGauge::PlusDriftGauge(float fraction)
{
    // At the highest level the gauge is emptied instead of filled.
    m_DriftGaugeAccum = m_DriftGaugeLevel < MaxLevels ? m_DriftGaugeAccum + fraction : 0;
    ClearPendingGain();
}

void DriftGauge::CalcDriftGaugeLevel(bool spendsLevel, bool spendsTwoLevels)
{
    // Taken before any level is spent, so the sounds play only for a net gain. Spending one of 3
    // levels with a full gauge goes from 3 to 2 and back to 3, silently.
    const int before = m_DriftGaugeLevel;
    m_DriftGaugeAccum = engine::Clamp(m_DriftGaugeAccum, 0.0f, 1.0f);
    if (spendsTwoLevels)
        m_DriftGaugeLevel = engine::Clamp(m_DriftGaugeLevel - 2, 0, MaxLevels);
    if (spendsLevel && m_DriftGaugeLevel > 0)
        --m_DriftGaugeLevel;
    if (m_DriftGaugeAccum < m_DriftGaugeLimit)
        return;

    // At level 3 a full gauge is still emptied, but the level stays.
    m_DriftGaugeLevel = engine::Clamp(m_DriftGaugeLevel + 1, 0, MaxLevels);
    m_DriftGaugeAccum = 0;
    ClearPendingGain();
    last_drift_result = true;
    if (m_DriftGaugeLevel > before && m_Car.IsVehicleLocal() && m_Car.IsPlayerTypeLocal())
    {
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::LEVELUP);
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::GAUGE_GET);
    }
}

void DriftGauge::RevertDriftGain()
{
    // The smaller value wins because the gauge may have restarted during the drift. If it was 0.8
    // before, gained a level and is now 0.1, it stays at 0.1, and the level is kept.
    m_DriftGaugeAccum = std::min(m_DriftGaugeAccum, m_DriftGaugeAccumBefore);
    last_drift_result = false;
}

void DriftGauge::DecreaseDriftGaugeAccumTemp(float fraction)
{
    if (!m_Car.m_Drift->m_OnDriftState)
        return;
    m_DriftGaugeAccumTemp *= fraction;
    m_DriftXAccumDistance = m_DriftGaugeAccumTemp * m_DriftGaugeFullDistance;
}

void DriftGauge::ClearPendingGain()
{
    m_DriftXAccumDistance = 0;
    m_DriftGaugeAccumTemp = 0;
}

void DriftGauge::EndDrift()
{
    if (!YxGameGlobals::m_ScriptGM)
        return;
    // A gauge saved at 0.3 and still at 0.3 becomes 0.6. The argument is passed by value, so
    // clearing the pending gain inside the call doesn't affect the sum.
    PlusDriftGauge(m_DriftGaugeAccumTemp);
    // Must follow PlusDriftGauge, which zeroes the distance. CalcDriftGaugeLevel zeroes it again
    // if a level is gained.
    m_DriftXAccumDistance = m_DriftGaugeFullDistance * m_DriftGaugeAccum;
    CalcDriftGaugeLevel(false, false);
}

engine::Routine DriftGauge::CoroutineHoldGauge(float seconds)
{
    // Holding pauses only the slow refill in UpdateDriftGaugeIncrease; drifting still fills the
    // gauge.
    m_OnHoldGauge = true;
    co_await engine::RealSeconds(seconds);
    m_OnHoldGauge = false;
}
}    // namespace game
