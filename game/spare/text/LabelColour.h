// Colour tags in texts, such as "[FF8800]Speed +5".
#pragma once

#include "engine/math/Math.h"

#include <string>
#include <string_view>

namespace game
{
// Each component is 0 to 255.
constexpr int32_t ConvertRGBtoHex(int32_t red, int32_t green, int32_t blue)
{
    return (red << 16) ^ (green << 8) ^ blue;
}

// Six upper-case hex digits, such as "12AB0F". Alpha is ignored.
std::string ToHexString(int32_t rgb);
std::string ConvertRGBtoHexReturnStr(int32_t red, int32_t green, int32_t blue);
std::string ConvertRGBtoHexReturnStr(const engine::Colour& colour);

// The content of the text's first tag, or the default colour's digits. GetLabelColorString includes
// the brackets.
std::string GetRGBColorString(std::string_view description, const engine::Colour& defaultColour);
std::string GetLabelColorString(std::string_view description, const engine::Colour& defaultColour);
// The text without its first tag.
std::string GetStringAfterRemoveColor(std::string_view description);

// White if the text is too short or isn't a colour.
engine::Colour ConvertHexToRGBcolor(std::string_view hex);
}    // namespace game
