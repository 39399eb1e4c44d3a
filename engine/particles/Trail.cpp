/*
 * Records the path of an object as a queue of ageing points and draws it as a ribbon. LateFrame
 * drops expired points from the front and moves or adds the newest at the back. Draw splits the
 * queue wherever a point is marked as a start, and DrawSection turns each piece into a strip of
 * triangles with a cap at both ends. A pause in emission therefore leaves a gap in the ribbon.
 */
#include "engine/particles/Trail.h"

#include <cmath>

namespace engine
{
DESCRIBE(Trail, m_Duration, m_LeastStep, m_CapVertexCount, m_IsEmitting, m_Width, m_WidthOverTrail,
         m_Colour, m_EndColour)

void Trail::OnDisable()
{
    Renderer::OnDisable();
    m_Points.clear();
}

void Trail::LateFrame(float seconds)
{
    for (Point& point : m_Points)
        point.age += seconds;
    while (!m_Points.empty() && m_Points.front().age > m_Duration)
        m_Points.pop_front();

    // The newest point moves with the object until it is far enough from the previous one.
    const glm::vec3 position(Object().InterpolatedMatrix()[3]);
    const size_t count = m_Points.size();
    // False after a pause and also when no points are left, for example after Clear; the next
    // point then starts a new section.
    const bool continuesRibbon = m_WasEmitting && count > 0;
    // Measures from the last fixed point, as the moving one is never far behind. With a step of
    // 0.2 m and 0.06 m per frame, the point moves up to 0.18, stays there, and a new one is added
    // at 0.24. A start is never moved, so the section keeps its beginning.
    if (m_IsEmitting && continuesRibbon && count > 1 && !m_Points.back().isStart &&
        Distance(m_Points[count - 2].position, position) < m_LeastStep)
        m_Points.back() = {position};
    else if (m_IsEmitting)
        m_Points.push_back({position, 0, !continuesRibbon});
    m_WasEmitting = m_IsEmitting;

    m_Bounds = {};
    for (const Point& point : m_Points)
        m_Bounds.Grow(point.position);
}

void Trail::Draw(DrawList& list) const
{
    if (m_Points.size() < 2)
        return;
    float farthestDepth = 0;
    for (const Point& point : m_Points)
        farthestDepth = std::max(farthestDepth, list.GetView().DepthOf(point.position));
    static const auto defaultMaterial = std::make_shared<Material>("Particle");
    Batch& batch =
        list.BatchFor(m_Materials.empty() ? defaultMaterial : SharedMaterial(), farthestDepth);
    // Starts at points 0 and 4 of 7 give the sections 0 to 3 and 4 to 6. A lone point has no
    // direction and is skipped.
    for (size_t first = 0, end = 1; first < m_Points.size(); first = end++)
    {
        while (end < m_Points.size() && !m_Points[end].isStart)
            ++end;
        if (end - first > 1)
            DrawSection(list.GetView().Eye(), batch, first, end);
    }
}

void Trail::DrawSection(const glm::vec3& eye, Batch& batch, size_t first, size_t end) const
{
    std::vector<Edge> edges;
    for (size_t i = first; i < end; ++i)
    {
        const Point& point = m_Points[i];
        // Runs from the previous point to the next, so that a cross-section at a bend lies between
        // both directions. At the ends, the point itself replaces the missing neighbour.
        const glm::vec3 along =
            m_Points[std::min(i + 1, end - 1)].position - m_Points[i > first ? i - 1 : i].position;
        const float ageFraction = Clamp(point.age / m_Duration, 0.0f, 1.0f);
        const float width =
            m_Width * (m_WidthOverTrail.Keys().empty() ? 1 : m_WidthOverTrail.At(ageFraction));
        // Perpendicular to both the ribbon and the line of sight, which turns the flat side to the
        // eye.
        const glm::vec3 side = Normalise(glm::cross(along, point.position - eye)) * (width * 0.5f);
        edges.push_back(
            {point.position, side, ageFraction, Lerp(m_Colour, m_EndColour, ageFraction)});
    }
    for (size_t i = 0; i < edges.size(); ++i)
    {
        const Edge& edge = edges[i];
        const auto vertex = uint32_t(batch.vertices.size());
        batch.AddVertex(edge.middle - edge.side, {edge.ageFraction, 0}, edge.colour);
        batch.AddVertex(edge.middle + edge.side, {edge.ageFraction, 1}, edge.colour);
        if (i == 0)
            continue;
        // The previous edge's two vertices and this edge's two form a quad.
        batch.AddTriangle(vertex - 2, vertex, vertex + 1);
        batch.AddTriangle(vertex - 2, vertex + 1, vertex - 1);
    }
    Edge oldest = edges.front();
    oldest.side = -oldest.side;    // at this end, right and left are swapped
    // Needs two edges, which holds because Draw passes no shorter section.
    AddCap(batch, oldest, edges[0].middle - edges[1].middle);
    AddCap(batch, edges.back(), edges.back().middle - edges[edges.size() - 2].middle);
}

// Adds half a disc at an end of the ribbon.
void Trail::AddCap(Batch& batch, const Edge& edge, const glm::vec3& outward) const
{
    if (m_CapVertexCount <= 0)
        return;
    // As long as half the ribbon's width, so that the cap is round.
    const glm::vec3 out = Normalise(outward) * Length(edge.side);
    const auto middle = uint32_t(batch.vertices.size());
    batch.AddVertex(edge.middle, {edge.ageFraction, 0.5f}, edge.colour);
    for (int i = 0; i <= m_CapVertexCount + 1; ++i)
    {
        // Sweeps from one corner of the ribbon over the tip to the other. A count of 3 gives 0,
        // 45, 90, 135 and 180 degrees: three vertices between the two corners.
        const float angle = 3.14159265f * float(i) / float(m_CapVertexCount + 1);
        batch.AddVertex(edge.middle - edge.side * std::cos(angle) + out * std::sin(angle),
                        {edge.ageFraction, 0.5f - 0.5f * std::cos(angle)}, edge.colour);
        if (i > 0)
            batch.AddTriangle(middle, middle + uint32_t(i), middle + uint32_t(i) + 1);
    }
}
}    // namespace engine
