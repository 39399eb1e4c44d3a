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

// Returns how far a pushed object moves from time `from` to `to`, in seconds since the push. It
// decelerates evenly from `speed` and stops after `distance`. Negative for times after the stop.
constexpr float IntegrateDelta(float from, float to, float speed, float distance)
{
    return (to - from) * speed + (to * to - from * from) * (speed * speed / (distance * -4));
}
}    // namespace game
