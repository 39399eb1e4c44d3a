// How firmly the wheels hold the car sideways: less in a drift, and eased from one to the other.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
class Grip : public VehicleTopic
{
    GROUP(Grip)

public:
    using VehicleTopic::VehicleTopic;

    void Tune();

    float DefaultStiffness() const { return m_DefaultStiffness; }
    void SetDefaultStiffness(float stiffness);    // 0 or less gives the car's own
    float AddDriftDeltaStiffness() const { return m_AddDriftDeltaStiffness; }
    void SetAddDriftDeltaStiffness(float stiffness);

    void SetStiffnessSideway(float stiffness);      // at once
    void StartStiffnessSideway(float stiffness);    // over a fifth of a second
    engine::Routine Start_StiffnessSideway(float stiffness);

    void FollowDrift();    // eases to what the car should have now, drifting or not

    // For a shove from the side: the wheels let go for a moment, and then grip again.
    void Slide(float stiffness);
    engine::Routine CoroutineSlide(float stiffness);

    // The push that carries the car out of a drift.
    void StartForceAccelThanDriftEnd();
    engine::Routine Start_ForceAccelThanDriftEnd();

    float m_CurrentStiffness = 0;
    float m_ConstDefaultStiffness = 200;
    float m_DefaultStiffness = 200;
    float m_DriftStiffness = 100;         // how far a drift lowers it
    float m_DriftDeltaStiffness = 100;    // what is left of it in a drift
    float m_AddDriftDeltaStiffness = 0;
};
}    // namespace game
