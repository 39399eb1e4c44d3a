/*
 * Turns the drift gauge and the timing of a press at the start into boosts, which m_Boosts then
 * runs. Tune fills the values of the three gauge levels and of the start boost, and the firing
 * methods depend on them. FireGaugeBooster picks a level from the boosts already active and starts
 * a cooldown, during which is_booster_delay blocks further calls. At the start,
 * OnStartBoosterPress judges the press and leaves the result in m_BoostStartupExcellent for
 * StartBoosterOnSpeedMode.
 */
#include "game/vehicle/speed/GaugeBooster.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/motion/Speed.h"
#include "game/data/tables/tagCarPartsInfo.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/PartsFunc.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(GaugeBooster, CoroutineActivateGaugeBooster, CoroutineActivateGaugeBooster_M,
         CoroutineStartNitroBoosterDelay, CoroutineStartBooster, StartBoosterZoneTimer)

void GaugeBooster::Tune(const tagCarPartsInfo& part)
{
    // A higher power stat makes gauge boosts accelerate more and last longer.
    const auto tuned = [this](Booster partBooster, eEquipEffect equipment, Booster boosterPerPoint)
    {
        return partBooster + m_Car.m_EquipItem.GetBoosterEffects(equipment) +
               boosterPerPoint * m_Car.m_Performance->m_fStatPower;
    };
    // The last argument is the gain per point of the power stat. Its speed is 0, so the stat
    // doesn't raise the boost's speed. At 0.01 seconds per point, for example, a stat of 50 adds
    // half a second. Index 0 holds level 1.
    m_GaugeBooster[0] =
        tuned({part.f_drft_booster_1tear_speed, part.f_drft_booster_1tear_accel,
               part.f_drft_booster_1tear_time},
              eEquipEffect::LV1_NITRO_MAXSPEED,
              {0, part.f_drft_booster_1tear_add_accel, part.f_drft_booster_1tear_add_time});
    m_GaugeBooster[1] =
        tuned({part.f_drft_booster_2tear_speed, part.f_drft_booster_2tear_accel,
               part.f_drft_booster_2tear_time},
              eEquipEffect::LV2_NITRO_MAXSPEED,
              {0, part.f_drft_booster_2tear_add_accel, part.f_drft_booster_2tear_add_time});
    m_GaugeBooster[2] =
        tuned({part.f_drft_booster_3tear_speed, part.f_drft_booster_3tear_accel,
               part.f_drft_booster_3tear_time},
              eEquipEffect::LV3_NITRO_MAXSPEED,
              {0, part.f_drft_booster_3tear_add_accel, part.f_drft_booster_3tear_add_time});

    m_fStartBoosterExcellentInterval = part.f_start_booster_success_ratio;
    m_fStartBoosterExcellent_SpeedBonus = part.f_start_booster_success_speed;
    m_fStartBoosterExcellent_AccelBonus = part.f_start_booster_success_accel;
    m_fStartBoosterExcellentDuration = part.f_start_booster_success_time;
    m_fStartBoosterExcellentDurationMul = part.f_start_booster_success_add_time;
}

void GaugeBooster::FireGaugeBooster()
{
    // A call during the cooldown is dropped and not kept for later.
    if (!is_booster_delay)
        m_Car.Restart(&GaugeBooster::CoroutineActivateGaugeBooster);
}

// Firing again while a gauge boost is active gives a stronger boost.
int GaugeBooster::NextLevel() const
{
    const Boosts& boosts = m_Car.m_Boosts;
    // Level 0 means that no boost may be fired, here because of m_OnJumpTarget or an empty gauge.
    if (m_Car.m_Progress->m_OnJumpTarget || m_Car.m_DriftGauge->m_DriftGaugeLevel <= 0)
        return 0;
    // At the top level, the NitroBoostUseType stat decides whether a level-3 boost can be renewed
    // or the press has no effect.
    if (boosts.HasBoostType(eBoostType::GAUGE_3))
        return StatValue("NitroBoostUseType") != 0 ? 3 : 0;
    // An active level-1 boost leads to 2, and level 2 leads to 3. Start boosts are listed as
    // START, so firing during one begins at level 1.
    return boosts.HasBoostType(eBoostType::GAUGE_2)   ? 3
           : boosts.HasBoostType(eBoostType::GAUGE_1) ? 2
                                                      : 1;
}

engine::Routine GaugeBooster::CoroutineActivateGaugeBooster()
{
    // The level has to be read before CoroutineSpeedUp below, which removes the very boost that it
    // is derived from.
    const int level = NextLevel();
    if (level == 0)
        co_return;
    const Booster& booster = m_GaugeBooster[level - 1];
    m_Car.m_DriftGauge.SetActiveBoostLevel(level);
    m_Car.Restart(&GaugeBooster::CoroutineStartNitroBoosterDelay, booster.duration, level);
    m_Car.m_Boosts.CoroutineSpeedUp(booster.Request(BOOST::GAUGE, level));
    m_Car.m_DriftGauge.CalcDriftGaugeLevel(true, false);
    // Nothing is awaited here. The co_return makes the function a coroutine, as its return type
    // and Restart require.
    co_return;
}

