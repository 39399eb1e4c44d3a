// What cars and the race tell whoever shows them. Every operation does nothing by default, so a
// race runs without a picture; the HUD derives from this and puts itself into YxGameGlobals::Hud.
#pragma once

#include "engine/base/Thing.h"
#include "game/context/GameMode.h"

namespace game
{
class YxVehicleBase;

enum class DriftControlType    // the drift buttons of the pad
{
    Drift,
    Left,
    Right
};

class RaceHud
{
public:
    virtual ~RaceHud() = default;

    virtual void ShowUI(bool shown) {}

    // --- the local car ---
    virtual void UI_SET_SPEED(float kilometresPerHour) {}
    virtual void EVENT_GUI_DRIFT_GAUGE(float share) {}
    virtual void SetDriftActionResult(bool success) {
    }    // whether the present drift is still succeeding
    virtual void DriftEndAction() {}
    virtual void SetActiveCrash() {}
    virtual void SetNitroBooster(bool refresh) {}    // the stored boosts have changed
    virtual void StopNitroBoost() {}
    virtual void SetNitroButtonCoolTime(float coolTime, float boostSeconds, int boostLevel) {}
    virtual void SetActive3rdBoostEffect(bool active) {}
    virtual void SetDriftBtnActive(const YxVehicleBase& car, bool drifting) {}
    // As if the button were pressed or let go.
    virtual void SetDrift(DriftControlType button, bool isPressed) {}
    virtual void ShowOnReverse(bool wrongWay) {}

    // --- the race. Counts and changes of state come over the event bus ---
    virtual void ShowCurrentLap(int lap, int laps) {}    // the first is 1
    virtual void ShowRank(int rank, int cars) {}
    virtual void SetCurrentTime(float seconds) {}
    virtual void SetBestLapTime(float seconds) {}
    virtual void SetNitroUI(bool shown, bool isItemMode) {}
    virtual void ShowGameOver() {}    // no more buttons
    virtual void HideOptionPopup() {}
    virtual void ShowResult() {}    // the ranking that the race master holds
};
}    // namespace game
