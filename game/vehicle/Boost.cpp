/*
 * Builds the requests for speeding up and braking. Durations pass through unchanged, including an
 * infinite one.
 */
#include "game/vehicle/Boost.h"

#include "game/core/motion/Speed.h"

namespace game
{
SpeedUpParameter CreateSpeedUpParameter(float speedMPS, float accelMPS, float duration,
                                        const glm::vec3& direction, BOOST type, int level)
{
    return {type, std::max(1.0f, speedMPS), std::max(1.0f, accelMPS), duration, direction, level};
}

SpeedUpParameter Booster::Request(BOOST type, int level) const
{
    // The minimum of 1 applies after the conversion, so it means 1 m/s, which is 3.6 km/h: a
    // booster of 1.8 km/h still adds 3.6.
    return CreateSpeedUpParameter(KMHToMPS(speed), KMHToMPS(accel), duration, glm::vec3(0), type,
                                  level);
}

SlowDownParameter CreateSlowDownParameter(float decreasePercent, float decreaseKMHPerSecond,
                                          float duration, float slowDownSpeed)
{
    return {decreasePercent, std::max(1.0f, decreaseKMHPerSecond), duration,
            std::max(1.0f, slowDownSpeed)};
}
}    // namespace game
