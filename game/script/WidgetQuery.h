// A widget as a script names it, and what the screen says to that right now.
#pragma once

#include "engine/math/Math.h"

#include <optional>
#include <string>
#include <vector>

namespace game
{
struct WidgetQuery
{
    std::string path;    // "Ok", or "Popup/Ok" with any nodes between; empty: the screen
    std::optional<std::string> text;
    std::string textKey;
    int nth = 0;    // from 1; 0: any
    std::optional<glm::vec2> at;

    // Each gives what stands in the way, in words; nothing if all is as asked.
    std::string WhyNotShown() const;
    std::string WhyNotGone() const;
    // Finds a pixel at which this finger would hit it.
    std::string WhyNotTouchable(int finger, glm::vec2& pixel) const;

    // One line for each label, picture and touch area that is shown at or below it.
    std::vector<std::string> List() const;
};
}    // namespace game
