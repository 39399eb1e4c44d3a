/*
 * Collects the children that count as cells, sorts them if a comparison is set and places them
 * line by line. Cell and LayOut both use Cells, so an index means the same place in both.
 */
#include "engine/widget/layout/Grid.h"

namespace engine
{
DESCRIBE(Grid, m_Arrangement, m_CellSize, m_MostPerLine, m_Origin, m_SkipsHidden)

std::vector<SceneObject*> Grid::Cells() const
{
    std::vector<SceneObject*> cells = Object().Children();
    std::erase_if(cells,
                  [&](const SceneObject* cell) {
                      // A child marked for destruction may still be in the tree, where it would
                      // take up a place.
                      return (m_SkipsHidden && !cell->IsActive()) || cell->IsMarkedForDestruction();
                  });
    if (m_ComesBefore)
        std::ranges::stable_sort(cells, [&](const SceneObject* first, const SceneObject* second)
                                 { return m_ComesBefore(*first, *second); });
    return cells;
}

SceneObject* Grid::Cell(int index) const
{
    const std::vector<SceneObject*> cells = Cells();
    // A negative index becomes a huge size_t, so it gives null as well.
    return size_t(index) < cells.size() ? cells[size_t(index)] : nullptr;
}

bool Grid::RemoveCell(SceneObject& cell)
{
    if (cell.Parent() != &Object())
        return false;
    // Detaching comes first, so that LayOut no longer counts the cell.
    cell.SetParent(nullptr);
    LayOut();
    return true;
}

void Grid::LayOut()
{
    const std::vector<SceneObject*> cells = Cells();
    const int count = int(cells.size());
    if (count == 0)
        return;
    const int cellsPerLine = m_MostPerLine > 0 ? std::min(m_MostPerLine, count) : count;
    const auto placeOf = [&](int along, int line)
    {
        const bool isHorizontal = m_Arrangement == Arrangement::Horizontal;
        return (isHorizontal ? glm::vec2(along, -line) : glm::vec2(line, -along)) * m_CellSize;
    };
    const glm::vec2 pivot = RelativePositionOf(m_Origin);
    // The far corner of the grid, scaled by the pivot. Three cells of width 200 in a row reach x =
    // 400. A pivot of 0.5 makes the origin 200, so they land at -200, 0 and 200.
    const glm::vec2 origin =
        placeOf(cellsPerLine - 1, (count - 1) / cellsPerLine) * glm::vec2(pivot.x, 1 - pivot.y);
    for (int i = 0; i < count; ++i)
        cells[size_t(i)]->SetLocalPosition(
            {placeOf(i % cellsPerLine, i / cellsPerLine) - origin, 0});
}
}    // namespace engine
