// Texts may name their colour in front: "[FF8800]Speed +5".
#pragma once

#include "engine/math/Math.h"

#include <string>
#include <string_view>

namespace game
{
// The six hexadecimal digits of a text's first tag, or those of the default colour.
std::string GetRGBColorString(std::string_view description, const engine::Colour& defaultColour);

// White for a text that is too short, or no colour.
engine::Colour ConvertHexToRGBcolor(std::string_view hex);
}    // namespace game
