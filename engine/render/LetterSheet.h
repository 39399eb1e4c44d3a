// The letters of all fonts, side by side. A pixel holds its distance from the letter's edge, so one
// picture is sharp in every size, and gives thickening, outline and shadow as well.
//
// A sheet is never wiped. When it is full a new one is begun, and the old one lives as long as a
// text shows its letters.
#pragma once

#include "engine/render/Canvas.h"
#include "engine/render/LetterOutline.h"

namespace engine
{
struct LetterPicture
{
    std::shared_ptr<const LetterSheet> sheet;    // none: there is nothing to see
    Rect cell;                                   // in pixels of the sheet
    glm::vec2 corner{0};                         // the cell's, in pixels from the pen

    // With its edge moved outward by `thickening`, a share of the size.
    std::array<Canvas::Corner, 4> Quad(const glm::vec2& pen, float size, float thickening) const;
};

class LetterSheet
{
public:
    static constexpr int Side = 2048;
    static constexpr float PixelsASize = 48;
    // Pixels from the edge at which the value is 0, and 1.
    static constexpr float Outside = 11;
    static constexpr float Inside = 4;

    struct Cell
    {
        glm::ivec2 corner, size;
        std::vector<uint8_t> values;    // the lowest row first
    };

    static const std::shared_ptr<LetterSheet>& Newest();
    static LetterPicture Paint(const LetterOutline& outline);

    // Only ever added to: the device takes those that are new to it.
    const std::vector<Cell>& Cells() const { return m_Cells; }
    uint32_t Version() const { return uint32_t(m_Cells.size()) + 1; }
    DeviceCopy& OnDevice() const { return m_OnDevice; }

private:
    std::optional<glm::ivec2> FindRoom(const glm::ivec2& size);

    std::vector<Cell> m_Cells;
    glm::ivec2 m_Free{0};
    int m_RowHeight = 0;
    mutable DeviceCopy m_OnDevice;
};
}    // namespace engine
