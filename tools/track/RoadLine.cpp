/*
 * Turns a list of corner points into a closed road, stored as samples about 25 cm apart, each
 * holding centre, directions, width, curvature and surface shape. The main road is built in a
 * fixed order: flat arcs and straights, smoothing, even spacing, heights, spacing again, frames,
 * then the sections that alter them. A side road instead starts from a curve between two places on
 * a finished main road, and borrows that road's height and tilt near both ends. Both kinds share
 * the sample array and the length, which the lookups by metres interpolate. Faults in the main
 * plan are collected as text, and any fault stops the build before a sample exists.
 */
#include "tools/track/RoadLine.h"

#include <cmath>
#include <numbers>

namespace track
{
namespace
{
// Target spacing in metres. Sample counts are rounded to whole numbers, so the real spacing
// differs slightly, and code that needs a position computes it from the length and the count
// instead.
constexpr float SampleLength = 0.25f;
constexpr float EasingLength = 12;     // metres that Smooth averages over
constexpr float BlendLength = 35;      // metres over which width and bank change near a corner
constexpr float JumpDropLength = 4;    // metres over which the road drops behind a jump's top

// Compares headings in the ground plane and ignores y. Headings grow from +z towards +x, so a turn
// from (0, 0, 1) to (1, 0, 0) is 90 degrees to the right, and left turns are negative.
float SignedAngleBetween(const glm::vec3& from, const glm::vec3& to)
{
    return engine::DeltaAngle(glm::degrees(std::atan2(from.x, from.z)),
                              glm::degrees(std::atan2(to.x, to.z)));
}

glm::vec3 Flat(const glm::vec3& vector)
{
    return {vector.x, 0, vector.z};
}

// Interpolates heights smoothly, without adding hills between the points.
class HeightCurve
{
public:
    // The metres must ascend, because At searches them by bisection. The two lists must have the
    // same length and order.
    HeightCurve(std::vector<float> metres, std::vector<float> heights, float lap)
        : m_MetresAlongRoad(std::move(metres)), m_Heights(std::move(heights)), m_LapLength(lap)
    {
        const size_t count = m_MetresAlongRoad.size();
        for (size_t i = 0; i < count; ++i)
        {
            const float before = Slope((i + count - 1) % count);
            const float after = Slope(i);
            // The harmonic mean leans towards the gentler slope: 0.1 and 0.3 give 0.15, not 0.2.
            // Where the slopes differ in sign or one is 0, the point is a peak, a dip or the end
            // of a level part, so the curve is level there. That case also avoids dividing by
            // zero.
            m_Slopes.push_back(before * after <= 0 ? 0 : 2 * before * after / (before + after));
        }
    }

    float At(float metres) const
    {
        const size_t next =
            std::ranges::upper_bound(m_MetresAlongRoad, metres) - m_MetresAlongRoad.begin();
        // Before the first point, `next` is 0 and i wraps to the last one. With points at 100, 400
        // and 900 on a lap of 1000, metre 50 lies in the 200 m stretch after 900, and t is (50 -
        // 900 + 1000) / 200 = 0.75.
        const size_t i = (next + m_MetresAlongRoad.size() - 1) % m_MetresAlongRoad.size();
        const size_t j = (i + 1) % m_MetresAlongRoad.size();
        const float length = LengthAfter(i);
        const float t =
            (metres - m_MetresAlongRoad[i] + (metres < m_MetresAlongRoad[i] ? m_LapLength : 0)) /
            length;
        // A cubic Hermite curve, grouped by end point. Slopes are per metre while t runs from 0 to
        // 1, hence the factor `length`.
        const float left = (1 + 2 * t) * m_Heights[i] + t * length * m_Slopes[i];
        const float right = (3 - 2 * t) * m_Heights[j] + (t - 1) * length * m_Slopes[j];
        return (1 - t) * (1 - t) * left + t * t * right;
    }

private:
    float LengthAfter(size_t i) const
    {
        // The last point's stretch runs over the start line to the first point of the next lap.
        return i + 1 < m_MetresAlongRoad.size()
                   ? m_MetresAlongRoad[i + 1] - m_MetresAlongRoad[i]
                   : m_MetresAlongRoad[0] + m_LapLength - m_MetresAlongRoad[i];
    }
    float Slope(size_t i) const
    {
        return (m_Heights[(i + 1) % m_Heights.size()] - m_Heights[i]) / LengthAfter(i);
    }

