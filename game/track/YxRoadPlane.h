// A segment of a road, divided into steps of equal length. Each step has a cell bounded by six
// planes, from just below the surface to well above it. A car whose position is in the cell is on
// the step.
#pragma once

#include "engine/math/Shapes.h"
#include "game/track/HbRoadSidePlane.h"
#include "game/track/YxMovingTarget.h"

namespace engine
{
class DebugDraw;
}

namespace game
{
class YxRoadInfo;

struct RoadStep
{
    YxRoadPlane* segment = nullptr;
    int step = 0;
};

// A position along a road, and the road's directions there.
struct RoadPoint
{
    glm::vec3 position{0};
    glm::vec3 normal = engine::Up;
    glm::vec3 forward = engine::Forward;
    bool isOnSurface = false;    // false over gaps and off the road
};

struct ResetPoint
{
    glm::vec3 position{0};
    glm::quat rotation = engine::NoRotation;
};

class YxRoadPlane : public engine::Component
{
    COMPONENT(YxRoadPlane, engine::Component)

public:
    enum BoxParts
    {
        FRONT,
        BACK,
        LEFT,
        RIGHT,
        BOTTOM,
        TOP,
        MAX
    };

    // --- finding cars ---
    // Searches for a car that the track hasn't found before, from this segment to the end of the
    // lap.
    bool FindTarget(YxMovingTarget& target);
    // Searches for a car that was found before, from this segment in the car's direction of travel,
    // and updates its laps. If the search fails, `target` keeps its previous position.
    bool TraceTarget(YxMovingTarget& target);
    // Finds a car that was moved back along the road, searching from this segment to the end of the
    // lap. If the car was moved back across the start line, its next crossing doesn't count.
    bool MoveBackward(YxMovingTarget& target);
    bool IsTargetInRoad(YxMovingTarget& target);
    // Returns the index of the step that contains the point, if any.
    std::optional<int> IsTargetPositionInRoad(const glm::vec3& point) const;

    // --- distances ---
    // Metres from the start of the lap to the point.
    float CalcAccDistance(int step, const glm::vec3& point) const;
    // Metres from the point to the start of the step.
    float GetDistance(const glm::vec3& point, int step) const;
    bool IsEndRoad(int segmentNumber) const;
    RoadPoint PointAt(float metresFromStart) const;    // a point on the segment's centre line

    // --- positions along the road; GetForwardPosition skips empty segments ---
    RoadPoint GetForwardPosition(const YxMovingTarget& target, float metres) const;
    RoadPoint GetForwardPositionRaw(const YxMovingTarget& target, float metres) const;
    RoadPoint GetBackwardPosition(const YxMovingTarget& target, float metres) const;
    ResetPoint GetResetPoint(const YxMovingTarget& target) const;

    // In the next or previous segment, finds the step nearest to this segment. Returns -1 if that
    // segment is missing or on the same road.
    int GetNextSegStep() const;
    int GetPrevSegStep() const;

    // Return the index of the nearest step or surface vertex. Both search forward from `start`,
    // until the distance to the point begins to grow. GetNearestPositionIndex only checks the
    // vertices in the same column as `start`.
    int GetNearestStepIndex(const glm::vec3& point, int start) const;
    int GetNearestPositionIndex(const glm::vec3& point, int start) const;
    int GetMeshWidthBoxCount() const { return std::max(1, m_NumberOfMeshWidthBox); }

    // --- surface normals ---
    glm::vec3 GetUpVector(int step, const glm::vec3& point) const;
    glm::vec3 GetUpVector(const YxMovingTarget& target) const;
    std::optional<glm::vec3> GetUpVector(const glm::vec3& point,
                                         const std::optional<OBB>& box = {}) const;

    // --- baking the track data ---
    void MakeTrackData();
    void MakeTrackPostData();
    void ClearTrackData();

    void DrawDebug(engine::DebugDraw& draw) const;

