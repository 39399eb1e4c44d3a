/*
 * Recognises a colour tag by where its closing bracket stands, then reads the hexadecimal digits
 * before it.
 */
#include "engine/base/Markup.h"

#include "engine/base/Text.h"

#include <charconv>

namespace engine
{
ColourTag TagAt(std::u32string_view text)
{
    if (text.starts_with(U"[-]"))
        return {3, {}};
    const size_t end = text.starts_with('[') ? text.substr(0, 10).find(']') : 0;
    if (end != 7 && end != 9)
        return {};
    const std::string digits = FromCharacters(text.substr(1, end - 1)) + (end == 7 ? "FF" : "");
    uint32_t rgba = 0;
    // Unless all eight digits are read, the bracket is plain text.
    if (std::from_chars(digits.data(), digits.data() + 8, rgba, 16).ptr != digits.data() + 8)
        return {};
    return {end + 1, rgba};
}
}    // namespace engine
