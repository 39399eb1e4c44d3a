/*
 * Keeps the segments of one road and finds cars and points among them. Initialize stores the track
 * and adds up the length of the valid segments. TraceTarget then follows a car from a single
 * segment, while the two searches go through the whole list and take the first match. Null entries
 * are passed over.
 */
#include "game/track/YxRoadInfo.h"

#include "engine/base/Log.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
DESCRIBE(YxRoadInfo, m_RoadID, m_MainRoad, m_ClosedRoad, m_RoadPlanes, m_NumOfSegs, m_EndSegs,
         m_TotalLength, m_Initialized)

void YxRoadInfo::Initialize(YxTrackSystem& track)
{
    m_TrackSystem = track;
    if (m_RoadPlanes.empty() || std::ranges::count(m_RoadPlanes, nullptr) > 0)
        engine::Warn(Object().Name() +
                     ": segments of the road are missing, cars aren't found there");
    SetRoadDistance();
}

void YxRoadInfo::SetRoadDistance()
{
    m_TotalLength = 0;
    for (const auto& segment : m_RoadPlanes)
        if (segment && segment->m_ValidRoad)
        {
            m_TotalLength += segment->m_SegLength;
            // The + 1 turns m_SegNum into the numbering from 1 that Segment and CountLap use. The
            // last valid segment in the list decides.
            m_EndSegs = segment->m_SegNum + 1;
        }
}

YxRoadPlane* YxRoadInfo::Segment(int number) const
{
    // The 255 of a car not yet found gives null on a road with fewer segments.
    const bool exists = number >= 1 && number <= static_cast<int>(m_RoadPlanes.size());
    return exists ? m_RoadPlanes[number - 1].Get() : nullptr;
}

YxRoadPlane* YxRoadInfo::GetRoadPlane(const YxMovingTarget& target) const
{
    YxRoadPlane* const own =
        target.GetRoadNumber() == m_RoadID ? Segment(target.GetSegNumber()) : nullptr;
    // A car last seen on another road is tried at this road's first segment, since its old number
    // means nothing here.
    return own ? own : Segment(1);
}

bool YxRoadInfo::TraceTarget(YxMovingTarget& target)
{
    YxRoadPlane* const segment = GetRoadPlane(target);
    return segment && segment->TraceTarget(target);
}

YxRoadPlane* YxRoadInfo::IsTargetInRoad(YxMovingTarget& target) const
{
    for (const auto& segment : m_RoadPlanes)
        if (segment && segment->IsTargetInRoad(target))
            return segment.Get();
    return nullptr;
}

std::optional<RoadStep> YxRoadInfo::IsTargetPositionInRoad(const glm::vec3& point) const
{
    for (const auto& segment : m_RoadPlanes)
        if (const auto step = segment ? segment->IsTargetPositionInRoad(point) : std::nullopt)
            return RoadStep{segment.Get(), *step};
    return std::nullopt;
}
}    // namespace game
