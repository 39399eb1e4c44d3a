// The tyres' lateral grip: lower in a drift, with smooth transitions.
#pragma once

#include "game/vehicle/VehicleTopic.h"

namespace game
{
struct GripState
{
    float m_CurrentStiffness = 0;
    float m_ConstDefaultStiffness = 200;
    float m_DefaultStiffness = 200;
    float m_DriftStiffness = 100;         // how much a drift lowers the stiffness
    float m_DriftDeltaStiffness = 100;    // the stiffness during a drift
    float m_AddDriftDeltaStiffness = 0;
};

class Grip : public VehicleTopic<GripState>
{
    GROUP(Grip)

public:
    using VehicleTopic::VehicleTopic;

    void SetDefaultStiffness(float stiffness);    // 0 or less restores the car's default
    void SetExtraDriftStiffness(float stiffness);

    void SetStiffnessSidewayREMOTE() { SetStiffnessSideway(0); }
    void StartStiffnessSideway(float stiffness);    // changes the stiffness within 0.2 s
    engine::Routine Start_StiffnessSideway(float stiffness);
    engine::Routine CoroutineSlide(float stiffness);
    engine::Routine Start_ForceAccelThanDriftEnd();

    // --- for the car and its other VehicleTopics ---
    void Tune();
    void SetStiffnessSideway(float stiffness);    // takes effect at once
    void UpdateStiffness();    // eases to the stiffness for driving or for drifting
    // Lowers the grip for half a second, so that the car can be pushed sideways.
    void Slide(float stiffness);
    // Keeps pushing the car forward for half a second after a drift.
    void StartForceAccelThanDriftEnd();
};
}    // namespace game
