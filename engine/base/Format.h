// Texts with numbered places for values: Format("{0}:{1:D2}", minutes, seconds).
//
// A place is {number}, {number,width} or {number:form}, or both; a negative width fills up on the
// right. {{ and }} stand for one brace. Forms: D2 (whole, at least two digits), X4 (hexadecimal),
// F2 (two decimals), N0 (in groups of three), and patterns of 0, #, the point and the comma, such
// as 00, 0.## or #,0. What is wrong stays in the text as it is, after a line in the log.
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

    // None if the form is none of those above.
    std::optional<std::string> Print(std::string_view form) const;

private:
    std::variant<std::string, int64_t, uint64_t, float, double> m_Value;
};

std::string FormatWith(std::string_view format, std::span<const FormatValue> values);
// For callers that must know: none, silently, if anything is wrong.
std::optional<std::string> TryFormatWith(std::string_view format,
                                         std::span<const FormatValue> values);

template <class... Values> std::string Format(std::string_view format, const Values&... values)
{
    return FormatWith(format, std::array<FormatValue, sizeof...(Values)>{FormatValue(values)...});
}
}    // namespace engine
