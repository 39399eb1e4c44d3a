// What cars and the race tell whoever shows them. Every operation does nothing by default, so a
// race runs without a picture; the HUD derives from this and puts itself into YxGameGlobals::Hud.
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

    // --- the local car: moments. Gauge, boosts and drift are read from it ---
    virtual void UI_SET_SPEED(float kilometresPerHour) {}
    virtual void DriftEndAction() {}    // also that its gauge has left a volume which fills it
    virtual void SetActiveCrash() {}    // in a drift
    // It has fired a boost.
    virtual void SetNitroButtonCoolTime(float coolTime, float boostSeconds, int boostLevel) {}
    virtual void SetActive3rdBoostEffect(bool active) {}
    // As if the button were pressed or let go.
    virtual void SetDrift(DriftControlType button, bool isPressed) {}
    virtual void ShowOnReverse(bool wrongWay) {}

    // --- the player's items and skills; no skill is an empty slot ---
    virtual void SetArrSkill(int slot, const TagSkill* item) {}
    virtual void SetArrCharSkill(int slot, const TagSkill* skill) {}
    virtual void SetPassiveSkill(const YxVehicleBase& car, const std::string& icon) {}    // it acts
    virtual void SetPassiveSkill_Start(const YxVehicleBase& car, const TagSkill& skill) {}

    // --- the other cars ---
    virtual void AddNickName(YxVehicleBase& car) {}    // its name tag, hidden until the next
    virtual void ShowNickNames() {}
    virtual void ShowRearNotification(bool shown) {}    // of those that close in from behind

    // --- attacks ---
    // Something is on its way to the player. The number, never 0, names the marker, until an update
    // that hides it takes it away.
    virtual int AddWarningUI(const std::string& icon) { return 0; }
    virtual void UpdateWarningUI(int marker, const glm::vec3& direction, float blinkSeconds,
                                 bool shown)
    {
    }
    virtual void SetAttackState(const YxVehicleBase& target, const TagSkill& skill) {
    }    // the player has hit
    // On the ranking's row of the car in that slot of the room.
    virtual void SetItemUseIcon(int playerSlot, int itemSlot, const TagSkill* item) {}
    virtual void SetItemHitIcon(int playerSlot, const TagSkill& skill) {}
    // Any attack that reaches any car. The user may have left the race.
    virtual void ShowAttack(const YxVehicleBase* user, const YxVehicleBase& target,
                            const TagSkill& skill, bool isWardedOff)
    {
    }

    // --- the race. Counts and changes of state come over the event bus ---
    virtual void ShowCurrentLap(int lap, int laps) {}    // the first is 1
    virtual void ShowRank(int rank, int cars) {}
    virtual void SetCurrentTime(float seconds) {}
    virtual void SetBestLapTime(float seconds) {}
    virtual void SetNitroUI(bool shown, bool isItemMode) {}
    virtual void ShowGameOver() {}    // no more buttons
    virtual void HideOptionPopup() {}
    virtual void ShowResult() {}    // the ranking that the race master holds

    // --- online; pings in milliseconds ---
    virtual void SetTcpPing(int64_t ping) {}
    virtual void SetUdpPing(int64_t ping) {}
    virtual void BestTime(float seconds) {}    // of the player's race, as the server has taken it

    // --- against the clock, in seconds ---
    virtual void PrevBestTime_TimeAttack() {}    // shows the time that is stored for the track
    virtual void BestTime_TimeAttack(float seconds) {}    // stores it, if it is the best
    virtual void ShowTimeAttackTimeGuide(bool isBehind, float gap) {}    // to the track's record
    virtual void ShowTimeAttackResult(const std::vector<float>& laps, float seconds) {}
};
}    // namespace game
