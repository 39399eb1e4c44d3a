/*
 * Turns a car's row of camera settings into the values that the race camera works with. Each
 * member is set from the row, so none of the header's defaults for an average car remains. Most
 * distances, heights and fields of view are limited to a usable range on the way, while speeds,
 * durations and the settings for boosts of levels 1 and 2 are taken as they are.
 */
#include "game/presentation/camera/CameraTuning.h"

#include "engine/math/Math.h"
#include "game/data/tables/tagCarPartsInfo.h"

namespace game
{
namespace
{
float ClampDistance(float metres)
{
    // The row gives distances as positive metres, but the camera counts backwards as negative, so
    // the sign changes after clamping: 3.5 becomes -3.5, 12 becomes -10, and 0 or less becomes
    // -0.25. The result is never 0, so the camera can't end up at the car's own position.
    return -engine::Clamp(metres, 0.25f, 10.0f);
}
float ClampHeight(float metres)
{
    return engine::Clamp(metres, 0.0f, 3.0f);
}
float ClampFieldOfView(float degrees)
{
    return engine::Clamp(degrees, 60.0f, 150.0f);
}
}    // namespace

// The distances for boosts of levels 1 and 2 keep the row's sign, because CameraZoom takes their
// absolute value. The drift field of view has its own limits, -50 to 50, because it is added to
// another angle and may also narrow the view.
CameraTuning::CameraTuning(const tagCarPartsInfo& car)
    : m_DBCameraDefaultDistance(ClampDistance(car.f_camera_distance)),
      m_DBCameraDefaultHeight(ClampHeight(car.f_camera_height)),
      m_DBCameraDriftDistance(ClampDistance(car.f_camera_drift_distance)),
      m_DBCameraDriftHeight(ClampHeight(car.f_camera_drift_height)),
      m_DBCameraBoosterDistance(ClampDistance(car.f_camera_Booster_distance)),
      m_DBCameraBoosterHeight(ClampHeight(car.f_camera_Booster_height)),
      m_DBCameraDragonDistance(ClampDistance(car.f_camera_Dragon_distance)),
      m_DBCameraDragonHeight(ClampHeight(car.f_camera_Dragon_height)),
      m_DBCameraSonCloudDistance(ClampDistance(car.f_camera_SonCloud_distance)),
      m_DBCameraSonCloudHeight(ClampHeight(car.f_camera_SonCloud_height)),
      m_DBCameraLubuRushDistance(ClampDistance(car.f_camera_LubuRush_distance)),
      m_DBCameraLubuRushHeight(ClampHeight(car.f_camera_LubuRush_height)),
      m_DBCamera1TearBoosterDistance(car.f_camera_1tear_booster_distance),
      m_DBCamera2TearBoosterDistance(car.f_camera_2tear_booster_distance),
      m_DBCameraBoosterFOV(ClampFieldOfView(car.f_camera_boost_FOV)),
      m_DBCameraDragonFOV(ClampFieldOfView(car.f_camera_Dragon_FOV)),
      m_DBCameraSonCloudFOV(ClampFieldOfView(car.f_camera_SonCloud_FOV)),
      m_DBCameraLubuRushFOV(ClampFieldOfView(car.f_camera_LubuRush_FOV)),
      m_1tear_booster_camera_fov(car.f_camera_1tear_boost_FOV),
      m_2tear_booster_camera_fov(car.f_camera_2tear_boost_FOV),
      m_DBCameraDriftFOV(engine::Clamp(car.f_camera_drift_FOV, -50.0f, 50.0f)),
      m_camera_boost_drift_fov(car.f_camera_drift_boost_FOV),
      m_normal_drive_camera_fov_min_speed(car.f_camera_speed_min),
      m_normal_drive_camera_fov_max_speed(car.f_camera_speed_max),
      m_normal_drive_camera_min_fov(car.f_camera_FOV),
      m_normal_drive_camera_max_fov(car.f_camera_max_FOV),
      m_camera_boost_zoomin_duration(car.f_camera_FOV_booster_zoomin_duration),
      m_camera_boost_zoomout_duration(car.f_camera_FOV_booster_zoomout_duration),
      m_camera_nitro_boost_zoomin_duration(car.f_camera_FOV_nitro_booster_zoomin_duration),
      m_camera_nitro_boost_zoomout_duration(car.f_camera_FOV_nitro_booster_zoomout_duration),
      m_camera_normal_zoomin_duration(car.f_camera_FOV_normal_zoomin_duration),
      m_camera_normal_zoomout_duration(car.f_camera_FOV_normal_zoomout_duration),
      m_camera_drift_zoomin_duration(car.f_camera_FOV_drift_zoomin_duration),
      m_camera_drift_zoomout_duration(car.f_camera_FOV_drift_zoomout_duration)
{
}
}    // namespace game
