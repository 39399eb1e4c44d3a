// Texts are UTF-8; lengths and cuts count characters, not bytes. Numbers read and print the same
// whatever language the system speaks.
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
std::string_view Cut(std::string_view text, size_t first, size_t count = std::string_view::npos);

// One number for each character; damaged bytes become U+FFFD.
std::u32string ToCharacters(std::string_view text);
std::string FromCharacters(std::u32string_view characters);

// Without white space at both ends, that of every language.
std::string_view Trim(std::string_view text);

std::vector<std::string_view> Split(std::string_view text, char separator);

// Each character by itself, so the count of characters stays.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
int CompareIgnoringCase(std::string_view a, std::string_view b);    // below, at or above 0
inline bool EqualsIgnoringCase(std::string_view a, std::string_view b)
{
    return CompareIgnoringCase(a, b) == 0;
}

// --- numbers ---

enum class Reading
{
    Done,
    NoNumber,
    OutOfRange
};

template <class T> struct ReadNumber
{
    T value = 0;
    Reading reading = Reading::NoNumber;

    explicit operator bool() const { return reading == Reading::Done; }
    T Or(T fallback) const { return *this ? value : fallback; }
};

ReadNumber<double> ParseDouble(std::string_view text);
std::string_view WithoutPlus(std::string_view number);    // trimmed, and without a leading plus

// The whole text must be the number, with blanks around it or a sign before it:
//     if (const auto laps = ParseNumber<int>(cell)) ...
template <std::integral T> ReadNumber<T> ParseNumber(std::string_view text)
{
    text = WithoutPlus(text);
    ReadNumber<T> number;
    const char* const textEnd = text.data() + text.size();
    const auto [end, error] = std::from_chars(text.data(), textEnd, number.value);
    if (end == textEnd && error == std::errc())
        number.reading = Reading::Done;
    else if (end == textEnd && error == std::errc::result_out_of_range)
        number.reading = Reading::OutOfRange;
    return number;
}

template <std::floating_point T> ReadNumber<T> ParseNumber(std::string_view text)
{
    const ReadNumber<double> number = ParseDouble(text);
    if (number && std::abs(number.value) > std::numeric_limits<T>::max())
        return {0, Reading::OutOfRange};
    return {static_cast<T>(number.value), number.reading};
}

// true, on and 1, or false, off and 0, in any case and with blanks around.
std::optional<bool> ParseFlag(std::string_view text);

// At most 7 significant digits for a float, 15 for a double: 33.3, 1E+10.
std::string ToText(float number);
std::string ToText(double number);
}    // namespace engine
