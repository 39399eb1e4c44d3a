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

// How far a push carries between two moments after its start: its speed falls evenly to zero, where
// `distance` is covered. Negative once the push is over.
constexpr float IntegrateDelta(float from, float to, float speed, float distance)
{
    return (to - from) * speed + (to * to - from * from) * (speed * speed / (distance * -4));
}
}    // namespace game
