// Strings are UTF-8; lengths and positions count characters, not bytes. Numbers are read and
// printed the same way in every locale.
#pragma once

#include <charconv>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
size_t CharacterCount(std::string_view text);
std::string_view Substring(std::string_view text, size_t first,
                           size_t count = std::string_view::npos);

// One code point per character. Invalid bytes become U+FFFD.
std::u32string ToCharacters(std::string_view text);
std::string FromCharacters(std::u32string_view characters);

// Strips Unicode white space at both ends.
std::string_view Trim(std::string_view text);

std::vector<std::string_view> Split(std::string_view text, char separator);

// Converts character by character, so the length stays the same.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
int CompareIgnoringCase(std::string_view a, std::string_view b);    // negative, 0 or positive
inline bool EqualsIgnoringCase(std::string_view a, std::string_view b)
{
    return CompareIgnoringCase(a, b) == 0;
}

// --- numbers ---

enum class ParseStatus
{
    Done,
    NoNumber,
    OutOfRange
};

template <class T> struct ParsedNumber
{
    T value = 0;
    ParseStatus status = ParseStatus::NoNumber;

    explicit operator bool() const { return status == ParseStatus::Done; }
    T Or(T fallback) const { return *this ? value : fallback; }
};

ParsedNumber<double> ParseDouble(std::string_view text);
std::string_view WithoutPlus(std::string_view number);    // trimmed, and without a leading plus

// The whole text must be a number. Blanks around it and a sign are allowed:
//     if (const auto laps = ParseNumber<int>(cell)) ...
template <std::integral T> ParsedNumber<T> ParseNumber(std::string_view text)
{
    text = WithoutPlus(text);
    ParsedNumber<T> number;
    const char* const textEnd = text.data() + text.size();
    const auto [end, error] = std::from_chars(text.data(), textEnd, number.value);
    if (end == textEnd && error == std::errc())
        number.status = ParseStatus::Done;
    else if (end == textEnd && error == std::errc::result_out_of_range)
        number.status = ParseStatus::OutOfRange;
    return number;
}

template <std::floating_point T> ParsedNumber<T> ParseNumber(std::string_view text)
{
    const ParsedNumber<double> number = ParseDouble(text);
    if (number && std::abs(number.value) > std::numeric_limits<T>::max())
        return {0, ParseStatus::OutOfRange};
    return {static_cast<T>(number.value), number.status};
}

// Accepts true, on, 1, false, off and 0, ignoring case and surrounding white space. Null for
// anything else.
std::optional<bool> ParseFlag(std::string_view text);

// Prints at most 7 significant digits for a float, 15 for a double: 33.3, 1E+10.
std::string ToText(float number);
std::string ToText(double number);
}    // namespace engine
