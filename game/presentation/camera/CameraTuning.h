// How the race camera films a particular car: distances and heights in metres (negative is behind
// the car), fields of view in degrees, speeds in km/h, durations in seconds.
#pragma once

namespace game
{
struct tagCarPartsInfo;

struct CameraTuning
{
    CameraTuning() = default;    // for an average car
    explicit CameraTuning(const tagCarPartsInfo& car);

    float m_DBCameraDefaultDistance = -3.5f;
    float m_DBCameraDefaultHeight = 0.6f;
    float m_DBCameraDriftDistance = -3.3f;
    float m_DBCameraDriftHeight = 0.65f;
    float m_DBCameraBoosterDistance = -3.8f;
    float m_DBCameraBoosterHeight = 0.55f;
    float m_DBCameraDragonDistance = -4.5f;
    float m_DBCameraDragonHeight = 0.9f;
    float m_DBCameraSonCloudDistance = -4.2f;
    float m_DBCameraSonCloudHeight = 0.9f;
    float m_DBCameraLubuRushDistance = -4.5f;
    float m_DBCameraLubuRushHeight = 0.9f;

    // Distances in gauge and item boosts of levels 1 and 2. The sign is ignored.
    float m_DBCamera1TearBoosterDistance = 3.9f;
    float m_DBCamera2TearBoosterDistance = 4.1f;

    float m_DBCameraBoosterFOV = 78;
    float m_DBCameraDragonFOV = 88;
    float m_DBCameraSonCloudFOV = 84;
    float m_DBCameraLubuRushFOV = 88;
    float m_1tear_booster_camera_fov = 80;
    float m_2tear_booster_camera_fov = 84;
    float m_DBCameraDriftFOV = 4;          // added in a drift without a boost
    float m_camera_boost_drift_fov = 3;    // added in a drift with a boost

    // Without a boost, the field of view grows between these two speeds. They are compared with 1.5
    // times the car's speed.
    float m_normal_drive_camera_fov_min_speed = 60;
    float m_normal_drive_camera_fov_max_speed = 210;
    float m_normal_drive_camera_min_fov = 62;
    float m_normal_drive_camera_max_fov = 72;

    float m_camera_boost_zoomin_duration = 0.25f;
    float m_camera_boost_zoomout_duration = 0.6f;
    float m_camera_nitro_boost_zoomin_duration = 0.2f;
    float m_camera_nitro_boost_zoomout_duration = 0.6f;
    float m_camera_normal_zoomin_duration = 0.5f;
    float m_camera_normal_zoomout_duration = 0.5f;
    float m_camera_drift_zoomin_duration = 0.4f;
    float m_camera_drift_zoomout_duration = 0.4f;
};
}    // namespace game
