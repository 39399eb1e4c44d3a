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

// Returns the distance that a push covers between two times after its start. Its speed falls
// linearly from `speed` to 0, which it reaches after `distance`. Negative once the push has ended.
constexpr float IntegrateDelta(float from, float to, float speed, float distance)
{
    return (to - from) * speed + (to * to - from * from) * (speed * speed / (distance * -4));
}
}    // namespace game
