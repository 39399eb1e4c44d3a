// The interface through which cars and the race update the HUD. Its functions do nothing by
// default, so that races can run without a HUD. The HUD registers itself with YxGameGlobals::Use.
#pragma once

#include "engine/base/Thing.h"
#include "engine/math/Math.h"
#include "game/context/GameMode.h"

#include <string>
#include <vector>

namespace game
{
class YxVehicleBase;
struct TagSkill;

enum class DriftControlType    // the drift buttons of the control pad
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

    // --- events of the local car; gauge, boosts and drift are read from the car itself ---
    virtual void UI_SET_SPEED(float kilometresPerHour) {}
    // Called when a drift ends, and when the car leaves a volume that fills the gauge.
    virtual void DriftEndAction() {}
    virtual void SetActiveCrash() {}    // called when the car hits a fence during a drift
    // Called when the car fires a boost from its gauge.
    virtual void SetNitroButtonCoolTime(float cooldown, float boostSeconds, int boostLevel) {}
    virtual void SetActive3rdBoostEffect(bool active) {}
    // Acts as if the button were pressed or released.
    virtual void SetDrift(DriftControlType button, bool isPressed) {}
    virtual void ShowOnReverse(bool wrongWay) {}

    // --- the player's items and skills; null empties the slot ---
    virtual void SetArrSkill(int slot, const TagSkill* item) {}
    virtual void SetArrCharSkill(int slot, const TagSkill* skill) {}
    // Show a passive skill when it takes effect or, with _Start, before the race begins.
    virtual void SetPassiveSkill(const YxVehicleBase& car, const std::string& icon) {}
    virtual void SetPassiveSkill_Start(const YxVehicleBase& car, const TagSkill& skill) {}

    // --- the other cars ---
    // Adds the car's name tag, hidden until ShowNickNames.
    virtual void AddNickName(YxVehicleBase& car) {}
    virtual void ShowNickNames() {}
    // Enables or disables the warning that rivals are closing in from behind.
    virtual void ShowRearNotification(bool shown) {}

    // --- attacks ---
    // Adds a hidden warning of an attack. Returns its number, or 0 without a HUD. UpdateWarningUI
    // shows the warning, or removes it if `shown` is false.
    virtual int AddWarningUI(const std::string& icon) { return 0; }
    virtual void UpdateWarningUI(int marker, const glm::vec3& direction, float blinkSeconds,
                                 bool shown)
    {
    }
    // Called when the player's attack has hit a car of the other team.
    virtual void SetAttackState(const YxVehicleBase& target, const TagSkill& skill) {}
    // Show an icon in the ranking, on the row of the car in this slot of the room.
    virtual void SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item) {}
    virtual void SetItemHitIcon(int playerSlot, const TagSkill& skill) {}
    // Called for every attack that reaches a car. `user` is null if it has left the race.
    virtual void ShowAttack(const YxVehicleBase* user, const YxVehicleBase& target,
                            const TagSkill& skill, bool isWardedOff)
    {
    }

    // --- the race; countdowns and state changes come through the event bus ---
    virtual void ShowCurrentLap(int lap, int laps) {}    // `lap` starts at 1
    virtual void ShowRank(int rank, int cars) {}
    virtual void SetCurrentTime(float seconds) {}
    virtual void SetBestLapTime(float seconds) {}
    virtual void SetNitroUI(bool shown, bool isItemMode) {}
    virtual void ShowGameOver() {}    // also hides the race's displays and buttons
    virtual void HideOptionPopup() {}
    virtual void ShowResult() {}    // shows the ranking, or the penalty for leaving the race

    // --- online; pings in milliseconds ---
    virtual void SetTcpPing(int64_t ping) {}
    virtual void SetUdpPing(int64_t ping) {}
    // Stores a time in seconds if it is the player's best on the track, and shows the best time.
    virtual void BestTime(float seconds) {}

    // --- time attack, in seconds ---
    virtual void PrevBestTime_TimeAttack() {}    // shows the stored best time
    // Stores the time if it is a new best, and shows the best time.
    virtual void BestTime_TimeAttack(float seconds) {}
    // Shows the gap to the track's record.
    virtual void ShowTimeAttackTimeGuide(bool isBehind, float gap) {}
    virtual void ShowTimeAttackResult(const std::vector<float>& laps, float seconds) {}
};
}    // namespace game
