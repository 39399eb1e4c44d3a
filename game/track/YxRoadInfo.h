// One road: a chain of segments, closed or open. Laps count on the main road.
#pragma once

#include "game/track/YxRoadPlane.h"

namespace game
{
class YxRoadInfo : public engine::Component
{
    COMPONENT(YxRoadInfo, engine::Component)

public:
    void Initialize(YxTrackSystem& track);

    // None for a number that the road doesn't have.
    YxRoadPlane* Segment(int number) const;

    // Looks for the car from its own segment on, or from the first if it is on another road.
    bool TraceTarget(YxMovingTarget& target);
    YxRoadPlane* GetRoadPlane(const YxMovingTarget& target) const;    // where that look begins

    // The first segment that holds the car; no lap is counted.
    YxRoadPlane* IsTargetInRoad(YxMovingTarget& target) const;
    std::optional<RoadStep> IsTargetPositionInRoad(const glm::vec3& point) const;

    // Fills in, from the authored segments, what the race needs: links, cells, lengths.
    void MakeTrackData();
    void ClearTrackData();

    engine::Handle<YxTrackSystem> m_TrackSystem;
    int m_RoadID = -1;    // its place in the track's list
    bool m_MainRoad = false;
    bool m_ClosedRoad = true;
    std::vector<engine::Handle<YxRoadPlane>> m_RoadPlanes;    // number n stands at n - 1
    int m_NumOfSegs = 0;
    int m_EndSegs = 0;    // the number after the last valid segment
    float m_TotalLength = 0;
    bool m_Initialized = false;

private:
    void SetRoadDistance();
};
}    // namespace game
