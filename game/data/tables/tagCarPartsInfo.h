// One kart part: a body, a spoiler or a set of wheels. The body holds the tuning of the whole kart.
// i_max_speed, i_max_accel and i_max_power are stats from 1 to 200; other speeds are in km/h,
// accelerations in km/h per second, times in seconds. In names, "tear" means tier and "drft" means
// drift.
#pragma once

#include "game/data/reading/TableColumns.h"

namespace game
{
struct tagCarPartsInfo
{
    int32_t i_code = 0;
    std::string s_Model;    // name of the model's template
    std::string s_name;
    int32_t i_MaterialIndex = 0;
    std::string s_icon_code;
    int32_t i_car_type = 0;    // eVehicleParts + 1

    int32_t i_max_speed = 0;
    int32_t i_max_accel = 0;
    int32_t i_max_power = 0;

    int32_t i_handling = 0;
    float i_drift_stats = 0;
    float f_drift_handling = 0;
    float f_drift_handlingReturn = 0;
    float f_drift_handlingNone = 0;

    // Seconds that a drift must last to reach levels 1 to 3. The add_speed values aren't used.
    float f_drft_1tear_start = 0;
    float f_drft_2tear_start = 0;
    float f_drft_3tear_start = 0;
    float f_drft_1tear_add_speed = 0;
    float f_drft_2tear_add_speed = 0;
    float f_drft_3tear_add_speed = 0;

    // Boost at the end of a drift, by drift level.
    float f_drft_dash_1tear_speed = 0;
    float f_drft_dash_1tear_accel = 0;
    float f_drft_dash_1tear_time = 0;
    float f_drft_dash_1tear_add_accel = 0;
    float f_drft_dash_1tear_add_time = 0;
    float f_drft_dash_2tear_speed = 0;
    float f_drft_dash_2tear_accel = 0;
    float f_drft_dash_2tear_time = 0;
    float f_drft_dash_2tear_add_accel = 0;
    float f_drft_dash_2tear_add_time = 0;
    float f_drft_dash_3tear_speed = 0;
    float f_drft_dash_3tear_accel = 0;
    float f_drft_dash_3tear_time = 0;
    float f_drft_dash_3tear_add_accel = 0;
    float f_drft_dash_3tear_add_time = 0;

    // How quickly drifts fill the drift gauge, and the fraction of it that refills each second
    // without a drift.
    float f_nitro_acquire = 0;
    float f_nitro_recovery = 0;

    // Boost from the gauge, by level. The game only uses levels 1 to 3.
    float f_drft_booster_1tear_speed = 0;
    float f_drft_booster_1tear_accel = 0;
    float f_drft_booster_1tear_time = 0;
    float f_drft_booster_1tear_add_accel = 0;
    float f_drft_booster_1tear_add_time = 0;
    float f_drft_booster_2tear_speed = 0;
    float f_drft_booster_2tear_accel = 0;
    float f_drft_booster_2tear_time = 0;
    float f_drft_booster_2tear_add_accel = 0;
    float f_drft_booster_2tear_add_time = 0;
    float f_drft_booster_3tear_speed = 0;
    float f_drft_booster_3tear_accel = 0;
    float f_drft_booster_3tear_time = 0;
    float f_drft_booster_3tear_add_accel = 0;
    float f_drft_booster_3tear_add_time = 0;
    float f_drft_booster_4tear_speed = 0;
    float f_drft_booster_4tear_accel = 0;
    float f_drft_booster_4tear_time = 0;
    float f_drft_booster_4tear_add_accel = 0;
    float f_drft_booster_4tear_add_time = 0;

    float f_start_booster_success_speed = 0;
    float f_start_booster_success_accel = 0;
    float f_start_booster_success_time = 0;
    float f_start_booster_success_ratio = 0;
    float f_start_booster_success_add_time = 0;
    float f_start_booster_fail_add_time = 0;

    // Boost in the air and after landing.
    float f_Fly_Booster_speed = 0;
    float f_Fly_Booster_accel = 0;
    float f_Fly_Booster_time = 0;
    float f_FlyToRoad_Booster_speed = 0;
    float f_FlyToRoad_Booster_accel = 0;
    float f_FlyToRoad_Booster_time = 0;

