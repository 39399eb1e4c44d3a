// Finds reset points, surface normals, and the points along the road ahead of a car and behind it.
#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
namespace
{
constexpr int MaxSegmentsWalked = 1000;    // enough for all roads of a track

// Searches forward from `start`, `stride` points at a time, until the distance to `searchedPoint`
// begins to grow. Returns the index reached. The first stride is always taken, even if it leads
// away from the point.
int FindNearestIndex(const std::vector<glm::vec3>& points, int start, int stride,
                     const glm::vec3& searchedPoint)
{
    // Visits only indices a whole number of strides from the start, so a vertex search keeps to
    // its column. Distances of 9, 5, 3 and 4 at stride 1 give index 2; equal distances don't end
    // the search.
    int index = std::max(0, start);
    float best = engine::Infinity;
    for (; index + stride < std::ssize(points); index += stride)
    {
        const float distance = glm::distance(points[index + stride], searchedPoint);
        if (distance > best)
            break;
        best = distance;
    }
    return index;
}
}    // namespace

// Beyond the segment's ends, returns the start of its first or last step.
RoadPoint YxRoadPlane::PointAt(float metresFromStart) const
{
    if (m_StepVector.empty())
        return {};
    // With five steps of 2 m, 7.5 m gives step 3 and 1.5 m along its forward vector. For -1 m the
    // clamp gives step 0, and `isInside` drops the remainder.
    const int step = engine::Clamp(engine::ToInt(std::floor(metresFromStart / m_StepLength)), 0,
                                   m_NumberOfStep - 1);
    const bool isInside = metresFromStart >= 0 && metresFromStart < m_SegLength;
    const float metresIntoStep = isInside ? metresFromStart - step * m_StepLength : 0;
    return {m_StepVector[step] + m_StepForwardVector[step] * metresIntoStep,
            GetUpVector(step, m_StepVector[step]), m_StepForwardVector[step], !m_EmptyRoad};
}

int YxRoadPlane::GetNearestStepIndex(const glm::vec3& point, int start) const
{
    return FindNearestIndex(m_StepVector, start, 1, point);
}

// The result is a vertex index, not a step. Vertices lie in rows of m_NumberOfSplit, so with 5 per
// row a start of 2 visits 7, 12 and so on.
int YxRoadPlane::GetNearestPositionIndex(const glm::vec3& point, int start) const
{
    return FindNearestIndex(m_ArrayPosition, start, m_NumberOfSplit, point);
}

// Compares all steps, because another road can join in the middle. Returns -1 if there is nothing
// to search, or for segments of the same road, which join end to end.
int YxRoadPlane::FindNearestStepIn(const YxRoadPlane* neighbour, const glm::vec3& from) const
{
    if (!neighbour || neighbour->m_Parent == m_Parent || neighbour->m_StepVector.empty())
        return -1;
    const std::vector<glm::vec3>& steps = neighbour->m_StepVector;
    const auto nearest = std::ranges::min_element(
        steps, {}, [&](const glm::vec3& start) { return glm::distance(start, from); });
    return static_cast<int>(nearest - steps.begin());
}

int YxRoadPlane::GetNextSegStep() const
{
    return m_StepVector.empty() ? -1 : FindNearestStepIn(m_NextRoad.Get(), m_StepVector.back());
}

int YxRoadPlane::GetPrevSegStep() const
{
    return m_StepVector.empty() ? -1 : FindNearestStepIn(m_PrevRoad.Get(), m_StepVector.front());
}

// Carries the distance from segment to segment until it fits. From 30 m into a 40 m segment, 25 m
// ahead gives 55, so 15 m remain for the next one, or 21 if that is entered at step 3 with steps
// of 2 m. Where no next road exists, PointAt limits the rest.
RoadPoint YxRoadPlane::WalkForward(const YxMovingTarget& target, float metres,
                                   bool includesGaps) const
{
    const auto isSkipped = [&](const YxRoadPlane& segment)
    { return (segment.m_EmptyRoad && !includesGaps) || segment.m_StepVector.empty(); };
    const YxRoadPlane* segment = this;
    float metresIntoSegment = metres;
    // A skipped segment has no length here, so a car on it starts measuring at its end.
    if (!isSkipped(*this))
        metresIntoSegment += target.m_AccDistance - StartOfSegment();
    // The limit also ends a walk round a closed loop in which no segment uses up any distance.
    for (int walked = 0; segment->m_NextRoad && walked < MaxSegmentsWalked; ++walked)
    {
        if (!isSkipped(*segment))
        {
            if (metresIntoSegment < segment->m_SegLength)
                break;
            metresIntoSegment -= segment->m_SegLength;
        }
        const YxRoadPlane& next = *segment->m_NextRoad;
        metresIntoSegment += std::max(0, segment->m_NextSegStep) * next.m_StepLength;
        segment = &next;
    }
    return segment->PointAt(metresIntoSegment);
}

