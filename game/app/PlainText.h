// Text over the picture, for one frame. `across` is a share of the picture's width; `down` and
// `size` are shares of its height.
#pragma once

#include "engine/math/Math.h"
#include "game/data/YxLocalization.h"

#include <string>

namespace game::plain
{
inline constexpr engine::Colour White{1, 1, 1, 1};
inline constexpr engine::Colour Gold{1, 0.83f, 0.25f, 1};
inline constexpr engine::Colour Warning{1, 0.35f, 0.2f, 1};

// In the player's language.
template <class... Values> std::string Text(std::string_view key, const Values&... values)
{
    return YxLocalization::Get().GetFormattedText(key, values...);
}

// `anchor` is the share of the text that lies left of the place.
void Write(const std::string& text, float across, float down, float size,
           const engine::Colour& colour, float anchor);
// Anchored so that it stays in the picture.
void Write(const std::string& text, float across, float down, float size,
           const engine::Colour& colour);
float WidthOf(const std::string& text, float size);    // a share of the picture's width
}    // namespace game::plain