    // Random speed pads, by strength. Despite its name, `time` is a distance in metres: cars that
    // are at least this far behind the leader get the extra speed of the `add_speed` fields.
    float f_boostzone_1tear_speed = 0;
    float f_boostzone_1tear_aceel = 0;
    float f_boostzone_1tear_time = 0;
    float f_boostzone_2tear_speed = 0;
    float f_boostzone_2tear_aceel = 0;
    float f_boostzone_2tear_time = 0;
    float f_boostzone_3tear_speed = 0;
    float f_boostzone_3tear_aceel = 0;
    float f_boostzone_3tear_time = 0;
    // Extra speed for cars far behind the leader, as a fraction of the pad's speed. Contrary to
    // their names, 1tear to 3tear mean how far behind the car is, and near, middle and far mean a
    // weak, medium or strong pad.
    float f_boostzone_1tear_add_speed_1st_near = 0;
    float f_boostzone_1tear_add_speed_1st_middle = 0;
    float f_boostzone_1tear_add_speed_1st_far = 0;
    float f_boostzone_2tear_add_speed_1st_near = 0;
    float f_boostzone_2tear_add_speed_1st_middle = 0;
    float f_boostzone_2tear_add_speed_1st_far = 0;
    float f_boostzone_3tear_add_speed_1st_near = 0;
    float f_boostzone_3tear_add_speed_1st_middle = 0;
    float f_boostzone_3tear_add_speed_1st_far = 0;

    // Boosts from portals and items. The warp values have no effect.
    float f_warp_booster_spped = 0;
    float f_warp_booster_accel = 0;
    float f_warp_booster_time = 0;
    float f_portal_booster_spped = 0;
    float f_portal_booster_accel = 0;
    float f_portal_booster_time = 0;
    float f_nirto_item_speed = 0;
    float f_nirto_item_accel = 0;
    float f_nitro_item_time = 0;
    float f_nitro_upgrade_item_speed = 0;
    float f_nitro_upgrade_item_accel = 0;
    float f_nitro_upgrade_item_time = 0;

    // Speeds at which the wind effects start, as shown on the speedometer.
    float f_wind_effect_1tear_speed = 0;
    float f_wind_effect_2tear_speed = 0;
    float f_wind_effect_3tear_speed = 0;

    // The chase camera: field of view in degrees, distance and height in metres, speeds as shown on
    // the speedometer. The rotation scales, the `speed_FOV` values and the 3tear boost values are
    // never read.
    float f_camera_FOV = 0;
    float f_camera_speed_min = 0;
    float f_camera_speed_max = 0;
    float f_camera_max_FOV = 0;
    float f_camera_1tear_speed_FOV = 0;
    float f_camera_2tear_speed_FOV = 0;
    float f_camera_3tear_speed_FOV = 0;
    float f_camera_distance = 0;
    float f_camera_height = 0;
    float f_camera_rotation_scale = 0;
    float f_camera_drift_FOV = 0;
    float f_camera_drift_boost_FOV = 0;
    float f_camera_drift_distance = 0;
    float f_camera_drift_height = 0;
    float f_camera_drift_rotation_scale = 0;
    float f_camera_boost_FOV = 0;
    float f_camera_1tear_boost_FOV = 0;
    float f_camera_2tear_boost_FOV = 0;
    float f_camera_3tear_boost_FOV = 0;
    float f_camera_Booster_distance = 0;
    float f_camera_Booster_height = 0;
    float f_camera_Booster_rotation_scale = 0;
    float f_camera_1tear_booster_distance = 0;
    float f_camera_2tear_booster_distance = 0;
    float f_camera_3tear_booster_distance = 0;
    float f_camera_Dragon_FOV = 0;
    float f_camera_Dragon_distance = 0;
    float f_camera_Dragon_height = 0;
    float f_camera_Dragon_rotation_scale = 0;
    float f_camera_LubuRush_FOV = 0;
    float f_camera_LubuRush_distance = 0;
    float f_camera_LubuRush_height = 0;
    float f_camera_LubuRush_rotation_scale = 0;
    float f_camera_SonCloud_FOV = 0;
    float f_camera_SonCloud_distance = 0;
    float f_camera_SonCloud_height = 0;
    float f_camera_SonCloud_rotation_scale = 0;

    // How long changes of the field of view take, in seconds.
    float f_camera_FOV_booster_zoomout_duration = 0;
    float f_camera_FOV_booster_zoomin_duration = 0;
    float f_camera_FOV_nitro_booster_zoomout_duration = 0;
    float f_camera_FOV_nitro_booster_zoomin_duration = 0;
    float f_camera_FOV_normal_zoomout_duration = 0;
    float f_camera_FOV_normal_zoomin_duration = 0;
    float f_camera_FOV_drift_zoomout_duration = 0;
    float f_camera_FOV_drift_zoomin_duration = 0;

    // Never set or read.
    float f_uphill_speed_decrease = 0;

    static std::span<const TableColumn> Columns();
};
}    // namespace game
