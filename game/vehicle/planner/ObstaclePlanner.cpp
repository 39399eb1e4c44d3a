/*
 * Collects track objects and slower cars as obstacles and bends a list of path points around them.
 * The obstacle list is filled, given boundaries for the car's current pose, merged where
 * rectangles overlap and sorted by distance. Path generation then walks the legs between the
 * points and inserts corners of obstacles that block a leg. Both lists persist between calls, so
 * the caller clears them before planning afresh. Braking runs separately as a coroutine that
 * shares the m_OnBreak flag.
 */
#include "game/vehicle/planner/ObstaclePlanner.h"

#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/HbTrackObjectPool.h"
#include "game/vehicle/YxVehicleRemoteController.h"

namespace game
{
DESCRIBE(ObstaclePlanner, m_AISightDistance, m_MaxRotationAngle, CoroutineBreak)

namespace
{
// A moving obstacle is passed behind: if it moves left, the car goes right. Beside an obstacle,
// the car stays on the side it is on. Otherwise the near corner that needs the smaller turn wins:
// 10 degrees to the left corner (cosine 0.98) beats 25 to the right one (0.91). A tie goes right.
bool IsLeftPathForObstacle(const HbObstacle& obstacle, const glm::vec3& heading,
                           const glm::vec3& position)
{
    if (obstacle.IsMoving(position))
        return !obstacle.IsMoveLeft();
    if (obstacle.m_bCheckUntilFar && obstacle.m_bBetweenNearAndFar)
        return obstacle.m_bVehiclePosIsLeftSideFromObject;
    return glm::dot(engine::Normalise(obstacle.m_NearLeft - position), heading) >
           glm::dot(engine::Normalise(obstacle.m_NearRight - position), heading);
}

// Whether to pass the obstacle on the left.
bool IsPathDirObstacle(const HbObstacle& obstacle, const glm::vec3& heading,
                       const glm::vec3& position)
{
    if (obstacle.m_Dir != YxTrackObject::PathDir::None)
        return obstacle.m_Dir == YxTrackObject::PathDir::Left;
    return IsLeftPathForObstacle(obstacle, heading, position);
}
}    // namespace

ObstaclePlanner::ObstaclePlanner(YxVehicleRemoteController& controller)
    : VehicleTopic(controller), m_Controller(controller)
{
}

void ObstaclePlanner::FindTrackObjectPool()
{
    m_TrackObjectPool = HbTrackObjectPool::Current();
}

// --- obstacles ---

void ObstaclePlanner::UpdateObstacleList()
{
    // New obstacles are added to those already in the list, so without ClearObstacles before the
    // next call, the same objects would be listed twice.
    AddTrackObjects();
    if (!m_Car.IsInRush())
        AddSlowerCars();
    // Done for the whole list at once, so that all boundaries refer to the same car pose, as
    // merging requires.
    for (HbObstacle& obstacle : m_ListAIObstacle)
        obstacle.UpdateObstacleBoundary(m_Car.Object());
}

void ObstaclePlanner::AddTrackObjects()
{
    std::vector<YxTrackObject*> objects;
    if (m_TrackObjectPool)
        m_TrackObjectPool->GetTrackObjectInRadius(m_Car, m_AISightDistance, objects);
    // An obstacle without a collider would get no boundary and keep its corners at the world's
    // origin.
    for (const YxTrackObject* object : objects)
        if (object->GetCollider())
            m_ListAIObstacle.emplace_back(*object);
}

void ObstaclePlanner::AddSlowerCars()
{
    // In seconds. At the start, the cars are too close together to brake for each other.
    constexpr float START_PEROID = 3;
    constexpr float ConstBreakDistance = 3;    // metres
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!master)
        return;
    // With a minimum of 1 m, this gives 1 m up to a speed of 10 m/s and 3 m at 30 m/s.
    const float sight = m_AIMinSightDistance * std::max(1.0f, glm::length(m_Car.Velocity()) / 10);
    for (const YxVehicleBase* other : master->GetVehiclesInRadius(m_Car, sight))
    {
        if (!IsInTheWay(*other))
            continue;
        m_ListAIObstacle.emplace_back(other->m_Chassis->m_ColliderBody.Get(), other->Velocity());
        if (m_Controller.m_Computer->m_AICurrentRecord > START_PEROID &&
            glm::distance(other->BodyPosition(), m_Car.BodyPosition()) < ConstBreakDistance)
            Break(0);
    }
}

