/*
 * Treats a driver who steers toward a point 30 m ahead as a right triangle: the road's radius and
 * the look-ahead are the legs, the aim point's radius is the hypotenuse. AimOffset solves it for
 * the aim point, and DriverClearance feeds that limited offset back in to get the radius really
 * driven.
 */
#include "tools/track/DriverLine.h"

#include <cmath>

namespace track
{
namespace
{
constexpr float DriverLookAhead = 30;
constexpr float MinEdgeDistance = 1.8f;    // metres between a driver's line and the road's edge

// Returns the road's curvature, averaged over 12 m before and after this place.
float CurvatureAround(const RoadLine& line, float metres)
{
    float sum = 0;
    constexpr int reach = 12;
    for (int away = -reach; away <= reach; away += 3)
        sum += line.At(metres + away).curvature;
    return sum / (2 * reach / 3 + 1);
}
}    // namespace

float AimOffset(const RoadLine& line, float metres, float wanted)
{
    const float curvature = CurvatureAround(line, metres);
    const float radius = 1 / std::max(std::abs(curvature), 0.0001f);
    const float outward = std::sqrt(radius * radius + DriverLookAhead * DriverLookAhead) - radius;
    const float room = line.At(metres).width / 2 - MinEdgeDistance;
    // Positive offsets are to the right, so a positive curvature moves the aim to the left. At a
    // curvature of 0.01 the radius is 100 m and the shift 4.4 m.
    return engine::Clamp(wanted - std::copysign(outward, curvature), -room, room);
}

float DriverClearance(const RoadLine& line, float metres)
{
    const float radius = 1 / std::max(std::abs(CurvatureAround(line, metres)), 0.0001f);
    const float aimRadius = radius + std::abs(AimOffset(line, metres, 0));
    const float drivenRadius =
        std::sqrt(std::max(0.0f, aimRadius * aimRadius - DriverLookAhead * DriverLookAhead));
    // On a road 10 m wide with radius 50, the shift of 8.3 m is limited to 3.2. The driver then
    // runs at radius 43.9, 6.1 m inside the centre line, which gives -1.1.
    return line.At(metres).width / 2 - std::abs(drivenRadius - radius);
}
}    // namespace track
