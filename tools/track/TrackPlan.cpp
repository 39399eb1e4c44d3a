/*
 * Turns the JSON text of a plan into a TrackPlan and collects what is wrong with it as lines of
 * text. The DESCRIBE lines name the members that the engine's reader looks for in each type.
 * ReadPlan returns whatever could be read even if there were faults, so a caller has to look at
 * `faults` before using the plan.
 */
#include "tools/track/TrackPlan.h"

namespace track
{
DESCRIBE(Corner, at, radius, width, bank)
DESCRIBE(Theme, from, name)
DESCRIBE(Jump, at, length, height)
DESCRIBE(Section, from, to, properties, gap, fences, barriers, paint, barrierPaint, height, reset,
         ease, width, pipe, wall, strips, stripPaint, stripProperties, drivers)
DESCRIBE(SideRoad, leaves, joins, through, width, stretches)
DESCRIBE(Target, field, at, beside, height, tilt, model)
DESCRIBE(Pad, at, beside, model, road, height, scale, settings, targets)
DESCRIBE(Portal, at, beside, to, toBeside, level)
DESCRIBE(Volume, from, to, road, across, height, model, type, settings, paint)
DESCRIBE(Gate, at, road, type, settings)
DESCRIBE(Paints, road, start, jump, barrier)
DESCRIBE(Sun, height, heading, colour, intensity)
DESCRIBE(View, at, beside, height, sight)
DESCRIBE(BoxRow, at, spacing)
DESCRIBE(Shot, from, to, beside, height, sight, seconds)
DESCRIBE(TrackPlan, points, jumps, themes, pads, boxes, film, width, segmentLength, stepLength,
         scenery, stretches, sideRoads, portals, volumes, gates, paints, sun, sky, view)

float Section::WeightAt(float metres) const
{
    // The nearer end of the section decides. For a section from 100 to 200 with an ease of 30, the
    // weight at 115 is smoothstep(15 / 30) = 0.5. Outside the section the distance is negative,
    // which gives 0. A section shorter than twice its ease never reaches 1. The lower limit of
    // 0.01 avoids a division by zero.
    return glm::smoothstep(0.0f, std::max(ease, 0.01f), std::min(metres - from, to - metres));
}

TrackPlan ReadPlan(std::string_view text, std::vector<std::string>& faults)
{
    struct StrictReader : engine::FieldReader
    {
        explicit StrictReader(std::vector<std::string>& lines) : faults(lines) {}
        bool IsLenient() const override { return false; }
        void ReportProblem(const std::string& what) override { faults.push_back(what); }

        std::vector<std::string>& faults;
    } reader(faults);

    TrackPlan plan;
    const std::optional<engine::Json> json = engine::Json::Parse(text, "the plan");
    // The lengths are checked only if reading succeeded. CutIntoSegments later divides by
    // segmentLength and stepLength.
    if (!json || !engine::FieldTraits<TrackPlan>::Read(*json, plan, reader))
        faults.push_back("it isn't a JSON object");
    else if (plan.width <= 0 || plan.segmentLength <= 0 || plan.stepLength <= 0)
        faults.push_back("width, segmentLength and stepLength must be more than 0");
    return plan;
}
}    // namespace track
