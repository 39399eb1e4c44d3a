// Formats strings with numbered placeholders: Format("{0}:{1:D2}", minutes, seconds).
//
// A placeholder is {number}, {number,width}, {number:format} or {number,width:format}; a negative
// width pads on the right. {{ and }} print one brace. Formats: D2 (integer, at least two digits),
// X4 (hexadecimal), F2 (two decimals), N0 (grouped by thousands), and patterns of 0, #, point and
// comma, such as 00, 0.## or #,0. Invalid placeholders are logged and stay in the result.
#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace engine
{
class FormatValue
{
public:
    FormatValue(bool value) : m_Value(std::string(value ? "True" : "False")) {}
    FormatValue(char value) : m_Value(std::string(1, value)) {}
    template <std::integral T> FormatValue(T value)
    {
        if constexpr (std::is_signed_v<T>)
            m_Value = int64_t(value);
        else
            m_Value = uint64_t(value);
    }
    FormatValue(float value) : m_Value(value) {}
    FormatValue(double value) : m_Value(value) {}
    FormatValue(const char* value) : m_Value(std::string(value ? value : "")) {}
    FormatValue(std::string_view value) : m_Value(std::string(value)) {}
    FormatValue(std::string value) : m_Value(std::move(value)) {}

    // Null if the format is invalid.
    std::optional<std::string> AsText(std::string_view format) const;

private:
    std::variant<std::string, int64_t, uint64_t, float, double> m_Value;
};

std::string FormatWith(std::string_view format, std::span<const FormatValue> values);
// Returns null, without logging, if a placeholder is invalid.
std::optional<std::string> TryFormatWith(std::string_view format,
                                         std::span<const FormatValue> values);

template <class... Values> std::string Format(std::string_view format, const Values&... values)
{
    return FormatWith(format, std::array<FormatValue, sizeof...(Values)>{FormatValue(values)...});
}
}    // namespace engine
