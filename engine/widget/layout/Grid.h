// Puts its children into cells of one size, at its start and when asked.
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
    int m_MostPerLine = 0;              // 0: one line
    Pivot m_Origin = Pivot::TopLeft;    // the cell at the grid's origin; Centre centres them all
    bool m_LeavesHiddenOut = true;

    void LayOut();    // done when the call returns
    // "Comes before"; equal ones, and all without a comparison, keep the order of the tree.
    void SetComparison(Comparison comesBefore) { m_ComesBefore = std::move(comesBefore); }

    std::vector<SceneObject*> Cells() const;    // in the grid's order
    SceneObject* Cell(int index) const;
    bool RemoveCell(SceneObject& cell);    // it loses its parent, and the others close up

protected:
    void OnStart() override { LayOut(); }

private:
    Comparison m_ComesBefore;
};
}    // namespace engine
