// Texts may name their colour in front: "[FF8800]Speed +5".
#pragma once

#include "engine/math/Math.h"

#include <string>
#include <string_view>

namespace game
{
// Each part is 0 to 255.
constexpr int32_t ConvertRGBtoHex(int32_t red, int32_t green, int32_t blue)
{
    return (red << 16) ^ (green << 8) ^ blue;
}

// Six upper-case digits, "12AB0F". Alpha isn't written.
std::string ToHexString(int32_t rgb);
std::string ConvertRGBtoHexReturnStr(int32_t red, int32_t green, int32_t blue);
std::string ConvertRGBtoHexReturnStr(const engine::Colour& colour);

// What stands in a text's first tag, or the default colour's digits; the same with the brackets.
std::string GetRGBColorString(std::string_view description, const engine::Colour& defaultColour);
std::string GetLabelColorString(std::string_view description, const engine::Colour& defaultColour);
std::string GetStringAfterRemoveColor(std::string_view description);    // without its first tag

// White for a text that is too short, or no colour.
engine::Colour ConvertHexToRGBcolor(std::string_view hex);
}    // namespace game
