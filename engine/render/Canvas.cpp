/*
 * Collects triangles in shared vertex and index lists, split into runs that can each be drawn with
 * one call. Clear starts a new picture and also drops the clip and the gaps, so set those
 * afterwards. All shapes pass through AddVertices, which opens a new run when the look, the clip
 * or the number of passed gaps changes. AddQuads and AddTriangles then append their indices and
 * lengthen that last run, so the indices of a run stay contiguous.
 */
#include "engine/render/Canvas.h"

namespace engine
{
Rect Canvas::Transform::BoundsOf(const Rect& rect) const
{
    const glm::vec2 centre = (*this)({rect.x + rect.width / 2, rect.y + rect.height / 2});
    // The extent of a turned rectangle is the sum of both sides' absolute extents. After a quarter
    // turn, x = (0, 1) and y = (-1, 0), so a 4 by 2 rectangle gives (2, 4).
    const glm::vec2 size = glm::abs(x * rect.width) + glm::abs(y * rect.height);
    return RectAround(centre, size);
}

std::optional<Canvas::Transform> Canvas::Transform::Inverse() const
{
    const float area = x.x * y.y - x.y * y.x;
    if (std::abs(area) < 1e-12f)
        return std::nullopt;
    Transform back{glm::vec2(y.y, -x.y) / area, glm::vec2(-y.x, x.x) / area, {0, 0}};
    // back.origin is still 0 here, so the call applies the inverted axes alone.
    back.origin = -back(origin);
    return back;
}

float Canvas::Transform::Scale() const
{
    // The root of the area factor: stretching one axis 4 times gives 2.
    return std::sqrt(std::abs(x.x * y.y - x.y * y.x));
}

void Canvas::Clear(const glm::vec2& size)
{
    m_Size = size;
    m_Clip.reset();
    m_Vertices.clear();
    m_Indices.clear();
    m_Runs.clear();
    m_GapQueues.clear();
    m_PassedGapCount = 0;
}

bool Canvas::HasGapBefore(int queue) const
{
    // Strictly less, so a model comes after the shapes of its own queue. With gaps at 10 and 20,
    // shapes of queue 20 pass only the first.
    return m_PassedGapCount < m_GapQueues.size() && m_GapQueues[m_PassedGapCount] < queue;
}

void Canvas::SkipGapsBefore(int queue)
{
    while (HasGapBefore(queue))
        ++m_PassedGapCount;
}

bool Canvas::CanShow(const Rect& pixels) const
{
    return Overlap(pixels, {0, 0, m_Size.x, m_Size.y}) && (!m_Clip || Overlap(pixels, m_Clip->box));
}

std::array<Canvas::Vertex, 4> Canvas::Quad(const Rect& rect, const Rect& uv)
{
    std::array<Vertex, 4> quad;
    for (size_t i = 0; i < quad.size(); ++i)
    {
        const glm::vec2 fraction(i >= 2, i == 1 || i == 2);
        quad[i].position = PointOf(rect, fraction);
        quad[i].uv = PointOf(uv, fraction);
    }
    return quad;
}

// Returns the index of the first vertex that it adds.
uint32_t Canvas::AddVertices(const Look& look, std::span<const Vertex> vertices,
                             const Transform& toPixels, const Colour& tint, bool isGrey)
{
    if (m_Runs.empty() || m_Runs.back().look != look || m_Runs.back().clip != m_Clip ||
        m_Runs.back().gapCountBefore != m_PassedGapCount)
        m_Runs.push_back({look, m_Clip, uint32_t(m_Indices.size()), 0, false, m_PassedGapCount});
    m_Runs.back().hasGrey |= isGrey && !look.glyphs;

    // A premultiplied colour already contains its alpha, so the tint's alpha must scale all four
    // channels: white at alpha 0.5 becomes 0.5 throughout. The 0.5 added to the tinted colour
    // below rounds it to the nearest whole number.
    glm::vec4 factor = glm::clamp(glm::vec4(tint), 0.0f, 1.0f);
    if (look.blending == Blending::Premultiplied)
        factor *= glm::vec4(glm::vec3(factor.w), 1);
    const bool isTinted = factor != glm::vec4(1);
    const float scale = toPixels.Scale();
    const size_t first = m_Vertices.size();
    m_Vertices.insert(m_Vertices.end(), vertices.begin(), vertices.end());
    for (Vertex& vertex : std::span(m_Vertices).subspan(first))
    {
        vertex.position = toPixels(vertex.position);
        if (isTinted)
            vertex.colour = glm::vec4(vertex.colour) * factor + 0.5f;
        if (!look.glyphs)
        {
            vertex.shading.x = isGrey;
            continue;
        }
        // Keeps the pixels around a glyph transparent, however small the glyph is.
        vertex.shading.y = std::max(vertex.shading.y * scale, 2.5f);
        if (isGrey)
            vertex.colour = {glm::vec3(glm::dot(glm::vec3(vertex.colour), GreyWeights)),
                             vertex.colour.w};
    }
    return uint32_t(first);
}

void Canvas::AddQuads(const Look& look, std::span<const Vertex> vertices, const Transform& toPixels,
                      const Colour& tint, bool isGrey)
{
    const uint32_t first = AddVertices(look, vertices, toPixels, tint, isGrey);
    // Six indices per quad, so 8 vertices give 12. The vertex count must be a multiple of 4,
    // because the loop starts a quad at every fourth new vertex.
    const size_t count = vertices.size() / 4 * 6;
    m_Indices.resize(m_Indices.size() + count);
    uint32_t* index = m_Indices.data() + m_Indices.size() - count;
    for (uint32_t quad = first; quad < m_Vertices.size(); quad += 4)
        for (const uint32_t vertex : {0, 1, 2, 0, 2, 3})
            *index++ = quad + vertex;
    m_Runs.back().indexCount += uint32_t(count);
}

void Canvas::AddTriangles(const Look& look, std::span<const Vertex> vertices,
                          std::span<const uint32_t> triangles, const Colour& tint, bool isGrey)
{
    // The caller's indices count from its own first vertex, so they are shifted to where the
    // vertices landed.
    const uint32_t first = AddVertices(look, vertices, {}, tint, isGrey);
    for (const uint32_t vertex : triangles)
        m_Indices.push_back(first + vertex);
    m_Runs.back().indexCount += uint32_t(triangles.size());
}

void Canvas::AddRect(const Look& look, const Rect& pixels, const Colour& colour)
{
    AddQuads(look, Quad(pixels, {0, 0, 1, 1}), {}, colour);
}
}    // namespace engine
