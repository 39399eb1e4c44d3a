#include "engine/render/Canvas.h"

namespace engine
{
Rect Canvas::Transform::Around(const Rect& rect) const
{
    const glm::vec2 centre = (*this)({rect.x + rect.width / 2, rect.y + rect.height / 2});
    const glm::vec2 size = glm::abs(x * rect.width) + glm::abs(y * rect.height);
    return RectAround(centre, size);
}

std::optional<Canvas::Transform> Canvas::Transform::Inverse() const
{
    const float area = x.x * y.y - x.y * y.x;
    if (std::abs(area) < 1e-12f)
        return std::nullopt;
    Transform back{glm::vec2(y.y, -x.y) / area, glm::vec2(-y.x, x.x) / area, {0, 0}};
    back.origin = -back(origin);
    return back;
}

float Canvas::Transform::Scale() const
{
    return std::sqrt(std::abs(x.x * y.y - x.y * y.x));
}

void Canvas::Clear(const glm::vec2& size)
{
    m_Size = size;
    m_Clip.reset();
    m_Corners.clear();
    m_Indices.clear();
    m_Runs.clear();
    m_GapQueues.clear();
    m_PassedGapCount = 0;
}

bool Canvas::HasGapBefore(int queue) const
{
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

std::array<Canvas::Corner, 4> Canvas::Quad(const Rect& place, const Rect& uv)
{
    std::array<Corner, 4> quad;
    for (size_t i = 0; i < quad.size(); ++i)
    {
        const glm::vec2 share(i >= 2, i == 1 || i == 2);
        quad[i].position = PointOf(place, share);
        quad[i].uv = PointOf(uv, share);
    }
    return quad;
}

// Returns the index of the first vertex that it adds.
uint32_t Canvas::AddCorners(const Look& look, std::span<const Corner> corners,
                            const Transform& toPixels, const Colour& tint, bool isGrey)
{
    if (m_Runs.empty() || m_Runs.back().look != look || m_Runs.back().clip != m_Clip ||
        m_Runs.back().gapCountBefore != m_PassedGapCount)
        m_Runs.push_back({look, m_Clip, uint32_t(m_Indices.size()), 0, false, m_PassedGapCount});
    m_Runs.back().hasGrey |= isGrey && !look.glyphs;

    glm::vec4 factor = glm::clamp(glm::vec4(tint), 0.0f, 1.0f);
    if (look.blending == Blending::Premultiplied)
        factor *= glm::vec4(glm::vec3(factor.w), 1);
    const bool isTinted = factor != glm::vec4(1);
    const float scale = toPixels.Scale();
    const size_t first = m_Corners.size();
    m_Corners.insert(m_Corners.end(), corners.begin(), corners.end());
    for (Corner& corner : std::span(m_Corners).subspan(first))
    {
        corner.position = toPixels(corner.position);
        if (isTinted)
            corner.colour = glm::vec4(corner.colour) * factor + 0.5f;
        if (!look.glyphs)
        {
            corner.shading.x = isGrey;
            continue;
        }
        // Keeps the pixels around a glyph transparent, however small the glyph is.
        corner.shading.y = std::max(corner.shading.y * scale, 2.5f);
        if (isGrey)
            corner.colour = {glm::vec3(glm::dot(glm::vec3(corner.colour), GreyWeights)),
                             corner.colour.w};
    }
    return uint32_t(first);
}

void Canvas::AddQuads(const Look& look, std::span<const Corner> corners, const Transform& toPixels,
                      const Colour& tint, bool isGrey)
{
    const uint32_t first = AddCorners(look, corners, toPixels, tint, isGrey);
    const size_t count = corners.size() / 4 * 6;
    m_Indices.resize(m_Indices.size() + count);
    uint32_t* index = m_Indices.data() + m_Indices.size() - count;
    for (uint32_t quad = first; quad < m_Corners.size(); quad += 4)
        for (const uint32_t corner : {0, 1, 2, 0, 2, 3})
            *index++ = quad + corner;
    m_Runs.back().indexCount += uint32_t(count);
}

void Canvas::AddTriangles(const Look& look, std::span<const Corner> corners,
                          std::span<const uint32_t> triangles, const Colour& tint, bool isGrey)
{
    const uint32_t first = AddCorners(look, corners, {}, tint, isGrey);
    for (const uint32_t corner : triangles)
        m_Indices.push_back(first + corner);
    m_Runs.back().indexCount += uint32_t(triangles.size());
}

void Canvas::AddRect(const Look& look, const Rect& pixels, const Colour& colour)
{
    AddQuads(look, Quad(pixels, {0, 0, 1, 1}), {}, colour);
}
}    // namespace engine
