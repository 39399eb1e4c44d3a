// Arranges its children in rows and columns that fit their widgets. By default, there is one
// column. After changes, call LayOut.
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
    // The point of the table that is placed at the object's position.
    Pivot m_Origin = Pivot::TopLeft;
    Pivot m_CellAlignment = Pivot::TopLeft;    // for children smaller than their cell
    bool m_SkipsHidden = true;

    void LayOut();

protected:
    void OnStart() override { LayOut(); }
};
}    // namespace engine
