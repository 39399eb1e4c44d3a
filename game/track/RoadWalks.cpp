// Points along the road from a car, the place where a lost car is put back, and normals.
#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
namespace
{
constexpr int LongestWalk = 1000;    // segments: all roads of a track may be passed over
}

// Beyond the segment's ends: where its last or first step begins.
RoadPoint YxRoadPlane::PointAt(float metresInto) const
{
    if (m_StepVector.empty())
        return {};
    const int step =
        engine::Clamp(engine::ToInt(std::floor(metresInto / m_StepLength)), 0, m_NumberOfStep - 1);
    const bool isInside = metresInto >= 0 && metresInto < m_SegLength;
    const float beyondStep = isInside ? metresInto - step * m_StepLength : 0;
    return {m_StepVector[step] + m_StepForwardVector[step] * beyondStep,
            GetUpVector(step, m_StepVector[step]), m_StepForwardVector[step], !m_EmptyRoad};
}

int YxRoadPlane::NearestStep(const glm::vec3& point) const
{
    const auto nearest = std::ranges::min_element(
        m_StepVector, {}, [&](const glm::vec3& start) { return glm::distance(start, point); });
    return static_cast<int>(nearest - m_StepVector.begin());
}

RoadPoint YxRoadPlane::WalkForward(const YxMovingTarget& target, float metres, bool raw) const
{
    const auto isPassedOver = [&](const YxRoadPlane& segment)
    { return (segment.m_EmptyRoad && !raw) || segment.m_StepVector.empty(); };
    const YxRoadPlane* segment = this;
    float into = metres;
    if (!isPassedOver(*this))
        into += target.m_AccDistance - StartOfSegment();
    for (int walked = 0; segment->m_NextRoad && walked < LongestWalk; ++walked)
    {
        if (!isPassedOver(*segment))
        {
            if (into < segment->m_SegLength)
                break;
            into -= segment->m_SegLength;
        }
        const YxRoadPlane& next = *segment->m_NextRoad;
        if (next.m_Parent != segment->m_Parent && !segment->m_StepVector.empty())
            into += next.NearestStep(segment->m_StepVector.back()) * next.m_StepLength;
        segment = &next;
    }
    return segment->PointAt(into);
}

RoadPoint YxRoadPlane::GetForwardPositionRaw(const YxMovingTarget& target, float metres) const
{
    return WalkForward(target, metres, true);
}

RoadPoint YxRoadPlane::GetForwardPosition(const YxMovingTarget& target, float metres) const
{
    RoadPoint point = WalkForward(target, metres, false);
    m_Parent->m_TrackSystem->CalcRoadPosition(point.position, point.normal);
    return point;
}

RoadPoint YxRoadPlane::GetBackwardPosition(const YxMovingTarget& target, float metres) const
{
    const YxRoadPlane* segment = this;
    float into = target.m_AccDistance - StartOfSegment() - metres;
    for (int walked = 0; into < 0 && segment->m_PrevRoad && walked < LongestWalk; ++walked)
    {
        const YxRoadPlane& previous = *segment->m_PrevRoad;
        if (previous.m_Parent == segment->m_Parent || segment->m_StepVector.empty())
            into += previous.m_SegLength;
        else
            into += previous.NearestStep(segment->m_StepVector.front()) * previous.m_StepLength;
        segment = &previous;
    }
    return segment->PointAt(into);
}

ResetPoint YxRoadPlane::GetResetPoint(const YxMovingTarget& target) const
{
    if (m_ResetPoints)
        return {m_ResetPoints->Position(), m_ResetPoints->Rotation()};
    const int step = target.GetStepNumber();
    const glm::vec3& start = m_StepVector.at(step);
    const glm::vec3 up = target.m_Target ? target.m_Target->UpDirection() : engine::Up;
    const engine::RaycastHit road =
        engine::Physics::Get().Raycast(start + up * 5.0f, -up, 20, MaskOf(m_LayerRoad));
    return {road ? road.point : start,
            engine::LookRotation(m_StepForwardVector[step], GetUpVector(target))};
}

// --- normals of the surface ---

glm::vec3 YxRoadPlane::GetUpVector(int step, const glm::vec3& point) const
{
    const size_t first = static_cast<size_t>(step) * m_NumberOfSplit;
    size_t nearest = first;
    for (size_t i = first; i < first + m_NumberOfSplit; ++i)
        if (glm::distance(m_ArrayPosition.at(i), point) <
            glm::distance(m_ArrayPosition.at(nearest), point))
            nearest = i;
    return m_ArrayNoramlVector.at(nearest);
}

glm::vec3 YxRoadPlane::GetUpVector(const YxMovingTarget& target) const
{
    return GetUpVector(target.GetStepNumber(), target.Position());
}

std::optional<glm::vec3> YxRoadPlane::GetUpVector(const glm::vec3& point,
                                                  const std::optional<OBB>& box) const
{
    const std::optional<Place> place = FindStep(point, box);
    return place ? std::optional(GetUpVector(place->step, point)) : std::nullopt;
}
}    // namespace game