    std::vector<float> m_MetresAlongRoad;
    std::vector<float> m_Heights;
    std::vector<float> m_Slopes;
    float m_LapLength;
};

// A dense, smooth curve from where a side road leaves the main road to where it rejoins it.
std::vector<glm::vec3> CurveOf(const SideRoad& side, const RoadLine& main)
{
    // Puts the side road's centre half its width inwards from the fence, on whichever side of the
    // main road `toward` lies. `through` must hold at least one point, since its first and last
    // points choose the sides.
    const auto junctionPoint = [&](const RoadFrame& frame, const glm::vec3& toward)
    {
        const int fenceSide = glm::dot(toward - frame.centre, frame.right) > 0 ? 1 : -1;
        return frame.Beside(frame.Fence(fenceSide) - fenceSide * side.width / 2);
    };
    const RoadFrame first = main.At(side.leaves);
    const RoadFrame last = main.At(side.joins);
    std::vector<glm::vec3> knots = side.through;
    knots.insert(knots.begin(), junctionPoint(first, side.through.front()));
    knots.push_back(junctionPoint(last, side.through.back()));
    // At both ends the curve runs parallel to the main road, so cars leave and rejoin without a
    // kink. At a knot between them it takes the direction halfway between the incoming and
    // outgoing chords, whatever their lengths.
    const auto direction = [&](size_t i)
    {
        if (i == 0 || i + 1 == knots.size())
            return (i == 0 ? first : last).forward;
        return engine::Normalise(engine::Normalise(knots[i] - knots[i - 1]) +
                                 engine::Normalise(knots[i + 1] - knots[i]));
    };

    std::vector<glm::vec3> curve;
    for (size_t i = 0; i + 1 < knots.size(); ++i)
    {
        const float chord = engine::Distance(knots[i], knots[i + 1]);
        // Adding 1 keeps the count above zero for very short chords. The loop leaves out each
        // chord's end, because the next chord starts there, and the final knot is added after the
        // loops.
        const int count = static_cast<int>(chord / SampleLength) + 1;
        for (int step = 0; step < count; ++step)
        {
            const float t = static_cast<float>(step) / count;
            curve.push_back(
                (1 - t) * (1 - t) * ((1 + 2 * t) * knots[i] + t * chord * direction(i)) +
                t * t * ((3 - 2 * t) * knots[i + 1] + (t - 1) * chord * direction(i + 1)));
        }
    }
    curve.push_back(knots.back());
    return curve;
}

// Moves a side road into the plane of the main road where the two meet, but slightly lower, so that
// the main road hides it.
void AlignWithMainRoad(const RoadFrame& main, RoadFrame& side)
{
    constexpr float Below = 0.03f;
    // If the roads' edges are further apart than this, in metres, the side road isn't moved.
    constexpr float MaxBlendDistance = 20;
    // Needs the side road's centre and width to be set already. The gap between the edges is
    // measured horizontally, so a height difference doesn't weaken the blend.
    const glm::vec3 away = side.centre - main.centre;
    const float between = engine::Length(Flat(away)) - (main.width + side.width) / 2;
    // Is 1 up to a gap of 1 m, then falls smoothly to 0 at MaxBlendDistance.
    const float fraction = 1 - glm::smoothstep(1.0f, MaxBlendDistance, between);
    // Dividing by up.y turns the distance from the main road's plane into a vertical drop. At full
    // blend, 0.5 m above a level road becomes a drop of 0.53 m. The lower limit of 0.5 stops steep
    // banks from causing huge shifts.
    side.centre.y -= fraction * (glm::dot(away, main.up) / std::max(main.up.y, 0.5f) + Below);
    side.up = engine::Normalise(engine::Lerp(engine::Up, main.up, fraction));
}

// `curl` is the angle in radians that the surface bends through over its whole width. Half a turn
// over 10 m gives 90 degrees at the edge, 5 m out. The clamp stops positions far outside the road
// from going round the tube again.
float SurfaceAngleAt(const RoadFrame& frame, float metresToTheRight)
{
    return engine::Clamp(frame.curl * metresToTheRight / frame.width, -std::numbers::pi_v<float>,
                         std::numbers::pi_v<float>);
}
}    // namespace

glm::vec3 RoadFrame::Beside(float metresToTheRight) const
{
    // A flat road has no finite radius, so this also avoids dividing by zero.
    if (curl < 0.001f)
        return centre + right * metresToTheRight;
    const float angle = SurfaceAngleAt(*this, metresToTheRight);
    // Equals 1 - cos(angle), but keeps its precision at small angles. The radius is width / curl:
    // a road 10 m wide with a curl of pi has a radius of 3.18 m, and its edge lies 3.18 m out and
    // 3.18 m up.
    const float rise = 2 * std::sin(angle / 2) * std::sin(angle / 2);
    return centre + (right * std::sin(angle) + up * rise) * (width / curl);
}

// Points towards the tube's axis when the road is curled: at 90 degrees on the right-hand edge,
// the normal is -right.
glm::vec3 RoadFrame::UpAt(float metresToTheRight) const
{
    const float angle = SurfaceAngleAt(*this, metresToTheRight);
    return up * std::cos(angle) - right * std::sin(angle);
}

// Returns the bend at each point, and adds a line to `faults` for each bend that can't be built.
std::vector<RoadLine::Bend> RoadLine::BendsOf(const std::vector<Corner>& points,
                                              std::vector<std::string>& faults)
{
    const size_t count = points.size();
    std::vector<Bend> bends;
    for (size_t i = 0; i < count; ++i)
    {
        const glm::vec3 in = Flat(points[i].at - points[(i + count - 1) % count].at);
        const glm::vec3 out = Flat(points[(i + 1) % count].at - points[i].at);
        const float turn = SignedAngleBetween(in, out);
        // The reach is the distance from the corner to where its arc touches the straight. A
        // radius of 50 m and a turn of 90 degrees give 50 m. Turns of up to half a degree count as
        // straight and need no radius.
        bends.push_back({turn, points[i].radius * std::tan(glm::radians(std::abs(turn) / 2))});
        if (i > 0 && points[i].radius <= 0 && std::abs(turn) > 0.5f)
            faults.push_back("point " + std::to_string(i) + " is a corner and needs a radius");
    }
    if (std::abs(bends[0].turn) > 0.5f)
        faults.push_back("the start line, point 0, must lie on a straight");
    // The spacing test below needs valid radii, so it waits until the other faults are gone.
    if (!faults.empty())
        return bends;
    for (size_t i = 0; i < count; ++i)
    {
        const size_t next = (i + 1) % count;
        const float between = engine::Length(Flat(points[next].at - points[i].at));
        // Both arcs use part of the straight between them. Reaches of 50 and 40 m on points 80 m
        // apart are 10 m too long. The small tolerance lets two arcs touch despite rounding.
        const float missing = bends[i].reach + bends[next].reach - between;
        if (missing > 0.01f)
            faults.push_back("points " + std::to_string(i) + " and " + std::to_string(next) +
                             " are " + std::to_string(static_cast<int>(std::ceil(missing))) +
                             " m too close together for their radii");
    }
    return bends;
}

// On a fault the line stays without samples, so callers must look at `faults` before using it.
// Faults already in the list stop the build too.
RoadLine::RoadLine(const TrackPlan& plan, std::vector<std::string>& faults)
{
    if (plan.points.size() < 3)
    {
        faults.push_back("a closed line needs at least 3 points");
        return;
    }
    const std::vector<Bend> bends = BendsOf(plan.points, faults);
    if (!faults.empty())
        return;
    BuildLine(plan.points, bends);
    // Smoothing moves samples but keeps their number, so the sample indexes in m_Arcs stay valid
    // until Resample turns them into metres. SetHeights needs those metres, and since slopes
    // lengthen the line, the spacing must be evened again before the frames are made.
    Smooth(static_cast<int>(EasingLength / SampleLength));
    Resample();
    SetHeights(plan);
    Resample();
    SetFrames(plan);
    ApplySections(plan.stretches);
}

RoadLine::RoadLine(const SideRoad& side, const RoadLine& main) : m_IsClosed(false)
{
    const std::vector<glm::vec3> curve = CurveOf(side, main);
    std::vector<float> metres{0};
    for (size_t i = 1; i < curve.size(); ++i)
        metres.push_back(metres.back() + engine::Distance(curve[i - 1], curve[i]));
    m_Length = metres.back();
    // Adding 2 gives even the shortest side road two samples to interpolate between.
    m_Samples.resize(static_cast<size_t>(m_Length / SampleLength) + 2);

    for (size_t i = 0, from = 0; i < m_Samples.size(); ++i)
    {
        const float at = m_Length * i / IntervalCount();
        // Positions only grow, so the search never goes back. The first condition keeps from + 1
        // within the curve when rounding puts the last position past its end.
        while (from + 2 < metres.size() && metres[from + 1] < at)
            ++from;
        RoadFrame& frame = m_Samples[i];
        frame.centre = engine::Lerp(curve[from], curve[from + 1],
                                    engine::InverseLerp(metres[from], metres[from + 1], at));
        frame.width = side.width;
        // The search stays between the two junctions, so another part of the main road that passes
        // nearby can't pull the side road to its height.
        AlignWithMainRoad(main.At(main.Nearest(frame.centre, side.leaves, side.joins)), frame);
    }

    // Past either end this repeats the end point, so the directions there come from one side only.
    // The loop below is separate because it reads neighbours whose heights must be final.
    const auto centre = [this](ptrdiff_t i)
    { return m_Samples[std::clamp<ptrdiff_t>(i, 0, std::ssize(m_Samples) - 1)].centre; };
    for (ptrdiff_t i = 0; i < std::ssize(m_Samples); ++i)
    {
        constexpr int reach = 12;
        RoadFrame& frame = m_Samples[i];
        frame.forward = engine::Normalise(centre(i + 2) - centre(i - 2));
        // The up vector from the alignment isn't square to the new forward direction yet. Taking
        // right from both, then up from right and forward, keeps the sideways tilt and makes all
        // three perpendicular.
        frame.right = engine::Normalise(glm::cross(frame.up, frame.forward));
        frame.up = glm::cross(frame.forward, frame.right);
        // Within 3 m of an end the chords would be cut short, so the curvature isn't computed
        // there. Elsewhere it is the turn between two 3 m chords divided by 3 m: on a radius of 30
        // m, 0.1 radians gives about 1/30.
        if (i >= reach && i + reach < std::ssize(m_Samples))
            frame.curvature = glm::radians(SignedAngleBetween(centre(i) - centre(i - reach),
                                                              centre(i + reach) - centre(i))) /
                              (reach * SampleLength);
    }
    ApplySections(side.stretches);
}

// Builds the line from straights with arcs between them.
void RoadLine::BuildLine(const std::vector<Corner>& points, const std::vector<Bend>& bends)
{
    const auto add = [this](const glm::vec3& centre) { m_Samples.emplace_back().centre = centre; };
    const size_t count = points.size();
    for (size_t i = 0; i < count; ++i)
    {
        const size_t next = (i + 1) % count;
        const glm::vec3 in =
            engine::Normalise(Flat(points[i].at - points[(i + count - 1) % count].at));
        const glm::vec3 out = engine::Normalise(Flat(points[next].at - points[i].at));
        const float begin = static_cast<float>(m_Samples.size());
        const glm::vec3 arcStart = Flat(points[i].at) - in * bends[i].reach;
        const float side = bends[i].turn > 0 ? 1.0f : -1.0f;
        // The pivot lies to the right of the road for a right turn and to the left for a left
        // turn.
        const glm::vec3 pivot = arcStart + glm::cross(engine::Up, in) * (side * points[i].radius);
        const float arc = points[i].radius * glm::radians(std::abs(bends[i].turn));
        // A radius of 50 m and a turn of 90 degrees give 78.5 m and 314 steps. A straight point
        // gives none, and the straight below then starts on the point itself. The arc's end is
        // left out, because the straight begins there.
        const int steps = static_cast<int>(arc / SampleLength);
        for (int step = 0; step < steps; ++step)
            add(engine::RotateAbout(arcStart, pivot, engine::Up, bends[i].turn * step / steps));
        // Stores sample indexes for now. Every point gets an entry, even an empty one, because
        // WidthAndLeanAt matches arcs to points by index.
        m_Arcs.emplace_back(begin, static_cast<float>(m_Samples.size()));

        const glm::vec3 from = Flat(points[i].at) + out * bends[i].reach;
        const glm::vec3 to = Flat(points[next].at) - out * bends[next].reach;
        const int straight = static_cast<int>(engine::Distance(from, to) / SampleLength);
        for (int step = 0; step < straight; ++step)
            add(engine::Lerp(from, to, static_cast<float>(step) / straight));
    }
}

// Eases the road into its bends: averages each sample with its neighbours, in two passes.
void RoadLine::Smooth(int samples)
{
    // Keeps a running sum over a window that wraps round the lap, so the cost doesn't depend on
    // the window's size. The line needs at least samples / 2 samples, or the wrapped index turns
    // negative.
    const int count = static_cast<int>(m_Samples.size());
    for (int pass = 0; pass < 2; ++pass)
    {
        // Double precision keeps rounding errors from building up over thousands of additions and
        // subtractions.
        glm::dvec3 sum(0);
        for (int i = -samples / 2; i <= samples / 2; ++i)
            sum += m_Samples[(i + count) % count].centre;
        // Means are kept apart until the pass ends, because the window must still read the old
        // centres. For 48 samples the window spans 24 on each side, 49 in all.
        std::vector<glm::vec3> means(count);
        for (int i = 0; i < count; ++i)
        {
            means[i] = sum / (samples / 2 * 2 + 1.0);
            sum += m_Samples[(i + samples / 2 + 1) % count].centre;
            sum -= m_Samples[(i - samples / 2 + count) % count].centre;
        }
        for (int i = 0; i < count; ++i)
            m_Samples[i].centre = means[i];
    }
}

// Spaces the samples evenly again, and updates the positions of arcs and points along the line.
void RoadLine::Resample()
{
    const size_t count = m_Samples.size();
    // The extra entry holds the full lap, including the gap from the last sample back to the
    // first.
    std::vector<float> metres(count + 1);
    double sum = 0;
    for (size_t i = 0; i < count; ++i)
    {
        metres[i] = static_cast<float>(sum);
        sum += engine::Distance(m_Samples[i].centre, m_Samples[(i + 1) % count].centre);
    }
    metres[count] = static_cast<float>(sum);

    // On the first call the length is still 0 and the arcs hold sample indexes, so a spacing of 1
    // leaves them as they are. On the second call they hold metres.
    const float oldSpacing = m_Length > 0 ? m_Length / count : 1;
    const auto moved = [&](float oldMetres)
    {
        const float index = oldMetres / oldSpacing;
        // An arc may end at index `count`. The limit makes that the end of the last interval,
        // which is the full lap.
        const size_t whole = std::min(static_cast<size_t>(index), count - 1);
        return std::lerp(metres[whole], metres[whole + 1], index - whole);
    };
    m_MetresOfPoint.clear();
    for (auto& [begin, end] : m_Arcs)
    {
        begin = moved(begin);
        end = moved(end);
        m_MetresOfPoint.push_back((begin + end) / 2);
    }

    m_Length = static_cast<float>(sum);
    // The new frames carry only a centre, so this must run before widths and directions are set. A
    // lap of 1000.1 m gets 4000 samples, each 0.250025 m apart.
    std::vector<RoadFrame> even(static_cast<size_t>(m_Length / SampleLength));
    size_t from = 0;
    for (size_t i = 0; i < even.size(); ++i)
    {
        const float at = m_Length * i / even.size();
        while (metres[from + 1] < at)
            ++from;
        even[i].centre = engine::Lerp(m_Samples[from].centre, m_Samples[(from + 1) % count].centre,
                                      engine::InverseLerp(metres[from], metres[from + 1], at));
    }
    m_Samples = std::move(even);
}

void RoadLine::SetHeights(const TrackPlan& plan)
{
    std::vector<float> heights;
    for (const Corner& point : plan.points)
        heights.push_back(point.at.y);
    const HeightCurve curve(m_MetresOfPoint, heights, m_Length);
    for (size_t i = 0; i < m_Samples.size(); ++i)
    {
        const float metres = m_Length * i / m_Samples.size();
        float height = curve.At(metres);
        for (const Jump& jump : plan.jumps)
        {
            // The ramp rises evenly up to jump.at, then drops. A jump 2 m high and 10 m long at
            // metre 100 adds 1 m at 95, 2 m at 100 and 1 m at 102. Positions don't wrap, so ramp
            // and drop must lie within one lap. Overlapping jumps add up.
            if (metres > jump.at - jump.length && metres <= jump.at)
                height += jump.height * (1 - (jump.at - metres) / jump.length);
            else if (metres > jump.at && metres < jump.at + JumpDropLength)
                height += jump.height * (1 - (metres - jump.at) / JumpDropLength);
        }
        m_Samples[i].centre.y = height;
    }
}

void RoadLine::SetFrames(const TrackPlan& plan)
{
    const size_t count = m_Samples.size();
    const size_t reach = static_cast<size_t>(3 / SampleLength);
    for (size_t i = 0; i < count; ++i)
    {
        RoadFrame& frame = m_Samples[i];
        const glm::vec3& before = m_Samples[(i + count - 1) % count].centre;
        const glm::vec3& after = m_Samples[(i + 1) % count].centre;
        frame.forward = engine::Normalise(after - before);

        const glm::vec3& pointBefore = m_Samples[(i + count - reach) % count].centre;
        const glm::vec3& pointAfter = m_Samples[(i + reach) % count].centre;
        frame.curvature = glm::radians(SignedAngleBetween(frame.centre - pointBefore,
                                                          pointAfter - frame.centre)) /
                          (reach * SampleLength);

        const auto [width, lean] = WidthAndLeanAt(m_Length * i / count, plan);
        frame.width = width;
        // `level` points to the right without any slope, and `upright` is square to the road. A
        // positive lean tips up towards the right, which lowers the right-hand edge, as a right
        // turn needs.
        const glm::vec3 level = engine::Normalise(glm::cross(engine::Up, frame.forward));
        const glm::vec3 upright = glm::cross(frame.forward, level);
        frame.up = upright * std::cos(lean) + level * std::sin(lean);
        frame.right = glm::cross(frame.up, frame.forward);
    }
}

// Blends the widths and bank angles of nearby points, weighted by how near they are.
std::pair<float, float> RoadLine::WidthAndLeanAt(float metres, const TrackPlan& plan) const
{
    const std::vector<Corner>& points = plan.points;
    float weights = 0;
    float width = 0;
    float bank = 0;
    for (size_t i = 0; i < points.size(); ++i)
    {
        const auto& [begin, end] = m_Arcs[i];
        const float middle = (begin + end) / 2;
        float away = std::abs(metres - middle);
        // Takes the shorter way round the lap, then measures from the arc's end instead of its
        // middle. Inside the arc the result is negative, and the clamp below makes the weight 1.
        away = std::min(away, m_Length - away) - (end - begin) / 2;
        const float nearness = 1 - engine::Clamp(away / BlendLength, 0.0f, 1.0f);
        const float weight = nearness * nearness * (3 - 2 * nearness);
        const float turn =
            SignedAngleBetween(points[i].at - points[(i + points.size() - 1) % points.size()].at,
                               points[(i + 1) % points.size()].at - points[i].at);
        weights += weight;
        width += weight * (points[i].width > 0 ? points[i].width : plan.width);
        // Only the size of the point's bank counts; the turn gives its sign, so the road leans
        // into the bend.
        bank += weight * std::copysign(points[i].bank, turn);
    }
    // Where the points' weights sum to less than 1, the plan's width and a level road fill the
    // rest. With a plan width of 10 m, a point 14 m wide gives 12 m at 17.5 m from its arc. Where
    // sums exceed 1, dividing by them keeps a true average.
    const float rest = std::max(0.0f, 1 - weights);
    const float all = std::max(1.0f, weights);
    return {(width + rest * plan.width) / all, glm::radians(bank / all)};
}

// Must come after widths and directions are set, because it changes them. Where sections overlap,
// pipe and strips add up, while widths blend in list order, so the last one has the strongest say.
void RoadLine::ApplySections(const std::vector<Section>& sections)
{
    for (size_t i = 0; i < m_Samples.size(); ++i)
        for (const Section& section : sections)
        {
            RoadFrame& frame = m_Samples[i];
            const float fraction = section.WeightAt(m_Length * i / IntervalCount());
            if (section.width > 0)
                frame.width = std::lerp(frame.width, section.width, fraction);
            frame.curl += glm::radians(section.pipe) * fraction;
            frame.strips += section.strips * fraction;
            if (const float lean = glm::radians(section.wall) * fraction; lean != 0)
            {
                // Turns the frame about its forward direction, so right must be rebuilt from the
                // new up vector.
                frame.up = frame.up * std::cos(lean) + frame.right * std::sin(lean);
                frame.right = glm::cross(frame.up, frame.forward);
                frame.curvature *= std::cos(lean);    // on a wall, drivers steer less
            }
        }
}

// Searches in steps of 4 m, then 0.5 m, then 0.06 m, each time only within one step of the best
// place so far. `from` must not exceed `to`. On a closed road `to` may pass the lap length,
// because At wraps it.
float RoadLine::Nearest(const glm::vec3& point, float from, float to) const
{
    float best = from;
    for (const float spacing : {4.0f, 0.5f, 0.06f})
    {
        float least = engine::Infinity;
        // Runs one step past the end and limits the position, so that `to` itself is tested as
        // well.
        for (float metres = from; metres < to + spacing; metres += spacing)
            if (const float distance = engine::Distance(At(std::min(metres, to)).centre, point);
                distance < least)
            {
                least = distance;
                best = std::min(metres, to);
            }
        from = std::max(from, best - spacing);
        to = std::min(to, best + spacing);
    }
    return best;
}

RoadFrame RoadLine::At(float metres) const
{
    const float count = static_cast<float>(IntervalCount());
    float sampleIndex = metres / m_Length * count;
    // A closed road wraps and an open one stops at its ends. On a lap of 1000 m with 4000 samples,
    // metre -10 gives index -40, which becomes 3960 below.
    sampleIndex =
        m_IsClosed ? std::fmod(sampleIndex, count) : engine::Clamp(sampleIndex, 0.0f, count);
    if (sampleIndex < 0)
        sampleIndex += count;
    // The index can equal the interval count at an open road's end or through rounding. This then
    // picks the last interval with a fraction of 1.
    const size_t index = std::min(static_cast<size_t>(sampleIndex), IntervalCount() - 1);
    const RoadFrame& a = m_Samples[index];
    const RoadFrame& b = m_Samples[(index + 1) % m_Samples.size()];
    const float fraction = sampleIndex - static_cast<float>(index);

    RoadFrame frame;
    frame.centre = engine::Lerp(a.centre, b.centre, fraction);
    frame.forward = engine::Normalise(engine::Lerp(a.forward, b.forward, fraction));
    // Blended directions are no longer exactly perpendicular. Projecting right onto the plane
    // across forward restores that, and the cross product then has unit length without
    // normalising.
    frame.right = engine::Normalise(
        engine::ProjectOnPlane(engine::Lerp(a.right, b.right, fraction), frame.forward));
    frame.up = glm::cross(frame.forward, frame.right);
    frame.width = engine::Lerp(a.width, b.width, fraction);
    frame.curvature = engine::Lerp(a.curvature, b.curvature, fraction);
    frame.curl = engine::Lerp(a.curl, b.curl, fraction);
    frame.strips = glm::mix(a.strips, b.strips, fraction);
    return frame;
}
}    // namespace track
