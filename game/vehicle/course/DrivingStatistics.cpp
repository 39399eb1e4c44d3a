/*
 * Collects distances and counts from the car's events. HandleEvent starts a measuring routine when
 * a phase begins, then stops it and updates the record when the phase ends. The routines share
 * Measure, which loops until it is stopped and adds to the field it is given.
 */
#include "game/vehicle/course/DrivingStatistics.h"

#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(DrivingStatistics, CoroutineFlyDistance, CoroutineDriftDistance, CoroutineReverseDistance)

void DrivingStatistics::HandleEvent(YxVehicleEvent::Type event)
{
    using enum YxVehicleEvent::Type;
    switch (event)
    {
    case BACKDRIVE_ON:
        m_Car.Restart(&DrivingStatistics::CoroutineReverseDistance);
        break;
    case BACKDRIVE_OFF:
        m_Car.Stop(&DrivingStatistics::CoroutineReverseDistance);
        break;
    case FLY_ON:
        m_Car.Restart(&DrivingStatistics::CoroutineFlyDistance);
        break;
    case FLY_OFF:
        m_Car.Stop(&DrivingStatistics::CoroutineFlyDistance);
        // The current distance is final only after the stop. It keeps its value until the next
        // flight resets it.
        m_MaxFly = std::max(m_MaxFly, m_CurrentFlyDistance);
        break;
    case DRIFT_ON:
        m_Car.Restart(&DrivingStatistics::CoroutineDriftDistance);
        break;
    case DRIFT_OFF:
        m_Car.Stop(&DrivingStatistics::CoroutineDriftDistance);
        m_MaxDriftDistance = std::max(m_MaxDriftDistance, m_CurrentDriftDistance);
        break;
    case SLIP_STREAM_ON:
        ++m_TotalSlipstreamCount;
        break;
    case DRIFT_EXCELLENT:
        ++m_TotalExellentDriftCount;
        break;
    default:
        break;
    }
}

engine::Routine DrivingStatistics::CoroutineFlyDistance()
{
    m_CurrentFlyDistance = 0;
    co_await Measure(&DrivingStatistics::m_CurrentFlyDistance);
}

engine::Routine DrivingStatistics::CoroutineDriftDistance()
{
    m_CurrentDriftDistance = 0;
    co_await Measure(&DrivingStatistics::m_CurrentDriftDistance);
}

engine::Routine DrivingStatistics::CoroutineReverseDistance()
{
    // Unlike the other two, this total isn't reset, so it grows over all reverse phases.
    co_await Measure(&DrivingStatistics::m_TotalReverseDistance);
}

engine::Routine DrivingStatistics::Measure(float DrivingStatistics::*metres)
{
    while (true)
    {
        const glm::vec3 before = m_Car.BodyPosition();
        co_await engine::Seconds(0.1f);
        // Adds straight lines between samples. An interval cut short by a stop isn't added, so a
        // drift of 0.25 s counts only its first 0.2 s.
        this->*metres += engine::Distance(before, m_Car.BodyPosition());
    }
}
}    // namespace game
