// Speeds are authored in km/h but simulated in m/s.
#pragma once

namespace game
{
constexpr float KMHToMPS(float kilometresPerHour)
{
    return kilometresPerHour * (1 / 3.6f);
}
constexpr float MPSToKPH(float metresPerSecond)
{
    return metresPerSecond * 3.6f;
}

// Returns the distance that a push covers from the time `from` to the time `to` after its start.
// The push slows down evenly from `speed` and stops after `distance`. Once it has stopped, the
// result is negative.
constexpr float IntegrateDelta(float from, float to, float speed, float distance)
{
    return (to - from) * speed + (to * to - from * from) * (speed * speed / (distance * -4));
}
}    // namespace game
