/*
 * Fills a gauge from 0 to 1 and exchanges a full one for a level, up to three. A drift adds to the
 * gauge by speed and slip, and outside a drift it grows slowly with time. Both only add to the
 * shared m_DriftGaugeAccum; CalcDriftGaugeLevel makes the level out of it and tells the HUD and
 * the sound.
 */
#include "game/vehicle/DriftGauge.h"

#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(DriftGauge, m_DriftGaugeLimit, CoroutineHoldGauge)

namespace
{
constexpr int MostLevels = 3;
}

void DriftGauge::UpdateIncreaseGaugeOnDrifting()
{
    if (!m_Car.m_Drift.m_OnDriftState)
    {
        // Kept up to date until a drift begins, then left alone, so that a crash into a fence can
        // return the gauge to this value.
        m_DriftGaugeAccumBefore = m_DriftGaugeAccum;
        return;
    }
    if (m_DriftGaugeLevel >= MostLevels)
    {
        m_DriftXAccumDistance = 0;
        return;
    }
    if (!m_Car.m_Ground.m_IsWheelGroundedAny)
        return;
    const Motion& motion = m_Car.m_Motion;
    // At 40 m/s, with a take ratio of 1 and a deceleration ratio of 0.5, this is 40 * 0.5 * 0.02 *
    // 0.5 = 0.2 per second. A slip of 20 then lowers it to 0.15.
    m_DriftGaugeXSpeedCurrent = motion.m_fVelocityMag * 0.5f * m_DriftGaugeTakeRatio * 0.02f *
                                motion.m_fSinDecelerationRatio;
    float gain = m_DriftGaugeXSpeedCurrent * motion.m_UpdateDelta;
    if (m_Car.m_Drift.m_OnStraightLine)
        gain *= m_DriftGaugeStraightPenaltyValue;
    const float slip = motion.m_fVelocityAngle;
    gain *= slip < 15 ? 0.5f : slip < 30 ? 0.75f : 1;
    m_DriftGaugeAccum += gain;
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Hud().SetDriftActionResult(true);
}

void DriftGauge::UpdateDriftGaugeIncrease()
{
    if (m_Car.m_Drift.m_OnDriftState || m_OnHoldGauge)
        return;
    const float rate = m_DriftGaugeDefaultIncreasePerSec + m_DriftGaugeIncreasePerSec;
    // The mastery is a share on top of the rate: 0.02 per second with a mastery of 0.5 gives 0.03.
    PlusDriftGauge(m_Car.m_Motion.m_UpdateDelta * (rate + rate * m_DriftGaugeIncreaseMastery));
    CalcDriftGaugeLevel(false, false);
}

void DriftGauge::PlusDriftGauge(float share)
{
    // At the highest level nothing can be saved up, so the gauge stays empty.
    m_DriftGaugeAccum = m_DriftGaugeLevel < MostLevels ? m_DriftGaugeAccum + share : 0;
    m_DriftXAccumDistance = 0;
    m_DriftGaugeAccumTemp = 0;
}

void DriftGauge::CalcDriftGaugeLevel(bool isUse, bool isItemUse)
{
    m_DriftGaugeAccum = engine::Clamp(m_DriftGaugeAccum, 0.0f, 1.0f);
    // Levels are spent before a new one is added. With a full gauge at level 3, a normal use goes
    // to 2 and straight back to 3, and that counts as a rise.
    if (isItemUse)
        m_DriftGaugeLevel = engine::Clamp(m_DriftGaugeLevel - 2, 0, MostLevels);
    if (isUse && m_DriftGaugeLevel > 0)
        --m_DriftGaugeLevel;
    if (m_DriftGaugeAccum < m_DriftGaugeLimit)
        return;

    const bool hasRisen = m_DriftGaugeLevel < MostLevels;
    m_DriftGaugeLevel = engine::Clamp(m_DriftGaugeLevel + 1, 0, MostLevels);
    // Whatever lies above the limit is lost and isn't carried into the next level.
    m_DriftGaugeAccum = 0;
    m_DriftXAccumDistance = 0;
    m_DriftGaugeAccumTemp = 0;
    if (!m_Car.IsVehicleLocal())
        return;
    YxGameGlobals::Hud().EVENT_GUI_DRIFT_GAUGE(1);
    YxGameGlobals::Hud().SetDriftActionResult(true);
    YxGameGlobals::Hud().SetNitroBooster(true);
    // At the highest level a full gauge still updates the HUD, but there is no sound because
    // nothing was gained.
    if (hasRisen && m_Car.IsPlayerTypeLocal())
    {
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::LEVELUP);
        YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::GAUGE_GET);
    }
}

void DriftGauge::DecreaseDriftGaugeAccumTemp(float share)
{
    if (!m_Car.m_Drift.m_OnDriftState)
        return;
    m_DriftGaugeAccumTemp *= share;
    // The distance is derived from the reduced gauge, so the two stay in proportion.
    m_DriftXAccumDistance = m_DriftGaugeAccumTemp * m_DriftGaugeFullDistance;
}

engine::Routine DriftGauge::CoroutineHoldGauge(float seconds)
{
    // Holds back only the growth over time; a drift still adds to the gauge.
    m_OnHoldGauge = true;
    co_await engine::RealSeconds(seconds);
    m_OnHoldGauge = false;
}
}    // namespace game
