// Where a car stands on the track: the record that the track keeps of each registered car.
#pragma once

#include "game/track/RoadProperty.h"
#include "game/track/TracedCar.h"

#include <vector>

namespace game
{
class YxTrackSystem;

// Road, segment (from 1) and step (from 0) in one number; Unknown until the car was first found.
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
    // Each 255 while the car hasn't been found.
    int GetRoadNumber() const { return PositionCode::Road(m_CurPos); }
    int GetSegNumber() const { return PositionCode::Segment(m_CurPos); }
    int GetStepNumber() const { return PositionCode::Step(m_CurPos); }
    bool IsKnown() const { return m_CurPos != PositionCode::Unknown; }

    glm::vec3 Position() const { return m_Target->Position(); }
    bool IsRightDirection() const;    // moves along the road; a car at rest does, too
    std::optional<OBB> GetOBB() const;

    // Counts laps by the jump of the segment number at the start line. `before` is the code that
    // the car had until now, or segment 1 when it comes from another road.
    void CountLap(int before, const YxTrackSystem& track);
    void SetLapCount(int laps);    // reached now

    engine::Handle<engine::SceneObject> m_Target;
    engine::Handle<TracedCar> m_ScriptTarget;

    bool m_Found = false;           // by the latest trace
    bool m_Initialized = false;     // found at least once
    int m_NotFoundCount = 0;        // frames since it was lost; a lost car is looked for each tenth
    int m_CheckSegmentCount = 0;    // segments that the latest search or trace looked at

    int m_CurPos = PositionCode::Unknown;
    int m_Progress = PositionCode::Unknown;    // the last one on the main road
    int m_CurStep = 0;
    float m_AccDistance = 0;    // metres from the start of the lap

    int m_RealLapCount = 0;
    int m_LapCount = 0;     // the most that m_RealLapCount has reached: what the race reads
    float m_LapTime = 0;    // when it got there, on the race's clock
    int m_DeltaLap = 0;     // -1 for a car that still has to come to the start line, else 0
    std::vector<int> m_ListPassedSeg;    // of the main road, since the last counted lap
    std::optional<float> m_ToldDistance;    // of a car that was put elsewhere, until it is found

    glm::vec3 m_ClosestPoint{0};    // on the centre line
    glm::vec3 m_RoadForwardVector{0};
    glm::vec3 m_RoadForwardVectorNext{0};    // of the next step

    // The road's own list; none after a look that failed. It lives as long as the track.
    const std::vector<eRoadProperty>* m_RoadPropertyList = &NoProperties;
    int m_Layer = 0;    // road (8) or road side (9)

private:
    void TakeLapsFrom(float distanceFromStart, const YxTrackSystem& track);

    static const std::vector<eRoadProperty> NoProperties;
};
}    // namespace game
