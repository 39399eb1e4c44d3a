// A glyph's outline as line segments, and its distance to each pixel.
#pragma once

#include "engine/math/Math.h"

#include <vector>

namespace engine
{
class GlyphOutline
{
public:
    void MoveTo(const glm::vec2& point) { m_Pen = point; }
    void LineTo(const glm::vec2& point);
    void CurveTo(const glm::vec2& by, const glm::vec2& point);
    void CurveTo(const glm::vec2& first, const glm::vec2& second, const glm::vec2& point);

    bool IsEmpty() const { return m_Pieces.empty(); }
    const glm::vec2& Low() const { return m_LowerLeft; }
    const glm::vec2& High() const { return m_UpperRight; }

    // Returns the distance from the outline to each pixel centre of a box, bottom row first:
    // positive inside the glyph, and from -`maxDistance` to 0 outside. The box needs a margin
    // around the glyph.
    std::vector<float> Distances(const glm::ivec2& corner, const glm::ivec2& size,
                                 float maxDistance) const;

private:
    struct Piece
    {
        glm::vec2 from, to;
    };

    std::vector<float> SquaredDistances(const glm::vec2& first, const glm::ivec2& size,
                                        float maxDistance) const;
    std::vector<uint8_t> Inside(const glm::vec2& first, const glm::ivec2& size) const;

    std::vector<Piece> m_Pieces;
    glm::vec2 m_Pen{0};
    glm::vec2 m_LowerLeft{Infinity};
    glm::vec2 m_UpperRight{-Infinity};
};
}    // namespace engine
