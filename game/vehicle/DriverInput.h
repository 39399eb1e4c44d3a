// What the player's buttons do to the local car. The on-screen pad, keys and game pads all end
// here.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class DriverInput : public VehicleTopic
{
    GROUP(DriverInput)

public:
    using VehicleTopic::VehicleTopic;

    void OnLeftPress(bool isPressed);
    void OnRightPress(bool isPressed);
    // Begins a drift; not pressed: ends it or chooses the direction anew.
    void OnDriftRightPress(bool isPressed);
    void OnDriftBooster(bool isPressed);    // the moment booster
    void OnBoosterPress(bool isPressed);
    void OnStartBoosterPress(bool isPressed);
    void OnPause(bool isPause);

    void FixedUpdateInput_M();
    void UpdateUI();
    void SetAutoMode(bool isOn) { m_bAutoModeLocal = isOn; }
    void Release();    // all buttons

    // The computer driver has the local car; the guards are passed over.
    bool m_bAutoModeLocal = false;

private:
    enum Held    // numbered like DRIFT_DIRECTION
    {
        None,
        Left,
        Right
    };

    bool IsInputAllowed() const;
    void PressSteer(Held side, bool isPressed);
    void SetDriftDirection();

    Held m_LRNor = None;    // the steering button that was pressed last and is still held
    bool m_CheckDriftDirectionOld = false;
    int m_DriftBtnCount = 0;
    float m_DriftBtnCountTimer = 0;
    float m_UISpeedTimer = 0;
};
}    // namespace game
