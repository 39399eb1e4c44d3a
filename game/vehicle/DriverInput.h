// What the player's buttons do to the local car. The on-screen pad, keys and game pads all end
// here.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class YxVehicleRemoteController;

struct DriverInputState
{
    // The computer driver has the local car; the guards are passed over.
    bool m_bAutoModeLocal = false;
};

class DriverInput : public VehicleTopic<DriverInputState>
{
    GROUP(DriverInput)

public:
    enum Held    // numbered like DRIFT_DIRECTION
    {
        None,
        Left,
        Right
    };

    explicit DriverInput(YxVehicleRemoteController& controller);

    void OnLeftPress(bool isPressed);
    void OnRightPress(bool isPressed);
    // Begins a drift; not pressed: ends it or chooses the direction anew.
    void OnDriftRightPress(bool isPressed);
    void OnDriftBooster(bool isPressed);    // the moment booster
    void OnBoosterPress(bool isPressed);
    void OnStartBoosterPress(bool isPressed);
    void OnPause(bool isPause);
    void OnUseRaceItem_1();
    void OnUseRaceItem_2();
    void OnUseActiveSkill(bool isPressed);
    // A finger that is drawn onto a button presses it.
    void OnBoosterDragOver() { OnBoosterPress(true); }
    void OnDragOverDriftBooster() { OnDriftBooster(true); }
    void OnDriftBoosterON() { OnDriftBooster(true); }
    void OnDriftBoosterOFF() { OnDriftBooster(false); }
    void OnStartBoosterPressON() { OnStartBoosterPress(true); }
    void OnStartBoosterPressOFF() { OnStartBoosterPress(false); }

    // What the two booster buttons would do now.
    int NextBoost() const;    // the level of the boost, 0 for none; it may still cool down
    bool IsMomentBoosterOffered() const;

    void FixedUpdateInput_M();
    void UpdateUI();
    void SetAutoMode(bool isOn) { m_bAutoModeLocal = isOn; }
    Held LRNor() const { return m_LRNor; }
    void SetLRNor(Held side) { m_LRNor = side; }
    void SetDriftDirection();    // and the steering, from the button that is held

    // --- for developers; a race calls none of them: DeveloperInput.cpp ---
    void UpdateInput();         // X fires a booster, Z and X the items, A the skill; R resets
    void UpdateDriftInput();    // C, comma and full stop press the drift buttons
    void UpdateCheckStuck(bool onAccel);
    engine::Routine
    ControlManually();    // takes the car from the computer; ends when nobody steers

private:
    bool IsInputAllowed() const;
    bool IsCarried() const;
    void PressSteer(Held side, bool isPressed);

    YxVehicleRemoteController& m_Controller;    // m_Car, as what it is
    Held m_LRNor = None;    // the steering button that was pressed last and is still held
    bool m_CheckDriftDirectionOld = false;
    int m_DriftBtnCount = 0;
    float m_DriftBtnCountTimer = 0;
    float m_UISpeedTimer = 0;
    float m_StuckCheckSpeedPerHour = 20;
    float m_StuckResetCheckTime = 3;    // seconds
    float m_StuckAccumTime = 0;
};
}    // namespace game