// True if the other car is ahead, slower and heading in about the same direction.
bool ObstaclePlanner::IsInTheWay(const YxVehicleBase& other) const
{
    // A car that stands still has no velocity to compare with, so the dot product is 0 and nothing
    // is in its way. With m_MaxRotationAngle at 20, the other car may be up to 40 degrees off the
    // direction of travel. The check for a collider body matters to AddSlowerCars, which builds
    // the obstacle from it.
    constexpr float MaxCourseDifference = 30;    // degrees
    const glm::vec3 velocity = m_Car.Velocity();
    const glm::vec3 toOther = other.BodyPosition() - m_Car.BodyPosition();
    return other.m_Chassis->m_ColliderBody && glm::dot(velocity, toOther) > 0 &&
           engine::AngleBetween(other.Object().ForwardDirection(),
                                m_Car.Object().ForwardDirection()) < MaxCourseDifference &&
           engine::AngleBetween(toOther, velocity) < 2 * m_MaxRotationAngle &&
           glm::length(other.Velocity()) < glm::length(velocity);
}

void ObstaclePlanner::MergeObstaclesBoundary()
{
    // A merged rectangle is larger and may now touch one that was compared before, so the search
    // starts again after each merge. It ends because every merge removes an obstacle.
    while (MergeOnePair())
        continue;
}

bool ObstaclePlanner::MergeOnePair()
{
    for (HbObstacle& one : m_ListAIObstacle)
        for (auto other = m_ListAIObstacle.begin(); other != m_ListAIObstacle.end(); ++other)
            if (&*other != &one && one.IsBoundaryIntersect(*other))
            {
                one.MergeBoundary(*other, m_Car.Object());
                // Erasing invalidates the iterators and may move the obstacle behind `one`, so the
                // loops can't continue after this.
                m_ListAIObstacle.erase(other);
                return true;
            }
    return false;
}

void ObstaclePlanner::DistanceSortObstacles()
{
    // Nearest first, because GenerateDrivePaths inserts its points in the order of this list.
    std::ranges::stable_sort(m_ListAIObstacle, {}, &HbObstacle::m_Distance);
}

// --- the path ---

bool ObstaclePlanner::GenerateDrivePath()
{
    // Each pass continues with the points that the last one inserted. The limit ends the search if
    // detours keep leading into other obstacles; the points inserted so far then stay in the path.
    constexpr int MaxLoop = 10;
    for (int pass = 0; pass < MaxLoop; ++pass)
        if (GenerateDrivePaths())
            return true;
    return false;
}

bool ObstaclePlanner::GenerateDrivePaths()
{
    const glm::vec3 forward = m_Car.Object().ForwardDirection();
    std::optional<Fences> fences = CheckFenceDistance();    // used only for the first car ahead
    glm::vec3 start = m_Car.BodyPosition();
    glm::vec3 heading = forward;
    for (size_t end = 0; end < m_ListAIPath.size(); ++end)
    {
        // Inserts before the current target and moves the index along, so `end` still refers to
        // that target: inserting P into [A] gives [P, A] and changes `end` from 0 to 1.
        const auto insert = [&](const Path& point)
        { m_ListAIPath.insert(m_ListAIPath.begin() + ptrdiff_t(end++), point); };
        for (HbObstacle& obstacle : m_ListAIObstacle)
        {
            if (fences && obstacle.m_Type == HbObstacle::Type::VEHICLE)
            {
                if (glm::dot(obstacle.m_Center - m_Car.BodyPosition(), forward) > 0)
                {
                    insert(
                        {PositionBetweenOtherVehicleAndFence(obstacle, *fences), obstacle.m_Type});
                    fences.reset();
                }
            }
            else if (obstacle.TestIntersection(start, m_ListAIPath[end].m_Point, heading))
            {
                const bool isLeft = IsPathDirObstacle(obstacle, heading, start);
                m_ListAIPath[end].m_Type = obstacle.m_Type;
                if (!obstacle.m_bBetweenNearAndFar)
                    insert({isLeft ? obstacle.m_NearLeft : obstacle.m_NearRight});
                insert({isLeft ? obstacle.m_FarLeft : obstacle.m_FarRight, obstacle.m_Type});
                // The detour replaces one leg with several that haven't been tested against all
                // obstacles, so a new pass has to start from the car. Beside an obstacle, only its
                // far corner is added and the pass goes on.
                if (!obstacle.m_bBetweenNearAndFar)
                    return false;
            }
        }
        // The length of the heading doesn't matter: it is normalised before the intersection test
        // uses it, and otherwise only scales both sides of a comparison.
        heading = m_ListAIPath[end].m_Point - start;
        start = m_ListAIPath[end].m_Point;
    }
    return true;
}

