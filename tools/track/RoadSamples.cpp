/*
 * Turns the main road and its side roads into a single JSON text. Each road is walked in
 * near-equal intervals of about two metres, every sample is written by a JsonWriter of its own,
 * and the samples are joined by hand with commas and line breaks. The main road's object stays
 * open until the side roads have been nested inside it.
 */
#include "tools/track/RoadSamples.h"

#include "tools/track/TrackRoad.h"

#include <cmath>

namespace track
{
namespace
{
constexpr float Spacing = 2;

void Write(engine::JsonWriter& json, const char* name, const glm::vec3& vector, float precision)
{
    json.Member(name).BeginList();
    for (int axis = 0; axis < 3; ++axis)
        json.Value(std::round(vector[axis] * precision) / precision);
    json.EndList();
}

std::string ThemeAt(const TrackPlan& plan, float metres)
{
    std::string name;
    // The last match wins, so the plan's themes have to be in ascending order of `from`. The name
    // stays empty before the first one.
    for (const Theme& theme : plan.themes)
        if (theme.from <= metres)
            name = theme.name;
    return name;
}

// The members of the road's JSON object, without its braces.
std::string DescribeTrackRoad(const TrackPlan& plan, const TrackRoad& trackRoad)
{
    const RoadLine& line = trackRoad.line;
    std::string text = "\"length\": " + std::to_string(line.Length()) + ",\n  \"samples\": [\n";
    const int intervals = static_cast<int>(line.Length() / Spacing);
    // The main road leaves out the sample at its full length, where a closed line is back at its
    // start. A side road needs it as its far end.
    const int count = trackRoad.IsMain() ? intervals : intervals + 1;
    for (int i = 0; i < count; ++i)
    {
        // Dividing by the number of intervals stretches the spacing to fit: 101 metres give 50
        // intervals of 2.02 metres.
        const float metres = line.Length() * i / intervals;
        const RoadFrame frame = line.At(metres);
        engine::JsonWriter json;
        json.BeginObject();
        json.Member("metres").Value(std::round(metres * 100) / 100);
        // The middle between the fences differs from the centre line if the strips are unequal:
        // strips of 2 and 4 metres move it 1 metre to the right.
        Write(json, "centre", frame.Beside((frame.Fence(-1) + frame.Fence(1)) / 2), 1000);
        Write(json, "right", frame.right, 10000);
        Write(json, "up", frame.up, 10000);
        json.Member("width").Value(std::round((frame.Fence(1) - frame.Fence(-1)) * 100) / 100);
        json.Member("theme").Value(std::string_view(ThemeAt(plan, trackRoad.InLap(metres))));
        if (trackRoad.SectionAt(metres).gap)
            json.Member("gap").Value(true);
        if (frame.curl > 0)
            json.Member("pipe").Value(std::round(glm::degrees(frame.curl) * 10) / 10);
        json.EndObject();
        text += "    " + json.Text() + (i + 1 < count ? ",\n" : "\n");
    }
    return text + "  ]";
}
}    // namespace

std::string DescribeRoad(const TrackPlan& plan, const RoadLine& line)
{
    const std::vector<TrackRoad> roads = RoadsOf(plan, line);
    std::string text = "{ " + DescribeTrackRoad(plan, roads.front());
    for (size_t i = 1; i < roads.size(); ++i)
        text += (i == 1 ? ",\n  \"sideRoads\": [ { " : ", { ") + DescribeTrackRoad(plan, roads[i]) +
                " }";
    return text + (roads.size() > 1 ? " ] }\n" : " }\n");
}
}    // namespace track
