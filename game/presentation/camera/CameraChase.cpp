/*
 * Computes the chase camera's pose from the car's motion, ground contact and state. Each call
 * first eases the height, distance and aim, then places the camera, then sets the lean, and
 * finally turns the camera toward a point ahead of the car. These steps share smoothed members
 * that carry over between calls, so the result depends on earlier calls as well as on the pose
 * passed in. Different easing rates make some parts trail the car more than others.
 */
#include "game/presentation/camera/CameraChase.h"

#include "game/context/HbIngameOptions.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(CameraChase, m_RatioFollowNormalX, m_RatioFollowNormalY, m_RatioFollowNormalZ,
         m_RatioFollowDriftX, m_fRatioFollowManualDriftX, m_RatioFollowDriftY, m_RatioFollowDriftZ,
         m_RatioFollowFlyX, m_RatioFollowFlyY, m_RatioFollowFlyZ)

namespace
{
constexpr float DirectDis = 1.75f;    // how far the camera looks ahead of the car, in metres
// Speed in m/s below which the camera looks straight ahead.
constexpr float c_fLimitMagMin = 8.333f;
constexpr float LookHeight = 1.35f;    // how far above the car the camera looks, in metres

// Targets for CameraChase's Height and dis, so the distance is negative, too.
struct CameraOffset
{
    float height;
    float distance;
};

CameraOffset ChooseCameraOffset(const YxVehicleCamera& camera)
{
    const CameraTuning& tuning = camera.m_Tuning;
    const CameraOffset usual{tuning.m_DBCameraDefaultHeight, tuning.m_DBCameraDefaultDistance};
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    const auto isIn = [&](eVehicleState state)
    { return camera.m_States.IsContainsVehicleState(state); };
    // Outside a running race the car's state is ignored.
    if (!master || !master->IsOnGame())
        return usual;
    // The first match wins, so the order sets the priority. A car that is boosting and drifting
    // gets the boost offset.
    if (isIn(eVehicleState::DRAGON))
        return {tuning.m_DBCameraDragonHeight, tuning.m_DBCameraDragonDistance};
    if (isIn(eVehicleState::LUBU_RUSH))
        return {tuning.m_DBCameraLubuRushHeight, tuning.m_DBCameraLubuRushDistance};
    if (isIn(eVehicleState::SON_CLOUD))
        return {tuning.m_DBCameraSonCloudHeight, tuning.m_DBCameraSonCloudDistance};
    if (isIn(eVehicleState::BOOST))
        return {tuning.m_DBCameraBoosterHeight, camera.m_Zoom.GetCameraDistanceForBooster()};
    if (isIn(eVehicleState::DRIFT))
        return {tuning.m_DBCameraDriftHeight, tuning.m_DBCameraDriftDistance};
    return usual;
}
}    // namespace

// The order matters: Move needs the height, distance and aim from SetState, and Look needs the up
// direction from Move, the angle from Roll and the new position.
CameraPose CameraChase::Follow(const CameraPose& now, float seconds)
{
    SetState(seconds);
    const glm::vec3 position = Move(now.position, seconds);
    Roll(seconds);
    return {position, Look({position, now.rotation}, seconds)};
}

void CameraChase::SetState(float seconds)
{
    const YxVehicleBase& car = m_Camera.Car();
    const CameraOffset offset = ChooseCameraOffset(m_Camera);
    const bool isBoosted =
        m_Camera.m_States.IsContainsVehicleState(eVehicleState::BOOST) && !m_Camera.IsCarried();
    // The rate is the inverse of the duration: 0.5 s gives 2, which closes 4 % of the gap in a
    // step of 0.02 s. The usual rate of 10 closes 20 %.
    const float zoomRate =
        isBoosted ? 1 / m_Camera.m_Zoom.GetBoostCameraActionDuration(dis, offset.distance) : 10;
    Height = engine::Lerp(Height, offset.height, seconds * 10);
    dis = engine::Lerp(dis, offset.distance, seconds * zoomRate);

    const glm::vec3 ahead = car.Object().ForwardDirection();
    // Bends the aim slightly toward the direction of travel. A unit vector at right angles to the
    // car would turn it by about 14 degrees.
    const glm::vec3 toward = engine::Normalise(car.m_Motion->m_vVelocityRotDirect * 0.25f + ahead);
    DirectNor = engine::Lerp(DirectNor, toward * DirectDis, seconds * 25);
    // DirectNor is eased even while the car is slow, so it is up to date when the car passes the
    // limit.
    m_vAim = car.m_Motion->m_fVelocityMag > c_fLimitMagMin ? DirectNor : ahead * DirectDis;
}

