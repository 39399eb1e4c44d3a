// Stacks its children by the size of their widgets, downward, at its start and when asked.
#pragma once

#include "engine/widget/Anchors.h"

namespace engine
{
class Table : public Component
{
    COMPONENT(Table, Component)

public:
    int m_Columns = 1;    // 0: all in one row
    glm::vec2 m_Gap{0};
    Pivot m_Origin = Pivot::TopLeft;           // the point of the whole at the table's origin
    Pivot m_CellAlignment = Pivot::TopLeft;    // of a child that is smaller than its cell
    bool m_LeavesHiddenOut = true;

    void LayOut();    // done when the call returns

protected:
    void OnStart() override { LayOut(); }
};
}    // namespace engine
