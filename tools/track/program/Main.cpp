// Builds a track from its plan:   track_builder art/tracks/J_02.json
#include "engine/storage/Files.h"
#include "tools/track/RoadSamples.h"

#include <cstdio>

int main(int argc, char** argv)
{
    if (argc != 2)
    {
        std::puts("Usage: track_builder art/tracks/NAME.json");
        return 2;
    }
    const std::filesystem::path file = argv[1];
    const std::optional<track::TrackPlan> plan =
        engine::ReadRecord<track::TrackPlan>(engine::ReadFile(file).value_or(""), file.string());
    if (!plan)
        return 1;
    std::vector<std::string> faults;
    const track::RoadLine line(*plan, faults);
    for (const std::string& fault : faults)
        std::printf("%s: %s\n", file.c_str(), fault.c_str());
    if (!faults.empty())
        return 1;
    std::filesystem::path road = file;
    road.replace_extension(".road.json");
    engine::WriteFile(road, track::DescribeRoad(*plan, line));
    std::printf("%s: a lap of %.0f m\n", file.c_str(), line.Length());
}
