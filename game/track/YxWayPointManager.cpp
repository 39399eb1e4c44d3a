/*
 * Builds linked lines of waypoints from marker objects, and finds the point that lies a given
 * distance ahead on such a line. Markers first become waypoints, each tied to a segment; then the
 * waypoints are linked, and runs of them in the same segment are grouped. Links and groups hold
 * raw pointers into the vectors of waypoints, so those vectors must not change afterwards. A
 * position query picks the group of the car's segment and follows the links from there, which can
 * lead from a side road onto another road.
 */
#include "game/track/YxWayPointManager.h"

#include "engine/base/Log.h"
#include "engine/base/Switch.h"
#include "engine/object/World.h"
#include "engine/render/DebugDraw.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(YxWayPointManager, m_TrackObjPool, m_CurrentSetFromTool)

namespace
{
// Bounds the walk in GetForwardPosition. The links of a closed road form a ring, which a long
// distance could circle many times.
constexpr int MaxWayPointsAhead = 100;
// Side roads wind more, so drivers look less far ahead.
constexpr float SideRoadLookAheadFactor = 0.7f;

engine::Switch s_ShowLines("waypoints", "the lines that computer drivers follow");
}    // namespace

void YxWayPointManager::OnCreate()
{
    YxGameGlobals::m_ScriptWPM = this;
}

void YxWayPointManager::OnDestroy()
{
    // Another manager may have registered itself since, and its pointer must stay.
    if (YxGameGlobals::m_ScriptWPM == this)
        YxGameGlobals::m_ScriptWPM = nullptr;
}

void YxWayPointManager::OnStart()
{
    // A query may have built the lines already. Building again would append the same markers to
    // them a second time.
    if (m_dicWayPointList.empty())
        CreateWayPointList();
}

void YxWayPointManager::Frame(float seconds)
{
    const bool isOn = bool(s_ShowLines);
    // Acts only when the switch changes, so a mode set through the Show and Hide methods stays
    // until then.
    if (std::exchange(m_IsSwitchOn, isOn) != isOn)
        isOn ? ShowAllWayPointSet() : HideAllWayPointSet();
    if (m_ModeDraw != GIZMO_DRAW::NONE)
        DrawDebug(engine::DebugDraw::Shared());
}

bool YxWayPointManager::IsShown(SET set) const
{
    return m_ModeDraw == GIZMO_DRAW::ALL ||
           (m_ModeDraw == GIZMO_DRAW::CURRENT && set == m_CurrentSetFromTool);
}

// --- building the lines ---

std::string YxWayPointManager::GetWayPointObjectName(int road, SET set)
{
    return "WP_Road_" + std::to_string(road) + "_" + GetWayPointObjectName(set);
}

void YxWayPointManager::CreateWayPointList()
{
    const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    // The map stays empty without a track, so the next GetWayPointList tries again.
    if (!track)
        return;
    for (const auto& road : track->m_Roads)
        for (int set = 0; set < static_cast<int>(SET::S_MAX); ++set)
        {
            Line& line = m_dicWayPointList[road->m_RoadID][set];
            const engine::SceneObject* markers =
                Object().FindBelowContaining(GetWayPointObjectName(road->m_RoadID, SET(set)));
            if (!markers)
                markers = Object().FindBelowContaining(GetWayPointObjectName(SET(set)));
            if (markers)
                AddWayPoints(*road, line, *markers);
        }
    // Both steps look up waypoints on other roads, so they wait until the markers of all roads are
    // read.
    SettingInfoWayPoint();
    SettingInfoPerPPlane();
}

// Gives each segment its markers and the segment after it. The last list entry only serves as
// `m_NextSeg`. If a side road of B1 and B2 leaves the main road in M4 and rejoins it in M9, the
// list is M4, B1, B2, M9, and markers go to M4, B1 and B2.
void YxWayPointManager::AddWayPoints(const YxRoadInfo& road, Line& line,
                                     const engine::SceneObject& markers)
{
    std::vector<YxRoadPlane*> segments;
    for (const auto& segment : road.m_RoadPlanes)
        if (segment)
            segments.push_back(segment.Get());
    if (segments.empty())
        return;
    // Markers of missing segments have to be skipped by name. In a complete road nothing is
    // skipped, and each segment takes at least the next marker.
    const bool hasAllSegments = segments.size() == road.m_RoadPlanes.size();
    segments.push_back(segments.back()->m_NextRoad.Get());
    // A side road's line begins in the segment where the road branches off.
    if (road.m_RoadID != YxTrackSystem::MAINROAD_INDEX)
        segments.insert(segments.begin(), segments.front()->m_PrevRoad.Get());

    const size_t count = markers.ChildCount();
    size_t next = 0;
    const auto isNamedAfter = [&](const YxRoadPlane* segment)
    {
        return segment &&
               markers.Child(next).Name().find(segment->Object().Name()) != std::string::npos;
    };
    for (size_t i = 0; i + 1 < segments.size(); ++i)
    {
        YxRoadPlane* const current = segments[i];
        while (!hasAllSegments && current && next < count && !isNamedAfter(current))
            ++next;    // the marker belongs to a missing segment
        // Takes all markers named after the segment. The first marker is taken whatever its name.
        for (bool isFirst = true; next < count && (isFirst || isNamedAfter(current)); ++next)
        {
            engine::SceneObject& marker = markers.Child(next);
            line.points.push_back(
                {marker.Position(), current, segments[i + 1], isFirst, nullptr, nullptr});
            marker.Destroy();    // takes effect after this frame, so other roads can still use it
            isFirst = false;
        }
    }
}

