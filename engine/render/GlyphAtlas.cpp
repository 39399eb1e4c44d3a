/*
 * Packs glyphs into square atlases and builds the quads that show them. Paint turns an outline
 * into distances, stores them as bytes in a cell of the newest atlas and returns a GlyphImage that
 * shares ownership of that atlas. Quad later places the cell at the pen and puts the threshold of
 * the glyph's edge into the vertices.
 */
#include "engine/render/GlyphAtlas.h"

namespace engine
{
static std::shared_ptr<GlyphAtlas> s_NewestAtlas;

std::array<Canvas::Vertex, 4> GlyphImage::Quad(const glm::vec2& pen, float size,
                                               float thickening) const
{
    constexpr float BlurWidth = 2.5f;    // atlas pixels needed for the soft edge of a small glyph
    constexpr float Range = GlyphAtlas::Outside + GlyphAtlas::Inside;
    constexpr float Side = GlyphAtlas::Side;
    const float scale = size / GlyphAtlas::PixelsPerEm;
    // Caps the shift at 8 pixels, so that the soft edge still fits into the 11 pixels stored
    // outside the glyph.
    const float thickeningPixels =
        std::min(thickening * GlyphAtlas::PixelsPerEm, GlyphAtlas::Outside - BlurWidth - 0.5f);
    // Crops the quad, as transparent pixels cost as much as others.
    const float unusedMargin = GlyphAtlas::Outside - BlurWidth - thickeningPixels;
    const Rect used{cell.x + unusedMargin, cell.y + unusedMargin, cell.width - 2 * unusedMargin,
                    cell.height - 2 * unusedMargin};
    const glm::vec2 low = pen + (corner + unusedMargin) * scale;
    auto quad = Canvas::Quad({low.x, low.y, used.width * scale, used.height * scale},
                             {used.x / Side, used.y / Side, used.width / Side, used.height / Side});
    // An unthickened edge lies at 11 / 15 = 0.73 of the stored range, and thickening lowers this
    // threshold. The second value is the range after scaling: 5 at font size 16.
    for (Canvas::Vertex& each : quad)
        each.shading = {(GlyphAtlas::Outside - thickeningPixels) / Range, Range * scale};
    return quad;
}

const std::shared_ptr<GlyphAtlas>& GlyphAtlas::Newest()
{
    if (!s_NewestAtlas)
        s_NewestAtlas = std::make_shared<GlyphAtlas>();
    return s_NewestAtlas;
}

std::optional<glm::ivec2> GlyphAtlas::FindRoom(const glm::ivec2& size)
{
    // Closes a full row and starts the next one past its tallest cell.
    if (m_FreePlace.x + size.x > Side)
        m_FreePlace = {0, m_FreePlace.y + std::exchange(m_RowHeight, 0)};
    if (m_FreePlace.y + size.y > Side)
        return std::nullopt;
    m_RowHeight = std::max(m_RowHeight, size.y);
    return std::exchange(m_FreePlace, m_FreePlace + glm::ivec2(size.x, 0));
}

GlyphImage GlyphAtlas::Paint(const GlyphOutline& outline)
{
    const glm::vec2 extent = outline.High() - outline.Low();
    if (outline.IsEmpty() || std::max(extent.x, extent.y) > Side / 4)
        return {};
    const glm::ivec2 corner = glm::floor(outline.Low() - Outside);
    const glm::ivec2 size = glm::ivec2(glm::ceil(outline.High() + Outside)) - corner;
    std::optional<glm::ivec2> room = Newest()->FindRoom(size);
    if (!room)
    {
        // Existing images keep the full atlas alive. The size limit above ensures that the cell
        // fits into an empty one.
        s_NewestAtlas.reset();
        room = Newest()->FindRoom(size);
    }
    const std::vector<float> distances = outline.Distances(corner, size, Outside);
    Cell& cell = s_NewestAtlas->m_Cells.emplace_back(Cell{*room, size, {}});
    cell.values.resize(distances.size());
    // A distance of -11 becomes 0, the edge 187, and 4 or more 255.
    for (size_t i = 0; i < distances.size(); ++i)
        cell.values[i] =
            uint8_t(std::min((distances[i] + Outside) / (Outside + Inside), 1.0f) * 255 + 0.5f);
    return {s_NewestAtlas, {float(room->x), float(room->y), float(size.x), float(size.y)}, corner};
}
}    // namespace engine
