/*
 * Moves the field of view at each physics step towards a target chosen from the car's states,
 * boosts and speed, and picks the camera distance for boosts. The drawn angle is the sum of
 * m_PrevFOV, which follows the target, and m_ExtraFOV, a remainder that fades to 0 after a smooth
 * reset. BeginStep has to save this sum before SetCameraFov changes it, so that DrawnFieldOfView
 * can blend between two steps for frames that fall between them. Boosts are grouped into tiers,
 * and the values for tier 3 change over time through ZoomInAndOut.
 */
#include "game/presentation/camera/CameraZoom.h"

#include "engine/object/World.h"
#include "game/data/YxCSVDataPool.h"
#include "game/presentation/camera/YxVehicleCamera.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(CameraZoom, ZoomInAndOut)

namespace
{
// Boosts of the same tier look alike: 0 for drifts, pads and the start, 1 to 3 for the gauge and
// items.
int TierOf(eBoostType boost)
{
    // The result is used as an index into arrays of four elements, so a new tier also needs an
    // entry in FieldOfViewFor and DistanceFor.
    switch (boost)
    {
    case eBoostType::ITEM_NITRO_1:
    case eBoostType::GAUGE_1:
        return 1;
    case eBoostType::ITEM_NITRO_2:
    case eBoostType::GAUGE_2:
        return 2;
    case eBoostType::GAUGE_3:
        return 3;
    default:
        return 0;
    }
}
}    // namespace

// --- field of view ---

void CameraZoom::BeginStep(float seconds)
{
    constexpr float CatchUpRate = 20;    // degrees per second
    m_LastStepFOV = m_PrevFOV + m_ExtraFOV;
    m_ExtraFOV = engine::MoveTowards(m_ExtraFOV, 0.0f, CatchUpRate * seconds);
}

void CameraZoom::SetCameraFov(float seconds)
{
    const float target = GetTargetCameraFOV();
    // The duration sets a rate and isn't the time to arrive, because each step covers a share of
    // the gap that is left. With a step of 0.02 s and a duration of 0.5 s the share is 0.04: from
    // 62 towards 72, the first step adds 0.4 degrees and the next 0.384.
    m_PrevFOV =
        engine::Lerp(m_PrevFOV, target, seconds / GetCameraActionDuration(m_PrevFOV, target));
}

void CameraZoom::HoldCameraFOV(float degrees)
{
    // Setting all three values makes DrawnFieldOfView return `degrees` for any step fraction,
    // without a blend from the old view.
    m_PrevFOV = m_LastStepFOV = degrees;
    m_ExtraFOV = 0;
}

void CameraZoom::Reset(bool smoothly)
{
    const float narrow = m_Camera.m_Tuning.m_normal_drive_camera_min_fov;
    // Moves the difference into m_ExtraFOV, so the drawn sum doesn't jump. From 80 with a narrow
    // view of 62, m_PrevFOV becomes 62 and m_ExtraFOV grows by 18, which BeginStep then removes in
    // 0.9 seconds.
    if (smoothly)
        m_ExtraFOV += std::exchange(m_PrevFOV, narrow) - narrow;
    else
        HoldCameraFOV(narrow);
}

float CameraZoom::DrawnFieldOfView(float stepFraction) const
{
    return engine::Lerp(m_LastStepFOV, m_PrevFOV + m_ExtraFOV, stepFraction);
}

float CameraZoom::GetTargetCameraFOV()
{
    const CameraTuning& tuning = m_Camera.m_Tuning;
    const auto isIn = [this](eVehicleState state)
    { return m_Camera.m_States.IsContainsVehicleState(state); };
    // Forgets the widest view of the past boost, so that the next one isn't held to it.
    if (!isIn(eVehicleState::BOOST))
        final_booster_fov = 0;
    // The order of these checks decides which state wins when several are active. A drift adds
    // nothing in these three.
    if (isIn(eVehicleState::DRAGON))
        return tuning.m_DBCameraDragonFOV;
    if (isIn(eVehicleState::LUBU_RUSH))
        return tuning.m_DBCameraLubuRushFOV;
    if (isIn(eVehicleState::SON_CLOUD))
        return tuning.m_DBCameraSonCloudFOV;
    const bool isDrifting = isIn(eVehicleState::DRIFT);
    if (!isIn(eVehicleState::BOOST))
        return GetCameraFOVForNormalDrive() + (isDrifting ? tuning.m_DBCameraDriftFOV : 0);

    // From one boost to the next, the view may widen but not narrow, unless the strongest boost is
    // active.
    const auto& boosts = m_Camera.Boosts();
    // The BOOST state and the list of boosts are separate, so the list is checked before back() is
    // called on it.
    const float wanted =
        boosts.empty() ? tuning.m_DBCameraBoosterFOV : FieldOfViewFor(boosts.back());
    const bool mayNarrowView = m_Camera.HasBoost(eBoostType::GAUGE_3);
    // With the default tuning, a tier 1 boost after one of tier 2 wants 80 degrees but keeps 84.
    // The drift part is added only to the returned value, so it disappears when the drift ends.
    final_booster_fov = mayNarrowView ? wanted : std::max(final_booster_fov, wanted);
    return final_booster_fov + (isDrifting ? tuning.m_camera_boost_drift_fov : 0);
}

