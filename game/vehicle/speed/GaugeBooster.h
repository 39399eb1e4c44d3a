// The boosters that the player fires: one for each stored level of the drift gauge, and the one at
// the start.
#pragma once

#include "game/vehicle/Boost.h"
#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct GaugeBoosterState
{
    Booster m_GaugeBooster[3]{{20, 20, 2.5f}, {35, 20, 3}, {50, 20, 3.5f}};    // of levels 1 to 3
    bool is_booster_delay = false;        // the button cools down
    bool m_IsBoosterZoneTimer = false;    // a random speed pad has just fired

    float m_fStartBoosterExcellentInterval = 0.075f;
    float m_fStartBoosterExcellent_SpeedBonus = 25;    // km/h
    float m_fStartBoosterExcellent_AccelBonus = 50;    // km/h per second
    float m_fStartBoosterExcellentDuration = 1.2f;
    float m_fStartBoosterExcellentDurationMul = 1.5f;
    bool m_BoostStartupValid = true;    // not yet pressed in this race
    bool m_BoostStartupExcellent = false;
    float m_BoostStartupRatioDetermined = -1;
};

class GaugeBooster : public VehicleTopic<GaugeBoosterState>
{
    GROUP(GaugeBooster)

public:
    using VehicleTopic::VehicleTopic;

    engine::Routine CoroutineActivateGaugeBooster();
    // As strong as the gauge is full, with what skills add; it spends nothing.
    engine::Routine CoroutineActivateGaugeBooster_M();
    engine::Routine CoroutineStartNitroBoosterDelay(float boostSeconds, int boostLevel);

    void StartBoosterOnSpeedMode();
    void StartBoosterOnItemMode();
    engine::Routine CoroutineStartBooster(float durationMul, float accelBonus);

    void LockBoosterZone();    // random speed pads pass the car over for a moment
    engine::Routine StartBoosterZoneTimer();

    // --- for the car and its other topics ---
    void Tune(const tagCarPartsInfo& part);
    void FireGaugeBooster();
    // Of the boost that the car would fire, 1 to 3; 0 if it refuses. It may have to cool down yet.
    int NextLevel() const;
    void OnStartBoosterPress(bool isPressed);    // counts once a race
};
}    // namespace game
