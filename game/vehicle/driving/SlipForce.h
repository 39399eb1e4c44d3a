// The sideways force on slippery ground. It builds up while the player steers, and grows when the
// steering changes direction. Unused in races.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct SlipForceState
{
    float m_fSideForceOnSlipArea = 0;
    float m_fStiffnessDriftingOnSlipArea = 10000;
};

class SlipForce : public VehicleTopic<SlipForceState>
{
    GROUP(SlipForce)

public:
    using VehicleTopic::VehicleTopic;

    void RefreshEachValues(int slipLevel);    // 0 to 2
    void FixedUpdateSideForce();
    void FixedUpdateOptinalPhysics() { FixedUpdateSideForce(); }
    float GetSideForceRatio() const;    // 1 if the axles are level, 0 from a tilt of 45 degrees

    // --- for the car and its other VehicleTopics ---
    void Release() { m_fSideForceOnSlipArea = 0; }

private:
    int m_iCurSteerDirection = 0;
    int m_iPrevSteerDirection = 0;
    float m_fTimeOfDirectionChanged = 0;
    float m_fSideForceMultifly = 1.25f;
    float m_fSideForceMultiflyWhenDirectionChanged = 1.1f;
    float m_fDelayTime = 0.3f;
    float m_fClampForce = 5000;
    float m_fTempClampForce = 5000;
    float m_fTimeToReturnZero = 2;
};
}    // namespace game
