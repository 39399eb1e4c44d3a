// Applies the player's input from the on-screen pad, the keyboard and game pads to the local car.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class YxVehicleRemoteController;

struct DriverInputState
{
    // Automatic mode: the computer drives the local car, and input is accepted even if it is
    // disabled. Nothing switches it on.
    bool m_bAutoModeLocal = false;
};

class DriverInput : public VehicleTopic<DriverInputState>
{
    GROUP(DriverInput)

public:
    enum SteerButton    // same values as DRIFT_DIRECTION
    {
        None,
        Left,
        Right
    };

    explicit DriverInput(YxVehicleRemoteController& controller);

    void OnLeftPress(bool isPressed);
    void OnRightPress(bool isPressed);
    // Pass true to start a drift. During a drift, pass false: the first call lets the player choose
    // a new direction, and a second call within 0.3 s ends the drift.
    void OnDriftRightPress(bool isPressed);
    void OnDriftBooster(bool isPressed);    // fires the moment booster
    void OnBoosterPress(bool isPressed);
    void OnStartBoosterPress(bool isPressed);
    void OnPause(bool isPause);
    void OnUseRaceItem_1();
    void OnUseRaceItem_2();
    void OnUseActiveSkill(bool isPressed);
    // For buttons with separate press, release and drag events. Unused in the game.
    void OnBoosterDragOver() { OnBoosterPress(true); }
    void OnDragOverDriftBooster() { OnDriftBooster(true); }
    void OnDriftBoosterON() { OnDriftBooster(true); }
    void OnDriftBoosterOFF() { OnDriftBooster(false); }
    void OnStartBoosterPressON() { OnStartBoosterPress(true); }
    void OnStartBoosterPressOFF() { OnStartBoosterPress(false); }

    // What the two booster buttons would do if they were pressed now.
    int NextBoostLevel() const;    // the boost's level, or 0 for none; ignores the cooldown
    bool IsMomentBoosterOffered() const;

    void FixedUpdateInput_M();
    void UpdateUI();
    void SetAutoMode(bool isOn) { m_bAutoModeLocal = isOn; }
    SteerButton LRNor() const { return m_LRNor; }
    void SetLRNor(SteerButton side) { m_LRNor = side; }
    void SetDriftDirection();    // turns both the drift and the steering toward the held button

    // --- for developers, unused in races: DeveloperInput.cpp ---
    // In speed races, X fires a booster. In item races, Z and X use the items, and A uses the
    // skill. R resets the car.
    void UpdateInput();
    void UpdateDriftInput();    // C, comma and full stop press the drift buttons
    void UpdateCheckStuck(bool isAccelerating);
    // In automatic mode, gives the player control of the car. The routine ends once the player
    // hasn't steered for 0.5 s, but doesn't return the car to the computer.
    engine::Routine ControlManually();

private:
    bool IsInputAllowed() const;
    bool IsInRushOrFlight() const;
    void PressSteer(SteerButton side, bool isPressed);

    YxVehicleRemoteController& m_Controller;    // the same object as m_Car
    SteerButton m_LRNor = None;    // the steering button pressed last, if it is still held
    bool m_CheckDriftDirectionOld = false;
    int m_DriftBtnCount = 0;
    float m_DriftBtnCountTimer = 0;
    float m_UISpeedTimer = 0;
    float m_StuckCheckSpeedPerHour = 20;
    float m_StuckResetCheckTime = 3;    // seconds
    float m_StuckAccumTime = 0;
};
}    // namespace game