// Takes its level straight from the gauge and not from the active boosts, and starts no cooldown.
// BOOST_START is sent before the level is checked, so listeners get it even if no boost follows.
engine::Routine GaugeBooster::CoroutineActivateGaugeBooster_M()
{
    m_Car.Notify(YxVehicleEvent::Type::BOOST_START);
    const int level = m_Car.m_DriftGauge->m_DriftGaugeLevel;
    // Also protects the array access below, which needs a level from 1 to 3.
    if (level < 1 || level > 3)
        co_return;
    const Performance& performance = m_Car.m_Performance;
    const float bonus = m_Car.m_SkillVariables.m_fLimitlessBoosterBonus;
    if (bonus > 0)
        performance.AddToSkillDialogList(PARTS_FUNC::LIMITLESS_BOOSTER);
    const Booster& booster = m_GaugeBooster[level - 1];
    // A ratio of 0.5 with a maximum of 2 seconds makes the boost last 1 second longer.
    const float extraSeconds =
        performance->m_SkillBoosterDurationAddRatio * performance->m_SkillBoosterDurationAddMAX;
    m_Car.m_DriftGauge.SetActiveBoostLevel(level);
    // Passes the table's acceleration as m/s per second, without converting it from km/h.
    m_Car.m_Boosts.CoroutineSpeedUp(
        CreateSpeedUpParameter(KMHToMPS(booster.speed + bonus), booster.accel,
                               booster.duration + extraSeconds, glm::vec3(0), BOOST::GAUGE, level));
    m_Car.m_DriftGauge.CalcDriftGaugeLevel(false, false);
}

engine::Routine GaugeBooster::CoroutineStartNitroBoosterDelay(float boostSeconds, int boostLevel)
{
    // Set before the wait, so that the next call of FireGaugeBooster already sees it. Only the end
    // of this routine clears it, so stopping the routine halfway without restarting it would leave
    // the gauge booster blocked.
    is_booster_delay = true;
    const float cooldown = StatValue("NitroBoostCoolTime");
    if (m_Car.IsVehicleLocal())
        YxGameGlobals::Hud().SetNitroButtonCoolTime(cooldown, boostSeconds, boostLevel);
    co_await engine::Seconds(cooldown);
    is_booster_delay = false;
}

// --- at the start ---

void GaugeBooster::OnStartBoosterPress(bool isPressed)
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!isPressed || !m_BoostStartupValid || !m_Car.IsVehicleLocal() || !master)
        return;
    if (master->IsTutorial() && master->IsSpeedMode() && !master->IsOnGame())
        return;    // a press now would use up the start booster before the tutorial asks for it
    m_BoostStartupExcellent = master->GetStartupBoosterRatio(m_fStartBoosterExcellentInterval,
                                                             m_fStartBoosterExcellentDurationMul,
                                                             m_BoostStartupRatioDetermined);
    // The press uses up the only attempt, even if it was badly timed.
    m_BoostStartupValid = false;
    StartBoosterOnSpeedMode();
}

void GaugeBooster::StartBoosterOnSpeedMode()
{
    if (!m_BoostStartupExcellent || m_BoostStartupRatioDetermined <= 0)
        return;
    m_Car.Start(&GaugeBooster::CoroutineStartBooster, 0.0f, m_fStartBoosterExcellent_AccelBonus);
    if (!m_Car.IsVehicleLocal())
        return;
    ExcellentStartMessage.Send();
    YxGameGlobals::Sound().PlaySoundFx(SOUND_FX::SYSV_INGAME_STARTBOOSTER_NICE);
    // Prevents a second boost when the race starts and calls this function again.
    m_BoostStartupExcellent = false;
}

// Requests the start boost without checking the timing of a press, unlike the speed mode.
void GaugeBooster::StartBoosterOnItemMode()
{
    m_Car.Start(&GaugeBooster::CoroutineStartBooster, 0.0f, m_fStartBoosterExcellent_AccelBonus);
}

engine::Routine GaugeBooster::CoroutineStartBooster(float durationMul, float accelBonus)
{
    // Needed because CoroutineSpeedUp replaces only gauge boosts when it gets a START request.
    // This call also ends an earlier start boost, so two of them can't be active at once.
    m_Car.m_Boosts.CancelSpeedUp();
    const Booster booster{m_fStartBoosterExcellent_SpeedBonus +
                              m_Car.m_SkillVariables.m_fStartBoosterSpeedUpBonus,
                          accelBonus, m_fStartBoosterExcellentDuration};
    m_Car.m_Boosts.CoroutineSpeedUp(booster.Request(BOOST::START, 1));
    co_return;
}

void GaugeBooster::LockBoosterZone()
{
    // Restarting renews the lock: calls at 0 and 0.3 seconds keep it until 0.8 seconds.
    m_Car.Restart(&GaugeBooster::StartBoosterZoneTimer);
}

engine::Routine GaugeBooster::StartBoosterZoneTimer()
{
    m_IsBoosterZoneTimer = true;
    co_await engine::Seconds(0.5f);
    m_IsBoosterZoneTimer = false;
}
}    // namespace game
