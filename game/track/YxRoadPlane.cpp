/*
 * Finds which step of a road segment a car or point is on, and turns that step into a distance
 * along the lap. OnStart sorts the baked planes into cells, and the searches find nothing until it
 * has done so. A search follows the links between segments, rejects a segment by its bounds or
 * boxes, then lets FindStep try its cells in order. StorePosition writes a hit into the
 * YxMovingTarget. FindTarget, MoveBackward and TraceTarget then adjust the car's laps, while
 * IsTargetInRoad leaves them alone.
 */
#include "game/track/YxRoadPlane.h"

#include "engine/base/Log.h"
#include "game/context/RaceLayers.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
DESCRIBE(YxRoadPlane, m_SegNum, m_Parent, m_PrevRoad, m_NextRoad, m_SegLength, m_AccLength,
         m_ValidRoad, m_EmptyRoad, m_IsUseOBBCheck, m_Height, m_Depth, m_Width,
         m_RoadRaycastDistance, m_ResetPoints, m_PropertyList, m_NewRoadSides, m_RoadSides,
         m_NumberOfSplit, m_ArrayPosition, m_ArrayNoramlVector, m_Initialized, m_NumberOfStep,
         m_NumberOfMeshWidthBox, m_StepLength, m_CalcAccLen, m_Min, m_Max, m_RoadMinPositionY,
         m_StepVector, m_StepForwardVector, m_ArrayDistance, m_ArrayNormal, m_StepOBB,
         m_IsUseCollider, m_NextSegStep, m_PrevSegStep)

namespace
{
// The maximum number of segments in a road. A longer search must be going in circles.
constexpr int MaxSegments = 255;
}    // namespace

void YxRoadPlane::OnCreate()
{
    // The lowest float marks a height that was never set, and the bottom of the segment's bounds
    // stands in for it.
    if (m_RoadMinPositionY == std::numeric_limits<float>::lowest())
        m_RoadMinPositionY = m_Min.y;
}

void YxRoadPlane::OnStart()
{
    const size_t steps = m_NumberOfStep;
    // Without steps, no vertices are needed.
    const size_t vertexCount = steps > 0 ? (steps + 1) * m_NumberOfSplit : 0;
    // StorePosition and CalcAccDistance index these arrays by step without a check, and RoadID
    // dereferences m_Parent, so a mismatch has to be caught here. With 10 steps and 2 vertices per
    // row, 60 planes and at least 11 * 2 = 22 vertices are needed.
    const bool isComplete = m_StepVector.size() == steps && m_StepForwardVector.size() == steps &&
                            m_ArrayDistance.size() == steps * MAX &&
                            m_ArrayNormal.size() == steps * MAX &&
                            m_ArrayPosition.size() >= vertexCount &&
                            m_ArrayNoramlVector.size() >= vertexCount && m_Parent;
    if (!m_Initialized || !isComplete)
    {
        engine::LogError(
            "Not Initialized:" + Object().Name() +
            (m_Initialized ? ": its track data is incomplete" : ": it has no track data") +
            ", cars aren't found there");
        // No planes have been added yet, so FindStep will have no steps to try in this segment.
        ClearTrackData();
        return;
    }
    // The baked planes lie step by step, six at a time in the order of BoxParts. Index 8 is plane
    // 8 % 6 = 2 (LEFT) of step 1, and pushing in order puts it at m_ListArrayPlanes[LEFT][1].
    for (size_t i = 0; i < m_ArrayDistance.size(); ++i)
        m_ListArrayPlanes[i % MAX].push_back(
            {engine::Normalise(m_ArrayNormal[i]), m_ArrayDistance[i]});
}

// --- finding cars ---

bool YxRoadPlane::CheckAABB(const glm::vec3& point) const
{
    // The comparisons are strict, so a point exactly on a face is outside, and bounds that are
    // still zero contain nothing.
    return glm::all(glm::greaterThan(point, m_Min)) && glm::all(glm::lessThan(point, m_Max));
}

bool YxRoadPlane::CheckOBB(const std::optional<OBB>& box, int step) const
{
    if (!box)
        return false;
    // TraceTarget passes the step from the car's earlier position, which this segment may not
    // have. Such a step is treated like -1 and tests all boxes.
    if (step >= 0 && step < static_cast<int>(m_StepOBB.size()))
        return OBB::OBBIntersection2(*box, m_StepOBB[step]);
    return std::ranges::any_of(m_StepOBB,
                               [&](const OBB& each) { return OBB::OBBIntersection2(*box, each); });
}

const YxRoadSidePlane* YxRoadPlane::FindSideAt(int step, const glm::vec3& point) const
{
    const auto findIn = [&](const auto& sides) -> const YxRoadSidePlane*
    {
        for (const auto& side : sides)
            if (side && side->CheckItOnTheStep(step, point))
                return side.Get();
        return nullptr;
    };
    // The lists are never mixed. One entry in m_NewRoadSides, even a null one, hides all of
    // m_RoadSides.
    return m_NewRoadSides.empty() ? findIn(m_RoadSides) : findIn(m_NewRoadSides);
}

