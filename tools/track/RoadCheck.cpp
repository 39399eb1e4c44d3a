#include "tools/track/RoadCheck.h"

#include "tools/track/DriverLine.h"

#include <cmath>

namespace track
{
namespace
{
constexpr size_t FewestSegments = 6;    // with fewer the start line is never noticed
constexpr size_t MostSegments = 255;    // what a position on the track has room for
constexpr int MostSteps = 256;
constexpr float HeightOfCells = 16;    // a level above begins beyond those of the level below
constexpr float Spacing = 4;

std::string Metres(float metres)
{
    return std::to_string(static_cast<int>(metres)) + " m";
}

void CheckCuts(const TrackPlan& plan, const RoadLine& line, std::vector<std::string>& faults)
{
    const std::vector<Stretch> segments = CutIntoSegments(plan, line);
    if (segments.size() < FewestSegments)
        faults.push_back("only " + std::to_string(segments.size()) + " segments, a lap needs " +
                         std::to_string(FewestSegments) +
                         ": make it longer or its segments shorter");
    if (segments.size() > MostSegments)
        faults.push_back(std::to_string(segments.size()) + " segments, there is room for " +
                         std::to_string(MostSegments) + ": make them longer");
    if (segments.front().steps > MostSteps)
        faults.push_back(std::to_string(segments.front().steps) +
                         " steps in a segment, there is room for " + std::to_string(MostSteps));
    for (const Jump& jump : plan.jumps)
        if (jump.at < jump.length || jump.at > line.Length())
            faults.push_back("the jump at " + Metres(jump.at) + " doesn't lie within the lap");
}

// One line for the tightest place of each corner.
void CheckCorners(const RoadLine& line, std::vector<std::string>& faults)
{
    float tightest = 0;
    float place = 0;
    for (float metres = 0; metres < line.Length() + Spacing; metres += Spacing)
    {
        const float room = metres < line.Length() ? RoomOfDrivers(line, metres) : 1;
        if (room < tightest)
        {
            tightest = room;
            place = metres;
        }
        if (room < 0 || tightest == 0)
            continue;
        faults.push_back(
            "the corner at " + Metres(place) + " is too tight for computer drivers (radius " +
            Metres(1 / std::abs(line.At(place).curvature)) + "): make it rounder or wider");
        tightest = 0;
    }
}

void CheckLevels(const RoadLine& line, std::vector<std::string>& faults)
{
    // Neighbours along the road are near each other anyway.
    const float apart = 4 * line.At(0).width;
    for (float a = 0; a < line.Length(); a += Spacing)
        for (float b = a + apart; b < std::min(line.Length(), line.Length() + a - apart);
             b += Spacing)
        {
            const RoadFrame first = line.At(a);
            const RoadFrame second = line.At(b);
            const glm::vec3 between = second.centre - first.centre;
            const float room = (first.width + second.width) / 2 + 2 * RoadBeyondFence;
            const float height = std::abs(between.y);
            if (std::hypot(between.x, between.z) > room || height > HeightOfCells)
                continue;
            faults.push_back("the road at " + Metres(b) + " comes too close to that at " +
                             Metres(a) + ": keep " + Metres(room) + " between them, or " +
                             Metres(HeightOfCells) + " of height");
            return;
        }
}
}    // namespace

std::vector<std::string> CheckRoad(const TrackPlan& plan, const RoadLine& line)
{
    std::vector<std::string> faults;
    CheckCuts(plan, line, faults);
    CheckCorners(line, faults);
    CheckLevels(line, faults);
    return faults;
}
}    // namespace track
