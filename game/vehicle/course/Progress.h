// The car's progress in the race: its distance and rank, and whether it has been in the air too
// long.
#pragma once

#include "game/vehicle/VehicleTopic.h"

#include <limits>

namespace game
{
struct RoadPoint;

struct ProgressState
{
    // Distance from the start line in metres, over all laps. Negative before the line.
    float m_CurrentDistance = 0;
    float m_DistanceToGoal = std::numeric_limits<float>::max();
    glm::vec3 m_DriveDirection{0, 0, 1};    // direction of the road at the car
    glm::vec3 m_vWayNextPos{0};             // a point ahead on the track, at the car's height
    int m_CurrentLap = 0;                   // completed laps
    int m_RankCurrent = std::numeric_limits<int>::max();
    int m_RankOnRace = std::numeric_limits<int>::max();
    int m_FinalRank = std::numeric_limits<int>::max();
    float m_DistanceFromTop = 0;
    float m_DistanceFromLocalVehicle = 0;
    float m_FinalRecord = engine::Infinity;    // seconds
    bool m_IsGoal = false;

    // True during a scripted flight: while a trigger carries the car through the air, such as to a
    // jump target.
    bool m_OnJumpTarget = false;
    // False after a flight to a jump target, until the car touches the ground.
    bool m_OnArriveJumpTarget = true;
    bool m_OnArriveJumpTargetHeight = false;    // never read
};

class Progress : public VehicleTopic<ProgressState>
{
    GROUP(Progress)

public:
    using VehicleTopic::VehicleTopic;

    // Returns the point `metres` ahead on the middle waypoint line. If the line has no such point,
    // returns the point 5 m straight ahead of the car.
    RoadPoint GetForwardPosition(float metres) const;
    // Returns the point `metres` ahead on a waypoint line. If the line has no such point, returns
    // the point `fallbackMetres` straight ahead of the car.
    RoadPoint PointOnLine(int line, float metres, float fallbackMetres) const;
    bool CheckFly() const;
    void SetJumpState(bool active);
    // Unlike SetJumpState, changes only m_OnJumpTarget.
    void SetOnJumpTarget(bool isCarried) { m_OnJumpTarget = isCarried; }
    void ArriveAtJumpHeight() { m_OnArriveJumpTargetHeight = true; }

    // --- set by the race master ---
    void SetCurrentLap(int completed) { m_CurrentLap = completed; }
    void SetRankCurrent(int rank) { m_RankCurrent = rank; }
    void SetRankOnRace(int rank) { m_RankOnRace = rank; }    // among the cars still racing
    void SetFinalRank(int rank) { m_FinalRank = rank; }
    void SetFinalRecord(float seconds) { m_FinalRecord = seconds; }
    void SetDistanceFromTop(float metres) { m_DistanceFromTop = metres; }
    void SetDistanceFromLocalVehicle(float metres) { m_DistanceFromLocalVehicle = metres; }
    void SetFinished() { m_IsGoal = true; }

    engine::Routine CoroutinedCheckFly();    // resets a car after 1 s on its roof or 7 s in the air
    engine::Routine CoroutineOnWarp();

    // --- for the car and its other VehicleTopics ---
    void UpdateDistanceBase();
    void UpdatePathEndPoint();             // sets m_vWayNextPos, 15 m ahead on the middle line
    void AimAt(const glm::vec3& point);    // sets m_vWayNextPos to `point`, at the car's height
    void MarkAsLanded() { m_OnArriveJumpTarget = true; }
    void SetCurrentDistance(float metres) { m_CurrentDistance = metres; }

private:
    float m_DistanceTimer = 0;
};
}    // namespace game
