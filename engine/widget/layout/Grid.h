// Arranges its children in equal cells, on start and on request.
#pragma once

#include "engine/widget/Anchors.h"

namespace engine
{
DESCRIBED_ENUM(Arrangement, Horizontal, Vertical)

class Grid : public Component
{
    COMPONENT(Grid, Component)

public:
    using Comparison = std::function<bool(const SceneObject& first, const SceneObject& second)>;

    Arrangement m_Arrangement = Arrangement::Horizontal;
    glm::vec2 m_CellSize{200};
    int m_MostPerLine = 0;    // 0: a single line
    // Which cell is at the grid's own position. With Centre, the cells are centred around it.
    Pivot m_Origin = Pivot::TopLeft;
    bool m_SkipsHidden = true;

    void LayOut();
    // Sets the order of the cells. By default, and for cells that compare equal, the order is that
    // of the tree.
    void SetComparison(Comparison comesBefore) { m_ComesBefore = std::move(comesBefore); }

    std::vector<SceneObject*> Cells() const;    // in the grid's order
    SceneObject* Cell(int index) const;
    bool RemoveCell(SceneObject& cell);    // detaches the cell and closes the gap

protected:
    void OnStart() override { LayOut(); }

private:
    Comparison m_ComesBefore;
};
}    // namespace engine