bool ObstaclePlanner::CheckDriveTargetArround(const glm::vec3& position) const
{
    const ComputerDriver& driver = m_Controller.m_Computer;
    return glm::distance(position, driver->m_AIDriveTargetPos) <
           driver->m_AICurrentDriveLineOffset / 5;
}

std::vector<ObstaclePlanner::Path> ObstaclePlanner::AnalysisDriveWayPoint() const
{
    constexpr int WAYPOINT_CHECK_ANALYSIS_NUMBER = 6;
    constexpr float WAYPOINT_CHECK_ANALYSIS_DISTANCE = 15;
    std::vector<Path> line;
    if (!YxGameGlobals::m_ScriptTrackM)
        return line;
    for (int step = 1; step <= WAYPOINT_CHECK_ANALYSIS_NUMBER; ++step)
    {
        const RoadPoint ahead = m_Controller.m_Computer.GetForwardPosition(
            float(step) * WAYPOINT_CHECK_ANALYSIS_DISTANCE);
        // The height is dropped in the car's space, not the world's, so on a slope the points lie
        // in the same tilted plane as the corners of car-aligned obstacles.
        const glm::vec3 local = m_Car.Object().PointToLocal(ahead.position);
        line.push_back({m_Car.Object().PointToWorld({local.x, 0, local.z})});
    }
    return line;
}

// --- fences ---

std::optional<ObstaclePlanner::Fences> ObstaclePlanner::CheckFenceDistance() const
{
    constexpr float MaxFenceDistance = 30;
    if (!m_Car.m_Ground->m_IsWheelGroundedAny)
        return std::nullopt;
    const glm::vec3 eye = m_Car.BodyPosition() + m_Car.Object().UpDirection();
    const glm::vec3 right = m_Car.Object().RightDirection();
    engine::Physics& physics = engine::Physics::Get();
    const Fences fences{physics.Raycast(eye, -right, MaxFenceDistance, FenceMask),
                        physics.Raycast(eye, right, MaxFenceDistance, FenceMask)};
    return fences.left && fences.right ? std::optional(fences) : std::nullopt;
}

// Returns the middle of the gap between the other car and a fence, preferably the fence that is
// farther from this car.
glm::vec3 ObstaclePlanner::PositionBetweenOtherVehicleAndFence(const HbObstacle& other,
                                                               const Fences& fences) const
{
    const auto toRight = [&](const glm::vec3& point)
    { return glm::dot(point - m_Car.BodyPosition(), m_Car.Object().RightDirection()); };
    const glm::vec3 leftGapCentre = (fences.left.point + other.m_Center) / 2.0f;
    const glm::vec3 rightGapCentre = (fences.right.point + other.m_Center) / 2.0f;
    const bool isOtherLeft = toRight(other.m_Center) < 0;
    // Example with fences 10 m to the left and 4 m to the right: another car 2 m to the left leads
    // to the left gap, at -6. If it is 6 m to the left, the right gap's centre is at -1, also left
    // of this car, and is taken instead. The last line mirrors this.
    if (fences.right.distance <= fences.left.distance)
        return isOtherLeft && toRight(rightGapCentre) <= 0 ? rightGapCentre : leftGapCentre;
    return !isOtherLeft && toRight(leftGapCentre) >= 0 ? leftGapCentre : rightGapCentre;
}

// --- braking ---

void ObstaclePlanner::Break(float seconds)
{
    m_Car.Restart(&ObstaclePlanner::CoroutineBreak, seconds);
}

// The time is checked after the step, so Break(0) still brakes for at least one physics step.
engine::Routine ObstaclePlanner::CoroutineBreak(float seconds)
{
    m_OnBreak = true;
    const float start = YxGameGlobals::GetRealTime();
    do
    {
        m_Car.m_Drive.SetThrottle(-1);
        co_await engine::PhysicsStep();
    } while (YxGameGlobals::GetRealTime() - start <= seconds);
    m_OnBreak = false;
}
}    // namespace game
