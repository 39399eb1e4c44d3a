// A texture atlas with the glyphs of all fonts. Pixels store the distance to the glyph's edge, so
// one image is sharp at every size, and can also be drawn bold, outlined or as a shadow.
//
// Glyphs are never removed. When an atlas is full, a new one is started, and the old one exists as
// long as a text uses it.
#pragma once

#include "engine/render/Canvas.h"
#include "engine/render/GlyphOutline.h"

namespace engine
{
struct GlyphImage
{
    std::shared_ptr<const GlyphAtlas> atlas;    // null: nothing to draw
    Rect cell;                                  // in pixels of the atlas
    // The cell's lower left corner relative to the pen, in pixels of the atlas.
    glm::vec2 corner{0};

    // `thickening` moves the glyph's edge outward, by a fraction of the font size.
    std::array<Canvas::Vertex, 4> Quad(const glm::vec2& pen, float size, float thickening) const;
};

class GlyphAtlas
{
public:
    static constexpr int Side = 2048;
    static constexpr float PixelsPerEm = 48;
    // Distances from the glyph's edge, in pixels, at which the stored value is 0 and 1.
    static constexpr float Outside = 11;
    static constexpr float Inside = 4;

    struct Cell
    {
        glm::ivec2 corner, size;
        std::vector<uint8_t> values;    // bottom row first
    };

    static const std::shared_ptr<GlyphAtlas>& Newest();
    static GlyphImage Paint(const GlyphOutline& outline);

    // Cells are only ever added. The device uploads the new ones.
    const std::vector<Cell>& Cells() const { return m_Cells; }
    uint32_t Version() const { return uint32_t(m_Cells.size()) + 1; }
    DeviceCopy& GetDeviceCopy() const { return m_DeviceCopy; }

private:
    std::optional<glm::ivec2> FindRoom(const glm::ivec2& size);

    std::vector<Cell> m_Cells;
    glm::ivec2 m_FreePlace{0};
    int m_RowHeight = 0;
    mutable DeviceCopy m_DeviceCopy;
};
}    // namespace engine
