// The boosts that the driver fires: one per stored level of the drift gauge, and one at the start.
#pragma once

#include "game/vehicle/Boost.h"
#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct GaugeBoosterState
{
    Booster m_GaugeBooster[3]{{20, 20, 2.5f}, {35, 20, 3}, {50, 20, 3.5f}};    // for levels 1 to 3
    bool is_booster_delay = false;    // the booster is cooling down
    // True for 0.5 s after the car enters a YxTriggerRandomSpeedUp.
    bool m_IsBoosterZoneTimer = false;

    float m_fStartBoosterExcellentInterval = 0.075f;
    float m_fStartBoosterExcellent_SpeedBonus = 25;    // km/h
    float m_fStartBoosterExcellent_AccelBonus = 50;    // km/h per second
    float m_fStartBoosterExcellentDuration = 1.2f;
    float m_fStartBoosterExcellentDurationMul = 1.5f;
    bool m_BoostStartupValid = true;    // the start booster's button hasn't been pressed yet
    bool m_BoostStartupExcellent = false;
    float m_BoostStartupRatioDetermined = -1;
};

class GaugeBooster : public VehicleTopic<GaugeBoosterState>
{
    GROUP(GaugeBooster)

public:
    using VehicleTopic::VehicleTopic;

    engine::Routine CoroutineActivateGaugeBooster();
    // Fires a boost of the stored level, plus skill bonuses, without using up the level. Unused in
    // races.
    engine::Routine CoroutineActivateGaugeBooster_M();
    engine::Routine CoroutineStartNitroBoosterDelay(float boostSeconds, int boostLevel);

    void StartBoosterOnSpeedMode();
    void StartBoosterOnItemMode();
    engine::Routine CoroutineStartBooster(float durationMul, float accelBonus);

    void LockBoosterZone();    // random speed pads ignore the car for a moment
    engine::Routine StartBoosterZoneTimer();

    // --- for the car and its other VehicleTopics ---
    void Tune(const tagCarPartsInfo& part);
    void FireGaugeBooster();
    // The level of the boost that would fire, 1 to 3, or 0 if none can. Ignores the cooldown.
    int NextLevel() const;
    void OnStartBoosterPress(bool isPressed);    // only the first press in a race counts
};
}    // namespace game
