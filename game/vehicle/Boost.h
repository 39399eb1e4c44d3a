// The kinds of boosts, and the requests that pads, boosters, items and skills make to speed a car
// up or slow it down.
#pragma once

#include "engine/math/Math.h"
#include "engine/reflect/Enum.h"

namespace game
{
enum class BOOST : int32_t
{
    ON,    // set while any other kind is active
    ZONE,
    INSTANT,
    GAUGE,
    START,
    DRIFT,
    FLY,
    FLYTOROAD
};
DESCRIBE_ENUM(BOOST, ON, ZONE, INSTANT, GAUGE, START, DRIFT, FLY, FLYTOROAD)

// A running boost's kind and level, for the HUD, the camera and GaugeBooster::NextLevel.
enum class eBoostType : int32_t
{
    NONE,
    START,
    TRIGGER_1,
    TRIGGER_2,
    TRIGGER_3,
    DRIFT_1,
    DRIFT_2,
    DRIFT_3,
    ITEM_NITRO_1,
    ITEM_NITRO_2,
    GAUGE_1,
    GAUGE_2,
    GAUGE_3
};

struct SpeedUpParameter
{
    BOOST BoostType = BOOST::ON;
    float InIncreaseMPSSpeed = 0;    // m/s added to the top speed
    float InIncreaseMPSAccel = 0;    // m/s per second
    float InDuration = 0;            // seconds
    glm::vec3 InDirection{0};
    int InBoostLevel = 0;    // 1 to 4, or 0 for none
};

// Raises `speedMPS` and `accelMPS` to at least 1.
SpeedUpParameter CreateSpeedUpParameter(float speedMPS, float accelMPS, float duration,
                                        const glm::vec3& direction, BOOST type, int level = 0);

// A boost's strength and duration, in the units of the tables.
struct Booster
{
    float speed = 0;       // km/h
    float accel = 0;       // km/h per second
    float duration = 0;    // seconds

    Booster operator+(const Booster& more) const
    {
        return {speed + more.speed, accel + more.accel, duration + more.duration};
    }
    Booster operator*(float factor) const
    {
        return {speed * factor, accel * factor, duration * factor};
    }
    SpeedUpParameter Request(BOOST type, int level) const;
};

struct SlowDownParameter
{
    float InDecreasePercent = 0;    // 0 to 1; stored, but has no effect
    float InDecreasePerHour = 1;    // km/h per second
    float InDuration = 0;           // seconds; if infinite, lasts until cancelled
    float InSlowDownSpeed = 1;      // km/h, the speed to brake to
};

// Clamps `decreaseKMHPerSecond` and `slowDownSpeed` to at least 1.
SlowDownParameter CreateSlowDownParameter(float decreasePercent, float decreaseKMHPerSecond,
                                          float duration, float slowDownSpeed);
}    // namespace game
