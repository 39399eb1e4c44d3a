// Bakes the authored road surfaces into the cells, boxes and distances that a race needs.
#include "engine/physics/Collider.h"
#include "game/core/logs/YxLog.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
namespace
{
// A cell's eight corners, indexed by back or front, left or right, and bottom or top.
struct Cell
{
    glm::vec3 corners[2][2][2];

    // Returns the front, back, left, right, bottom and top planes in this order. Each passes
    // through three of its side's four corners, so the fourth may lie off it. The three are listed
    // in the same turning sense for all sides, so that the normals all point into the cell or all
    // out of it; swapping two corners would flip one.
    std::array<engine::Plane, YxRoadPlane::MAX> Planes() const
    {
        const auto& [back, front] = corners;
        const auto plane = [](const glm::vec3& a, const glm::vec3& b, const glm::vec3& c)
        { return engine::Plane::Through(a, b, c); };
        return {plane(front[0][1], front[1][0], front[0][0]),
                plane(back[0][0], back[1][0], back[0][1]),
                plane(back[0][0], back[0][1], front[0][0]),
                plane(back[1][0], front[1][0], back[1][1]),
                plane(back[0][0], front[0][0], back[1][0]),
                plane(back[1][1], front[0][1], back[0][1])};
    }
    engine::Box Bounds() const
    {
        engine::Box box;
        for (const auto& end : corners)
            for (const auto& side : end)
                for (const glm::vec3& corner : side)
                    box.Grow(corner);
        return box;
    }
    // The cell's bounding box, aligned with the road.
    OBB OrientedBounds(const glm::vec3& forward, const glm::vec3& up) const
    {
        // The inverse rotation turns the corners into the road's frame, where they are boxed. This
        // keeps the box tight on a road that runs diagonally to the world axes. The centre is then
        // turned back.
        const glm::quat rotation = engine::LookRotation(forward, up);
        engine::Box box;
        for (const auto& end : corners)
            for (const auto& side : end)
                for (const glm::vec3& corner : side)
                    box.Grow(glm::conjugate(rotation) * corner);
        return OBB(rotation * box.Centre(), rotation, box.Size());
    }
};

// Rows of vertices across a road, from left to right.
struct Surface
{
    const std::vector<glm::vec3>& positions;
    const std::vector<glm::vec3>& normals;
    int verticesPerRow;

