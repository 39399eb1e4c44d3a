// Debug drawing of the track's data, for the switches "track" and "waypoints".
#include "engine/render/DebugDraw.h"
#include "game/track/YxWayPointManager.h"

namespace game
{
namespace
{
constexpr engine::Colour SegmentColour{1, 0.4f, 0.3f, 1};
constexpr engine::Colour StepColour{0.3f, 0.8f, 1, 1};
constexpr engine::Colour ResetColour{0.4f, 1, 0.4f, 1};
constexpr engine::Colour MiddleLineColour{1, 1, 1, 1};
constexpr engine::Colour LineColour{0.9f, 0.6f, 1, 1};
constexpr engine::Colour StripColour{1, 0.9f, 0.3f, 1};
// Lifts the lines off the surface so that the road doesn't hide them.
constexpr glm::vec3 OffsetAboveRoad{0, 0.15f, 0};

// Draws a side strip: a line across it for each row of vertices, and its two edges.
void DrawStrip(engine::DebugDraw& draw, const YxRoadSidePlane* strip)
{
    if (!strip || strip->m_NumberOfSplit < 2)
        return;
    const size_t split = static_cast<size_t>(strip->m_NumberOfSplit);
    const auto join = [&](size_t from, size_t to)
    {
        draw.Line(strip->m_ArrayPosition[from] + OffsetAboveRoad,
                  strip->m_ArrayPosition[to] + OffsetAboveRoad, StripColour);
    };
    // Only complete rows are drawn. With 3 vertices per row and 9 in all, rows begin at 0, 3 and 6
    // and end at 2, 5 and 8.
    for (size_t first = 0; first + split <= strip->m_ArrayPosition.size(); first += split)
    {
        const size_t last = first + split - 1;
        join(first, last);
        // The first row has none before it, and the unsigned `first - split` would wrap round.
        if (first == 0)
            continue;
        join(first - split, first);
        join(last - split, last);
    }
}
}    // namespace

void YxTrackSystem::DrawDebug(engine::DebugDraw& draw) const
{
    for (const auto& road : m_Roads)
        for (const auto& segment : road->m_RoadPlanes)
            if (segment)
                segment->DrawDebug(draw);
    // Position() dereferences m_Target, and until a car is first found its numbers read 255 and
    // its closest point means nothing.
    for (const auto& [id, target] : m_Targets)
        if (target.m_Target && target.IsKnown())
        {
            draw.Line(target.Position(), target.m_ClosestPoint + OffsetAboveRoad);
            // The distance is cut to whole metres, so 152.9 shows as 152. The suffix tells that
            // the latest search failed.
            draw.Text(target.Position() + engine::Up * 2.0f,
                      "segment " + std::to_string(target.GetSegNumber()) + " step " +
                          std::to_string(target.GetStepNumber()) + ", " +
                          std::to_string(static_cast<int>(target.m_AccDistance)) + " m, lap " +
                          std::to_string(target.m_LapCount) + (target.m_Found ? "" : ", lost"));
        }
}

void YxRoadPlane::DrawDebug(engine::DebugDraw& draw) const
{
    // Each step becomes a line between the outer vertices of its row: with 5 per row, step 2 joins
    // vertices 10 and 14. The first step has its own colour to mark where the segment begins. The
    // vertex and step arrays must cover m_NumberOfStep steps.
    for (int step = 0; step < m_NumberOfStep; ++step)
    {
        const size_t left = static_cast<size_t>(step) * m_NumberOfSplit;
        draw.Line(m_ArrayPosition[left] + OffsetAboveRoad,
                  m_ArrayPosition[left + m_NumberOfSplit - 1] + OffsetAboveRoad,
                  step == 0 ? SegmentColour : StepColour);
        const glm::vec3 start = m_StepVector[step] + OffsetAboveRoad;
        draw.Arrow(start, start + m_StepForwardVector[step] * 2.0f, ResetColour);
    }
    for (const auto& strip : m_NewRoadSides)
        DrawStrip(draw, strip.Get());
    for (const auto& strip : m_RoadSides)
        DrawStrip(draw, strip.Get());
    if (m_ResetPoints)
        draw.Circle(m_ResetPoints->Position(), m_ResetPoints->UpDirection(), 1, ResetColour);
    if (!m_StepVector.empty())
        draw.Text(m_StepVector.front() + engine::Up * 3.0f, Object().Name(), SegmentColour);
}

void YxWayPointManager::DrawDebug(engine::DebugDraw& draw) const
{
    // The index in `lines` is used as the SET value, so the order of that vector decides what
    // IsShown lets through and which line is drawn white. A point without m_Next ends its line.
    for (const auto& [road, lines] : m_dicWayPointList)
        for (size_t set = 0; set < lines.size(); ++set)
            for (const WayPoint& point : lines[set].points)
                if (point.m_Next && IsShown(static_cast<SET>(set)))
                    draw.Line(point.position + OffsetAboveRoad,
                              point.m_Next->position + OffsetAboveRoad,
                              static_cast<SET>(set) == SET::S_3 ? MiddleLineColour : LineColour);
}
}    // namespace game
