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

    void Tune();
    void SetDriftCapableArea(bool isCapable) { m_bOnDriftCapableArea = isCapable; }

    void FixedUpdateCheckCurrentRoadType();
    void OnTriggerBumpyAreaEffect(bool bumpy);
    void OnSlowDownAreaEffect(int level);    // below 1 leaves it
    bool IsContainRoadProperty(eRoadProperty property) const;
    engine::Routine CoroutineInBumpyAreaEffect();

    // Of the piece of road in this step.
    const std::vector<eRoadProperty>* m_RoadProperty = nullptr;
    bool m_bOnStickArea = false;
    bool m_bOnWeakenedJumpArea = false;
    bool m_bOnJumpFallArea = false;
    bool m_bOnBumpyArea = false;
    bool m_bOnSlipArea = false;

    // Where computer drivers may and must drift.
    bool m_bOnDriftCapableArea = false;
    bool m_bOnForceLeftDriftArea = false;
    bool m_bOnForceRightDriftArea = false;
    float m_CornerRoadAngle = 30;    // degrees that the road turns in what counts as a corner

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
