#pragma once

#include "engine/widget/Widget.h"

namespace game
{
// The highest depth in use, ignoring task bars and panels at depth 10000; 0 if there is none.
int GetNextUnusedPanelDepth();

// Adds `amount` to the depth of all panels in the object's subtree. Returns their number, or -1 if
// the object is null.
int AdjustPanelDepth(const engine::SceneObject* object, int amount);

// The highest depth of the active panels in the object's subtree; -1 if there are none.
int GetHighestPanelDepth(const engine::SceneObject* object);

// Enables or disables all panels except the race screen's own panel and those of its ancestors.
void CheckUIPanel(bool on);

// Truncates the size to whole numbers.
inline engine::Widget& SetUIWidgetSize(engine::Widget& widget, const glm::vec2& size)
{
    widget.SetSize(size);
    return widget;
}
}    // namespace game
