/*
 * Compares where two game processes put the same car. Each process's printed lines become a Path,
 * and Add() checks the onlooker's positions against the original's, interpolated to the same
 * times. Results build up over several calls.
 */
#include "tests/game/app/online/Places.h"

#include "engine/math/Math.h"

#include <sstream>

namespace
{
// A car's positions and their times, as printed by one game process.
struct Path
{
    Path(const Game& game, int seat)
    {
        for (const std::string& line : game.All("place " + std::to_string(seat) + " "))
        {
            double time = 0;
            glm::vec3 at;
            // Each line overwrites jumps, so the last line's count stays.
            std::istringstream(line) >> time >> at.x >> at.y >> at.z >> jumps;
            positions[time] = at;
        }
    }

    std::optional<glm::vec3> At(double time) const
    {
        const auto after = positions.lower_bound(time);
        // Without an earlier position to start from, even the very first time has no answer.
        if (after == positions.begin() || after == positions.end())
            return std::nullopt;
        const auto before = std::prev(after);
        // Between times 1.0 and 1.5, for example, time 1.25 gives a factor of 0.5.
        return engine::Lerp(before->second, after->second,
                            float((time - before->first) / (after->first - before->first)));
    }

    std::map<double, glm::vec3> positions;
    int jumps = 0;
};
}    // namespace

void RemotePositionErrors::Add(const Game& original, const Game& onlooker, int seat)
{
    const Path driven(original, seat);
    const Path shown(onlooker, seat);
    for (const auto& [time, at] : shown.positions)
        if (const std::optional<glm::vec3> truth = driven.At(time))
            metres.push_back(glm::distance(at, *truth));
    std::ranges::sort(metres);
    jumps += shown.jumps;
}