void YxWayPointManager::SettingInfoWayPoint()
{
    for (auto& [road, lines] : m_dicWayPointList)
    {
        const YxRoadInfo& info = *YxGameGlobals::m_ScriptTrackM->GetRoadInfo(road);
        const bool isClosed = road == YxTrackSystem::MAINROAD_INDEX && info.m_ClosedRoad;
        const bool isSideRoad = road != YxTrackSystem::MAINROAD_INDEX;
        for (size_t set = 0; set < lines.size(); ++set)
        {
            std::vector<WayPoint>& points = lines[set].points;
            if (points.empty())
                continue;
            for (size_t i = 0; i + 1 < points.size(); ++i)
            {
                points[i].m_Next = &points[i + 1];
                points[i + 1].m_Prev = &points[i];
            }
            WayPoint& first = points.front();
            WayPoint& last = points.back();
            // An open main road keeps null links at both ends, which end a walk along it.
            if (isClosed)
            {
                last.m_Next = &first;
                first.m_Prev = &last;
            }
            else if (isSideRoad)
            {
                // The end leads to the first waypoint of the segment where the side road rejoins.
                // The line's first segment is the branch segment itself, so the link back goes to
                // the one before it: for a branch in M4, to the first waypoint in M3. Links on the
                // other road don't change.
                last.m_Next = FindOnOtherRoads(road, static_cast<SET>(set), last.m_NextSeg.Get());
                const YxRoadPlane* const before =
                    first.m_CurrentSeg ? first.m_CurrentSeg->m_PrevRoad.Get() : nullptr;
                first.m_Prev = FindOnOtherRoads(road, static_cast<SET>(set), before);
            }
        }
    }
}

void YxWayPointManager::SettingInfoPerPPlane()
{
    for (auto& [road, lines] : m_dicWayPointList)
        for (size_t set = 0; set < lines.size(); ++set)
        {
            Line& line = lines[set];
            for (size_t begin = 0, end = 0; begin < line.points.size(); begin = end)
            {
                const auto& segment = line.points[begin].m_CurrentSeg;
                while (end < line.points.size() && line.points[end].m_CurrentSeg == segment)
                    ++end;
                WPInfoPerPPlane group{static_cast<int>(end - begin), &line.points[begin], {}, {}};
                const bool isMainRoad = road == YxTrackSystem::MAINROAD_INDEX;
                // The last group of the main road continues in the line's first segment, that of a
                // side road in the segment after the road.
                if (end < line.points.size())
                    group.m_NextSeg = line.points[end].m_CurrentSeg;
                else
                    group.m_NextSeg = isMainRoad ? line.points.front().m_CurrentSeg
                                                 : line.points.back().m_NextSeg;
                // A side road's line starts in the branch segment, so its waypoint there reveals
                // the branch, and that waypoint's `m_NextSeg` is the side road's first own
                // segment. If several roads match, the lowest road id wins.
                if (const WayPoint* branchPoint =
                        isMainRoad ? FindOnOtherRoads(road, static_cast<SET>(set), segment.Get())
                                   : nullptr)
                    group.m_ShortcutSeg = branchPoint->m_NextSeg;
                if (!line.segments.emplace(segment.Id(), group).second)
                    engine::Warn(Object().Name() + ": line " +
                                 engine::EnumName(static_cast<SET>(set)) + " passes through " +
                                 (segment ? segment->Object().Name() : "no segment") +
                                 " twice, the first pass is used");
            }
        }
}

const YxWayPointManager::WayPoint* YxWayPointManager::FindWayPoint(const Line& line,
                                                                   const YxRoadPlane* segment)
{
    const auto found = std::ranges::find_if(line.points, [&](const WayPoint& point)
                                            { return point.m_CurrentSeg == segment; });
    // A waypoint's segment can be empty, and a null `segment` would match it without this check.
    return segment && found != line.points.end() ? &*found : nullptr;
}

