#pragma once

#include "engine/widget/Widget.h"

namespace game
{
// Despite its name, returns the highest depth in use, or 0 if there is none. Ignores task bars and
// panels at depth 10000.
int GetNextUnusedPanelDepth();

// Adds `amount` to the depth of all panels in the object's subtree. Returns their number, or -1 if
// the object is null.
int AdjustPanelDepth(const engine::SceneObject* object, int amount);

// The highest depth of the active panels in the object's subtree; -1 if there are none.
int GetHighestPanelDepth(const engine::SceneObject* object);

// Enables or disables all panels, except the race screen's own panel and those of its ancestors:
// disabling these would hide the race screen, too.
void CheckUIPanel(bool on);

// Truncates the size to whole numbers.
inline engine::Widget& SetUIWidgetSize(engine::Widget& widget, const glm::vec2& size)
{
    widget.SetSize(size);
    return widget;
}
}    // namespace game
