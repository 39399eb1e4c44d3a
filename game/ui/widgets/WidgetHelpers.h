// Small things done to panels and widgets from outside.
#pragma once

#include "engine/widget/Widget.h"

namespace game
{
// The highest depth in use, without task bars and what lies at 10000; 0 if there is none.
int GetNextUnusedPanelDepth();

// Adds to the depth of all panels at and below the object, and counts them; -1 for none.
int AdjustPanelDepth(const engine::SceneObject* object, int amount);

// Of the active ones at and below the object; -1 if there is none.
int GetHighestPanelDepth(const engine::SceneObject* object);

// Switches all panels but that of the race's display.
void CheckUIPanel(bool on);

// Cut toward zero.
inline engine::Widget& SetUIWidgetSize(engine::Widget& widget, const glm::vec2& size)
{
    widget.SetSize(size);
    return widget;
}
}    // namespace game