const YxWayPointManager::WayPoint*
YxWayPointManager::FindOnOtherRoads(int road, SET set, const YxRoadPlane* segment) const
{
    for (const auto& [other, lines] : m_dicWayPointList)
        if (const WayPoint* found =
                other != road ? FindWayPoint(lines[static_cast<size_t>(set)], segment) : nullptr)
            return found;
    return nullptr;
}

// --- queries ---

const YxWayPointManager::Line* YxWayPointManager::GetWayPointList(int road, SET set)
{
    if (m_dicWayPointList.empty())
        CreateWayPointList();
    const auto lines = m_dicWayPointList.find(road);
    return lines == m_dicWayPointList.end() || set >= SET::S_MAX
               ? nullptr
               : &lines->second[static_cast<size_t>(set)];
}

const YxWayPointManager::WayPoint* YxWayPointManager::GetWayPointInPlane(int road, SET set,
                                                                         const YxRoadPlane& segment)
{
    const Line* const line = GetWayPointList(road, set);
    return line ? FindWayPoint(*line, &segment) : nullptr;
}

const YxWayPointManager::WPInfoPerPPlane*
YxWayPointManager::GetWayPointPerSegAndCalculateGoShortcut(TracedCar& car, SET set,
                                                           const YxRoadPlane& segment)
{
    // The segment's own road picks the line. In a branch segment that is the main road, although
    // the side road's line has waypoints there too.
    const int road = segment.m_Parent->m_RoadID;
    // The choice is cleared in two stages: a call that finds `m_IsEnterShortcutRoad` set keeps
    // `m_IsCalculatedEnterShortcutRoad`, which is cleared by a later call for a main-road segment.
    if (car.m_IsEnterShortcutRoad)
    {
        car.m_IsEnterShortcutRoad = false;
        car.m_TargetShortcutRoadNumber = 0;
    }
    else if (car.m_IsCalculatedEnterShortcutRoad && road == YxTrackSystem::MAINROAD_INDEX)
        EndEnterInShortcutRoad(car);

    const Line* const line = GetWayPointList(road, set);
    if (!line)
        return nullptr;
    const auto group = line->segments.find(segment.InstanceId());
    return group == line->segments.end() ? nullptr : &group->second;
}

std::optional<RoadPoint> YxWayPointManager::GetForwardPosition(TracedCar& car, float metres,
                                                               const YxRoadPlane& segment, SET set,
                                                               const glm::vec3& position)
{
    const WPInfoPerPPlane* const group = GetWayPointPerSegAndCalculateGoShortcut(car, set, segment);
    if (!group || !group->m_NextSeg)
        return std::nullopt;

    // The distance to walk counts from the segment's start, so the car's progress is added, scaled
    // to `m_SegLength`. In a 20 m segment, 6 m from the start and 18 m from the end give 6 / 24 *
    // 20 = 5 m. With `metres` at 10, that makes 15 m on the main road, but 7 + 5 = 12 m on a side
    // road.
    const float metresFromStart = segment.GetDistance(position, 0);
    const float metresToEnd = group->m_NextSeg->GetDistance(position, 0);
    const bool isSideRoad = segment.m_Parent->m_RoadID != YxTrackSystem::MAINROAD_INDEX;
    float left =
        metres * (isSideRoad ? SideRoadLookAheadFactor : 1) +
        metresFromStart / std::max(metresFromStart + metresToEnd, 0.001f) * segment.m_SegLength;

    // Each round covers the link from the previous waypoint to `point`. With 12 m left and links
    // of 8 m and 10 m, the result lies 4 m into the second link.
    const WayPoint* point = group->m_First;
    for (int passed = 0; point && passed < MaxWayPointsAhead; ++passed, point = point->m_Next)
    {
        const glm::vec3& from = point->m_Prev ? point->m_Prev->position : point->position;
        const float length = glm::distance(from, point->position);
        // A waypoint without a predecessor has a link of length 0. Unless `left` is negative, it
        // is passed over here and never becomes the divisor below.
        if (length > left)
        {
            const glm::vec3 forward = (point->position - from) / length;
            // The up vector is that of the road at the car, not at the returned point.
            return RoadPoint{from + forward * left,
                             YxGameGlobals::m_ScriptTrackM->GetUpVector(car.Object()), forward,
                             true};
        }
        left -= length;
    }
    return std::nullopt;
}

void YxWayPointManager::EndEnterInShortcutRoad(TracedCar& car)
{
    car.m_IsCalculatedEnterShortcutRoad = false;
    car.m_IsEnterShortcutRoad = false;
    car.m_TargetShortcutRoadNumber = 0;
}
}    // namespace game
