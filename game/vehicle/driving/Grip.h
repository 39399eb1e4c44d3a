// How firmly the wheels hold the car sideways: less in a drift, and eased from one to the other.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct GripState
{
    float m_CurrentStiffness = 0;
    float m_ConstDefaultStiffness = 200;
    float m_DefaultStiffness = 200;
    float m_DriftStiffness = 100;         // how far a drift lowers it
    float m_DriftDeltaStiffness = 100;    // what is left of it in a drift
    float m_AddDriftDeltaStiffness = 0;
};

class Grip : public VehicleTopic<GripState>
{
    GROUP(Grip)

public:
    using VehicleTopic::VehicleTopic;

    void SetDefaultStiffness(float stiffness);    // 0 or less gives the car's own
    void SetAddDriftDeltaStiffness(float stiffness);

    void SetStiffnessSidewayREMOTE() { SetStiffnessSideway(0); }
    void StartStiffnessSideway(float stiffness);    // over a fifth of a second
    engine::Routine Start_StiffnessSideway(float stiffness);
    engine::Routine CoroutineSlide(float stiffness);
    engine::Routine Start_ForceAccelThanDriftEnd();

    // --- for the car and its other topics ---
    void Tune();
    void SetStiffnessSideway(float stiffness);    // at once
    void FollowDrift();    // eases to what the car should have now, drifting or not
    // For a shove from the side: the wheels let go for a moment, and then grip again.
    void Slide(float stiffness);
    // The push that carries the car out of a drift.
    void StartForceAccelThanDriftEnd();
};
}    // namespace game