std::optional<YxRoadPlane::FoundStep> YxRoadPlane::CheckStep(int step, const glm::vec3& point,
                                                             const std::optional<OBB>& box) const
{
    // A point in front of all six planes is in the cell, and counts as on the road even where a
    // side strip overlaps it. At a plane that the point is behind, a side strip is tried first.
    // Failing that, a box that touches the step makes up for the plane and the loop goes on.
    for (const std::vector<engine::Plane>& planes : m_ListArrayPlanes)
    {
        if (planes[step].IsInFront(point))
            continue;
        if (const YxRoadSidePlane* const side = FindSideAt(step, point))
            return FoundStep{step, &side->m_PropertyList, m_LayerRoadSide};
        if (!m_IsUseOBBCheck || !CheckOBB(box, step))
            return std::nullopt;
    }
    return FoundStep{step, &m_PropertyList, m_LayerRoad};
}

std::optional<YxRoadPlane::FoundStep> YxRoadPlane::FindStep(const glm::vec3& point,
                                                            const std::optional<OBB>& box) const
{
    // The count comes from the planes, not from m_NumberOfStep, because planes exist only if
    // OnStart accepted the data.
    const int steps = static_cast<int>(m_ListArrayPlanes[FRONT].size());
    // The lowest matching step wins. With box tests, a car whose box still touches step 4 can be
    // put there although its position is already in step 5.
    for (int step = 0; step < steps; ++step)
        if (const std::optional<FoundStep> foundStep = CheckStep(step, point, box))
            return foundStep;
    return std::nullopt;
}

void YxRoadPlane::StorePosition(const FoundStep& foundStep, YxMovingTarget& target) const
{
    const glm::vec3 position = target.Position();
    const glm::vec3& start = m_StepVector[foundStep.step];
    const glm::vec3& forward = m_StepForwardVector[foundStep.step];
    // When only the car's box touches the cell, its position can lie before the step's start. The
    // clamp keeps m_ClosestPoint and m_AccDistance from falling behind the step.
    const float along = std::max(0.0f, glm::dot(forward, position - start));

    target.m_CurPos = PositionCode::Of(RoadID(), m_SegNum, foundStep.step);
    // On any other road, m_Progress keeps the car's latest position on the main road.
    if (RoadID() == YxTrackSystem::MAINROAD_INDEX)
        target.m_Progress = target.m_CurPos;
    target.m_CurStep = foundStep.step;
    target.m_ClosestPoint = start + forward * along;
    // If the segment starts at 200 m and its steps are 5 m long, a car 2 m into step 3 is at 200 +
    // 3 * 5 + 2 = 217 m.
    target.m_AccDistance = StartOfSegment() + foundStep.step * m_StepLength + along;
    target.m_RoadForwardVector = forward;
    // The last step looks into the linked segment. If that is missing or has no steps, the road is
    // taken to go straight on.
    if (foundStep.step + 1 < m_NumberOfStep)
        target.m_RoadForwardVectorNext = m_StepForwardVector[foundStep.step + 1];
    else if (m_NextRoad && !m_NextRoad->m_StepForwardVector.empty())
        target.m_RoadForwardVectorNext = m_NextRoad->m_StepForwardVector.front();
    else
        target.m_RoadForwardVectorNext = forward;
    target.m_Layer = foundStep.layer;
    target.m_Found = true;
}

// A failed search clears m_Found but keeps m_CurPos and the distances, so the caller can try the
// next road with the same target.
YxRoadPlane* YxRoadPlane::SearchForward(YxMovingTarget& target, bool testsBox)
{
    target.m_Found = false;
    target.m_CheckSegmentCount = 0;
    for (YxRoadPlane* segment = this; segment; segment = segment->m_NextRoad.Get())
    {
        // Segment 1 begins the next lap, so the search ends there.
        if (++target.m_CheckSegmentCount > 1 &&
            (segment->m_SegNum == 1 || target.m_CheckSegmentCount > MaxSegments))
            return nullptr;
        const auto box = segment->m_IsUseOBBCheck ? target.GetOBB() : std::nullopt;
        // With testsBox, a car whose position is outside the bounds still gets the closer test if
        // its box touches any step.
        if (!segment->CheckAABB(target.Position()) && !(testsBox && segment->CheckOBB(box, -1)))
            continue;
        const std::optional<FoundStep> foundStep = segment->FindStep(target.Position(), box);
        target.m_RoadPropertyList = foundStep ? foundStep->properties : nullptr;
        if (foundStep)
        {
            segment->StorePosition(*foundStep, target);
            return segment;
        }
    }
    return nullptr;
}

bool YxRoadPlane::FindTarget(YxMovingTarget& target)
{
    const YxRoadPlane* const found = SearchForward(target, false);
    if (!found)
        return false;
    // Unless the car is found just past the start line, it must cross the line before its laps
    // count.
    const bool isPastLine =
        found->RoadID() == YxTrackSystem::MAINROAD_INDEX && found->m_SegNum == 1;
    target.m_DeltaLap = isPastLine ? 0 : -1;
    return true;
}

