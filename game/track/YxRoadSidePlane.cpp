/*
 * Decides whether a point is on a given step of a strip beside the road. OnStart sorts the baked
 * planes into six lists indexed by step, and CheckItOnTheStep reads them.
 */
#include "game/track/YxRoadSidePlane.h"

#include "engine/base/Log.h"
#include "game/track/YxRoadInfo.h"

namespace game
{
DESCRIBE(YxRoadSidePlane, m_Parent, m_RoadPlane, m_SegNum, m_NumberOfSplit, m_Height, m_Depth,
         m_PropertyList, m_ArrayPosition, m_ArrayNoramlVector, m_Initialized, m_Min, m_Max,
         m_ArrayDistance, m_ArrayNormal)

void YxRoadSidePlane::OnStart()
{
    if (!m_Initialized)
    {
        engine::LogError("Not Initialized:" + Object().Name() + ", its track data is created now");
        // This must come before the loop below, which reads the arrays that baking fills.
        MakeTrackData();
    }
    const size_t planes = std::min(m_ArrayDistance.size(), m_ArrayNormal.size());
    // Planes are stored six per step, so index 13 is plane 13 % 6 = 1 of step 2.
    for (size_t i = 0; i < planes; ++i)
        m_Planes[i % m_Planes.size()].push_back(
            {engine::Normalise(m_ArrayNormal[i]), m_ArrayDistance[i]});
}

bool YxRoadSidePlane::CheckItOnTheStep(int step, const glm::vec3& point) const
{
    return std::ranges::all_of(
        m_Planes, [&](const std::vector<engine::Plane>& planes)
        { return step >= static_cast<int>(planes.size()) || planes[step].IsInFront(point); });
}
}    // namespace game
