/*
 * Converts colours between numbers and six-digit hex text, and handles colour tags in square
 * brackets within a description. FindTag locates the first tag for both reading and removing it,
 * so the two agree on what counts as a tag.
 */
#include "game/spare/text/LabelColour.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"

#include <charconv>

namespace game
{
namespace
{
// The first tag, including its brackets; empty if there is none or the text is too short for one.
std::string_view FindTag(std::string_view description)
{
    // The length of a bracketed six-digit colour, such as [FF0000].
    constexpr size_t minTextLength = 8;
    const size_t open = description.find('[');
    // If there is no opening bracket, this search starts past the end and fails too, so testing
    // `close` covers both.
    const size_t close = description.find(']', open);
    // The minimum applies to the whole text, not to the tag: in "[b]Hello", with 8 characters, the
    // tag is "[b]".
    if (engine::CharacterCount(description) < minTextLength || close == std::string_view::npos)
        return {};
    return description.substr(open, close + 1 - open);
}
}    // namespace

std::string ToHexString(int32_t rgb)
{
    // The mask keeps the lowest 24 bits, so the result never exceeds six digits. 255 gives 0000FF.
    return engine::Format("{0:X6}", rgb & 0xFFFFFF);
}

std::string ConvertRGBtoHexReturnStr(int32_t red, int32_t green, int32_t blue)
{
    return ToHexString(ConvertRGBtoHex(red, green, blue));
}

std::string ConvertRGBtoHexReturnStr(const engine::Colour& colour)
{
    const auto part = [](float component) { return engine::ToInt(component * 255); };
    return ConvertRGBtoHexReturnStr(part(colour.r), part(colour.g), part(colour.b));
}

std::string GetRGBColorString(std::string_view description, const engine::Colour& defaultColour)
{
    const std::string_view tag = FindTag(description);
    // Strips the brackets. The content isn't checked to be a colour.
    return tag.empty() ? ConvertRGBtoHexReturnStr(defaultColour)
                       : std::string(tag.substr(1, tag.size() - 2));
}

std::string GetLabelColorString(std::string_view description, const engine::Colour& defaultColour)
{
    return engine::Format("[{0}]", GetRGBColorString(description, defaultColour));
}

std::string GetStringAfterRemoveColor(std::string_view description)
{
    std::string text(description);
    // The tag starts at the first '[', so this finds the same place in the copy. Later tags stay.
    if (const std::string_view tag = FindTag(description); !tag.empty())
        text.erase(text.find('['), tag.size());
    return text;
}

engine::Colour ConvertHexToRGBcolor(std::string_view hex)
{
    if (hex.size() < 6)
        return {};
    uint32_t parts[3];
    for (size_t i = 0; i < 3; ++i)
    {
        const char* const digits = hex.data() + 2 * i;
        // Both characters must be hex digits, or parsing stops early and the pointers differ.
        // "FF8000" gives 255, 128 and 0. Anything after the sixth character is ignored.
        if (std::from_chars(digits, digits + 2, parts[i], 16).ptr != digits + 2)
            return {};
    }
    return {parts[0] / 255.0f, parts[1] / 255.0f, parts[2] / 255.0f, 1};
}
}    // namespace game
