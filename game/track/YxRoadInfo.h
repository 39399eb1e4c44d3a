// A road: a chain of segments, which can be a closed loop. Laps are counted on the main road.
#pragma once

#include "game/track/YxRoadPlane.h"

namespace game
{
class YxRoadInfo : public engine::Component
{
    COMPONENT(YxRoadInfo, engine::Component)

public:
    void Initialize(YxTrackSystem& track);

    // Null if the road has no such segment.
    YxRoadPlane* Segment(int number) const;

    // Searches for the car from its latest segment, or from the first segment if the car was on
    // another road. Counts the car's laps.
    bool TraceTarget(YxMovingTarget& target);
    // The segment where TraceTarget begins its search.
    YxRoadPlane* GetRoadPlane(const YxMovingTarget& target) const;

    // Returns the first segment that contains the car, and updates the car's position. Doesn't
    // count laps.
    YxRoadPlane* IsTargetInRoad(YxMovingTarget& target) const;
    std::optional<RoadStep> IsTargetPositionInRoad(const glm::vec3& point) const;

    // Bakes the authored segments into the data that a race needs: links, cells and lengths.
    void MakeTrackData();
    void ClearTrackData();

    engine::Handle<YxTrackSystem> m_TrackSystem;
    int m_RoadID = -1;    // index in the track's m_Roads
    bool m_MainRoad = false;
    bool m_ClosedRoad = true;
    std::vector<engine::Handle<YxRoadPlane>> m_RoadPlanes;    // segment n is at index n - 1
    int m_NumOfSegs = 0;
    int m_EndSegs = 0;    // the last valid segment's number, plus 1
    float m_TotalLength = 0;
    bool m_Initialized = false;

private:
    void SetRoadDistance();
};
}    // namespace game