    // Twelve positions in rows of 3 make 4 rows and so 3 steps.
    int Steps() const { return static_cast<int>(positions.size()) / verticesPerRow - 1; }
    const glm::vec3& Left(int row) const { return positions[row * verticesPerRow]; }
    const glm::vec3& Right(int row) const
    {
        return positions[row * verticesPerRow + verticesPerRow - 1];
    }
    glm::vec3 Centre(int row) const { return (Left(row) + Right(row)) / 2.0f; }
    // Needs a following row, so the last valid row is Steps() - 1.
    glm::vec3 Forward(int row) const { return engine::Normalise(Centre(row + 1) - Centre(row)); }
};

// How far cells reach beyond the surface: up, down and out to each side.
struct Extent
{
    float height;
    float depth;
    float width;
};

// Creates a cell for each step of the surface. The cells' up direction turns gradually from the
// surface's first normal to `lastNormal`, so that the last cell meets the next segment flush. A
// single cell keeps the first normal.
std::vector<Cell> MakeCells(const Surface& surface, const glm::vec3& lastNormal,
                            const glm::vec3& lastForward, const Extent& extent)
{
    const int steps = surface.Steps();
    std::vector<Cell> cells(steps);
    // There is one row more than there are cells. A row between two cells sets the front of one
    // and the back of the next, so that no gap opens between them.
    for (int row = 0; row <= steps; ++row)
    {
        // With 4 steps, row 2 is turned halfway and row 4 fully.
        const float turned = steps > 1 ? static_cast<float>(row) / steps : 0;
        const glm::vec3 up =
            engine::Normalise(engine::Slerp(surface.normals.front(), lastNormal, turned));
        const glm::vec3 forward = row < steps ? surface.Forward(row) : lastForward;
        // Points to the right, so subtracting it widens the cell on the left.
        const glm::vec3 beyond = glm::cross(up, forward) * extent.width;
        const glm::vec3 left = surface.Left(row) - beyond;
        const glm::vec3 right = surface.Right(row) + beyond;
        const glm::vec3 corners[2][2] = {{left - up * extent.depth, left + up * extent.height},
                                         {right - up * extent.depth, right + up * extent.height}};
        for (int side = 0; side < 2; ++side)
            for (int level = 0; level < 2; ++level)
            {
                if (row < steps)
                    cells[row].corners[0][side][level] = corners[side][level];
                if (row > 0)
                    cells[row - 1].corners[1][side][level] = corners[side][level];
            }
    }
    return cells;
}

bool HasSurface(const YxRoadPlane* segment)
{
    // A step lies between two rows, so at least two are needed, with one normal for each position.
    return segment &&
           static_cast<int>(segment->m_ArrayPosition.size()) >= 2 * segment->m_NumberOfSplit &&
           segment->m_ArrayNoramlVector.size() == segment->m_ArrayPosition.size();
}

// Appends the planes of all cells to one flat list, MAX for each cell, so those of cell 2 start at
// 2 * MAX. The lists must be empty before, which is why a new bake needs ClearTrackData first.
template <class Strip> void StorePlanes(const std::vector<Cell>& cells, Strip& strip)
{
    engine::Box box;
    for (const Cell& cell : cells)
    {
        box.Grow(cell.Bounds());
        for (const engine::Plane& plane : cell.Planes())
        {
            strip.m_ArrayNormal.push_back(plane.normal);
            strip.m_ArrayDistance.push_back(plane.offset);
        }
    }
    strip.m_Min = box.low;
    strip.m_Max = box.high;
}
}    // namespace

void YxTrackSystem::MakeTrackData()
{
    YxLog::Nor("==============MakeTrackData================");
    std::vector<YxRoadInfo*> roads =
        Object().GetAllInSubtree<YxRoadInfo>(engine::Search::WithInactive);
    // Main roads get the lowest ids: a side road A, a main road B and a side road C become B 0, A
    // 1 and C 2. The id is also the road's index in m_Roads.
    std::ranges::stable_partition(roads, [](const YxRoadInfo* road) { return road->m_MainRoad; });
    m_Roads.assign(roads.begin(), roads.end());
    for (size_t i = 0; i < roads.size(); ++i)
    {
        roads[i]->m_TrackSystem = this;
        roads[i]->m_RoadID = static_cast<int>(i);
        roads[i]->MakeTrackData();
    }
    MakeTrackPostData();
}

// Where two roads join, each segment stores the nearest step of the other road, so all roads must
// be baked first.
void YxTrackSystem::MakeTrackPostData()
{
    YxLog::Nor("==============MakeTrackPostData================");
    for (const auto& road : m_Roads)
        for (const auto& segment : road->m_RoadPlanes)
            segment->MakeTrackPostData();
}

void YxTrackSystem::ClearTrackData()
{
    for (const auto& road : m_Roads)
        road->ClearTrackData();
    m_Roads.clear();
}

void YxRoadInfo::MakeTrackData()
{
    // A baked road is skipped until ClearTrackData resets it. Segments and side strips have such a
    // flag, too.
    if (m_Initialized)
        return;
    const size_t count = m_RoadPlanes.size();
    for (size_t i = 0; i < count; ++i)
    {
        YxRoadPlane& segment = *m_RoadPlanes[i];
        // In a closed road no segment counts as first or last, and the remainder joins the ends.
        // Of 4 segments, number 0 follows (0 + 3) % 4 = 3, and number 3 leads to (3 + 1) % 4 = 0,
        // unless other links are already set.
        const bool isFirst = i == 0 && !m_ClosedRoad;
        const bool isLast = i + 1 == count && !m_ClosedRoad;
        segment.m_Parent = this;
        // The ends of a side road are linked to segments of other roads. Keep these authored links.
        if (!isFirst)
            segment.m_PrevRoad =
                segment.m_PrevRoad ? segment.m_PrevRoad : m_RoadPlanes[(i + count - 1) % count];
        else if (m_MainRoad)
            segment.m_PrevRoad = nullptr;
        if (!isLast)
            segment.m_NextRoad =
                segment.m_NextRoad ? segment.m_NextRoad : m_RoadPlanes[(i + 1) % count];
        else if (m_MainRoad)
            segment.m_NextRoad = nullptr;
    }
    // Runs after all links are set, because a segment reads the first rows of m_NextRoad to shape
    // its own end.
    for (const auto& segment : m_RoadPlanes)
        segment->MakeTrackData();
    SetRoadDistance();
    m_NumOfSegs = static_cast<int>(count);
    m_Initialized = true;
    YxLog::Nor("[MakeTrackData/m_Initialized]:", m_Initialized);
}