glm::vec3 CameraChase::Move(const glm::vec3& from, float seconds)
{
    const YxVehicleBase& car = m_Camera.Car();
    // Blends the car's up direction with the ground's normal. At a rate of just 1 per second,
    // bumps hardly tilt the camera.
    m_vVehicleUp = engine::Lerp(
        m_vVehicleUp,
        engine::Normalise(car.Object().UpDirection() + car.m_Ground->m_GroundedNormal), seconds);
    m_qSlerp = engine::Slerp(m_qSlerp, engine::LookRotation(m_vAim, m_vVehicleUp), seconds * 4);

    // The camera's distance behind the car has two parts: 35 % of `dis` along the car's own axis,
    // and the rest along m_qSlerp, which follows the car's turns with a delay.
    const glm::vec3 localOffset(0, Height + car.m_Chassis->m_LocalPosDriftCameraTarget.y,
                                0.65f * dis - 2.3f);
    // With dis at -4, the first part is -1.4 m and the second -2.6 - 2.3 = -4.9 m, so the camera
    // is 6.3 m behind when both directions agree.
    const glm::vec3 targetPosition = car.BodyPosition() +
                                     car.Object().ForwardDirection() * (0.35f * dis) +
                                     m_qSlerp * localOffset;
    return engine::Lerp(from, targetPosition, seconds * 45);
}

void CameraChase::Roll(float seconds)
{
    const YxVehicleBase& car = m_Camera.Car();
    const Motion& motion = car.m_Motion;
    // Keeps the current lean while the car is slow or in the air.
    if (motion->m_fVelocityMag < c_fLimitMagMin || car.m_Ground->m_OnFlyState)
        return;
    // Factors of 0.5 and 1 give a lean of -8 degrees. The lean builds up at rate 5 in a drift and
    // fades at rate 2 afterwards.
    const float lean = -16 * motion->m_fSinDecelerationRatio * motion->m_fVelocityRightDot;
    m_ZAxisRot = car.m_Drift->m_OnDriftState ? engine::Lerp(m_ZAxisRot, lean, seconds * 5)
                                             : engine::Lerp(m_ZAxisRot, 0, seconds * 2);
}

glm::quat CameraChase::Look(const CameraPose& from, float seconds)
{
    // The shake offset moves the point looked at, not the camera's position, so a shake turns the
    // camera.
    const glm::vec3 point = m_Camera.Car().BodyPosition() + m_vVehicleUp * LookHeight + m_vAim +
                            m_Camera.m_Shakes.m_TargetAddPosition;
    m_transUpPrev = engine::Lerp(m_transUpPrev, m_vVehicleUp, seconds * 35);
    m_vCameraForward =
        engine::Lerp(m_vCameraForward, engine::Normalise(point - from.position), seconds * 35);
    // The lean is on the right so that it turns around the camera's own viewing axis. Swapping the
    // factors would turn it around the world's forward axis.
    const glm::quat targetRotation = engine::LookRotation(m_vCameraForward, m_transUpPrev) *
                                     engine::AngleAxis(m_ZAxisRot, engine::Forward);
    return engine::Slerp(from.rotation, targetRotation, seconds * 45);
}

float CameraChase::FollowRatio(float flying, float drifting, float otherwise) const
{
    // Flying takes priority over drifting.
    if (m_Camera.Car().m_Ground->m_OnFlyState)
        return flying;
    return m_Camera.m_States.IsContainsVehicleState(eVehicleState::DRIFT) ? drifting : otherwise;
}

float CameraChase::GetFollowRatioX() const
{
    const bool isDifficult = HbIngameOptions::IsDifficult();
    return FollowRatio(m_RatioFollowFlyX,
                       isDifficult ? m_fRatioFollowManualDriftX : m_RatioFollowDriftX,
                       m_RatioFollowNormalX);
}

float CameraChase::GetFollowRatioY() const
{
    return FollowRatio(m_RatioFollowFlyY, m_RatioFollowDriftY, m_RatioFollowNormalY);
}

float CameraChase::GetFollowRatioZ() const
{
    return FollowRatio(m_RatioFollowFlyZ, m_RatioFollowDriftZ, m_RatioFollowNormalZ);
}
}    // namespace game
