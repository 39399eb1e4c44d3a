#include "game/presentation/camera/CameraTuning.h"

#include "engine/math/Math.h"
#include "game/data/tables/tagCarPartsInfo.h"

namespace game
{
namespace
{
float Behind(float metres)
{
    return -engine::Clamp(metres, 0.25f, 10.0f);
}
float Above(float metres)
{
    return engine::Clamp(metres, 0.0f, 3.0f);
}
float Wide(float degrees)
{
    return engine::Clamp(degrees, 60.0f, 150.0f);
}
}    // namespace

CameraTuning::CameraTuning(const tagCarPartsInfo& car)
    : m_DBCameraDefaultDistance(Behind(car.f_camera_distance)),
      m_DBCameraDefaultHeight(Above(car.f_camera_height)),
      m_DBCameraDriftDistance(Behind(car.f_camera_drift_distance)),
      m_DBCameraDriftHeight(Above(car.f_camera_drift_height)),
      m_DBCameraBoosterDistance(Behind(car.f_camera_Booster_distance)),
      m_DBCameraBoosterHeight(Above(car.f_camera_Booster_height)),
      m_DBCameraDragonDistance(Behind(car.f_camera_Dragon_distance)),
      m_DBCameraDragonHeight(Above(car.f_camera_Dragon_height)),
      m_DBCameraSonCloudDistance(Behind(car.f_camera_SonCloud_distance)),
      m_DBCameraSonCloudHeight(Above(car.f_camera_SonCloud_height)),
      m_DBCameraLubuRushDistance(Behind(car.f_camera_LubuRush_distance)),
      m_DBCameraLubuRushHeight(Above(car.f_camera_LubuRush_height)),
      m_DBCamera1TearBoosterDistance(car.f_camera_1tear_booster_distance),
      m_DBCamera2TearBoosterDistance(car.f_camera_2tear_booster_distance),
      m_DBCameraBoosterFOV(Wide(car.f_camera_boost_FOV)),
      m_DBCameraDragonFOV(Wide(car.f_camera_Dragon_FOV)),
      m_DBCameraSonCloudFOV(Wide(car.f_camera_SonCloud_FOV)),
      m_DBCameraLubuRushFOV(Wide(car.f_camera_LubuRush_FOV)),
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