void YxRoadInfo::ClearTrackData()
{
    for (const auto& segment : m_RoadPlanes)
        if (segment)
            segment->ClearTrackData();
    m_Initialized = false;
    YxLog::Nor("[ClearTrackData/m_Initialized]:", m_Initialized);
}

void YxRoadPlane::MakeTrackData()
{
    if (m_Initialized)
        return;
    // Set before the checks below, so a segment without a usable surface also counts as baked, but
    // has no steps or cells. Its side strips are still baked.
    m_Initialized = true;
    const engine::Box sideBounds = MakeSidePlanes();
    // An m_AccLength of 250 and an m_SegLength of 50 give 200. On a side road, 50 and 50 give 0,
    // which is then replaced by 50.
    m_CalcAccLen = m_AccLength - m_SegLength;
    if (!m_Parent->m_MainRoad)
    {
        YxLog::Nor("!m_Parent.m_MainRoad");
        if (std::abs(m_CalcAccLen) <= 0.1f)
            m_CalcAccLen = std::abs(m_AccLength);
    }
    const YxRoadPlane* const next = m_NextRoad.Get();
    // The next segment must have a surface as well, because its first normal and direction shape
    // the last cell here.
    if (!HasSurface(this) || (next && !HasSurface(next)))
        return;

    const Surface surface{m_ArrayPosition, m_ArrayNoramlVector, m_NumberOfSplit};
    m_NumberOfStep = surface.Steps();
    m_NumberOfMeshWidthBox = m_NumberOfSplit - 1;
    // Treats all steps as equally long: 30 over 3 steps gives 10, however the rows are spaced.
    m_StepLength = m_SegLength / m_NumberOfStep;
    for (int step = 0; step < m_NumberOfStep; ++step)
    {
        m_StepVector.push_back(surface.Centre(step));
        m_StepForwardVector.push_back(surface.Forward(step));
    }

    const Surface following =
        next ? Surface{next->m_ArrayPosition, next->m_ArrayNoramlVector, next->m_NumberOfSplit}
             : surface;
    // Without a next segment, the last cell ends with this segment's own last normal and
    // direction.
    const std::vector<Cell> cells = MakeCells(
        surface, next ? following.normals.front() : surface.normals.back(),
        next ? following.Forward(0) : m_StepForwardVector.back(), {m_Height, m_Depth, m_Width});
    StorePlanes(cells, *this);
    // The normal comes from the leftmost vertex of the step's first row: step 2 with 3 vertices in
    // a row uses index 6.
    if (m_IsUseOBBCheck)
        for (int step = 0; step < m_NumberOfStep; ++step)
            m_StepOBB.push_back(cells[step].OrientedBounds(
                m_StepForwardVector[step], surface.normals[step * m_NumberOfSplit]));

    // StorePlanes has set m_Min and m_Max from the road's cells alone. The side strips are added
    // here, so m_RoadMinPositionY can come from a strip.
    engine::Box box{m_Min, m_Max};
    box.Grow(sideBounds);
    m_Min = box.low;
    m_Max = box.high;
    m_RoadMinPositionY = m_Min.y;
    const engine::Collider* const collider = Get<engine::Collider>();
    m_IsUseCollider = collider && collider->IsEnabled();
}

