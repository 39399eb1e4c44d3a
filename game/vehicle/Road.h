// What the piece of road under the car does to it: sticky pipes, weakened jumps, drops, bumps,
// speed limits.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <vector>

namespace game
{
enum class eRoadProperty : int32_t;    // game/track

class Road : public VehicleTopic
{
    GROUP(Road)

public:
    using VehicleTopic::VehicleTopic;

    void FixedUpdateCheckCurrentRoadType();
    void OnTriggerBumpyAreaEffect(bool bumpy);
    void OnSlowDownAreaEffect(int level);    // below 1 leaves it
    bool IsContainRoadProperty(eRoadProperty property) const;
    engine::Routine CoroutineInBumpyAreaEffect();

    // Of the piece of road in this step.
    const std::vector<eRoadProperty>* m_RoadProperty = nullptr;
    int m_RoadInstanceID = 0;    // of the road-property volume that the car is in
    bool m_bOnStickArea = false;
    bool m_bOnWeakenedJumpArea = false;
    bool m_bOnJumpFallArea = false;
    bool m_bOnBumpyArea = false;
    bool m_bOnSlipArea = false;

    // A trigger sets its flag together with the zone's; a zone without one lasts a step.
    bool m_bOnLimitedMaxSpeedTrigger = false;
    bool m_bOnLimitedMaxSpeedZone = false;
    bool m_bOnForcedMaxSpeedTrigger = false;
    bool m_bOnForcedMaxSpeedZone = false;
    float m_fLimitedMaxSpeed = 0;    // km/h
    float m_fForcedMaxSpeed = 0;     // km/h

    // Where computer drivers may and must drift.
    bool m_bOnDriftCapableArea = false;
    bool m_bOnForceLeftDriftArea = false;
    bool m_bOnForceRightDriftArea = false;

private:
    bool WeakenJump();
    bool PullDown();
    void PressDown(float share);
    float RushShare() const;
    void ShakeOnBumps();

    bool m_bOnBumpyAreaEffect = false;    // the bumps of this piece are already felt
    bool m_HasRaisedDrag = false;
    int m_nOnSlowDownAreaLevel = 0;
};
}    // namespace game
