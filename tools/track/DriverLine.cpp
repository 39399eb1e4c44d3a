#include "tools/track/DriverLine.h"

#include <cmath>

namespace track
{
namespace
{
constexpr float SightOfDrivers = 30;
constexpr float FromFence = 1.8f;    // the closest that a driver's line gets to a fence

// Returns the average curvature of the stretch that a driver at this place steers by.
float CurvatureAround(const RoadLine& line, float metres)
{
    float sum = 0;
    constexpr int reach = 12;
    for (int away = -reach; away <= reach; away += 3)
        sum += line.At(metres + away).curvature;
    return sum / (2 * reach / 3 + 1);
}
}    // namespace

float LeadDriver(const RoadLine& line, float metres, float wanted)
{
    const float curvature = CurvatureAround(line, metres);
    const float radius = 1 / std::max(std::abs(curvature), 0.0001f);
    const float outward = std::sqrt(radius * radius + SightOfDrivers * SightOfDrivers) - radius;
    const float room = line.At(metres).width / 2 - FromFence;
    return engine::Clamp(wanted - std::copysign(outward, curvature), -room, room);
}

float RoomOfDrivers(const RoadLine& line, float metres)
{
    const float radius = 1 / std::max(std::abs(CurvatureAround(line, metres)), 0.0001f);
    const float led = radius + std::abs(LeadDriver(line, metres, 0));
    const float driven = std::sqrt(std::max(0.0f, led * led - SightOfDrivers * SightOfDrivers));
    return line.At(metres).width / 2 - std::abs(driven - radius);
}
}    // namespace track
