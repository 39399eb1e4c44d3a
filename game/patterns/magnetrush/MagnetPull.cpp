/*
 * Computes one physics step of the pull between two cars. Step first decides whether the target
 * can be reached in a straight line, which takes a nearby road segment and no fence in between.
 * From that it chooses the direction of the push, the heading and the turn rate, then adds a
 * sideways force when the cars are near each other. It keeps no state between steps, so the caller
 * must call it for every physics step and stop when it returns false.
 */
#include "game/patterns/magnetrush/MagnetPull.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxWayPointManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(MagnetPull, m_fNearRotationRate, m_fFarRotationRate, m_fAddSideForceInDistance,
         m_fAddSideForceRate)

// How far the target is to the user's right, in metres.
static float MetresToRight(const YxVehicleBase& user, const YxVehicleBase& target)
{
    return glm::dot(user.Object().RightDirection(), target.BodyPosition() - user.BodyPosition());
}

// The sine of the road's slope under the car, or 0 if it is nearly level.
static float SteepnessUnder(const YxVehicleBase& car)
{
    // A vertical part of 0.05 counts as level and gives 0, while 0.3 or -0.3 gives 0.3.
    const float rise = std::abs(car.m_Progress->m_DriveDirection.y);
    return rise > 0.1f ? rise : 0;
}

static bool AreOnNeighbouringSegments(const YxVehicleBase& user, const YxVehicleBase& target)
{
    // A car that is on no segment has no neighbours, so the result is false and the user follows
    // the road instead.
    const YxRoadPlane* const own = YxGameGlobals::m_ScriptTrackM->GetCurrentSeg(user.Object());
    const YxRoadPlane* const other = YxGameGlobals::m_ScriptTrackM->GetCurrentSeg(target.Object());
    return own && other &&
           (other == own || other == own->m_NextRoad.Get() || other == own->m_PrevRoad.Get());
}

static bool IsFenceInTheWay(const YxVehicleBase& user, const glm::vec3& toTarget)
{
    const float height = YxGameGlobals::m_ScriptTrackM->GetRoadRaycastDistance(nullptr);
    // The ray is only as long as the distance to the aim point, so a fence behind the target
    // doesn't block the way.
    return bool(
        engine::Physics::Get().Raycast(user.BodyPosition() + user.Object().UpDirection() * height,
                                       toTarget, engine::Length(toTarget), FenceMask));
}

static void DropOntoRoad(RoadPoint& point, const YxVehicleBase& user)
{
    YxTrackSystem& track = *YxGameGlobals::m_ScriptTrackM;
    glm::vec3 normal = user.Object().UpDirection();
    // The normal is copied only if a road position was found; otherwise the point keeps the one it
    // had.
    if (track.GetCurrentSeg(user.Object()) && track.CalcRoadPosition(point.position, normal))
        point.normal = normal;
}

glm::vec3 MagnetPull::Aim(const YxVehicleBase& user, const YxVehicleBase& target)
{
    // If the target is 3 m to the right, the offset points to the target's left, so the user aims
    // at its near side rather than its centre.
    glm::vec3 sideOffset =
        target.Object().RightDirection() * (MetresToRight(user, target) > 0 ? -1.f : 1);
    sideOffset.y = 0;
    return target.BodyPosition() + sideOffset - user.BodyPosition();
}

RoadPoint MagnetPull::LookAhead(YxVehicleBase& user, const YxVehicleBase& target)
{
    YxTrackSystem& track = *YxGameGlobals::m_ScriptTrackM;
    const YxRoadPlane* const road = track.GetCurrentSeg(user.Object());
    // Without a usable segment the target's own position serves as the point ahead.
    if (!road || road->m_IsUseOBBCheck || !road->m_IsUseCollider)
        return {target.BodyPosition(), user.Object().UpDirection()};
    return road->m_Parent->m_MainRoad
               ? user.m_Progress.GetForwardPosition(m_ConstFindForwardDistance)
               : track.GetForwardPositionRaw(user.Object(), m_ConstFindForwardDistance);
}

