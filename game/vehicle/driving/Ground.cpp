#include "game/vehicle/driving/Ground.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Wheel.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/tuning/StatValue.h"

namespace game
{
DESCRIBE(Ground)

namespace
{
constexpr float ShortRayLength = 3.7f;    // metres
constexpr float LongRayLength = 100.2f;
// In degrees. If the road's normal changes by at least this much, m_GroundedNormal is set close to
// world up instead.
constexpr float MinSuddenAngle = 75;

int CountGrounded(const std::array<YxWheel, 2>& wheels)
{
    return static_cast<int>(
        std::ranges::count_if(wheels, [](const YxWheel& wheel)
                              { return wheel.m_Collider && wheel.m_Collider->IsGrounded(); }));
}
}    // namespace

void Ground::Tune()
{
    m_fFlyBoosterHeight = StatValue("공중 부스터 높이m", 3);
    m_fFlyAddAccel = StatValue("공중 추가 가속도%") * 0.01f;
    m_fFlyToRoadDecAccel = StatValue("공중 착지 감속%", 95) * 0.01f;
}

void Ground::ResetGroundNormal()
{
    m_GroundedNormal = m_Car.Object().UpDirection();
}

void Ground::Reset()
{
    m_IsFlyBooster = false;
    m_OnParaglidingState = eParagliding::NONE;
    m_IsGroundHitSuccess = true;
    m_IsWheelGroundedAny = true;
    m_IsWheelGroundedAll = true;
    m_OnFlyState = false;
    m_Car.m_Boosts.RemoveDicAccel(eAddSpeedID::FlyAddAccel);
}

glm::vec3 Ground::Up() const
{
    const glm::vec3 up = m_Car.Object().UpDirection();
    return m_IsGroundHitSuccess_Mass ? engine::Normalise(m_GroundHitData_Mass.normal + up) : up;
}

void Ground::FixedUpdateWheelGroundedBase()
{
    m_NumOfGroundedFront = CountGrounded(m_Car.m_Chassis->m_ArrayFWheel);
    m_NumOfGroundedRear = CountGrounded(m_Car.m_Chassis->m_ArrayRWheel);
    const int grounded = m_NumOfGroundedFront + m_NumOfGroundedRear;
    m_IsWheelGroundedAll = grounded == m_Car.m_Chassis->m_NumOfTotalWheel;
    m_IsWheelGroundedAny = grounded > 0;
    if (m_IsWheelGroundedAny && !m_Car.m_Progress->m_OnJumpTarget)
        m_Car.m_Progress.MarkAsLanded();

    m_OnFlyStateOld = m_OnFlyState;
    m_OnFlyState = !m_IsWheelGroundedAny;
    if (m_OnFlyState && m_Car.IsVehicleLocal())
    {
        const bool rises = m_Car.m_Motion->m_vVelocityDirect.y >= 0;
        RaceCamera& camera = YxGameGlobals::Camera();
        camera.SetVehicleState(rises ? eVehicleState::JUMP_ASCEND : eVehicleState::JUMP_DESCENT);
        camera.ReleaseVehicleState(rises ? eVehicleState::JUMP_DESCENT
                                         : eVehicleState::JUMP_ASCEND);
    }
    if (m_OnFlyStateOld && !m_OnFlyState)
    {
        m_OnParaglidingState = eParagliding::NONE;
        // A car that is only being placed, as on the grid, hasn't landed.
        if (!m_Car.m_Stops->m_OnPhysicsDisable)
            m_Car.Notify(YxVehicleEvent::Type::COLLIDE, {CollisionEvent::C_DROP1});
        m_Car.Notify(YxVehicleEvent::Type::FLY_OFF);
    }
}

void Ground::CountAsGrounded()
{
    m_NumOfGroundedFront = m_NumOfGroundedRear = 2;
    m_IsWheelGroundedAll = m_Car.m_Chassis->m_NumOfTotalWheel == 4;
    m_IsWheelGroundedAny = true;
    m_OnFlyStateOld = std::exchange(m_OnFlyState, false);
    if (m_OnFlyStateOld)
        m_Car.Notify(YxVehicleEvent::Type::FLY_OFF);
}

void Ground::FixedUpdateDownConstantForceBase()
{
    engine::RigidBody& body = m_Car.m_Chassis.Body();
    m_VehicleUpNor = m_Car.Object().UpDirection();
    const glm::vec3 origin = m_Car.BodyPosition() + m_VehicleUpNor * 0.2f;

    m_GroundHitData =
        engine::Physics::Get().Raycast(origin, -m_VehicleUpNor, ShortRayLength, RoadMask, &body);
    m_IsGroundHitSuccess = static_cast<bool>(m_GroundHitData);
    if (m_IsGroundHitSuccess)
        SetGroundNormal(m_GroundHitData.normal);
    OfferFlyBooster();
    PullDown();
    if (!m_OnFlyState)
    {
        m_IsGroundNor = false;
        m_IsGroundToFly = false;
    }
    else if (!m_IsGroundHitSuccess)
        m_IsGroundToFly = true;

    // On the road, the short ray's result is reused, because a longer ray would hit the same spot.
    m_GroundHitData_Mass = m_IsGroundHitSuccess && !m_OnFlyState
                               ? m_GroundHitData
                               : engine::Physics::Get().Raycast(origin, -m_VehicleUpNor,
                                                                LongRayLength, RoadMask, &body);
    m_IsGroundHitSuccess_Mass = static_cast<bool>(m_GroundHitData_Mass);
    if (m_OnFlyState && m_IsGroundHitSuccess_Mass)
        AlignWithGroundBelow();
    body.SetAngularVelocity(m_OnFlyState ? glm::vec3(0) : body.AngularVelocity() * 0.75f);

    // A ray that misses reports its full length, so the shadow disappears.
    if (m_Car.IsVehicleLocal())
        m_Car.Looks().SetShadowAlpha(1 - m_GroundHitData.distance / ShortRayLength);
}

// Pulls the car toward the ground. In the air, the pull grows for a second.
void Ground::PullDown()
{
    const Motion& motion = m_Car.m_Motion;
    if (m_OnFlyState != m_OnFlyStateOld)
        m_GravityMassTimer = 0;
    const float extra = ExtraPull();
    float pull = 22;
    if (m_OnFlyState)
    {
        m_GravityMassTimer = std::min(1.0f, m_GravityMassTimer + motion->m_FixedDelta);
        pull = engine::Clamp(15 + 12 * std::pow(m_GravityMassTimer, motion->m_FixedDelta * 25),
                             0.0f, 40.0f);
    }
    m_DBWeight = m_OnParaglidingState == eParagliding::Go
                     ? 9.81f
                     : engine::Lerp(m_DBWeight, extra + pull, motion->m_FixedDelta * 12.5f);
    if (motion->m_fVelocityMag > 1)
        m_Car.m_Chassis.Body().AddImpulse(-m_GroundedNormal * m_Car.m_Chassis->m_RigidBodyMass *
                                          m_DBWeight * motion->m_FixedDelta);
}

void Ground::FixedUpdateStickGroundBase2()
{
    const glm::vec3 velocity = m_Car.Velocity();
    if (!m_IsGroundHitSuccess && glm::dot(m_GroundedNormal, velocity) > 0)
        m_Car.SetVelocity(engine::Normalise(engine::ProjectOnPlane(velocity, m_GroundedNormal)) *
                          m_Car.m_Motion->m_fVelocityMag);
}

void Ground::SetGroundNormal(const glm::vec3& normal)
{
    const bool isSudden = engine::AngleBetween(normal, m_GroundedNormal) >= MinSuddenAngle;
    m_GroundedNormal =
        isSudden ? engine::Lerp(engine::Up, normal, m_Car.m_Motion->m_FixedDelta * 5) : normal;
}

// Offers the player a boost when the car is high enough in the air, and another one on landing.
void Ground::OfferFlyBooster()
{
    // Landing ends the extra acceleration even if the car is stopped or driven by the computer.
    if (!m_OnFlyState && m_OnFlyStateOld)
        m_Car.m_Boosts.RemoveDicAccel(eAddSpeedID::FlyAddAccel);
    if (!m_Car.IsPlayerTypeLocal() || m_Car.m_Stops->m_OnStopState)
    {
        m_IsFlyBooster = m_IsFlyBooster && m_OnFlyState;    // reset on landing
        return;
    }
    if (m_OnFlyState && !m_IsFlyBooster)
    {
        // So far, this step has only searched for the road a few metres down. If it found none, use
        // the previous step's result, which reaches further. If that found none, either, the height
        // is infinite.
        const engine::RaycastHit& below =
            m_IsGroundHitSuccess ? m_GroundHitData : m_GroundHitData_Mass;
        const float height =
            below ? engine::Distance(below.point, m_Car.BodyPosition()) : engine::Infinity;
        if (height > m_fFlyBoosterHeight)
        {
            YxLog::Nor("m_GroundHitData - ", height);
            m_Car.m_MomentBooster.OfferForFlight(BOOST::FLY);
            m_IsFlyBooster = true;
        }
    }
    else if (!m_OnFlyState && m_IsFlyBooster)
    {
        m_Car.m_MomentBooster.OfferForFlight(BOOST::FLYTOROAD);
        m_IsFlyBooster = false;
    }

    if (m_OnFlyState && !m_OnFlyStateOld)
        m_Car.m_Boosts.AddDicAccel(eAddSpeedID::FlyAddAccel,
                                   m_Car.m_Performance->m_fStatAccelKPH * m_fFlyAddAccel);
}

// Returns the extra pull that trigger volumes apply to a car in the air. Also bends the car's
// flight toward the ground.
float Ground::ExtraPull()
{
    if (m_Car.m_Effects.m_fControlDownForce == 0 || m_IsWheelGroundedAny)
        return 0;
    const Motion& motion = m_Car.m_Motion;
    const int speedClass = motion->m_fVelocityMag < 41.666f   ? 0
                           : motion->m_fVelocityMag < 55.555f ? 1
                                                              : 2;
    const engine::RaycastHit below = engine::Physics::Get().Raycast(
        m_Car.BodyPosition() + motion->m_vVelocityRotDirect, -m_GroundedNormal, 1,
        engine::Physics::DefaultRayLayers, &m_Car.m_Chassis.Body());
    constexpr float BendPerMetre[] = {2.5f, 4.25f, 6};
    constexpr float BendWithoutGroundNear[] = {0.1f, 0.2f, 0.3f};
    const float bend =
        below ? BendPerMetre[speedClass] * below.distance : BendWithoutGroundNear[speedClass];
    if (below)
        YxLog::Nor("down force bends the flight by ", bend);
    m_Car.SetVelocity(engine::Normalise(motion->m_vVelocityRotDirect - m_GroundedNormal * bend) *
                      motion->m_fVelocityMag);
    return engine::Clamp(m_Car.m_Effects.m_fControlDownForce, 0.0f, 100.0f);
}

// Turns a flying car so that it lands on its wheels.
void Ground::AlignWithGroundBelow()
{
    constexpr float MaxAlignHeight = 2.5f;
    const Motion& motion = m_Car.m_Motion;
    const glm::vec3 normal = m_GroundHitData_Mass.normal;
    if (!m_IsGroundHitSuccess && m_OnParaglidingState == eParagliding::NONE)
        SetGroundNormal(normal);

    const float height = engine::Distance(m_Car.BodyPosition(), m_GroundHitData_Mass.point);
    if (height != m_GroundNorDis)
        m_IsGroundNor = height < m_GroundNorDis;
    m_GroundNorDis = height;

    float fraction = motion->m_FixedDelta;
    if (height < MaxAlignHeight)
    {
        const float alignRate =
            2 * (1 + std::sin(glm::radians((1 - height / MaxAlignHeight) * 90)));
        if (m_IsGroundNor)
        {
            if (height < 1)
                fraction = 1;
            m_Car.SetVelocity(engine::Lerp(m_Car.Velocity(),
                                           engine::Normalise(motion->m_vVelocityRotDirect) *
                                               motion->m_fVelocityMag,
                                           alignRate * motion->m_FixedDelta));
        }
        fraction *= alignRate;
    }
    engine::SceneObject& car = m_Car.Object();
    car.SetRotation(engine::Slerp(
        car.Rotation(), engine::FromToRotation(m_VehicleUpNor, normal) * car.Rotation(), fraction));
}
}    // namespace game
