#include "engine/render/GlyphOutline.h"

namespace engine
{
namespace
{
constexpr int Block = 4;    // pixels that one vector instruction can process

// Where strokes of a glyph overlap, their edges lie inside the glyph and would show as seams. So
// away from the outline, a pixel's distance is computed from its neighbours.
void SmoothDepths(std::vector<float>& distances, const std::vector<uint8_t>& inside, int width)
{
    const std::array<int, 4> neighbours{1, width - 1, width, width + 1};
    const std::array<float, 4> steps{1, 1.414f, 1, 1.414f};
    std::vector<int> deep;
    for (int i = width + 1; i < int(inside.size()) - width - 1; ++i)
        if (inside[i] && std::ranges::all_of(neighbours, [&](int by)
                                             { return inside[i - by] && inside[i + by]; }))
        {
            deep.push_back(i);
            distances[i] = Infinity;
        }
    for (const int side : {-1, 1})
    {
        for (const int i : deep)
            for (size_t n = 0; n < neighbours.size(); ++n)
                distances[i] =
                    std::min(distances[i], distances[i + side * neighbours[n]] + steps[n]);
        std::ranges::reverse(deep);
    }
}
}    // namespace

void GlyphOutline::LineTo(const glm::vec2& point)
{
    if (point == m_Pen)
        return;
    m_Pieces.push_back({m_Pen, point});
    m_LowerLeft = glm::min(m_LowerLeft, glm::min(m_Pen, point));
    m_UpperRight = glm::max(m_UpperRight, glm::max(m_Pen, point));
    m_Pen = point;
}

void GlyphOutline::CurveTo(const glm::vec2& by, const glm::vec2& point)
{
    CurveTo(glm::mix(m_Pen, by, 2.0f / 3), glm::mix(point, by, 2.0f / 3), point);
}

void GlyphOutline::CurveTo(const glm::vec2& first, const glm::vec2& second, const glm::vec2& point)
{
    constexpr float MaxError = 0.04f;    // pixels
    const glm::vec2 start = m_Pen;
    const float bulge = 0.75f * std::max(glm::length(start - 2.0f * first + second),
                                         glm::length(first - 2.0f * second + point));
    const int pieces = Clamp(int(std::ceil(std::sqrt(bulge / MaxError))), 1, 32);
    for (int i = 1; i < pieces; ++i)
    {
        const float t = float(i) / float(pieces);
        const float s = 1 - t;
        LineTo(s * s * s * start + 3 * s * s * t * first + 3 * s * t * t * second +
               t * t * t * point);
    }
    LineTo(point);
}

// The squared distance of each pixel to the nearest segment, or `maxDistance` squared if that is
// less.
std::vector<float> GlyphOutline::SquaredDistances(const glm::vec2& first, const glm::ivec2& size,
                                                  float maxDistance) const
{
    // The last block of a row may run into the next row. This is harmless: its surplus pixels are
    // further than `maxDistance` from the glyph, so they never change the next row's values.
    std::vector<float> squaredDistances(size_t(size.x * size.y + Block), maxDistance * maxDistance);
    for (const Piece& piece : m_Pieces)
    {
        const glm::vec2 from = piece.from - first;
        const glm::vec2 along = piece.to - piece.from;
        const glm::vec2 fractionPerPixel = along / glm::dot(along, along);
        const glm::ivec2 low = glm::max(glm::ivec2(glm::min(from, from + along) - maxDistance), 0);
        const glm::ivec2 high =
            glm::min(glm::ivec2(glm::max(from, from + along) + maxDistance), size - 1);
        for (int y = low.y; y <= high.y; ++y)
            for (int x = low.x; x <= high.x; x += Block)
            {
                float* const block = &squaredDistances[size_t(y * size.x + x)];
                const float dy = float(y) - from.y;
                for (int i = 0; i < Block; ++i)
                {
                    const float dx = float(x + i) - from.x;
                    const float unclamped = dx * fractionPerPixel.x + dy * fractionPerPixel.y;
                    // Clamps `unclamped` to 0..1.
                    const float t = 0.5f * (1 + std::abs(unclamped) - std::abs(unclamped - 1));
                    const float offsetX = dx - t * along.x;
                    const float offsetY = dy - t * along.y;
                    const float square = offsetX * offsetX + offsetY * offsetY;
                    block[i] = square < block[i] ? square : block[i];
                }
            }
    }
    squaredDistances.resize(squaredDistances.size() - Block);
    return squaredDistances;
}

// A pixel is inside if the outline winds around it.
std::vector<uint8_t> GlyphOutline::Inside(const glm::vec2& first, const glm::ivec2& size) const
{
    std::vector<int> crossings(size_t(size.x * size.y));
    for (const Piece& piece : m_Pieces)
    {
        const glm::vec2 from = piece.from - first;
        const glm::vec2 to = piece.to - first;
        for (int y = int(std::ceil(std::min(from.y, to.y))); float(y) < std::max(from.y, to.y); ++y)
        {
            const float x = glm::mix(from.x, to.x, (float(y) - from.y) / (to.y - from.y));
            crossings[size_t(y * size.x + int(std::ceil(x)))] += to.y > from.y ? 1 : -1;
        }
    }
    std::vector<uint8_t> inside(crossings.size());
    int winding = 0;    // returns to 0 at the end of each row
    for (size_t i = 0; i < inside.size(); ++i)
        inside[i] = (winding += crossings[i]) != 0;
    return inside;
}

std::vector<float> GlyphOutline::Distances(const glm::ivec2& corner, const glm::ivec2& size,
                                           float maxDistance) const
{
    const glm::vec2 first = glm::vec2(corner) + 0.5f;
    std::vector<float> distances = SquaredDistances(first, size, maxDistance);
    const std::vector<uint8_t> inside = Inside(first, size);
    for (size_t i = 0; i < distances.size(); ++i)
        distances[i] = inside[i] ? std::sqrt(distances[i]) : -std::sqrt(distances[i]);
    SmoothDepths(distances, inside, size.x);
    return distances;
}
}    // namespace engine
