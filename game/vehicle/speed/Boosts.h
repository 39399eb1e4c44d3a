// The speed-ups that run on the car. Each family has its own entry in the two tables of gains, so
// that boosts of different families add up and one of the same family replaces the other.
#pragma once

#include "game/vehicle/Boost.h"
#include "game/vehicle/VehicleTopic.h"
#include "game/vehicle/YxVehicleEvent.h"

#include <map>
#include <set>
#include <vector>

namespace game
{
enum class eAddSpeedID : int32_t
{
    Base,
    Booster,
    BoosterDash,
    BoosterFlyDash,
    BoosterZone,
    SonCloud,
    RoadUp,
    RoadProperty,
    FlyAddAccel
};

struct BoostsState
{
    // What the running boosts come to.
    std::set<BOOST> m_HashBooster;                // their kinds
    std::vector<eBoostType> m_boost_type_list;    // the same with their levels
    bool m_OnBoostState = false;
    float m_CurrentMaxSpeedIncrease = 0;    // m/s, the sum of all gains
    float m_AddAccelVal = 0;                // m/s per second, the sum of all gains
};

class Boosts : public VehicleTopic<BoostsState>
{
    GROUP(Boosts)

public:
    using VehicleTopic::VehicleTopic;

    static constexpr float c_fLimitMaxSpeed = 111;    // m/s, beyond all gains

    // --- gains; each is held within that ---
    void AddDicMaxSpeed(eAddSpeedID id, float kilometresPerHour);
    void AddDicAccel(eAddSpeedID id, float kilometresPerHourPerSecond);
    void AddDicMaxSpeedMPS(eAddSpeedID id, float metresPerSecond);
    void AddDicAccelMPS(eAddSpeedID id, float metresPerSecondPerSecond);
    void RemoveDicMaxSpeed(eAddSpeedID id);
    void RemoveDicAccel(eAddSpeedID id);
    void SpeedUp(float metresPerSecond);    // at once, along the car's forward axis

    // --- speed-ups ---
    void CoroutineSpeedUp(const SpeedUpParameter& request);
    void StartSpeedUp(const SpeedUpParameter& request);    // the same, but nothing is listed
    void ActiveGreenBooster();
    engine::Routine CommandSpeedUp(SpeedUpParameter request);
    engine::Routine CommandSpeedUpStart(SpeedUpParameter request);
    engine::Routine CommandSpeedUpDash(SpeedUpParameter request);
    engine::Routine CommandSpeedUpFlyDash(SpeedUpParameter request);
    engine::Routine CommandSpeedUpZone(SpeedUpParameter request);
    engine::Routine CommandSpeedUpLastSpurt(SpeedUpParameter request);

    // --- their ends before the time: each is unlisted, then its off-event is sent ---
    void CancelSpeedUp();
    void CancelSpeedUpDash();
    void CancelSpeedUpZone();
    void CancelSpeedUpFlyDash();
    void AllCancelSpeedUp();
    void ReMoveAllBoostType();
    void DelBoosterAll();    // no boost counts as running any more

    // Of a player elsewhere, as his device tells it: no gain here.
    void ShowBoost(bool isOn);

    bool CheckBooster(BOOST kind) const { return m_HashBooster.contains(kind); }
    bool HasBoostType(eBoostType type) const;

private:
    // Each has a routine. The first three share one gain: the latest that still runs has it.
    enum class Source
    {
        Gauge,
        Start,
        LastSpurt,
        Dash,
        FlyDash,
        Zone
    };
    struct Run
    {
        int id;
        Source source;
        SpeedUpParameter request;
        int level;    // that its end is told with
        bool isListed = true;
    };
    static eAddSpeedID KeyOf(Source source);

    engine::Routine PlainSpeedUp(Source source, SpeedUpParameter request, int level);
    int Begin(Source source, const SpeedUpParameter& request, int level);    // gives the run's id
    void Announce(YxVehicleEvent::Type event, int level, BOOST kind);
    void PlaySound(BOOST kind);
    engine::Routine Hold(float seconds);

    void Finish(int id);           // with its off-event; nothing if it is over already
    void Cancel(Source source);    // finishes all that share its gain
    // To make room for a successor.
    void ReMoveZoneBoostType();
    void ReMoveDashBoostType();
    void ReMoveGaugeBoostType();
    std::vector<Run> End(Source source);    // without telling anybody; gives those that ran
    void StopRoutine(Source source);
    void RefreshCamera();    // its view of the strongest boost
    void SetCancelSpeedUp(BOOST kind, int level);
    void PutOut(int flame);    // unless another run shows it, too

    void WorkOut();    // all that follows from the runs
    void SumGains();

    std::map<eAddSpeedID, float> m_DicAddMaxSpeed;
    std::map<eAddSpeedID, float> m_DicAddAccel;
    std::vector<Run> m_Runs;    // the oldest first
    int m_LastRunId = 0;
    bool m_IsShown = false;    // by another device
};
}    // namespace game
