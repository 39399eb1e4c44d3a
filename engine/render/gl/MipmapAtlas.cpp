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

// Combines two rows of a mipmap into one row of the next smaller one.
void Halve(const uint32_t* lower, const uint32_t* upper, int last, uint32_t* row)
{
    for (int x = 0; x <= last; x += 2)
    {
        const int next = std::min(x + 1, last);
        *row++ = Mean(lower[x], lower[next], upper[x], upper[next]);
    }
}
}    // namespace

int MipmapAtlas::FirstLevelFor(int height, int screenHeight)
{
    return float(height) > MaxMinification * float(screenHeight) ? 1 : 0;
}

// Places the first mipmap at the left, and the others next to it in a column.
MipmapAtlas::MipmapAtlas(const Texture& texture, int firstLevel)
    : m_TextureSize(texture.Width(), texture.Height()), m_First(firstLevel)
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

Texture MipmapAtlas::Paint(const Texture& texture) const
{
    std::vector<uint8_t> bytes(size_t(m_Size.x) * size_t(m_Size.y) * 4);
    const auto rowOf = [&](int level, int y)
    {
        const glm::ivec2 corner = m_Corners[size_t(level)];
        return reinterpret_cast<uint32_t*>(bytes.data()) + (corner.y + y) * m_Size.x + corner.x;
    };
    const auto pictureRow = [&](int y)
    { return reinterpret_cast<const uint32_t*>(texture.Pixels().data()) + y * m_TextureSize.x; };
    for (int level = m_First; level < Levels; ++level)
    {
        const glm::ivec2 size = SizeOf(level);
        for (int y = 0; y < size.y; ++y)
            if (level == 0)
                std::copy_n(pictureRow(y), size.x, rowOf(level, y));
            else
            {
                const glm::ivec2 last = SizeOf(level - 1) - 1;
                const int upper = std::min(2 * y + 1, last.y);
                if (level == m_First)
                    Halve(pictureRow(2 * y), pictureRow(upper), last.x, rowOf(level, y));
                else
                    Halve(rowOf(level - 1, 2 * y), rowOf(level - 1, upper), last.x,
                          rowOf(level, y));
            }
        AddBorder(rowOf(level, 0), size);
    }
    Texture atlas(m_Size.x, m_Size.y, std::move(bytes));
    atlas.SetMipmaps(false);
    return atlas;
}

void MipmapAtlas::AddBorder(uint32_t* pixels, const glm::ivec2& size) const
{
    for (int y = 0; y < size.y; ++y)
    {
        uint32_t* const row = pixels + y * m_Size.x;
        row[-1] = row[0];
        row[size.x] = row[size.x - 1];
    }
    const uint32_t* const highest = pixels + (size.y - 1) * m_Size.x - 1;
    std::copy_n(pixels - 1, size.x + 2, pixels - 1 - m_Size.x);
    std::copy_n(highest, size.x + 2, pixels - 1 + size.y * m_Size.x);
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
