// Throttle and steering. The car is pushed along its forward axis and turned as a whole; the wheels
// don't drive it.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <bitset>

namespace game
{
struct DriveState
{
    // The driver's input, and whether the car accepts it.
    float m_CurrentSteer = 0;       // -1 left, 1 right
    float m_CurrentThrottle = 0;    // -1 to 1; doesn't affect the car
    std::bitset<9> m_TouchState;    // steering buttons held down: bit 0 left, bit 1 right
    bool m_OnAccel = false;
    bool m_OnDriving = false;    // the car is racing, and neither paused nor frozen
    bool m_EnableInputAll = true;
    bool m_DisableSteerInput = false;
    bool m_DisableThrottleInput = false;

    float m_CurrentSpeedPerSecond = 0;
    float m_CurrentSpeedPerHour = 0;
    float m_MaxSpeedPerHourDefault = 145;
    float m_MaxSpeedMPSDefault = 30;
    float m_CurrentMaxSpeedPerHour = 150;
    float m_CurrentMaxSpeedPerSecond = 0;    // including boosts
    float m_fCurrentSpeedRatio = 0;          // 1 at rest, 0 at the top speed, negative above it
    float m_fCurrentAccelMPS = 0;
    float m_ThrDriftMgnSpeed = 41.666f;    // m/s; faster drifts get no forward push
    // Degrees per second, added to the basic turn rate of 50. Tune sets it to a value from 0 to 20.
    float m_Handler = 45;

    // How the car turns in a drift.
    bool m_CheckMinDriftSpeed = false;    // the drift has been faster than c_fLimitDriftMag
    float VelocityRotTimer = 0;
    float m_DBRotForceEqual = 2;
    float m_DBRotForceUnEqual = 2;
    float m_DBRotForceNONE = 30;
    float m_DBRotForceFLY = 2;
};

class Drive : public VehicleTopic<DriveState>
{
    GROUP(Drive)

public:
    using VehicleTopic::VehicleTopic;

    void ApplyMaxSpeed(float kilometresPerHour);    // sets the car's top speed without boosts

    // --- steering and throttle, for all callers ---
    void Steer(float steer) { m_CurrentSteer = steer; }
    void SetAccel(bool isOn) { m_OnAccel = isOn; }
    void SetDriving(bool isOn) { m_OnDriving = isOn; }
    void EnableInputAll(bool enable) { m_EnableInputAll = enable; }
    void EnableSteer(bool enable) { m_DisableSteerInput = !enable; }
    void EnableThrottle(bool enable) { m_DisableThrottleInput = !enable; }

    void FixedUpdateThrottleBase();
    void FixedUpdateSteeringBase();

    // --- for the car and its other VehicleTopics ---
    void Tune(const tagCarPartsInfo& part);
    void LimitSpeed(float kilometresPerHour) { m_CurrentMaxSpeedPerHour = kilometresPerHour; }
    void Straighten() { m_CurrentSteer = 0; }
    void SetThrottle(float throttle) { m_CurrentThrottle = throttle; }
    void EnableControls(bool enable);    // enables or disables input, steering and throttle
    // Starts or stops racing, with the steering centred.
    void SetRacing(bool isRacing);
    // Remembers which steering buttons are held down.
    void SetTouchState(size_t button, bool isHeld) { m_TouchState[button] = isHeld; }
    void SetTouchStateFalse() { m_TouchState.reset(); }
    bool IsSteeringHeld() const;    // true while a steering button or an arrow key is held
    void RestartDriftTurn() { VelocityRotTimer = 0; }
    void ForgetDriftSpeed() { m_CheckMinDriftSpeed = false; }
    void FixedUpdateSpeedBase();    // updates the speed and the speed limit
    void FixedUpdateSteerHelpBase();

private:
    void Glide();
    void SteerOnGround();
    void SteerInFlight();
    void SteerInDrift();
    void TurnBackInDrift(bool isKnownDirection);
    void TurnAwayInDrift();
    void ThrottleInDrift(float acceleration);

    // In km/h. Up to this speed, a negative m_AddAccelVal is ignored.
    float m_ConstMinDecreaseSpeed = 60;
    float m_DBRotForceMaxAngle = 120;
    float VelocityRotBack = 20;
    float m_fFlyDrivingTimer = 0;
    float m_fSteerHelperTimer = 0;
};
}    // namespace game
