#include "engine/render/gl/MipmapAtlas.h"

namespace engine
{
namespace
{
// An image that is reduced by more than this factor uses its next smaller mipmap. A lower value
// would make images look blurred.
constexpr float MaxMinification = 1.74f;

// The average of four pixels, computing two channels at a time.
uint32_t Mean(uint32_t a, uint32_t b, uint32_t c, uint32_t d)
{
    constexpr uint32_t AlternateBytes = 0x00FF00FF;
    const auto mean = [&](int shift)
    {
        const uint32_t sum = (a >> shift & AlternateBytes) + (b >> shift & AlternateBytes) +
                             (c >> shift & AlternateBytes) + (d >> shift & AlternateBytes);
        return ((sum + 0x00020002) >> 2 & AlternateBytes) << shift;
    };
    return mean(0) | mean(8);
}

// Replaces a mipmap with the next smaller one.
void Halve(uint32_t* pixels, const glm::ivec2& size, int rowLength)
{
    for (int y = 0; y < size.y; y += 2)
    {
        const uint32_t* const lower = pixels + y * rowLength;
        const uint32_t* const upper = y + 1 < size.y ? lower + rowLength : lower;
        uint32_t* const row = pixels + y / 2 * rowLength;
        for (int x = 0; x < size.x; x += 2)
        {
            const int next = std::min(x + 1, size.x - 1);
            row[x / 2] = Mean(lower[x], lower[next], upper[x], upper[next]);
        }
    }
}
}    // namespace

int MipmapAtlas::FirstLevelFor(int height, int screenHeight)
{
    return float(height) > MaxMinification * float(screenHeight) ? 1 : 0;
}

// Places the first mipmap at the left, and the others next to it in a column.
MipmapAtlas::MipmapAtlas(const glm::ivec2& textureSize, int firstLevel)
    : m_TextureSize(textureSize), m_First(firstLevel)
{
    const glm::ivec2 first = SizeOf(m_First);
    m_Corners[size_t(m_First)] = {1, 1};
    glm::ivec2 next(first.x + 3, 1);
    for (int level = m_First + 1; level < Levels; ++level)
    {
        m_Corners[size_t(level)] = next;
        next.y += SizeOf(level).y + 2;
    }
    m_Size = {next.x + SizeOf(m_First + 1).x + 1, std::max(next.y, first.y + 2)};
}

void MipmapAtlas::Paint(std::span<uint32_t> pixels,
                        const std::function<void(const Piece&)>& copy) const
{
    for (int level = 0; level < Levels; ++level)
    {
        if (level > 0)
            Halve(pixels.data(), SizeOf(level - 1), m_TextureSize.x);
        if (level >= m_First)
            PaintLevel(level, pixels.data(), copy);
    }
}

// Paints one mipmap in nine pieces: the mipmap itself, and its outermost pixels again as a border.
void MipmapAtlas::PaintLevel(int level, const uint32_t* pixels,
                             const std::function<void(const Piece&)>& copy) const
{
    const glm::ivec2 size = SizeOf(level);
    const glm::ivec2 starts[] = {{-1, -1}, {0, 0}, size};
    const glm::ivec2 sizes[] = {{1, 1}, size, {1, 1}};
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column)
        {
            const glm::ivec2 start(starts[column].x, starts[row].y);
            const glm::ivec2 source = glm::clamp(start, glm::ivec2(0), size - 1);
            copy({m_Corners[size_t(level)] + start,
                  {sizes[column].x, sizes[row].y},
                  pixels + source.y * m_TextureSize.x + source.x,
                  m_TextureSize.x});
        }
}

int MipmapAtlas::LevelFor(std::span<const Canvas::Vertex> vertices,
                          std::span<const uint32_t> triangle) const
{
    // The square of the highest ratio of texture pixels to screen pixels along any side.
    float shrinking = 0;
    for (size_t i = 0; i < 3; ++i)
    {
        const Canvas::Vertex& from = vertices[triangle[i]];
        const Canvas::Vertex& to = vertices[triangle[(i + 1) % 3]];
        const glm::vec2 shown = (to.uv - from.uv) * glm::vec2(m_TextureSize);
        const glm::vec2 drawn = to.position - from.position;
        shrinking = std::max(shrinking, glm::dot(shown, shown) / (glm::dot(drawn, drawn) + 1e-6f));
    }
    int level = 0;
    for (; level + 1 < Levels && shrinking > MaxMinification * MaxMinification; shrinking /= 4)
        ++level;
    return std::max(level, m_First);
}

void MipmapAtlas::MapTextureCoordinates(std::span<const Canvas::Vertex> vertices,
                                        std::span<const uint32_t> triangles,
                                        std::span<Canvas::Vertex> moved) const
{
    int level = 0;
    uint32_t firstUnusedVertex = 0;    // one past the highest vertex used so far
    for (size_t first = 0; first + 2 < triangles.size(); first += 3)
    {
        const auto triangle = triangles.subspan(first, 3);
        // Triangles that share a vertex share their mipmap.
        if (std::ranges::min(triangle) >= firstUnusedVertex)
            level = LevelFor(vertices, triangle);
        firstUnusedVertex = std::max(firstUnusedVertex, std::ranges::max(triangle) + 1);
        const glm::vec2 start = m_Corners[size_t(level)];
        const glm::vec2 size = glm::vec2(m_TextureSize) / float(1 << level);
        for (const uint32_t vertex : triangle)
            moved[vertex].uv =
                (start + glm::clamp(vertices[vertex].uv, 0.0f, 1.0f) * size) / glm::vec2(m_Size);
    }
}
}    // namespace engine