glm::vec3 MagnetPull::SideForce(const YxVehicleBase& user, const YxVehicleBase& target,
                                bool isUserAhead) const
{
    const glm::vec3 aim = Aim(user, target);
    const float side = MetresToRight(user, target);
    const float metres = engine::Length(aim);
    // With the default of 10 m the force acts within 10 m, or within 20 m if the target is more
    // than 1 m to the side. A distance of 0 must leave here, because the next step divides by it.
    if (metres == 0 || metres >= m_fAddSideForceInDistance * (std::abs(side) > 1 ? 2 : 1))
        return glm::vec3(0);
    // For a target 2 m to the side and 10 m away, a user behind it gets 20 * 2 / 10 = 4 and a user
    // ahead gets 1. The sign of the side reverses the force. The cross product below uses the aim
    // at full length, which largely cancels the division by the distance.
    const float strength = (isUserAhead ? 5 : 20) * side / metres * m_fAddSideForceRate;
    return glm::cross(user.Object().UpDirection(), aim) *
           (user.m_Drive->m_CurrentSpeedPerHour / 20) * strength *
           std::max(1.0f, SteepnessUnder(user) * 100);
}

bool MagnetPull::Step(YxVehicleBase& user, const YxVehicleBase& target, float acceleration,
                      bool isUserAhead, bool isInAir) const
{
    engine::RigidBody& body = user.m_Chassis.Body();
    // True means that the pull goes on, so a body that is kinematic for a while only skips steps.
    if (!YxGameGlobals::m_ScriptTrackM || body.IsKinematic())
        return true;

    const glm::vec3 aim = Aim(user, target);
    const bool isNear = isInAir || AreOnNeighbouringSegments(user, target);
    const bool isClear = isNear && !IsFenceInTheWay(user, aim);
    // With a clear way only the normal of this point is used; the heading then comes from the aim.
    RoadPoint ahead = LookAhead(user, target);
    if (!isClear)
        DropOntoRoad(ahead, user);

    engine::SceneObject& car = user.Object();
    glm::vec3 force =
        (isClear ? engine::Normalise(aim) : car.ForwardDirection()) * body.mass * acceleration;
    if (isNear)
        force += SideForce(user, target, isUserAhead);

    const float step = user.m_Motion->m_FixedDelta;
    const float steepness = SteepnessUnder(user);
    const float rate = isClear ? m_fNearRotationRate : m_fFarRotationRate;
    // At a steepness of 0.3 the near rate of 10 gives 3, while the far rate of 20 gives 6, which
    // is cut to 5.6. Nearly level roads use 1.
    const float turnRate = steepness > 0 ? engine::Clamp(steepness * rate, 0.8f, 5.6f) : 1;
    const glm::vec3 heading = isClear ? aim : ahead.position - user.BodyPosition();
    // At 100 km/h, a step of 0.02 s and a turn rate of 1, the car turns 2% of the way. A standing
    // car doesn't turn.
    car.SetRotation(engine::Slerp(car.Rotation(), engine::LookRotation(heading, ahead.normal),
                                  step * turnRate * user.m_Drive->m_CurrentSpeedPerHour / 100));

    // In the air only 15% of the force is left, and its vertical part counts only with
    // m_OnJumpTarget set. On the ground, a user ahead and less than 1 m off the target's line ends
    // the pull, after the turn but before the push.
    if (isInAir)
    {
        force *= 0.15f;
        if (!user.m_Progress->m_OnJumpTarget)
            force.y = 0;
    }
    else if (isUserAhead && std::abs(glm::dot(target.Object().RightDirection(), aim)) < 1)
        return false;
    // Force times step is an impulse: 1000 kg at 30 m/s² for 0.02 s adds 0.6 m/s.
    body.AddImpulse(force * step);
    return true;
}
}    // namespace game
