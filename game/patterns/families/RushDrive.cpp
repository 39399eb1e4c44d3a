/*
 * Moves a car along the road by turning it towards a point ahead and blending its velocity in that
 * direction. Step looks up the current road segment and chooses Fly if no wheel touches the
 * ground, FixedUpdateEmptyRoad over a gap, or FixedUpdateRoad. On the ground, PullToSurface then
 * corrects the distance to the road. Between steps, the class remembers only the time driven and
 * whether a jump pad controls the flight.
 */
#include "game/patterns/families/RushDrive.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxWayPointManager.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
// Finds the road surface under the car. If `road` is null, the ray starts at the track's default
// height above the car.
static engine::RaycastHit SurfaceUnder(const YxVehicleBase& car, const YxRoadPlane* road,
                                       uint32_t layers)
{
    // The ray follows the car's own up direction, so it also finds the road on steep slopes and
    // walls. Starting above the body lets it find a surface that the car has sunk into.
    const glm::vec3 up = car.Object().UpDirection();
    const float height = YxGameGlobals::m_ScriptTrackM->GetRoadRaycastDistance(road);
    return engine::Physics::Get().Raycast(car.BodyPosition() + up * height, -up, engine::Infinity,
                                          layers);
}

static void PullToSurface(YxVehicleBase& car, const YxRoadPlane& road, uint32_t layers)
{
    // The offset in metres is added as m/s: a body 0.2 m above the surface gains 0.2 m/s towards
    // it in each step.
    if (const engine::RaycastHit surface = SurfaceUnder(car, &road, layers))
        car.SetVelocity(car.Velocity() + surface.point - car.BodyPosition());
}

static void BlendVelocity(YxVehicleBase& car, const glm::vec3& targetVelocity, float fraction,
                          bool isInAir)
{
    glm::vec3 velocity = engine::Lerp(car.Velocity(), targetVelocity, fraction);
    // In the air, the blended vertical speed is halved in each step, which flattens the flight.
    // With m_OnArriveJumpTarget set, the car keeps its own vertical speed.
    if (isInAir)
        velocity.y = car.m_Progress->m_OnArriveJumpTarget ? car.Velocity().y : velocity.y / 2;
    car.SetVelocity(velocity);
}

// Turns the car towards the point and sets its velocity. Returns false for a kinematic car, which
// is only turned.
static bool HeadFor(YxVehicleBase& car, const RoadPoint& point, RushPace pace, bool isInAir)
{
    // With a turn rate of 5 and a step of 0.02 s, the fraction is 0.1: the car turns by a tenth of
    // the remaining angle, and its velocity moves a tenth of the way to the target.
    const float fraction = pace.turnRate * car.m_Motion->m_FixedDelta;
    const glm::vec3 direction = engine::Normalise(point.position - car.BodyPosition());
    engine::SceneObject& object = car.Object();
    object.SetRotation(
        engine::Slerp(object.Rotation(), engine::LookRotation(direction, point.normal), fraction));
    if (car.m_Chassis.Body().IsKinematic())
        return false;
    BlendVelocity(car, direction * pace.speed, fraction, isInAir);
    return true;
}

void RushDrive::Step(YxVehicleBase& car, RushPace pace)
{
    m_DrivenSeconds += car.m_Motion->m_FixedDelta;
    YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    const YxRoadPlane* const road = track ? track->GetCurrentSeg(car.Object()) : nullptr;
    if (!road)
        return;
    if (!car.m_Ground->m_IsWheelGroundedAny)
        return Fly(car, *road, pace);

    // A wheel has touched the ground, so the jump pad's flight is over.
    m_OnJumpTarget = false;
    if (road->m_EmptyRoad)
        FixedUpdateEmptyRoad(car, *road, pace.speed);
    else
        FixedUpdateRoad(car, *road, pace, 0, false);
}

void RushDrive::Fly(YxVehicleBase& car, const YxRoadPlane& road, RushPace pace)
{
    // Once set, the flag stays set until landing, even if the car's own flag is cleared earlier.
    // Until then, the rush changes neither heading nor velocity.
    m_OnJumpTarget |= car.m_Progress->m_OnJumpTarget;
    if (m_OnJumpTarget || car.m_Chassis.Body().IsKinematic())
        return;
    // The higher the car, the further ahead it aims: a hit at distance 15 makes it look 25 + 15 =
    // 40 m ahead, so it doesn't dive at the road.
    if (const engine::RaycastHit below = SurfaceUnder(car, nullptr, RoadMask))
        FixedUpdateRoad(car, road, pace, below.distance, true);
    else
        BlendVelocity(car, car.Object().ForwardDirection() * pace.speed,
                      m_ConstTransformLerpRatioOnJump * car.m_Motion->m_FixedDelta, true);
}

void RushDrive::FixedUpdateRoad(YxVehicleBase& car, const YxRoadPlane& road, RushPace pace,
                                float extraLookAhead, bool isInAir) const
{
    // If the line of waypoints doesn't reach far enough, PointOnLine returns a point straight
    // ahead.
    const float ahead = m_FindForwardDistance + extraLookAhead;
    const RoadPoint point =
        car.m_Progress.PointOnLine(int(YxWayPointManager::SET::S_3), ahead, ahead);
    // No pull in the air, for a kinematic car, or in the first 0.01 s of driving.
    if (HeadFor(car, point, pace, isInAir) && !isInAir && m_DrivenSeconds > m_ConstUpdateTime)
        PullToSurface(car, road, RoadMask);
}

// Drives over a gap, where only an invisible floor holds the car.
void RushDrive::FixedUpdateEmptyRoad(YxVehicleBase& car, const YxRoadPlane& road, float speed)
{
    const RoadPoint point =
        YxGameGlobals::m_ScriptTrackM->GetForwardPositionRaw(car.Object(), m_FindForwardDistance);
    // The turn rate from the pace is replaced by 1 here. The pull needs the mask of m_LayerHide,
    // because the floor over a gap isn't road.
    if (HeadFor(car, point, {speed, m_ConstTransformLerpRatioOnJump}, false))
        PullToSurface(car, road, MaskOf(m_LayerHide));
}
}    // namespace game
