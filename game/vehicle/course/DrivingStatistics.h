// A car's statistics for this race, collected from the events that it sends.
#pragma once

#include "game/vehicle/VehicleTopic.h"
#include "game/vehicle/YxVehicleEvent.h"

namespace game
{
struct DrivingStatisticsState
{
    // Distances in metres.
    float m_CurrentFlyDistance = 0;
    float m_MaxFly = 0;
    float m_CurrentDriftDistance = 0;
    float m_MaxDriftDistance = 0;
    float m_TotalReverseDistance = 0;

    int m_TotalSlipstreamCount = 0;
    int m_TotalExellentDriftCount = 0;
};

class DrivingStatistics : public VehicleTopic<DrivingStatisticsState>
{
    GROUP(DrivingStatistics)

public:
    using VehicleTopic::VehicleTopic;

    // Each of these routines adds up the distance that the car travels until the routine is
    // stopped. In races, only CoroutineDriftDistance runs: FLY_ON and BACKDRIVE_ON, which start the
    // other two, are never sent.
    engine::Routine CoroutineFlyDistance();
    engine::Routine CoroutineDriftDistance();
    engine::Routine CoroutineReverseDistance();

    // --- for the car and its other VehicleTopics ---
    void HandleEvent(YxVehicleEvent::Type event);

private:
    engine::Routine Measure(float DrivingStatistics::*metres);
};
}    // namespace game
