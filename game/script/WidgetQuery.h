// Identifies a widget for a script, and checks it on the current screen.
#pragma once

#include "engine/math/Math.h"

#include <optional>
#include <string>
#include <vector>

namespace game
{
struct WidgetQuery
{
    std::string path;    // "Ok", or "Popup/Ok" with any nodes in between; "" for the screen
    std::optional<std::string> text;
    std::string textKey;
    int nth = 0;    // counted from 1; 0 if not specified
    std::optional<glm::vec2> at;

    // These functions return the reason why a script must still wait, or an empty string if it can
    // go on.
    std::string WhyNotShown() const;
    std::string WhyStillShown() const;
    // Also finds a pixel at which `finger` would hit the widget.
    std::string WhyNotTouchable(int finger, glm::vec2& pixel) const;

    // One line for each visible object that has a label, a sprite or a touch area.
    std::vector<std::string> List() const;
};
}    // namespace game
