/*
 * Reduces a collider to a rectangle on the road and tests paths and positions against it.
 * UpdateObstacleBoundary has to run before the queries, since the corners start at zero. The
 * rectangle is kept twice: as four world corners for the path tests, and as two corners in the
 * car's local space for merging. The local pair fits just the car pose it was calculated with, so
 * obstacles can be compared or merged only if they share that pose.
 */
#include "game/vehicle/planner/HbObstacle.h"

#include "engine/object/SceneObject.h"
#include "engine/physics/BoxCollider.h"

namespace game
{
namespace
{
// Each cross product points up or down depending on the point's side of the line, and its length
// is the point's distance from the line. Points 1 m to the left and 2 m to the right give -2, and
// a point on the line gives 0. The line has no ends, so the length of the path plays no part here.
bool SeparatesPoints(const glm::vec3& start, const glm::vec3& direction, const glm::vec3& one,
                     const glm::vec3& other)
{
    // Tolerance for rounding errors: a path that ends at a corner of an obstacle only touches it.
    constexpr float GrazeTolerance = 1e-3f;
    const glm::vec3 along = engine::Normalise(direction);
    return glm::dot(glm::cross(along, one - start), glm::cross(along, other - start)) <
           -GrazeTolerance;
}
}    // namespace

HbObstacle::HbObstacle(const YxTrackObject& object)
    : m_Type(Type::TOBJECT),
      m_Dir(object.m_Dir),
      m_bCheckUntilFar(object.m_bCheckUntilFar),
      m_Collider(object.GetCollider()),
      m_Velocity(object.GetVelocity()),
      m_OffsetVehicleWidth(object.m_OffsetVehicleWidth),
      m_bStaticArea(object.m_bStaticArea),
      m_bDynamicSize(object.m_bDynamicSize)
{
}

HbObstacle::HbObstacle(engine::Collider* carBody, const glm::vec3& velocity)
    : m_Type(Type::VEHICLE), m_Collider(carBody), m_Velocity(velocity)
{
}

// --- the boundary ---

void HbObstacle::UpdateObstacleBoundary(const engine::SceneObject& car)
{
    // Without a collider, the corners and the distance keep their previous values.
    if (!m_Collider)
        return;
    const engine::Box bounds = m_Collider->Bounds();
    const glm::vec3 centre = bounds.Centre();
    const auto* const box = dynamic_cast<const engine::BoxCollider*>(m_Collider.Get());
    if (m_bStaticArea && box)
    {
        // Near and far follow the box's own forward direction here. FitAround below leaves these
        // corners alone and only adds the local rectangle that encloses them.
        const glm::vec3 half = WithClearance(box->size / 2.0f);
        const glm::vec3 right = box->Object().RightDirection() * half.x;
        const glm::vec3 ahead = box->Object().ForwardDirection() * half.z;
        m_NearLeft = centre - ahead - right;
        m_NearRight = centre - ahead + right;
        m_FarLeft = centre + ahead - right;
        m_FarRight = centre + ahead + right;
        FitAround(std::array{m_NearLeft, m_NearRight, m_FarLeft, m_FarRight}, car);
    }
    else
    {
        const glm::vec3 half = WithClearance(bounds.Size() / 2.0f);
        // All eight corners are needed because the car can be turned or tilted. The bits of the
        // index pick the signs: corner 5 (binary 101) is at -x, +y, -z.
        std::array<glm::vec3, 8> cube;
        for (size_t corner = 0; corner < cube.size(); ++corner)
            cube[corner] = centre + half * glm::vec3(corner & 4 ? -1 : 1, corner & 2 ? -1 : 1,
                                                     corner & 1 ? -1 : 1);
        FitAround(cube, car);
        PlaceCorners(car);
    }
    FindCentre();
    m_Distance = glm::distance(car.Position(), m_Center);
}

// Adds the clearance for the car. m_bDynamicSize makes an obstacle narrower the closer its right
// axis is to the world's, and shorter the more upright it stands.
glm::vec3 HbObstacle::WithClearance(const glm::vec3& halfSize) const
{
    const float usual = m_Type == Type::TOBJECT ? 2.0f : 0.1f;
    // An offset of up to 0.01 counts as not set. By default, a track object's half width of 1 m
    // thus becomes 3 m.
    glm::vec3 half = halfSize + (m_OffsetVehicleWidth > 0.01f ? m_OffsetVehicleWidth : usual);
    const engine::SceneObject& object = m_Collider->Object();
    // This also scales the clearance added above. At 60 degrees between the axes, half the width
    // is left.
    if (m_bDynamicSize[0])
        half.x *= 1 - std::abs(glm::dot(engine::Right, object.RightDirection()));
    if (m_bDynamicSize[2])
        half.z *= 1 - std::abs(glm::dot(engine::Up, object.UpDirection()));
    return half;
}

void HbObstacle::FitAround(std::span<const glm::vec3> points, const engine::SceneObject& car)
{
    engine::Box local;
    for (const glm::vec3& point : points)
        local.Grow(car.PointToLocal(point));
    m_NearLeftLocal = {local.low.x, 0, local.low.z};
    m_FarRightLocal = {local.high.x, 0, local.high.z};
}

void HbObstacle::PlaceCorners(const engine::SceneObject& car)
{
    m_NearLeft = car.PointToWorld(m_NearLeftLocal);
    m_NearRight = car.PointToWorld({m_FarRightLocal.x, 0, m_NearLeftLocal.z});
    m_FarLeft = car.PointToWorld({m_NearLeftLocal.x, 0, m_FarRightLocal.z});
    m_FarRight = car.PointToWorld(m_FarRightLocal);
}

void HbObstacle::FindCentre()
{
    m_Center = (m_NearLeft + m_NearRight + m_FarLeft + m_FarRight) / 4.0f;
}

// Takes the rectangle around both: x from -1 to 1 and from 0 to 3 becomes -1 to 3. The new corners
// are aligned with the car, even if those of a static area weren't.
void HbObstacle::MergeBoundary(const HbObstacle& other, const engine::SceneObject& car)
{
    m_NearLeftLocal = glm::min(m_NearLeftLocal, other.m_NearLeftLocal);
    m_FarRightLocal = glm::max(m_FarRightLocal, other.m_FarRightLocal);
    PlaceCorners(car);
    FindCentre();
    m_Type =
        m_Type == Type::TOBJECT && other.m_Type == Type::TOBJECT ? Type::TOBJECT : Type::VEHICLE;
}

// --- queries ---

bool HbObstacle::IsMoving(const glm::vec3& seenFrom) const
{
    constexpr float MinSpeed = 0.25f;    // m/s
    constexpr float MinAngle = 30;
    return glm::length(m_Velocity) > MinSpeed &&
           engine::AngleBetween(m_Center - seenFrom, m_Velocity) > MinAngle;
}

bool HbObstacle::IsMoveLeft() const
{
    return glm::dot(m_NearLeft - m_NearRight, m_Velocity) > 0;
}

bool HbObstacle::IsNearLeft(const glm::vec3& point) const
{
    return glm::distance(point, m_NearLeft) < glm::distance(point, m_NearRight);
}

bool HbObstacle::IsInPointBoundary(const glm::vec3& localPoint) const
{
    return localPoint.x >= m_NearLeftLocal.x && localPoint.x <= m_FarRightLocal.x &&
           localPoint.z >= m_NearLeftLocal.z && localPoint.z <= m_FarRightLocal.z;
}

// This test is one-way: a small rectangle inside a large one is found from the large one but not
// from the small one, so callers have to try both orders.
bool HbObstacle::IsBoundaryIntersect(const HbObstacle& other) const
{
    for (const float x : {other.m_NearLeftLocal.x, other.m_FarRightLocal.x})
        for (const float z : {other.m_NearLeftLocal.z, other.m_FarRightLocal.z})
            if (IsInPointBoundary({x, 0, z}))
                return true;
    return false;
}

// Goes around the corners clockwise as seen from above. A positive y means that the position is to
// the left of an edge and thus outside. Unlike the local rectangle, this also works for corners at
// an angle to the car.
bool HbObstacle::CheckVehicleIsInTheBoxCollisionArea(const glm::vec3& position) const
{
    const auto isOutside = [&](const glm::vec3& from, const glm::vec3& to)
    { return glm::cross(position - from, to - from).y > 0; };
    return !isOutside(m_NearLeft, m_FarLeft) && !isOutside(m_FarLeft, m_FarRight) &&
           !isOutside(m_FarRight, m_NearRight) && !isOutside(m_NearRight, m_NearLeft);
}

bool HbObstacle::CheckVehiclePosIsLeftSideFromThisObject(const glm::vec3& position) const
{
    return glm::dot((m_NearLeft + m_FarLeft) / 2.0f - m_Center, position - m_Center) > 0;
}

// An edge is passed once its middle lies behind the start, measured along the leg. Before the near
// edge, the leg must run between the near corners and be longer than the distance to the near left
// one. After it, only an obstacle with m_bCheckUntilFar still counts, until its far edge is passed
// too.
bool HbObstacle::TestIntersection(const glm::vec3& start, const glm::vec3& end,
                                  const glm::vec3& forward)
{
    const glm::vec3 leg = end - start;
    const auto isPassed = [&](const glm::vec3& left, const glm::vec3& right)
    { return glm::dot(leg, (left + right) / 2.0f - start) < 0; };
    m_bBetweenNearAndFar = false;
    if (m_bCheckUntilFar && isPassed(m_FarLeft, m_FarRight))
        return false;
    if (!isPassed(m_NearLeft, m_NearRight))
        return SeparatesPoints(start, leg, m_NearLeft, m_NearRight) &&
               glm::length(leg) > glm::distance(start, m_NearLeft);
    if (!m_bCheckUntilFar)
        return false;
    m_bBetweenNearAndFar = true;
    m_bVehiclePosIsLeftSideFromObject = CheckVehiclePosIsLeftSideFromThisObject(start);
    if (CheckVehicleIsInTheBoxCollisionArea(start))
        return true;
    // Beside the obstacle, the side edge facing the start is the one to hit, and the heading is
    // tested instead of the leg.
    return m_bVehiclePosIsLeftSideFromObject
               ? SeparatesPoints(start, forward, m_FarLeft, m_NearLeft)
               : SeparatesPoints(start, forward, m_NearRight, m_FarRight);
}
}    // namespace game
