/*
 * Keeps a YxMovingTarget for each registered car and updates its place on the roads in each Frame.
 * A new car is searched for from the first segment of each road; later, Trace tries the car's own
 * road first and then the others. The query methods mostly read the stored result, so they are as
 * recent as the latest Frame or move, and fall back to neutral values or the car's own pose if
 * there is none. OnCreate must initialise the roads before OnStart derives the lap thresholds from
 * the main road.
 */
#include "game/track/YxTrackSystem.h"

#include "engine/base/Log.h"
#include "engine/base/Switch.h"
#include "engine/physics/Physics.h"
#include "engine/render/DebugDraw.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"

#include <cmath>
#include <numeric>

namespace game
{
DESCRIBE(YxTrackSystem, m_Roads, m_RoadRaycastDistance, m_MinNumOfRoadPlanesForOneLap)

namespace
{
constexpr int FramesBetweenSearches = 10;    // for a lost car

engine::Switch s_ShowTrack("track", "segments, steps, reset points and the cars' positions");

// The result for a car that hasn't been found on any road yet.
RoadPoint OffRoadPoint(const engine::SceneObject& car)
{
    return {car.Position(), engine::Up, car.ForwardDirection(), false};
}
}    // namespace

void YxTrackSystem::OnCreate()
{
    YxGameGlobals::m_ScriptTrackM = this;
    // Null entries must go before the roads are initialised, as the rest of the class dereferences
    // each road without a check. This also fixes which road is at MAINROAD_INDEX.
    std::erase(m_Roads, nullptr);
    if (m_Roads.empty())
        engine::LogError(Object().Name() + ": the track has no roads, cars aren't found on it");
    for (const auto& road : m_Roads)
        road->Initialize(*this);
}

void YxTrackSystem::OnStart()
{
    const YxRoadInfo* const road = GetMainRoadInfo();
    if (!road)
        return;
    // -1 stands for "not authored" and becomes half the segments, rounded down: 25 segments give
    // 12.
    if (m_MinNumOfRoadPlanesForOneLap == -1)
        m_MinNumOfRoadPlanesForOneLap = road->m_NumOfSegs / 2;
    // This is 80% of the segments, and multiplying first keeps the integer division from giving 0:
    // 12 * 8 / 10 = 9. MoveBackward takes a larger jump between segment numbers as a crossing of
    // the start line.
    m_LapCountChangeDiff = road->m_NumOfSegs * 8 / 10;
}

void YxTrackSystem::OnDestroy()
{
    // Another track may have registered itself since, and its pointer must stay.
    if (YxGameGlobals::m_ScriptTrackM == this)
        YxGameGlobals::m_ScriptTrackM = nullptr;
}

// --- cars ---

void YxTrackSystem::AddMovingTarget(engine::SceneObject& car)
{
    YxMovingTarget& target = m_Targets[car.InstanceId()];
    // Registering a car again starts it afresh, without its old laps and position.
    target = {};
    target.m_Target = car;
    target.m_ScriptTarget = car.Get<TracedCar>();
    target.m_Progress = 0;
}

void YxTrackSystem::RemoveMovingTarget(const engine::SceneObject& car)
{
    m_Targets.erase(car.InstanceId());
}

YxMovingTarget* YxTrackSystem::GetMovingTarget(const engine::SceneObject& car)
{
    const auto found = m_Targets.find(car.InstanceId());
    if (found != m_Targets.end())
        return &found->second;
    engine::WarnOnce(car.Name() + " was never registered with the track");
    return nullptr;
}

void YxTrackSystem::Frame(float seconds)
{
    // Cars are located before drawing, so the debug view shows this frame's positions.
    LocateCars();
    if (s_ShowTrack)
        DrawDebug(engine::DebugDraw::Shared());
}

void YxTrackSystem::LocateCars()
{
    // Destroyed cars must be dropped first, because Trace reads the position of each car that is
    // left.
    std::erase_if(m_Targets, [](const auto& entry) { return !entry.second.m_Target; });
    for (auto& [id, target] : m_Targets)
        Trace(target);
}

void YxTrackSystem::Trace(YxMovingTarget& target)
{
    if (!target.m_Initialized)
    {
        // any_of stops at the first road that finds the car, so the order of m_Roads decides where
        // roads overlap. Until one does, the search is repeated in each frame.
        target.m_Initialized = std::ranges::any_of(m_Roads,
                                                   [&](const auto& road)
                                                   {
                                                       YxRoadPlane* const first = road->Segment(1);
                                                       return first && first->FindTarget(target);
                                                   });
        return;
    }
    // A car that was found is traced in each frame. After a failed search, the count goes from 1
    // to 9 in the frames that are skipped, and the tenth frame searches again.
    if (!target.m_Found && ++target.m_NotFoundCount < FramesBetweenSearches)
        return;

    target.m_NotFoundCount = 0;
    // This is null if the car's road number matches no road, and then the loop below tries them
    // all.
    YxRoadInfo* const own = GetRoadInfo(target.GetRoadNumber());
    if (own && own->TraceTarget(target))
        return;
    for (const auto& road : m_Roads)
        if (road != own && road->TraceTarget(target))
            return;
}

// --- roads ---

YxRoadInfo* YxTrackSystem::GetMainRoadInfo() const
{
    return m_Roads.empty() ? nullptr : m_Roads[MAINROAD_INDEX].Get();
}

YxRoadInfo* YxTrackSystem::GetRoadInfo(int roadId) const
{
    const auto found =
        std::ranges::find_if(m_Roads, [&](const auto& road) { return road->m_RoadID == roadId; });
    return found == m_Roads.end() ? nullptr : found->Get();
}

float YxTrackSystem::GetLapDistance() const
{
    const YxRoadInfo* const road = GetMainRoadInfo();
    return road ? road->m_TotalLength : 0;
}

float YxTrackSystem::GetRoadRaycastDistance(const YxRoadPlane* segment) const
{
    return segment && segment->m_RoadRaycastDistance > 0 ? segment->m_RoadRaycastDistance
                                                         : m_RoadRaycastDistance;
}

// --- positions of cars ---

YxRoadPlane* YxTrackSystem::SegmentOf(const YxMovingTarget& target) const
{
    const YxRoadInfo* const road = target.IsKnown() ? GetRoadInfo(target.GetRoadNumber()) : nullptr;
    return road ? road->Segment(target.GetSegNumber()) : nullptr;
}

float YxTrackSystem::GetDistanceFromStart(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    if (!target)
        return 0;
    // m_DeltaLap makes the distance negative for a car waiting behind the start line. On a lap of
    // 1000 m, a car at 980 m with 0 laps and a delta of -1 is at 980 - 1000 = -20 m, so it ranks
    // behind a car that is past the line.
    return target->m_AccDistance + (target->m_RealLapCount + target->m_DeltaLap) * GetLapDistance();
}

float YxTrackSystem::GetDistanceFromStartOnOneLap(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    return target ? target->m_AccDistance : 0;
}

int YxTrackSystem::GetLapCount(const engine::SceneObject& car) const
{
    // An unregistered car gives 0 here, without the warning that GetMovingTarget logs.
    const auto found = m_Targets.find(car.InstanceId());
    return found == m_Targets.end() ? 0 : found->second.m_LapCount;
}

float YxTrackSystem::GetRaceTimeAfterLatestLap(const engine::SceneObject& car) const
{
    const auto found = m_Targets.find(car.InstanceId());
    return found == m_Targets.end() ? 0 : found->second.m_LapTime;
}

void YxTrackSystem::SetLapCount(const engine::SceneObject& car, int laps)
{
    if (YxMovingTarget* const target = GetMovingTarget(car))
        target->SetLapCount(laps);
}

int YxTrackSystem::GetSegmentNumber(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    // An unregistered car gets the same number as a registered car that has not been located yet.
    return target ? target->GetSegNumber() : YxMovingTarget().GetSegNumber();
}

YxRoadPlane* YxTrackSystem::GetCurrentSeg(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    return target ? SegmentOf(*target) : nullptr;
}

bool YxTrackSystem::IsFindTargetOnRoad(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    return target && target->m_Found;
}

glm::vec3 YxTrackSystem::GetRoadForwardVector(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    return target && target->IsKnown() ? target->m_RoadForwardVector : car.ForwardDirection();
}

glm::vec3 YxTrackSystem::GetRoadForwardVectorNext(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    return target && target->IsKnown() ? target->m_RoadForwardVectorNext : car.ForwardDirection();
}

float YxTrackSystem::GetSlopeAngle(const engine::SceneObject& car)
{
    // The angle is positive uphill: a road 80 degrees from straight up gives 10, and one at 100
    // degrees gives -10.
    return 90 - engine::AngleBetween(engine::Up, GetRoadForwardVector(car));
}

glm::vec3 YxTrackSystem::GetUpVector(const engine::SceneObject& car)
{
    const YxRoadPlane* const segment = GetCurrentSeg(car);
    // A segment is only returned for a registered car, so the target can be dereferenced here. The
    // methods below that ask for positions rely on this too.
    return segment ? segment->GetUpVector(*GetMovingTarget(car)) : engine::Up;
}

const std::vector<eRoadProperty>* YxTrackSystem::GetRoadProperty(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    // The list belongs to the segment or side strip, not to the caller. It is null for an
    // unregistered car, and also when the latest search reached a segment's bounds but none of its
    // cells.
    return target ? target->m_RoadPropertyList : nullptr;
}

bool YxTrackSystem::RoadPropertyContains(const engine::SceneObject& car, eRoadProperty property)
{
    const std::vector<eRoadProperty>* const all = GetRoadProperty(car);
    return all && std::ranges::find(*all, property) != all->end();
}

int YxTrackSystem::GetRoadLayer(const engine::SceneObject& car)
{
    const YxMovingTarget* const target = GetMovingTarget(car);
    return target ? target->m_Layer : 0;
}

// --- along the road from a car ---

RoadPoint YxTrackSystem::GetForwardPosition(const engine::SceneObject& car, float metres)
{
    const YxRoadPlane* const segment = GetCurrentSeg(car);
    return segment ? segment->GetForwardPosition(*GetMovingTarget(car), metres) : OffRoadPoint(car);
}

RoadPoint YxTrackSystem::GetForwardPositionRaw(const engine::SceneObject& car, float metres)
{
    const YxRoadPlane* const segment = GetCurrentSeg(car);
    return segment ? segment->GetForwardPositionRaw(*GetMovingTarget(car), metres)
                   : OffRoadPoint(car);
}

RoadPoint YxTrackSystem::GetBackwardPosition(const engine::SceneObject& car, float metres)
{
    const YxRoadPlane* const segment = GetCurrentSeg(car);
    return segment ? segment->GetBackwardPosition(*GetMovingTarget(car), metres)
                   : OffRoadPoint(car);
}

ResetPoint YxTrackSystem::GetCurrentResetPoint(const engine::SceneObject& car)
{
    const YxRoadPlane* const segment = GetCurrentSeg(car);
    return segment ? segment->GetResetPoint(*GetMovingTarget(car))
                   : ResetPoint{car.Position(), car.Rotation()};
}

// --- any point ---

bool YxTrackSystem::CalcRoadPosition(glm::vec3& position, glm::vec3& normal) const
{
    // Both parameters are input and output. The ray starts above the position, along the normal,
    // so that a point slightly below the surface still hits the road. On a miss, both keep their
    // values.
    const engine::RaycastHit road = engine::Physics::Get().Raycast(
        position + normal * m_RoadRaycastDistance, -normal, engine::Infinity, RoadMask);
    if (!road)
        return false;
    position = road.point;
    normal = road.normal;
    return true;
}

std::optional<RoadStep> YxTrackSystem::IsTargetPositionInRoad(const glm::vec3& point) const
{
    // Where roads overlap, the first one in m_Roads wins.
    for (const auto& road : m_Roads)
        if (const std::optional<RoadStep> found = road->IsTargetPositionInRoad(point))
            return found;
    return std::nullopt;
}

float YxTrackSystem::CalcDistanceFromStart(const glm::vec3& point) const
{
    const std::optional<RoadStep> found = IsTargetPositionInRoad(point);
    // A point off the road gives 0, the same as a point on the start line.
    return found ? found->segment->CalcAccDistance(found->step, point) : 0;
}

RoadPoint YxTrackSystem::PointInLap(float metres) const
{
    const YxRoadInfo* const road = GetMainRoadInfo();
    // Without a length, the fmod below would give NaN.
    if (!road || road->m_TotalLength <= 0)
        return {};
    // Any distance is wrapped into one lap. On a lap of 1000 m, 2300 becomes 300. fmod keeps the
    // sign, so -30 stays -30 until the next line makes it 970.
    metres = std::fmod(metres, road->m_TotalLength);
    metres += metres < 0 ? road->m_TotalLength : 0;
    const YxRoadPlane* segment = nullptr;
    // Picks the last segment that starts at or before the distance, which relies on m_RoadPlanes
    // being in order along the road. With starts at 0, 100 and 250 m, 120 m gives the second
    // segment, 20 m in. The first segment present is the fallback if even that one starts later.
    for (const auto& each : road->m_RoadPlanes)
        if (each && (!segment || each->m_CalcAccLen <= metres))
            segment = each.Get();
    return segment ? segment->PointAt(metres - segment->m_CalcAccLen) : RoadPoint();
}

// --- moving cars ---

void YxTrackSystem::SetDistanceFromStart(const engine::SceneObject& car, float metres)
{
    if (YxMovingTarget* const target = GetMovingTarget(car))
        target->m_DistanceAfterMove = metres;
}

void YxTrackSystem::MoveBackwardPosition(engine::SceneObject& car, float metres)
{
    YxMovingTarget* const target = GetMovingTarget(car);
    if (!target || !target->IsKnown())
        return;
    // The car must be moved first, because MoveBackward searches at its new position. m_CurPos
    // still holds the old one, which MoveBackward needs to notice a crossing of the start line.
    car.SetPosition(GetBackwardPosition(car, metres).position);
    for (const auto& road : m_Roads)
        if (road->Segment(1) && road->Segment(1)->MoveBackward(*target))
            return;
}

void YxTrackSystem::MovePosition(engine::SceneObject& car, const glm::vec3& position, int laps,
                                 bool passedStartLine, int positionCode)
{
    YxMovingTarget* const target = GetMovingTarget(car);
    if (!target)
        return;
    car.SetPosition(position);
    // The code is tried out in m_CurPos, as SegmentOf and GetStepNumber read it from the target.
    // It also tells TraceTarget where to begin, so it has to be settled before the search.
    const int before = std::exchange(target->m_CurPos, positionCode);
    const YxRoadPlane* const there = SegmentOf(*target);
    if (!there || target->GetStepNumber() >= there->m_NumberOfStep)
        target->m_CurPos = before;    // `positionCode` doesn't exist on this track
    for (const auto& road : m_Roads)
        if (road->TraceTarget(*target))
            break;

    // The laps are set after the search because TraceTarget may count one, and the caller's number
    // must win.
    target->m_RealLapCount = laps;
    target->SetLapCount(laps);
    target->m_Initialized = target->IsKnown();
    if (!target->m_Initialized)
        return;    // m_DeltaLap is set later, when FindTarget finds the car
    const int segment = target->GetSegNumber();
    std::vector<int>& passed = target->m_ListPassedSeg;
    target->m_DeltaLap = passedStartLine ? 0 : -1;
    if (passedStartLine)
    {
        // Marks each segment up to the car's as passed: in segment 4, the list becomes 1, 2, 3, 4.
        passed.resize(segment);
        std::iota(passed.begin(), passed.end(), 1);
    }
    else
        std::erase_if(passed, [&](int each) { return each <= segment; });
}
}    // namespace game
