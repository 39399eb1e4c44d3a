/*
 * Turns a format string and a list of values into text. FillAll scans the string and hands each
 * placeholder to Fill, which picks the value, converts it with FormatValue::AsText and pads it.
 * For numbers, both patterns and letter formats other than X become a Pattern; ToDecimal breaks
 * the number into digits and a point position, and AsText rounds and prints these. A null result
 * means an invalid placeholder and travels back to FillAll, which leaves it in the text.
 */
#include "engine/base/Format.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace engine
{
namespace
{
// A number's decimal digits. `point` of them are before the decimal point; if `point` is negative,
// that many zeros come between the decimal point and the digits.
struct Decimal
{
    bool isNegative = false;
    std::string digits;
    // 123.45 is digits 12345 with point 3, and 0.06 is digits 6 with point -1.
    int point = 0;

    // Rounds half away from zero.
    void RoundTo(int decimals)
    {
        // The number of leading digits that survive. Below zero, even the first dropped digit is a
        // zero that isn't stored, so the number becomes zero: 0.001 with one decimal has point -2
        // and keeps -1.
        const int kept = point + decimals;
        if (kept >= static_cast<int>(digits.size()))
            return;
        const bool roundsUp = kept >= 0 && digits[static_cast<size_t>(kept)] >= '5';
        digits.resize(static_cast<size_t>(std::max(kept, 0)));
        if (!roundsUp)
            return;
        // Carries through trailing nines. 9.99 to one decimal keeps 99, which turns into 00; with
        // no digit left to raise, a 1 goes in front and the point moves, giving 100 with point 2,
        // or 10.0.
        size_t i = digits.size();
        while (i > 0 && digits[i - 1] == '9')
            digits[--i] = '0';
        if (i > 0)
            ++digits[i - 1];
        else
        {
            digits.insert(0, 1, '1');
            ++point;
        }
    }

    bool IsZero() const { return digits.find_first_not_of('0') == std::string::npos; }

    std::string Whole() const
    {
        std::string whole = digits.substr(0, static_cast<size_t>(std::max(point, 0)));
        if (point > 0)
            whole.resize(static_cast<size_t>(point), '0');
        return whole;
    }
    std::string Fraction() const
    {
        return point < 0 ? std::string(static_cast<size_t>(-point), '0') + digits
                         : digits.substr(std::min(digits.size(), static_cast<size_t>(point)));
    }
};

Decimal ToDecimal(uint64_t magnitude, bool isNegative)
{
    Decimal decimal{isNegative, std::to_string(magnitude), 0};
    decimal.point = static_cast<int>(decimal.digits.size());
    return decimal;
}

template <std::integral T> Decimal ToDecimal(T number)
{
    // Negating after the cast wraps in unsigned arithmetic, so the lowest int64_t, whose positive
    // counterpart doesn't fit in int64_t, still gets its right magnitude.
    return number < 0 ? ToDecimal(0 - static_cast<uint64_t>(number), true)
                      : ToDecimal(static_cast<uint64_t>(number), false);
}

template <std::floating_point T> Decimal ToDecimal(T number)
{
    // Prints d.dddddde+xx, with 7 significant digits for a float and 16 for a double.
    char buffer[40];
    constexpr int Precision = std::numeric_limits<T>::digits10;
    const auto end = std::to_chars(buffer, buffer + sizeof buffer, std::abs(number),
                                   std::chars_format::scientific, Precision)
                         .ptr;
    const std::string_view text(buffer, end);
    const size_t exponent = text.find('e');
    // Joins the digit before the point with those after it. The float 1234.5 prints as
    // 1.234500e+03, giving digits 1234500; exponent 3 plus one makes point 4.
    Decimal decimal{number < 0, text[0] + std::string(text.substr(2, exponent - 2)), 0};
    decimal.point = ParseNumber<int>(text.substr(exponent + 1)).value + 1;
    return decimal;
}

// A parsed pattern such as #,0.##.
struct Pattern
{
    std::string before;
    std::string after;
    int minWholeDigits = 0;
    int minDecimals = 0;
    int maxDecimals = 0;
    bool groupsThousands = false;
};

std::optional<Pattern> ReadPattern(std::string_view text)
{
    constexpr std::string_view DigitPlaceholders = "0#";
    const size_t first = text.find_first_of("0#.");
    const size_t last = text.find_last_of(DigitPlaceholders);
    if (last == std::string_view::npos)
        return std::nullopt;
    Pattern pattern;
    pattern.before = text.substr(0, first);
    pattern.after = text.substr(last + 1);
    const std::string_view placeholders = text.substr(first, last + 1 - first);
    const size_t point = std::min(placeholders.find('.'), placeholders.size());
    // Once a 0 was seen, a later # before the point counts as a digit too: 0## demands three, ##0
    // one. After the point, a 0 makes all places up to it compulsory, so 0.#0 has two. A comma or
    // second point there is invalid.
    for (size_t i = 0; i < placeholders.size(); ++i)
    {
        const bool isBeforePoint = i < point;
        if (placeholders[i] == ',' && isBeforePoint)
            pattern.groupsThousands = true;
        else if (placeholders[i] == '0' && isBeforePoint)
            ++pattern.minWholeDigits;
        else if (placeholders[i] == '#' && isBeforePoint)
            pattern.minWholeDigits += pattern.minWholeDigits > 0;
        else if (placeholders[i] == '0' || placeholders[i] == '#')
        {
            ++pattern.maxDecimals;
            if (placeholders[i] == '0')
                pattern.minDecimals = pattern.maxDecimals;
        }
        else if (i != point)
            return std::nullopt;
    }
    return pattern;
}

std::string AsText(Decimal number, const Pattern& pattern)
{
    number.RoundTo(pattern.maxDecimals);
    std::string whole = number.Whole();
    // Leading zeros go first, so 0.5 has no whole part under #.## and prints .5, while 0.## puts
    // one zero back.
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    if (whole.size() < static_cast<size_t>(pattern.minWholeDigits))
        whole.insert(0, static_cast<size_t>(pattern.minWholeDigits) - whole.size(), '0');
    // Works from the right, so that an insertion doesn't shift the positions still to come:
    // 1234567 gets commas at 4, then at 1.
    if (pattern.groupsThousands)
        for (int i = static_cast<int>(whole.size()) - 3; i > 0; i -= 3)
            whole.insert(static_cast<size_t>(i), 1, ',');

    std::string fraction = number.Fraction();
    fraction.erase(fraction.find_last_not_of('0') + 1);
    if (fraction.size() < static_cast<size_t>(pattern.minDecimals))
        fraction.resize(static_cast<size_t>(pattern.minDecimals), '0');
    // IsZero looks at the rounded digits, so -0.001 with two decimals prints 0.00 without a sign.
    // The sign precedes the pattern's own leading text.
    return (number.isNegative && !number.IsZero() ? "-" : "") + pattern.before + whole +
           (fraction.empty() ? "" : "." + fraction) + pattern.after;
}

std::string FormatHexadecimal(uint64_t number, bool isUpper, size_t minDigits)
{
    char text[16];
    std::string digits(text, std::to_chars(text, text + sizeof text, number, 16).ptr);
    if (digits.size() < minDigits)
        digits.insert(0, minDigits - digits.size(), '0');
    return isUpper ? ToUpper(digits) : digits;
}

template <class T> std::optional<std::string> FormatNumber(T number, std::string_view format)
{
    if (format.empty())
    {
        if constexpr (std::is_integral_v<T>)
            return std::to_string(number);
        else
            return ToText(number);
    }
    // Infinity and NaN print without an exponent, which ToDecimal needs, so they must not get
    // there.
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(number))
            return ToText(number);

    const char letter = static_cast<char>(format[0] | 0x20);
    const auto count = ParseNumber<int>(format.substr(1));
    const bool isLetterFormat =
        format.size() == 1 || (count && count.value >= 0 && count.value < 100);
    const int precision = count.Or(letter == 'f' || letter == 'n' ? 2 : 1);
    if (isLetterFormat && (letter == 'f' || letter == 'n'))
        return AsText(ToDecimal(number), {{}, {}, 1, precision, precision, letter == 'n'});
    if constexpr (std::is_integral_v<T>)
    {
        if (isLetterFormat && letter == 'd')
            return AsText(ToDecimal(number), {{}, {}, precision, 0, 0, false});
        // A negative number is shown in two's complement with 16 digits, as FormatValue widens it
        // to int64_t.
        if (isLetterFormat && letter == 'x')
            return FormatHexadecimal(static_cast<uint64_t>(number), format[0] == 'X',
                                     static_cast<size_t>(precision));
    }
    const std::optional<Pattern> pattern = ReadPattern(format);
    return pattern ? std::optional(AsText(ToDecimal(number), *pattern)) : std::nullopt;
}

// Formats one placeholder, given without its braces. Null if it is invalid.
std::optional<std::string> Fill(std::string_view placeholder, std::span<const FormatValue> values)
{
    // Cuts at the colon first, so that the comma in {0:#,0} belongs to the format and isn't taken
    // for a width. {1,8:F2} gives index 1, width 8 and format F2.
    const size_t colon = std::min(placeholder.find(':'), placeholder.size());
    const std::string_view format = placeholder.substr(std::min(colon + 1, placeholder.size()));
    placeholder = placeholder.substr(0, colon);
    const size_t comma = std::min(placeholder.find(','), placeholder.size());
    const auto index = ParseNumber<size_t>(placeholder.substr(0, comma));
    const auto width =
        ParseNumber<int>(placeholder.substr(std::min(comma + 1, placeholder.size())));
    if (!index || index.value >= values.size() || (comma < placeholder.size() && !width))
        return std::nullopt;

    std::optional<std::string> text = values[index.value].AsText(format);
    // Clamping limits the padding to 1000 and keeps abs away from the lowest int, which it can't
    // negate.
    const auto minLength = static_cast<size_t>(std::abs(std::clamp(width.value, -1000, 1000)));
    if (text && CharacterCount(*text) < minLength)
        text->insert(width.value > 0 ? 0 : text->size(), minLength - CharacterCount(*text), ' ');
    return text;
}

struct Filled
{
    std::string text;
    bool hasInvalidPlaceholder;
};

Filled FillAll(std::string_view format, std::span<const FormatValue> values)
{
    std::string text;
    bool hasInvalidPlaceholder = false;
    for (size_t i = 0; i < format.size(); ++i)
    {
        const char c = format[i];
        if (c != '{' && c != '}')
        {
            text += c;
            continue;
        }
        if (i + 1 < format.size() && format[i + 1] == c)
        {
            text += c;
            ++i;
            continue;
        }
        const size_t end = c == '{' ? format.find('}', i) : std::string_view::npos;
        const std::optional<std::string> filled =
            end == std::string_view::npos ? std::nullopt
                                          : Fill(format.substr(i + 1, end - i - 1), values);
        hasInvalidPlaceholder = hasInvalidPlaceholder || !filled;
        // After a failure only the brace is copied and the scan goes on behind it, so the rest of
        // the placeholder follows as plain text.
        if (filled)
        {
            text += *filled;
            i = end;
        }
        else
            text += c;
    }
    return {std::move(text), hasInvalidPlaceholder};
}
}    // namespace

std::optional<std::string> FormatValue::AsText(std::string_view format) const
{
    return std::visit(
        [format](const auto& value) -> std::optional<std::string>
        {
            // Text ignores the format. Bools and chars are stored as text too.
            if constexpr (std::is_same_v<std::decay_t<decltype(value)>, std::string>)
                return value;
            else
                return FormatNumber(value, format);
        },
        m_Value);
}

std::string FormatWith(std::string_view format, std::span<const FormatValue> values)
{
    auto [text, hasInvalidPlaceholder] = FillAll(format, values);
    // The message holds the format and the number of values but not the values themselves, so
    // WarnOnce reports it once even if they change each frame.
    if (hasInvalidPlaceholder)
        WarnOnce("the text \"" + std::string(format) + "\" can't be filled in with " +
                 std::to_string(values.size()) + " values, some placeholders remain");
    return std::move(text);
}

std::optional<std::string> TryFormatWith(std::string_view format,
                                         std::span<const FormatValue> values)
{
    auto [text, hasInvalidPlaceholder] = FillAll(format, values);
    return hasInvalidPlaceholder ? std::nullopt : std::optional(std::move(text));
}
}    // namespace engine
