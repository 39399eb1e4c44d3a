// The car's active boosts, which raise its top speed and acceleration. Boosts of different
// families, such as gauge and drift boosts, add up. A new boost replaces the gains of an active one
// of the same family.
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
    std::set<BOOST> m_HashBooster;                // kinds of the active boosts
    std::vector<eBoostType> m_boost_type_list;    // kinds and levels of the active boosts
    bool m_OnBoostState = false;
    float m_CurrentMaxSpeedIncrease = 0;    // added to the car's top speed, in m/s
    float m_AddAccelVal = 0;                // added to the car's acceleration, in m/s²
};

class Boosts : public VehicleTopic<BoostsState>
{
    GROUP(Boosts)

public:
    using VehicleTopic::VehicleTopic;

    // The maximum gain in top speed, in m/s, and in acceleration, in m/s².
    static constexpr float c_fLimitMaxSpeed = 111;

    // --- gains, each clamped to c_fLimitMaxSpeed ---
    void AddDicMaxSpeed(eAddSpeedID id, float kilometresPerHour);
    void AddDicAccel(eAddSpeedID id, float kilometresPerHourPerSecond);
    void AddDicMaxSpeedMPS(eAddSpeedID id, float metresPerSecond);
    void AddDicAccelMPS(eAddSpeedID id, float metresPerSecondPerSecond);
    void RemoveDicMaxSpeed(eAddSpeedID id);
    void RemoveDicAccel(eAddSpeedID id);
    void SpeedUp(float metresPerSecond);    // adds speed at once, along the car's forward axis

    // --- speed-ups ---
    void CoroutineSpeedUp(const SpeedUpParameter& request);
    // Like CoroutineSpeedUp, but doesn't list the boost in m_HashBooster and m_boost_type_list.
    void StartSpeedUp(const SpeedUpParameter& request);
    void ActiveGreenBooster();
    engine::Routine CommandSpeedUp(SpeedUpParameter request);
    engine::Routine CommandSpeedUpStart(SpeedUpParameter request);
    engine::Routine CommandSpeedUpDash(SpeedUpParameter request);
    engine::Routine CommandSpeedUpFlyDash(SpeedUpParameter request);
    engine::Routine CommandSpeedUpZone(SpeedUpParameter request);
    engine::Routine CommandSpeedUpLastSpurt(SpeedUpParameter request);

    // --- ending boosts early ---
    // These functions remove a boost before they notify listeners of its end.
    void CancelSpeedUp();
    void CancelSpeedUpDash();
    void CancelSpeedUpZone();
    void CancelSpeedUpFlyDash();
    void AllCancelSpeedUp();
    void ReMoveAllBoostType();
    void DelBoosterAll();    // removes all boosts without sending events

    // Shows or hides the boost of a remote player's car, without changing its speed.
    void ShowBoost(bool isOn);

    bool CheckBooster(BOOST kind) const { return m_HashBooster.contains(kind); }
    bool HasBoostType(eBoostType type) const;

private:
    // Each source has its own routine. If several of Gauge, Start and LastSpurt are active, only
    // the boost that began last adds speed.
    enum class Source
    {
        Gauge,
        Start,
        LastSpurt,
        Dash,
        FlyDash,
        Zone
    };
    struct ActiveBoost
    {
        int id;
        Source source;
        SpeedUpParameter request;
        int level;    // passed to listeners when the boost ends
        bool isListed = true;
    };
    static eAddSpeedID KeyOf(Source source);

    engine::Routine RunBoost(Source source, SpeedUpParameter request, int level);
    // Returns the boost's id.
    int Begin(Source source, const SpeedUpParameter& request, int level);
    void Announce(YxVehicleEvent::Type event, int level, BOOST kind);
    void PlaySound(BOOST kind);
    engine::Routine WaitSeconds(float seconds);

    // Ends a boost and notifies listeners. Does nothing if it is already over.
    void Finish(int id);
    void Cancel(Source source);    // Cancel(Source::Gauge) also ends Start and LastSpurt boosts
    // Each of these three functions ends the boosts of one source, for example when a new boost
    // replaces them.
    void ReMoveZoneBoostType();
    void ReMoveDashBoostType();
    void ReMoveGaugeBoostType();
    // Ends the boosts of a source without sending events, and returns them.
    std::vector<ActiveBoost> RemoveSilently(Source source);
    void StopRoutine(Source source);
    // Stops the camera effects of level-3 gauge boosts if none is active.
    void StopUnusedCameraEffects();
    void SetCancelSpeedUp(BOOST kind, int level);
    void EndFlame(int flame);    // does nothing if another boost still shows this flame

    void UpdateState();    // updates everything that depends on the active boosts
    void SumGains();

    std::map<eAddSpeedID, float> m_DicAddMaxSpeed;
    std::map<eAddSpeedID, float> m_DicAddAccel;
    std::vector<ActiveBoost> m_ActiveBoosts;    // oldest first
    int m_LastBoostId = 0;
    bool m_HasRemoteBoost = false;    // a remote player's boost is active
};
}    // namespace game