float CameraZoom::FieldOfViewFor(eBoostType boost) const
{
    const CameraTuning& tuning = m_Camera.m_Tuning;
    const float fovByTier[] = {tuning.m_DBCameraBoosterFOV, tuning.m_1tear_booster_camera_fov,
                               tuning.m_2tear_booster_camera_fov, boost3_fov};
    return fovByTier[TierOf(boost)];
}

float CameraZoom::GetCameraFOVForNormalDrive() const
{
    const CameraTuning& tuning = m_Camera.m_Tuning;
    const float speed = m_Camera.Car().m_Drive->m_CurrentSpeedPerHour * 1.5f;
    // With the default tuning, a car at 90 km/h counts as 135, halfway between 60 and 210, which
    // gives 67 degrees, halfway between 62 and 72.
    return engine::Lerp(tuning.m_normal_drive_camera_min_fov, tuning.m_normal_drive_camera_max_fov,
                        engine::InverseLerp(tuning.m_normal_drive_camera_fov_min_speed,
                                            tuning.m_normal_drive_camera_fov_max_speed, speed));
}

// --- how fast ---

float CameraZoom::GetCameraActionDuration(float current, float target) const
{
    const CameraTuning& tuning = m_Camera.m_Tuning;
    const auto isIn = [this](eVehicleState state)
    { return m_Camera.m_States.IsContainsVehicleState(state); };
    const bool zoomsIn = current > target;
    if (isIn(eVehicleState::BOOST) || m_Camera.IsCarried())
        return GetBoostCameraActionDuration(current, target);
    if (isIn(eVehicleState::DRIFT))
        return zoomsIn ? tuning.m_camera_drift_zoomin_duration
                       : tuning.m_camera_drift_zoomout_duration;
    return zoomsIn ? tuning.m_camera_normal_zoomin_duration
                   : tuning.m_camera_normal_zoomout_duration;
}

float CameraZoom::GetBoostCameraActionDuration(float current, float target) const
{
    const CameraTuning& tuning = m_Camera.m_Tuning;
    const bool zoomsIn = current > target;
    const auto& boosts = m_Camera.Boosts();
    const int tier = boosts.empty() ? 0 : TierOf(boosts.back());
    // While the car is carried, the nitro durations below apply, even if the last boost is of tier
    // 3.
    if (tier == 3 && !m_Camera.IsCarried())
        return boost3_duration;
    if (tier > 0 || m_Camera.IsCarried())
        return zoomsIn ? tuning.m_camera_nitro_boost_zoomin_duration
                       : tuning.m_camera_nitro_boost_zoomout_duration;
    // The two durations are deliberately swapped, so that the view widens quickly at the start of
    // the boost.
    return zoomsIn ? tuning.m_camera_boost_zoomout_duration : tuning.m_camera_boost_zoomin_duration;
}

int CameraZoom::GetBoostTier() const
{
    if (m_Camera.IsCarried())
        return 1;
    // The last boost with a tier above 0 wins, so one of tier 0 that follows a GAUGE_2 doesn't
    // hide it and the result stays 2.
    int tier = 0;
    for (const eBoostType boost : m_Camera.Boosts())
        if (const int boostTier = TierOf(boost))
            tier = boostTier;
    return tier;
}

// --- distance ---

float CameraZoom::GetCameraDistanceForBooster() const
{
    // The distances have mixed signs, so their sizes are compared: -3.8 for tier 0 and 4.1 for
    // tier 2 give -4.1. Without a boost, or if all distances are 0, the tuning's boost distance is
    // used.
    float greatestDistance = 0;
    for (const eBoostType boost : m_Camera.Boosts())
        greatestDistance = std::max(greatestDistance, std::abs(DistanceFor(boost)));
    return greatestDistance > 0 ? -greatestDistance : m_Camera.m_Tuning.m_DBCameraBoosterDistance;
}

float CameraZoom::DistanceFor(eBoostType boost) const
{
    const CameraTuning& tuning = m_Camera.m_Tuning;
    const float distanceByTier[] = {tuning.m_DBCameraBoosterDistance,
                                    tuning.m_DBCamera1TearBoosterDistance,
                                    tuning.m_DBCamera2TearBoosterDistance, boost3_distance};
    return distanceByTier[TierOf(boost)];
}

// --- the strongest boost ---

void CameraZoom::Start3rdBoostCameraAction()
{
    // An earlier run still waiting would otherwise wake up during the new one and set the ZoomOut
    // values too soon.
    m_Camera.Stop(&CameraZoom::ZoomInAndOut);
    m_Camera.Start(&CameraZoom::ZoomInAndOut);
}

engine::Routine CameraZoom::ZoomInAndOut()
{
    const HbCSVConstFloatInfo& numbers = YxCSVDataPool::Init().IfConstFloatInfo;
    boost3_fov = numbers.GetValue("3rdBoostZoomInFov");
    boost3_distance = numbers.GetValue("3rdBoostZoomInDistance");
    boost3_duration = numbers.GetValue("3rdBoostZoomInDuration");
    // The same number is both the pace of the first zoom and the time until the second begins. The
    // ZoomOut values set afterwards stay in place until the next start.
    co_await engine::Seconds(boost3_duration);
    boost3_fov = numbers.GetValue("3rdBoostZoomOutFov");
    boost3_distance = numbers.GetValue("3rdBoostZoomOutDistance");
    boost3_duration = numbers.GetValue("3rdBoostZoomOutDuration");
}
}    // namespace game
