/*
 * Examines a track plan and collects a sentence for each fault found; an empty list means that the
 * plan passed. CheckRoad runs the checks in a fixed order with two early exits: side roads are
 * examined before the roads are built from them, and positions before anything uses them as
 * indices or places on a line. The remaining checks rely on both, and append to the same list
 * without depending on each other's results.
 */
#include "tools/track/RoadCheck.h"

#include "engine/object/Template.h"
#include "tools/track/DriverLine.h"
#include "tools/track/Surfaces.h"

#include <cmath>
#include <set>

namespace track
{
namespace
{
constexpr size_t MinSegments = 6;      // with fewer, crossing the start line is never noticed
constexpr size_t MaxSegments = 255;    // a position code has 8 bits for the segment
constexpr int MaxSteps = 256;
constexpr float MetresBetweenChecks = 4;

std::string MetresText(float metres)
{
    // The cast drops the fraction, so 12.9 is shown as 12 m. A value just past a limit can
    // therefore read like the limit itself.
    return std::to_string(static_cast<int>(metres)) + " m";
}

void CheckSegments(const TrackPlan& plan, const TrackRoad& main, std::vector<std::string>& faults)
{
    const std::vector<Stretch>& segments = main.segments;
    if (segments.size() < MinSegments)
        faults.push_back("only " + std::to_string(segments.size()) + " segments, but a lap needs " +
                         std::to_string(MinSegments) +
                         ": make the lap longer or its segments shorter");
    if (segments.size() > MaxSegments)
        faults.push_back(std::to_string(segments.size()) + " segments, but at most " +
                         std::to_string(MaxSegments) + " are possible: make them longer");
    // Only the segment with the most steps is reported, however many exceed the limit. The list
    // must not be empty, because std::ranges::max needs at least one element.
    if (const int steps = std::ranges::max(segments, {}, &Stretch::steps).steps; steps > MaxSteps)
        faults.push_back(std::to_string(steps) + " steps in a segment, but at most " +
                         std::to_string(MaxSteps) + " are possible");
    // A jump must be at least its own length away from the start: one of 15 m at 10 m is reported.
    for (const Jump& jump : plan.jumps)
        if (jump.at < jump.length || jump.at > main.line.Length())
            faults.push_back("the jump at " + MetresText(jump.at) + " doesn't lie within the lap");
}

// Reports each corner that is too tight for computer drivers, but only at its tightest point.
void CheckCorners(const RoadLine& line, std::vector<std::string>& faults)
{
    // Zero means that no tight corner is open. While the clearance is negative, the lowest value
    // and its place are remembered; the first place with room again reports them and resets this
    // to zero. Clearances of -0.5, -1.2, -0.3 and 0.4 give one fault, at the second place.
    float minClearance = 0;
    float tightestMetres = 0;
    // Runs one step past the end, where the room counts as 1. Without this step, a tight corner
    // that lasts until the end of the lap would never be closed and reported.
    for (float metres = 0; metres < line.Length() + MetresBetweenChecks;
         metres += MetresBetweenChecks)
    {
        const float room = metres < line.Length() ? DriverClearance(line, metres) : 1;
        if (room < minClearance)
        {
            minClearance = room;
            tightestMetres = metres;
        }
        // Goes on if the corner still lasts, or if there was none to report.
        if (room < 0 || minClearance == 0)
            continue;
        faults.push_back("the corner at " + MetresText(tightestMetres) +
                         " is too tight for computer drivers (radius " +
                         MetresText(1 / std::abs(line.At(tightestMetres).curvature)) +
                         "): make it rounder or wider");
        minClearance = 0;
    }
}

void CheckSelfCrossings(const TrackRoad& main, std::vector<std::string>& faults)
{
    const RoadLine& line = main.line;
    // Places closer together than this along the road aren't compared: they always lie near each
    // other.
    const float apart = 4 * line.At(0).width;
    // The upper limit for b leaves out places that are close to a across the start line. With a
    // lap of 1000 m and 40 m apart, a = 0 is compared with 40 to 960, and a = 100 with 140 up to
    // the end.
    for (float a = 0; a < line.Length(); a += MetresBetweenChecks)
        for (float b = a + apart; b < std::min(line.Length(), line.Length() + a - apart);
             b += MetresBetweenChecks)
        {
            const RoadFrame first = line.At(a);
            const RoadFrame second = line.At(b);
            const glm::vec3 between = second.centre - first.centre;
            // Half of each road plus the space beyond both fences, measured horizontally. Places
            // further apart than this can't touch, whatever their heights.
            const float room = (first.width + second.width) / 2 + 2 * RoadWidthBeyondFence;
            const float height = std::abs(between.y);
            if (std::hypot(between.x, between.z) > room)
                continue;
            // The game locates cars up to HeightOfCells above the road, so an upper level must be
            // higher than that.
            const float headroom = main.HeightOfCells(between.y > 0 ? a : b) + 1;
            // The headroom is taken at the lower of the two places, which is a when b lies higher,
            // plus a margin of 1 m.
            if (height > headroom)
                continue;
            faults.push_back("the road at " + MetresText(b) + " comes too close to itself at " +
                             MetresText(a) + ": keep " + MetresText(room) + " between them, or " +
                             MetresText(headroom) + " in height");
            // One crossing matches at many neighbouring pairs of places, so the search stops at
            // the first.
            return;
        }
}

// Checks that the side roads can be built.
void CheckSideRoads(const TrackPlan& plan, float lap, std::vector<std::string>& faults)
{
    for (const SideRoad& side : plan.sideRoads)
    {
        const std::string subject = "the side road at " + MetresText(side.leaves);
        // Leaving at 1 m or later also keeps `leaves - 1`, which CheckLaps looks up, from being
        // negative.
        if (side.leaves < 1 || side.joins <= side.leaves || side.joins >= lap)
            faults.push_back(subject + " leads across the start line: it must join within the lap");
        else if (side.through.empty() || side.width <= 0)
            faults.push_back(subject + " needs a width, and a point to pass through");
    }
}

// Once this finds no fault, later checks may index `roads` with the road of a pad, gate or volume,
// and may look up their positions on it.
void CheckPositions(const TrackPlan& plan, const std::vector<TrackRoad>& roads,
                    std::vector<std::string>& faults)
{
    // `from` and `to` may be equal, which is how things that stand at a single point are checked.
    // The road is tested first because the length in the second test is read from it.
    const auto check = [&](const std::string& what, int road, float from, float to)
    {
        const std::string subject = "the " + what + " at " + MetresText(from);
        if (road < 0 || road >= std::ssize(roads))
            faults.push_back(subject + " lies on road " + std::to_string(road) +
                             ", which doesn't exist");
        else if (from < 0 || to < from || to > roads[road].line.Length())
            faults.push_back(subject + " doesn't lie within its road of " +
                             MetresText(roads[road].line.Length()));
    };
    for (int road = 0; road < std::ssize(roads); ++road)
        for (const Section& section : roads[road].sections)
            check("stretch", road, section.from, section.to);
    for (const Pad& pad : plan.pads)
        check("pad", pad.road, pad.at, pad.at);
    // Rows of boxes have no road of their own and are checked against the main road, which is
    // number 0.
    for (const BoxRow& row : plan.boxes)
        check("row of boxes", 0, row.at, row.at);
    for (const Gate& gate : plan.gates)
    {
        check("gate", gate.road, gate.at, gate.at);
        if (gate.type.empty())
            faults.push_back("the gate at " + MetresText(gate.at) + " needs a type");
    }
    for (const Volume& volume : plan.volumes)
    {
        check("volume", volume.road, volume.from, volume.to);
        // Comparing the two empty() results finds both wrong cases at once: neither a model nor a
        // type, and both together. The length is tested here because the check above accepts equal
        // ends.
        if (volume.model.empty() == volume.type.empty() || volume.from == volume.to)
            faults.push_back("the volume at " + MetresText(volume.from) +
                             " needs a length, and either a model or a type");
    }
    // Portals are measured along the main road alone. The level is looked at only if the places
    // are right, so a portal gets at most one message here.
    for (const Portal& portal : plan.portals)
        if (portal.at < 0 || portal.to <= portal.at || portal.to >= roads.front().line.Length())
            faults.push_back("the portal at " + MetresText(portal.at) +
                             " leads across the start line: its exit must come within the lap");
        else if (portal.level < 1 || portal.level > 3)
            faults.push_back("the portal at " + MetresText(portal.at) + " needs a level of 1 to 3");
}

// Laps are counted by segments. A car that joins from a side road counts as coming from the main
// road's first segment, so joining near the end of the lap looks like crossing the start line
// backwards.
void CheckLaps(const TrackPlan& plan, const std::vector<TrackRoad>& roads,
               std::vector<std::string>& faults)
{
    const TrackRoad& main = roads.front();
    const size_t count = main.segments.size();
    // A set, so that a segment passed over by both a side road and a portal counts once.
    std::set<size_t> skipped;
    const auto skip = [&](float from, float to)
    {
        // Counts only segments that lie wholly between the two places. Leaving from segment 3 and
        // arriving in segment 7 skips 4, 5 and 6, as a car still touches the ones at the ends.
        for (size_t i = main.SegmentAt(from) + 1; i < main.SegmentAt(to); ++i)
            skipped.insert(i);
    };
    for (const SideRoad& side : plan.sideRoads)
    {
        // Widened by 1 m at both ends, so a side road that leaves exactly where segment 4 begins
        // counts as leaving from segment 3, and 4 is skipped.
        skip(side.leaves - 1, side.joins + 1);
        // In whole numbers: with 20 segments the limit is 16, so joining in 16 to 19 is reported,
        // and the message names the start of segment 16 as the latest place.
        if (main.SegmentAt(side.joins + 1) >= count * 8 / 10)
            faults.push_back(
                "the side road at " + MetresText(side.leaves) +
                " joins in the last fifth of the segments, which costs a lap: join before " +
                MetresText(main.segments[count * 8 / 10].from));
    }
    for (const Portal& portal : plan.portals)
        skip(portal.at, portal.to);
    // Doubling avoids rounding half of an odd count. Of 21 segments, 10 may be skipped but not 11;
    // of 20, exactly 10 are still allowed.
    if (2 * skipped.size() > count)
        faults.push_back("cars that take all side roads and portals pass only " +
                         std::to_string(count - skipped.size()) + " of " + std::to_string(count) +
                         " segments, but a lap needs half of them");
}

void CheckResets(const TrackRoad& trackRoad, std::vector<std::string>& faults)
{
    constexpr float MinUpY = 0.94f;    // cosine of 20 degrees
    // Metres. A reset further ahead would save more time than the restart from standstill costs.
    constexpr float MaxMetresAhead = 60;
    // Several segments can share a reset position. Only the first of them is examined, so that one
    // bad place doesn't fill the list with repeats.
    std::set<float> reported;
    for (const Stretch& segment : trackRoad.segments)
    {
        const std::optional<float> resetMetres = trackRoad.ResetPosition(segment);
        // The order matters: the value is read only if there is one, and it is recorded only if it
        // isn't the segment's own start, which needs no check.
        if (!resetMetres || *resetMetres == segment.from || !reported.insert(*resetMetres).second)
            continue;
        // The range is tested first, so the section and the slope are only looked up at places on
        // the road. The distance is tested last and only forwards: for a segment at 100 m, a reset
        // at 160 m is accepted and one at 165 m reported, while any place behind passes.
        if (*resetMetres < 0 || *resetMetres >= trackRoad.line.Length() ||
            trackRoad.SectionAt(*resetMetres).gap || trackRoad.line.At(*resetMetres).up.y < MinUpY)
            faults.push_back("cars in the stretch at " + MetresText(segment.from) +
                             " are reset at " + MetresText(*resetMetres) +
                             ": that must be level road within the lap");
        else if (*resetMetres > segment.from + MaxMetresAhead)
            faults.push_back("cars in the stretch at " + MetresText(segment.from) +
                             " are reset at " + MetresText(*resetMetres) + ": more than " +
                             MetresText(MaxMetresAhead) +
                             " ahead, a reset is a short cut. Set `reset` to a place before it");
    }
}

void CheckSpeedZones(const TrackPlan& plan, std::vector<std::string>& faults)
{
    const auto isZone = [](const Volume& volume) {
        return volume.type == "HbTriggerForceMaxSpeed" ||
               volume.type.starts_with("HbTriggerLimits");
    };
    // More than a kart's length, in metres. If two zones are closer together than this, a kart may
    // be in both.
    constexpr float MinZoneGap = 3;
    // b starts after a, so each pair is compared once. The gap is added to both ends: zones of 10
    // to 20 m and 22 to 30 m are reported, since 22 is less than 20 + 3, but a second zone from 23
    // m on is accepted. Zones on different roads never conflict.
    for (auto a = plan.volumes.begin(); a != plan.volumes.end(); ++a)
        for (auto b = a + 1; b != plan.volumes.end(); ++b)
            if (isZone(*a) && isZone(*b) && a->road == b->road && a->from < b->to + MinZoneGap &&
                b->from < a->to + MinZoneGap)
                faults.push_back("the speed zones at " + MetresText(a->from) + " and " +
                                 MetresText(b->from) + " overlap: leaving one would end both");
}

void CheckPad(const Pad& pad, const TrackRoad& trackRoad, std::vector<std::string>& faults)
{
    // Computer drivers start on lines up to 2 m from the centre line. The other 3.5 m leave room
    // for half a kart and half a rock.
    constexpr float MinRockDistance = 5.5f;
    constexpr float MaxJumpHeight = 20;
    // The distance counts on either side of the centre line, and only on the main road; rocks on
    // side roads may lie anywhere.
    if (pad.model.ends_with("Rock") && pad.road == 0 && std::abs(pad.beside) < MinRockDistance)
        faults.push_back("the rock at " + MetresText(pad.at) +
                         " rolls where computer drivers drive: keep it 5.5 m from the middle");
    for (const Target& target : pad.targets)
    {
        // Two heights are involved: this is the road's at the pad, which must be 0 to 20 m, while
        // `target.height` is the target's own and must be above 0. Targets for other fields aren't
        // examined.
        const float height = trackRoad.line.At(pad.at).centre.y;
        if (target.field == "m_TargetTransform_Up" &&
            (target.height <= 0 || height < 0 || height > MaxJumpHeight))
            faults.push_back("the jump target at " + MetresText(pad.at) +
                             " must lie at a height of 0 to " + MetresText(MaxJumpHeight) +
                             ", and its high point above the road");
    }
}

// Reports what the game would ignore in a trigger: an unknown component `type` or template `model`,
// or unknown fields.
void CheckContent(const std::string& subject, const std::string& type, const std::string& model,
                  std::vector<std::string> fields, const Settings& settings,
                  std::vector<std::string>& faults)
{
    // Gathers the classes that could own a field: the one named by `type`, and those of the
    // components on the template's root. An unknown name ends the check at once, since all fields
    // would then be reported as missing too.
    std::vector<const engine::ClassInfo*> components;
    if (!type.empty())
    {
        components.push_back(engine::ClassInfo::Find(type));
        if (!components.back() || !components.back()->IsKindOf(engine::Component::StaticClass()))
            return faults.push_back(subject + " is a " + type + ", but there is no such component");
    }
    if (!model.empty())
    {
        const auto original = engine::Content::Find<engine::Template>(model);
        if (!original)
            return faults.push_back(subject + " is a " + model + ", but there is no such template");
        for (const engine::Component* component : original->Root().Components())
            components.push_back(&component->Class());
    }

    // Climbs from the class through its bases until one has the field, so inherited fields count.
    // It ends with null if none has.
    const auto has = [](const engine::ClassInfo* info, const std::string& field)
    {
        while (info && !info->FindField(field))
            info = info->Base();
        return info != nullptr;
    };
    // `fields` was passed by value, so the names of the settings can be added without changing the
    // caller's list.
    for (const auto& [name, value] : settings.json.Members())
        fields.push_back(name);
    // One component with the field is enough. A misspelt name matches none and is reported.
    for (const std::string& field : fields)
        if (std::ranges::none_of(components, [&](const auto* each) { return has(each, field); }))
            faults.push_back(subject + " has no field " + field);
}

// Passes each kind of trigger on with what it can have: a pad only a template, a gate only a
// component type, a volume one or the other. A pad's targets name fields too, so they are checked
// along with its settings.
void CheckTriggers(const TrackPlan& plan, std::vector<std::string>& faults)
{
    for (const Pad& pad : plan.pads)
    {
        std::vector<std::string> fields;
        for (const Target& target : pad.targets)
            fields.push_back(target.field);
        CheckContent("the pad at " + MetresText(pad.at), "", pad.model, fields, pad.settings,
                     faults);
    }
    for (const Volume& volume : plan.volumes)
        CheckContent("the volume at " + MetresText(volume.from), volume.type, volume.model, {},
                     volume.settings, faults);
    for (const Gate& gate : plan.gates)
        CheckContent("the gate at " + MetresText(gate.at), gate.type, "", {}, gate.settings,
                     faults);
}

void CheckPaints(const TrackPlan& plan, const std::vector<TrackRoad>& roads,
                 std::vector<std::string>& faults)
{
    // A set, so a missing picture is reported once even if many stretches use it.
    std::set<std::string> pictures;
    for (const TrackRoad& trackRoad : roads)
        for (const Section& section : trackRoad.sections)
            pictures.insert({section.paint, section.barrierPaint, section.stripPaint});
    for (const Volume& volume : plan.volumes)
        pictures.insert(volume.paint);
    pictures.erase("");    // stretches with the default picture, and invisible volumes
    pictures.insert({plan.paints.road, plan.paints.start, plan.paints.jump, plan.paints.barrier});
    for (const std::string& picture : pictures)
        if (const std::string file = "Tracks/" + picture + ".png";
            !std::filesystem::exists(engine::Content::Folder() / file))
            faults.push_back("the plan paints with " + picture + ", but there is no content/" +
                             file);
}
}    // namespace

std::vector<std::string> CheckRoad(const TrackPlan& plan, const RoadLine& line)
{
    std::vector<std::string> faults;
    CheckSideRoads(plan, line.Length(), faults);
    // The roads are built from the plan's side roads, so the work stops here if one of them is
    // unusable.
    if (!faults.empty())
        return faults;
    const std::vector<TrackRoad> roads = RoadsOf(plan, line);
    CheckPositions(plan, roads, faults);
    // The checks below use positions and road numbers without testing them again, for example
    // `roads[pad.road]`.
    if (!faults.empty())
        return faults;

    CheckSegments(plan, roads.front(), faults);
    // Corners, crossings and laps concern the main road alone, while resets are checked on side
    // roads as well.
    CheckCorners(line, faults);
    CheckSelfCrossings(roads.front(), faults);
    CheckLaps(plan, roads, faults);
    for (const TrackRoad& trackRoad : roads)
        CheckResets(trackRoad, faults);
    CheckSpeedZones(plan, faults);
    for (const Pad& pad : plan.pads)
        CheckPad(pad, roads[pad.road], faults);
    CheckTriggers(plan, faults);
    CheckPaints(plan, roads, faults);
    return faults;
}
}    // namespace track
