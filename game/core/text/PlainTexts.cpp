/*
 * Edits strings through std::string_view and copies them only for the result, so callers get texts
 * that don't depend on their input. NomalizeJsonString runs a fixed list of replacements through
 * ReplaceAll. The letter and digit checks stop at the first match.
 */
#include "game/core/text/PlainTexts.h"

#include "engine/base/Text.h"

namespace game
{
std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view with)
{
    // An empty part would be found at position 0 forever without shortening the text.
    assert(!part.empty() && "an empty text can't be replaced");
    std::string replaced;
    for (size_t at = text.find(part); at != std::string_view::npos; at = text.find(part))
    {
        // Inserted text is never searched again, so ReplaceAll("aaa", "aa", "a") returns "aa".
        replaced.append(text.substr(0, at)).append(with);
        text.remove_prefix(at + part.size());
    }
    return replaced.append(text);
}

std::string GetStringNoBOM(std::string_view text)
{
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    text = engine::Trim(text);
    if (text.starts_with(byteOrderMark))
        text.remove_prefix(byteOrderMark.size());
    // Trims again because white space can also follow the mark.
    return std::string(engine::Trim(text));
}

std::string NomalizeJsonString(std::string_view json)
{
    constexpr std::pair<std::string_view, std::string_view> replacements[] = {
        {R"(["{)", "[{"}, {R"(}"])", "}]"}, {R"(,"{)", ",{"}, {R"(}",)", "},"}, {R"(\")", "\""}};
    std::string text(json);
    // Escaped quotes come last, so that a quote inside an object isn't mistaken for the one that
    // ends it.
    for (const auto& [quoted, plain] : replacements)
        text = ReplaceAll(text, quoted, plain);
    return text;
}

bool IsEnglishLetter(std::string_view text)
{
    return std::ranges::any_of(text, [](char c)
                               { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); });
}

bool IsNumberLetter(std::string_view text)
{
    return text.find_first_of("0123456789") != std::string_view::npos;
}

bool IsEnglishOrNumberLetter(std::string_view text)
{
    return IsEnglishLetter(text) || IsNumberLetter(text);
}
}    // namespace game