// Bakes the side strips and returns their bounding box.
engine::Box YxRoadPlane::MakeSidePlanes()
{
    if (m_NewRoadSides.empty())
        ConvertOlderSidePlanes();
    engine::Box box;
    for (const auto& side : m_NewRoadSides)
    {
        if (!side)
        {
            engine::LogError("Set RoadSidePlane !!! " + Object().Name() +
                             " lists a missing side plane, which is skipped");
            continue;
        }
        // Both links must be set before the strip is baked, which finds the next segment through
        // m_RoadPlane.
        side->m_Parent = m_Parent;
        side->m_RoadPlane = this;
        side->MakeTrackData();
        box.Grow(engine::Box{side->m_Min, side->m_Max});
    }
    return box;
}

void YxRoadPlane::ConvertOlderSidePlanes()
{
    // The list is emptied first, since DataCopy destroys the older strips. Each new strip goes on
    // the same object as the one it replaces.
    for (const auto& older : std::exchange(m_RoadSides, {}))
        if (older)
            m_NewRoadSides.emplace_back(older->Object().Add<YxRoadSidePlane>())->DataCopy(*older);
}

void YxRoadPlane::MakeTrackPostData()
{
    if (!m_Parent->m_MainRoad)
        YxLog::Nor("==================MakeTrackPostData===================");
    m_NextSegStep = GetNextSegStep();
    m_PrevSegStep = GetPrevSegStep();
}

// Resets baked values only. The links to other segments stay, and the next bake treats them like
// authored ones.
void YxRoadPlane::ClearTrackData()
{
    for (const auto& side : m_NewRoadSides)
        if (side)
            side->ClearTrackData();
    for (const auto& older : m_RoadSides)
        if (older && m_NewRoadSides.empty())
            older->ClearTrackData();
    m_Initialized = false;
    m_NumberOfStep = 0;
    m_NextSegStep = m_PrevSegStep = -1;
    m_StepVector.clear();
    m_StepForwardVector.clear();
    m_StepOBB.clear();
    m_ArrayDistance.clear();
    m_ArrayNormal.clear();
    m_ListArrayPlanes = {};
    m_Min = m_Max = glm::vec3(0);
    m_RoadMinPositionY = std::numeric_limits<float>::lowest();
}

void YxRoadSidePlane::MakeTrackData()
{
    if (m_Initialized)
        return;
    m_Initialized = true;
    // Starts with an empty box, so that a strip without cells doesn't enlarge its segment's box.
    // The box has finite corners because a scene file can't store infinity.
    m_Min = glm::vec3(std::numeric_limits<float>::max());
    m_Max = -m_Min;
    const YxRoadPlane* const next = m_RoadPlane ? m_RoadPlane->m_NextRoad.Get() : nullptr;
    const Surface surface{m_ArrayPosition, m_ArrayNoramlVector, m_NumberOfSplit};
    // A strip whose segment has no next segment, such as at the end of an open main road, gets no
    // cells and keeps the empty box.
    if (!HasSurface(next) || m_ArrayPosition.size() != m_ArrayNoramlVector.size() ||
        surface.Steps() < 1)
        return;
    // The up direction turns towards the next road segment's first normal, not that of a strip.
    // The last direction is the strip's own, and a width of 0 adds nothing at the sides.
    StorePlanes(MakeCells(surface, next->m_ArrayNoramlVector.front(),
                          surface.Forward(surface.Steps() - 1), {m_Height, m_Depth, 0}),
                *this);
}

void YxRoadSidePlane::DataCopy(HbRoadSidePlane& older)
{
    const engine::CopyMap noReplacements;
    // Copies the fields listed in the class description, so a field missing there would be lost
    // with the older strip.
    for (const engine::Field& field : StaticClass().Fields())
        field.type->Copy(field.locate(this), field.locate(static_cast<YxRoadSidePlane*>(&older)),
                         noReplacements);
    older.SetEnabled(false);
    older.Destroy();
}

void YxRoadSidePlane::ClearTrackData()
{
    m_Initialized = false;
    m_ArrayDistance.clear();
    m_ArrayNormal.clear();
    m_Planes = {};
    m_Min = m_Max = glm::vec3(0);
}
}    // namespace game
