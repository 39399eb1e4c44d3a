/*
 * Fires the boosters that the drift gauge pays for and the one at the start of the race.
 * FireGaugeBooster checks whether a boost is possible, and its routine picks the level, starts the
 * cooldown, requests the boost and has the gauge recalculated. For the start, OnStartBoosterPress
 * judges the timing of the press and StartBoosterOnSpeedMode acts on the result. Both paths end in
 * Boost, which converts the units and hands the request to the car's Boosts.
 */
#include "game/vehicle/GaugeBooster.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(GaugeBooster, CoroutineActivateGaugeBooster, CoroutineStartNitroBoosterDelay,
         CoroutineStartBooster, StartBoosterZoneTimer)

void GaugeBooster::FireGaugeBooster()
{
    if (m_Car.m_Progress.m_OnJumpTarget || m_Car.m_DriftGauge.m_DriftGaugeLevel <= 0 ||
        is_booster_delay)
        return;
    // With a table value of 0, a running GAUGE_3 boost must end before the next one can fire.
    // Other values let it be renewed at level 3.
    const bool mayRepeatStrongest =
        YxCSVDataPool::Init().IfVehicleStatValues.GetValue("NitroBoostUseType") != 0;
    if (!mayRepeatStrongest && m_Car.m_Boosts.HasBoostType(eBoostType::GAUGE_3))
        return;
    m_Car.Stop(&GaugeBooster::CoroutineActivateGaugeBooster);
    m_Car.Start(&GaugeBooster::CoroutineActivateGaugeBooster);
}

// Fired again while one runs, the booster is stronger.
engine::Routine GaugeBooster::CoroutineActivateGaugeBooster()
{
    const Boosts& boosts = m_Car.m_Boosts;
    // The running boost decides the level: none gives 1, GAUGE_1 gives 2, and GAUGE_2 or GAUGE_3
    // gives 3. A car still under GAUGE_1 therefore uses m_GaugeBooster[1]. GAUGE_1 is tested first
    // and wins if several run.
    const int level =
        boosts.HasBoostType(eBoostType::GAUGE_1)                                               ? 2
        : boosts.HasBoostType(eBoostType::GAUGE_2) || boosts.HasBoostType(eBoostType::GAUGE_3) ? 3
                                                                                               : 1;
    const Booster& booster = m_GaugeBooster[level - 1];
    m_Car.m_DriftGauge.m_DriftGaugeAcitvatLevel = level;
    // Stopped before it is started again, so that an older delay can't clear is_booster_delay in
    // the middle of the new one.
    m_Car.Stop(&GaugeBooster::CoroutineStartNitroBoosterDelay);
    m_Car.Start(&GaugeBooster::CoroutineStartNitroBoosterDelay, booster.duration, level);
    Boost(BOOST::GAUGE, booster, level);
    m_Car.m_DriftGauge.CalcDriftGaugeLevel(true, false);
    co_return;
}

void GaugeBooster::Boost(BOOST kind, const Booster& booster, int level)
{
    SpeedUpParameter request;
    request.BoostType = kind;
    // Tables hold km/h and the request wants m/s, so 36 becomes 10. The duration stays in seconds.
    request.InIncreaseMPSSpeed = booster.speed * KilometresPerHour;
    request.InIncreaseMPSAccel = booster.accel * KilometresPerHour;
    request.InDuration = booster.duration;
    request.InBoostLevel = level;
    m_Car.m_Boosts.CoroutineSpeedUp(request);
}

// The cooldown starts with the boost, not after it; boostSeconds is only shown on the HUD. With a
// cooldown of 2 s and a boost of 3 s, the player has a second in which firing again reaches a
// higher level.
engine::Routine GaugeBooster::CoroutineStartNitroBoosterDelay(float boostSeconds, int boostLevel)
{
    is_booster_delay = true;
    const float coolTime = YxCSVDataPool::Init().IfVehicleStatValues.GetValue("NitroBoostCoolTime");
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Hud().SetNitroButtonCoolTime(coolTime, boostSeconds, boostLevel);
    co_await engine::Seconds(coolTime);
    is_booster_delay = false;
}

// --- at the start ---

void GaugeBooster::OnStartBoosterPress(bool isPressed)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // The player gets one judged press. Whatever its result, m_BoostStartupValid is cleared below
    // and later presses return here. A press while there is no game master doesn't use it up.
    if (!isPressed || !m_BoostStartupValid || !m_Car.IsVehicleLocal() || !master)
        return;
    m_BoostStartupExcellent = master->GetStartupBoosterRatio(m_fStartBoosterExcellentInterval,
                                                             m_fStartBoosterExcellentDurationMul,
                                                             m_BoostStartupRatioDetermined);
    m_BoostStartupValid = false;
    StartBoosterOnSpeedMode();
}

void GaugeBooster::StartBoosterOnSpeedMode()
{
    if (!m_BoostStartupExcellent || m_BoostStartupRatioDetermined <= 0)
        return;
    m_Car.Start(&GaugeBooster::CoroutineStartBooster, 0.0f, m_fStartBoosterExcellent_AccelBonus);
    // Other players' cars get the boost but no message or sound, and keep m_BoostStartupExcellent
    // set.
    if (!m_Car.IsVehicleLocal())
        return;
    YxEventManager::Init().Broadcast("EVENT_UI_START_EXCELLENT");
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::SYSV_INGAME_STARTBOOSTER_NICE);
    m_BoostStartupExcellent = false;    // the start of the race doesn't fire it again
}

void GaugeBooster::StartBoosterOnItemMode()
{
    // Unlike speed mode, this asks for no well-timed press and makes no announcement.
    m_Car.Start(&GaugeBooster::CoroutineStartBooster, 0.0f, m_fStartBoosterExcellent_AccelBonus);
}

engine::Routine GaugeBooster::CoroutineStartBooster(float durationMul, float accelBonus)
{
    // Has to precede Boost, or it would cancel the boost just requested.
    m_Car.m_Boosts.CancelSpeedUp();
    Boost(BOOST::START,
          {m_fStartBoosterExcellent_SpeedBonus, accelBonus, m_fStartBoosterExcellentDuration}, 1);
    co_return;
}

engine::Routine GaugeBooster::StartBoosterZoneTimer()
{
    m_IsBoosterZoneTimer = true;
    // The flag is cleared only after this wait, so stopping the routine early would leave it set.
    co_await engine::Seconds(0.5f);
    m_IsBoosterZoneTimer = false;
}
}    // namespace game
