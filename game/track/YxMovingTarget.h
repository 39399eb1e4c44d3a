// A car's position on the track. The track keeps one such record for each registered car.
#pragma once

#include "game/track/RoadProperty.h"
#include "game/track/TracedCar.h"

#include <vector>

namespace game
{
class YxTrackSystem;

// Combines road, segment (from 1) and step (from 0) in one number. The code is `Unknown` until the
// car is first found.
struct PositionCode
{
    static constexpr int Unknown = -1;

    static constexpr int Of(int road, int segment, int step)
    {
        return road * 65536 + segment * 256 + step;
    }
    static constexpr int Road(int code) { return code >> 16 & 255; }
    static constexpr int Segment(int code) { return code >> 8 & 255; }
    static constexpr int Step(int code) { return code & 255; }
};

class YxMovingTarget
{
public:
    // The three numbers are 255 until the car has been found.
    int GetRoadNumber() const { return PositionCode::Road(m_CurPos); }
    int GetSegNumber() const { return PositionCode::Segment(m_CurPos); }
    int GetStepNumber() const { return PositionCode::Step(m_CurPos); }
    bool IsKnown() const { return m_CurPos != PositionCode::Unknown; }

    glm::vec3 Position() const { return m_Target->Position(); }
    bool IsRightDirection() const;    // false if the car moves backwards along the road
    std::optional<OBB> GetOBB() const;

    // Counts a lap when the car crosses the start line, or reaches the end of an open road.
    // `before` is the PositionCode of the car's previous position, or of the road's first segment
    // if the car comes from another road.
    void CountLap(int before, const YxTrackSystem& track);
    void SetLapCount(int laps);    // also sets m_LapTime to the current race time

    engine::Handle<engine::SceneObject> m_Target;
    engine::Handle<TracedCar> m_ScriptTarget;

    bool m_Found = false;          // the latest search found the car
    bool m_Initialized = false;    // the car has been found at least once
    // While the car is lost: frames since the last search for it. The track searches every ten
    // frames.
    int m_NotFoundCount = 0;
    int m_CheckSegmentCount = 0;    // segments checked in the latest search

    int m_CurPos = PositionCode::Unknown;
    int m_Progress = PositionCode::Unknown;    // the latest position on the main road
    int m_CurStep = 0;
    float m_AccDistance = 0;    // metres from the start of the lap

    int m_RealLapCount = 0;    // completed laps
    int m_LapCount = 0;        // equals m_RealLapCount, unless SetLapCount has overridden it
    float m_LapTime = 0;       // race time when m_LapCount was reached
    // Negative while the car must still cross the start line before laps count; otherwise 0.
    int m_DeltaLap = 0;
    std::vector<int> m_ListPassedSeg;    // main-road segments passed since the last counted lap
    // Set after moving the car: the car's distance from the start line over all laps, in metres.
    // Cleared when the track next finds the car.
    std::optional<float> m_DistanceAfterMove;

    glm::vec3 m_ClosestPoint{0};    // on the road's centre line
    glm::vec3 m_RoadForwardVector{0};
    glm::vec3 m_RoadForwardVectorNext{0};    // the direction of the next road step

    // The properties of the road or side strip under the car. Valid as long as the track exists;
    // can be null after a failed search.
    const std::vector<eRoadProperty>* m_RoadPropertyList = &NoProperties;
    int m_Layer = 0;    // the layer of the road (8) or of a side strip (9)

private:
    void SetLapsFromDistance(float distanceFromStart, const YxTrackSystem& track);

    static const std::vector<eRoadProperty> NoProperties;
};
}    // namespace game
