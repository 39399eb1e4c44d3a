#include "tools/track/RoadSamples.h"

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
    for (const Theme& theme : plan.themes)
        if (theme.from <= metres)
            name = theme.name;
    return name;
}
}    // namespace

std::string DescribeRoad(const TrackPlan& plan, const RoadLine& line)
{
    std::string text = "{ \"length\": " + std::to_string(line.Length()) + ",\n  \"samples\": [\n";
    const int count = static_cast<int>(line.Length() / Spacing);
    for (int i = 0; i < count; ++i)
    {
        const float metres = line.Length() * i / count;
        const RoadFrame frame = line.At(metres);
        engine::JsonWriter json;
        json.BeginObject();
        json.Member("metres").Value(std::round(metres * 100) / 100);
        Write(json, "centre", frame.centre, 1000);
        Write(json, "right", frame.right, 10000);
        Write(json, "up", frame.up, 10000);
        json.Member("width").Value(std::round(frame.width * 100) / 100);
        json.Member("theme").Value(std::string_view(ThemeAt(plan, metres)));
        json.EndObject();
        text += "    " + json.Text() + (i + 1 < count ? ",\n" : "\n");
    }
    return text + "  ] }\n";
}
}    // namespace track
