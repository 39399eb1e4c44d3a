/*
 * Fits each column to its widest cell and each row to its highest, then shifts the children into
 * that grid. LayOut measures all children before it moves them, because a column's width isn't
 * known until its last cell has been measured.
 */
#include "engine/widget/layout/Table.h"

#include "engine/widget/Anchored.h"

namespace engine
{
DESCRIBE(Table, m_Columns, m_Gap, m_Origin, m_CellAlignment, m_SkipsHidden)

// Returns where each column or row starts. The last element is where one more would start.
static std::vector<float> Starts(const std::vector<float>& lengths, float gap)
{
    // Lengths 10 and 20 with a gap of 5 give 0, 15 and 40.
    std::vector<float> starts{0};
    for (const float length : lengths)
        starts.push_back(starts.back() + length + gap);
    return starts;
}

void Table::LayOut()
{
    std::vector<SceneObject*> cells = Object().Children();
    std::erase_if(cells,
                  [&](const SceneObject* cell) { return m_SkipsHidden && !cell->IsActive(); });
    if (cells.empty())
        return;
    // No more columns than cells, as empty ones would add gaps. Rows are rounded up: 5 cells in 2
    // columns need (5 + 1) / 2 = 3.
    const size_t columns = m_Columns > 0 ? std::min(size_t(m_Columns), cells.size()) : cells.size();
    std::vector<float> widths(columns), heights((cells.size() + columns - 1) / columns);
    std::vector<Rect> contentRects;
    for (size_t i = 0; i < cells.size(); ++i)
    {
        Box bounds = WidgetBounds(*cells[i], Object());
        // A child without widgets still takes a cell, as a point without size.
        if (bounds.IsEmpty())
            bounds.Grow(cells[i]->LocalPosition());
        contentRects.push_back(RectBetween(bounds.low, bounds.high));
        widths[i % columns] = std::max(widths[i % columns], contentRects[i].width);
        heights[i / columns] = std::max(heights[i / columns], contentRects[i].height);
    }

    const std::vector<float> lefts = Starts(widths, m_Gap.x);
    const std::vector<float> tops = Starts(heights, m_Gap.y);
    // The last start includes a gap after the last cell, which isn't part of the table.
    const glm::vec2 size = glm::vec2(lefts.back(), tops.back()) - m_Gap;
    const glm::vec2 upperLeft = (glm::vec2(0, 1) - RelativePositionOf(m_Origin)) * size;
    const glm::vec2 alignment = RelativePositionOf(m_CellAlignment);
    for (size_t i = 0; i < cells.size(); ++i)
    {
        const size_t column = i % columns, row = i / columns;
        const Rect cell{upperLeft.x + lefts[column], upperLeft.y - tops[row] - heights[row],
                        widths[column], heights[row]};
        // Moves the child by a difference, as its content may lie anywhere around its position.
        const glm::vec2 move = PointOf(cell, alignment) - PointOf(contentRects[i], alignment);
        cells[i]->SetLocalPosition(cells[i]->LocalPosition() + glm::vec3(move, 0));
    }
}
}    // namespace engine
