/*
 * Extracts the colour tag of a text as hexadecimal digits, and converts such digits to a colour.
 */
#include "game/core/text/LabelColour.h"

#include "engine/base/Format.h"

#include <charconv>

namespace game
{
std::string GetRGBColorString(std::string_view description, const engine::Colour& defaultColour)
{
    constexpr size_t shortestTag = 8;
    const size_t open = description.find('[');
    // If there is no '[', `open` is npos, and this search finds nothing either, so the default
    // colour is used.
    const size_t close = description.find(']', open);
    if (description.size() >= shortestTag && close != std::string_view::npos)
        return std::string(description.substr(open + 1, close - open - 1));
    const auto part = [](float share) { return engine::ToInt(share * 255); };
    return engine::Format("{0:X2}{1:X2}{2:X2}", part(defaultColour.r), part(defaultColour.g),
                          part(defaultColour.b));
}

engine::Colour ConvertHexToRGBcolor(std::string_view hex)
{
    if (hex.size() < 6)
        return {};
    uint32_t parts[3];
    for (size_t i = 0; i < 3; ++i)
    {
        const char* const digits = hex.data() + 2 * i;
        // Parsing stops at the first character that isn't a hexadecimal digit, so both must be
        // consumed. "FF8800" gives 255, 136 and 0; characters after the sixth are ignored.
        if (std::from_chars(digits, digits + 2, parts[i], 16).ptr != digits + 2)
            return {};
    }
    return {parts[0] / 255.0f, parts[1] / 255.0f, parts[2] / 255.0f, 1};
}
}    // namespace game