    // --- authored ---
    int m_SegNum = 0;    // segments are numbered from 1
    engine::Handle<YxRoadInfo> m_Parent;
    engine::Handle<YxRoadPlane> m_PrevRoad;    // the previous segment; can belong to another road
    engine::Handle<YxRoadPlane> m_NextRoad;    // the next segment; can belong to another road
    float m_SegLength = 0;
    float m_AccLength = 0;           // metres from the start of the lap to the segment's end
    bool m_ValidRoad = true;         // the segment counts toward the road's length
    bool m_EmptyRoad = false;        // the segment is a gap, with nothing to drive on
    bool m_IsUseOBBCheck = false;    // tests cars as boxes, not only as points
    // A car counts as on the road up to this many metres above the surface, below it and beyond the
    // edges.
    float m_Height = 15;
    float m_Depth = 1;
    float m_Width = 1;
    float m_RoadRaycastDistance = -1;    // 0 or less uses the track's value
    engine::Handle<engine::SceneObject> m_ResetPoints;
    std::vector<eRoadProperty> m_PropertyList;
    std::vector<engine::Handle<YxRoadSidePlane>> m_NewRoadSides;
    // Used only if m_NewRoadSides is empty.
    std::vector<engine::Handle<HbRoadSidePlane>> m_RoadSides;

    // The surface: rows of vertices across the road, from left to right, in world space. The last
    // row equals the first row of the next segment.
    int m_NumberOfSplit = 2;    // vertices per row
    std::vector<glm::vec3> m_ArrayPosition;
    std::vector<glm::vec3> m_ArrayNoramlVector;

    // --- baked ---
    bool m_Initialized = false;
    int m_NumberOfStep = 0;
    int m_NumberOfMeshWidthBox = 0;
    bool m_IsUseCollider = true;    // the segment's object has an enabled collider
    int m_NextSegStep = -1;
    int m_PrevSegStep = -1;
    float m_StepLength = 0;
    float m_CalcAccLen = 0;    // metres from the start of the lap to the segment's start
    glm::vec3 m_Min{0};        // bounds of all cells, including the side strips
    glm::vec3 m_Max{0};
    float m_RoadMinPositionY = std::numeric_limits<float>::lowest();
    std::vector<glm::vec3> m_StepVector;    // start of each step on the centre line
    std::vector<glm::vec3> m_StepForwardVector;
    // Offsets of the cells' planes: six per step, facing inward.
    std::vector<float> m_ArrayDistance;
    std::vector<glm::vec3> m_ArrayNormal;
    std::vector<OBB> m_StepOBB;

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    struct FoundStep
    {
        int step;
        const std::vector<eRoadProperty>* properties;
        int layer;
    };

    bool CheckAABB(const glm::vec3& point) const;
    bool CheckOBB(const std::optional<OBB>& box, int step) const;    // -1 tests all steps
    std::optional<FoundStep> CheckStep(int step, const glm::vec3& point,
                                       const std::optional<OBB>& box) const;
    std::optional<FoundStep> FindStep(const glm::vec3& point, const std::optional<OBB>& box) const;
    void StorePosition(const FoundStep& foundStep, YxMovingTarget& target) const;
    YxRoadPlane* SearchForward(YxMovingTarget& target, bool testsBox);

    int RoadID() const;
    float StartOfSegment() const;    // metres from the start of the lap
    int FindNearestStepIn(const YxRoadPlane* neighbour, const glm::vec3& from) const;
    engine::Box MakeSidePlanes();
    void ConvertOlderSidePlanes();
    const YxRoadSidePlane* FindSideAt(int step, const glm::vec3& point) const;
    RoadPoint WalkForward(const YxMovingTarget& target, float metres, bool includesGaps) const;

    // Each step has a cell that is bounded by six planes. Indexed by BoxParts, then by step.
    std::array<std::vector<engine::Plane>, MAX> m_ListArrayPlanes;
};
}    // namespace game