RoadPoint YxRoadPlane::GetForwardPositionRaw(const YxMovingTarget& target, float metres) const
{
    return WalkForward(target, metres, true);
}

// Unlike the raw form, leaves out empty segments and passes the point to CalcRoadPosition, so
// m_Parent and its m_TrackSystem must be set.
RoadPoint YxRoadPlane::GetForwardPosition(const YxMovingTarget& target, float metres) const
{
    RoadPoint point = WalkForward(target, metres, false);
    m_Parent->m_TrackSystem->CalcRoadPosition(point.position, point.normal);
    return point;
}

RoadPoint YxRoadPlane::GetBackwardPosition(const YxMovingTarget& target, float metres) const
{
    const YxRoadPlane* segment = this;
    // Negative means that the point lies before this segment. From 5 m in, 20 m back gives -15,
    // which a previous segment of 40 m turns into 25. Empty segments with steps count too.
    float metresIntoSegment = target.m_AccDistance - StartOfSegment() - metres;
    for (int walked = 0; metresIntoSegment < 0 && segment->m_PrevRoad && walked < MaxSegmentsWalked;
         ++walked)
    {
        const YxRoadPlane& previous = *segment->m_PrevRoad;
        const int join = segment->m_PrevSegStep;
        // If this segment leaves the previous one at step `join`, only the length before that step
        // counts; otherwise all of it.
        if (!previous.m_StepVector.empty())    // segments without steps add no length
            metresIntoSegment += join < 0 ? previous.m_SegLength : join * previous.m_StepLength;
        segment = &previous;
    }
    return segment->PointAt(metresIntoSegment);
}

ResetPoint YxRoadPlane::GetResetPoint(const YxMovingTarget& target) const
{
    if (m_ResetPoints)
        return {m_ResetPoints->Position(), m_ResetPoints->Rotation()};
    // The car must have been found: its step is 255 until then, and at() throws for a step the
    // segment doesn't have.
    const int step = target.GetStepNumber();
    const glm::vec3& start = m_StepVector.at(step);
    const glm::vec3 up = target.m_Target ? target.m_Target->UpDirection() : engine::Up;
    // The ray runs along the car's up axis, from 5 m above the step to 15 m below it, so it suits
    // banked road too. Without a hit, the step's start is used.
    const engine::RaycastHit road =
        engine::Physics::Get().Raycast(start + up * 5.0f, -up, 20, MaskOf(m_LayerRoad));
    return {road ? road.point : start,
            engine::LookRotation(m_StepForwardVector[step], GetUpVector(target))};
}

// --- normals of the surface ---

glm::vec3 YxRoadPlane::GetUpVector(int step, const glm::vec3& point) const
{
    // With 5 vertices per row, step 3 covers indices 15 to 19. Only this row is compared, and on a
    // tie the first vertex wins.
    const size_t first = static_cast<size_t>(step) * m_NumberOfSplit;
    size_t nearest = first;
    float minDistance = engine::Infinity;
    for (size_t i = first; i < first + m_NumberOfSplit; ++i)
        if (const float distance = glm::distance(m_ArrayPosition.at(i), point);
            distance < minDistance)
        {
            minDistance = distance;
            nearest = i;
        }
    return m_ArrayNoramlVector.at(nearest);
}

glm::vec3 YxRoadPlane::GetUpVector(const YxMovingTarget& target) const
{
    return GetUpVector(target.GetStepNumber(), target.Position());
}

std::optional<glm::vec3> YxRoadPlane::GetUpVector(const glm::vec3& point,
                                                  const std::optional<OBB>& box) const
{
    const std::optional<FoundStep> foundStep = FindStep(point, box);
    return foundStep ? std::optional(GetUpVector(foundStep->step, point)) : std::nullopt;
}
}    // namespace game