bool YxRoadPlane::MoveBackward(YxMovingTarget& target)
{
    // SearchForward overwrites m_CurPos, so the old position must be read first.
    const int before = target.m_CurPos;
    const YxRoadPlane* const found = SearchForward(target, true);
    if (!found)
        return false;
    // A big jump up in segment number means that the car went back over the start line. If
    // m_LapCountChangeDiff is 80, a move from segment 2 to 98 gives 2 - 98 = -96, below -80, and
    // takes off a lap. A move from 50 to 45 gives 5 and changes nothing.
    if (PositionCode::Road(before) == YxTrackSystem::MAINROAD_INDEX &&
        found->RoadID() == YxTrackSystem::MAINROAD_INDEX &&
        PositionCode::Segment(before) - found->m_SegNum <
            -m_Parent->m_TrackSystem->m_LapCountChangeDiff)
        --target.m_DeltaLap;
    return true;
}

bool YxRoadPlane::TraceTarget(YxMovingTarget& target)
{
    target.m_Found = false;
    target.m_CheckSegmentCount = 0;
    YxRoadPlane* segment = this;
    // The links can lead into another road, so `before` is worked out again for each segment.
    while (segment)
    {
        // A car from another road counts as coming from the first segment.
        const int before = target.GetRoadNumber() == segment->RoadID()
                               ? target.m_CurPos
                               : PositionCode::Of(segment->RoadID(), 1, 0);
        // Reaching the car's earlier segment again means that the search has come full circle. The
        // first segment is exempt, since it is often that very segment.
        if (++target.m_CheckSegmentCount > 1 &&
            (segment->m_SegNum == PositionCode::Segment(before) ||
             target.m_CheckSegmentCount > MaxSegments))
            return false;

        const auto box = segment->m_IsUseOBBCheck ? target.GetOBB() : std::nullopt;
        if (segment->CheckAABB(target.Position()) ||
            segment->CheckOBB(box, PositionCode::Step(before)))
        {
            const std::optional<FoundStep> foundStep = segment->FindStep(target.Position(), box);
            target.m_RoadPropertyList = foundStep ? foundStep->properties : nullptr;
            if (foundStep)
            {
                segment->StorePosition(*foundStep, target);
                // `before` was read before StorePosition replaced m_CurPos, so CountLap can
                // compare the old and new positions.
                target.CountLap(before, *m_Parent->m_TrackSystem);
                return true;
            }
        }
        segment = (target.IsRightDirection() ? segment->m_NextRoad : segment->m_PrevRoad).Get();
    }
    return false;
}

bool YxRoadPlane::IsTargetInRoad(YxMovingTarget& target)
{
    const auto box = m_IsUseOBBCheck ? target.GetOBB() : std::nullopt;
    // A step number from another road means nothing here, so -1 lets the box touch any step.
    const int step = target.GetRoadNumber() == RoadID() ? target.GetStepNumber() : -1;
    if (!CheckAABB(target.Position()) && !CheckOBB(box, step))
        return false;
    const std::optional<FoundStep> foundStep = FindStep(target.Position(), box);
    if (foundStep)
        StorePosition(*foundStep, target);
    return foundStep.has_value();
}

std::optional<int> YxRoadPlane::IsTargetPositionInRoad(const glm::vec3& point) const
{
    // Without a box, the bare point decides, even if m_IsUseOBBCheck is set.
    const auto foundStep = CheckAABB(point) ? FindStep(point, std::nullopt) : std::nullopt;
    return foundStep ? std::optional(foundStep->step) : std::nullopt;
}

// --- distances ---

int YxRoadPlane::RoadID() const
{
    return m_Parent->m_RoadID;
}

bool YxRoadPlane::IsEndRoad(int segmentNumber) const
{
    return !m_Parent->m_ClosedRoad && segmentNumber == m_Parent->m_EndSegs;
}

float YxRoadPlane::StartOfSegment() const
{
    // On an open road, the segment numbered m_EndSegs comes after the last valid one, and its
    // distances count from 0.
    return IsEndRoad(m_SegNum) ? 0 : m_CalcAccLen;
}

float YxRoadPlane::CalcAccDistance(int step, const glm::vec3& point) const
{
    const float along = glm::dot(m_StepForwardVector[step], point - m_StepVector[step]);
    // This is the same formula as for m_AccDistance in StorePosition. Change both together, or
    // cars and plain points will get different distances at the same place.
    return StartOfSegment() + step * m_StepLength + std::max(0.0f, along);
}

float YxRoadPlane::GetDistance(const glm::vec3& point, int step) const
{
    const bool exists = step >= 0 && step < static_cast<int>(m_StepVector.size());
    // A step that doesn't exist gives 0, just like a point exactly at the step's start.
    return exists ? glm::distance(point, m_StepVector[step]) : 0;
}
}    // namespace game
