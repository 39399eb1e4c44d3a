// What cars and the race tell whoever shows them. Every operation does nothing by default, so a
// race runs without a picture; the HUD derives from this and puts itself into YxGameGlobals::Hud.
#pragma once

#include "engine/base/Thing.h"
#include "game/race/context/GameMode.h"

#include <string>

namespace game
{
class YxVehicleBase;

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
    virtual void ShowOnReverse(bool wrongWay) {}

    // --- the race ---
    virtual void ShowLap(int lap, int laps) {}
    virtual void ShowRank(int rank, int cars) {}
    virtual void ShowCountDown(int count) {}        // 3, 2, 1, 0 for "go", below 0 for nothing
    virtual void ShowRetireCount(int seconds) {}    // below 0 for nothing
    virtual void ShowMessage(const std::string& text, float seconds) {}
    virtual void ShowResult(const std::string& text) {
    }    // the ranking, one line for each car; empty hides it
};
}    // namespace game
