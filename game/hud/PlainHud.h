// Shows the race as plain text: speed and boosts, place, lap and time, the countdown, the ranking.
#pragma once

#include "engine/math/Math.h"
#include "engine/object/Component.h"
#include "game/hud/PlainItemHud.h"

namespace game
{
class PlainHud : public engine::Component, public PlainItemHud
{
    COMPONENT(PlainHud, engine::Component)

public:
    // --- RaceHud ---
    void ShowUI(bool shown) override { m_IsShown = shown; }
    void UI_SET_SPEED(float kilometresPerHour) override { m_Speed = kilometresPerHour; }
    void EVENT_GUI_DRIFT_GAUGE(float share) override { m_Gauge = share; }
    void ShowOnReverse(bool wrongWay) override { m_IsWrongWay = wrongWay; }
    void ShowCurrentLap(int lap, int laps) override;
    void ShowRank(int rank, int cars) override;
    void SetCurrentTime(float seconds) override { m_Time = seconds; }
    void SetBestLapTime(float seconds) override { m_BestLap = seconds; }
    void ShowResult() override;
    void SetTcpPing(int64_t ping) override { m_Ping = std::to_string(ping) + "ms"; }
    void BestTime(float seconds) override;
    void PrevBestTime_TimeAttack() override;
    void BestTime_TimeAttack(float seconds) override;
    void ShowTimeAttackTimeGuide(bool isBehind, float gap) override;
    void ShowTimeAttackResult(const std::vector<float>& laps, float seconds) override;

    // --- events ---
    void ShowCount(float left);
    void UpdateStartBooster(int32_t state);
    void Event_RetireSetCount(int32_t left);
    void Event_RetireSetActive(bool active);
    void ChangeGameState(const std::string& state);
    void ShowOffLineMessage(const std::string& text) { m_Message = text; }

    // --- the notification centre, which a stand-alone race tells in place of all this ---
    void UI_SHOW(const engine::Value&) { ShowUI(true); }
    void UI_HIDE(const engine::Value&) { ShowUI(false); }
    void UI_SHOW_CUR_LAP(const engine::Value&);
    void UI_SET_BEST_LAPTIME(const engine::Value& seconds);

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;
    void OnDestroy() override;

private:
    void ShowDriving(const YxVehicleBase& car) const;
    void ShowGauge(const YxVehicleBase& car) const;
    void ShowRanking() const;
    void ShowRun() const;
    void ShowOver();
    void Announce(std::string text, float seconds = 1.5f);

    bool m_IsShown = false;
    bool m_IsWrongWay = false;
    bool m_IsStartBoosterOffered = false;
    float m_Speed = 0;
    float m_Gauge = 0;
    float m_Time = 0;
    float m_BestLap = 0;
    std::string m_Place;
    std::string m_Announced;      // in the middle of the picture
    float m_AnnouncedLeft = 0;    // seconds
    std::string m_RetireCount;
    std::string m_Ping;
    float m_StoredTime = 0;    // of a whole race on this track
    float m_Gap = 0;           // seconds behind the record
    float m_GapLeft = 0;       // seconds that it is still shown

    // --- when it is over: the ranking, the laps of a run against the clock, or a leaver's due ---
    bool m_IsOver = false;
    bool m_HasLeft = false;
    std::vector<float> m_RunLaps;
    float m_RunTime = 0;
    std::string m_Message;
};
}    // namespace game
