/*
 * Decodes UTF-8 one character at a time and builds text operations on that. TakeCharacter removes
 * a character from the front of a view, and Append writes one back; case conversion, comparison
 * and trimming work on the decoded values. CharacterCount and Substring only look for bytes that
 * continue a character, without decoding. Numbers go through from_chars and to_chars, which ignore
 * the locale. Trim, Substring, Split and WithoutPlus return views into the caller's text, so that
 * text must outlive the results.
 */
#include "engine/base/Text.h"

#include <algorithm>
#include <cmath>
#include <cwctype>
#include <locale.h>

namespace engine
{
namespace
{
constexpr char32_t ReplacementCharacter = 0xFFFD;

bool ContinuesCharacter(char byte)
{
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

// The text must not be empty. Each call removes at least one byte, even from invalid input, so
// loops that run until the text is empty come to an end.
char32_t TakeCharacter(std::string_view& text)
{
    const auto first = static_cast<unsigned char>(text[0]);
    // 0x80 to 0xBF can't start a character, 0xC0 and 0xC1 would start only overlong forms, and
    // 0xF5 and above would exceed Unicode. All of these get length 0.
    const size_t length = first < 0x80   ? 1
                          : first < 0xC2 ? 0
                          : first < 0xE0 ? 2
                          : first < 0xF0 ? 3
                          : first < 0xF5 ? 4
                                         : 0;
    if (length == 0)
    {
        text.remove_prefix(1);
        return ReplacementCharacter;
    }

    // Narrower limits for the second byte exclude overlong forms, surrogates, and values beyond
    // Unicode.
    unsigned lowest = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
    unsigned highest = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
    // Keeps the value bits of the first byte. For E2 82 AC the length is 3 and the mask 0x0F,
    // which leaves 2; the loop then makes 0x82 and finally 0x20AC, the euro sign.
    char32_t character = length == 1 ? first : first & (0x7F >> length);
    for (size_t i = 1; i < length; ++i, lowest = 0x80, highest = 0xBF)
    {
        // A byte beyond the end reads as 0, which is below every lower limit, so truncated text
        // takes the same path as a wrong byte.
        const unsigned next = i < text.size() ? static_cast<unsigned char>(text[i]) : 0;
        if (next < lowest || next > highest)
        {
            // The rejected byte stays in the text, as it may start the next character: E2 82 41
            // gives one replacement character and then "A".
            text.remove_prefix(i);    // an incomplete character is replaced as a whole
            return ReplacementCharacter;
        }
        character = character << 6 | (next & 0x3F);
    }
    text.remove_prefix(length);
    return character;
}

void Append(std::string& text, char32_t character)
{
    if (character < 0x80)
    {
        text += static_cast<char>(character);
        return;
    }
    const int continuationBytes = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // The shifted 0xFF00 supplies the length marker. With two continuation bytes it is 0xE0, and
    // 0x20AC >> 12 adds 2, which makes 0xE2.
    text += static_cast<char>((0xFF00 >> (continuationBytes + 1) & 0xFF) |
                              character >> (6 * continuationBytes));
    for (int i = continuationBytes - 1; i >= 0; --i)
        text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

bool IsWhiteSpace(char32_t c)
{
    return (c >= 9 && c <= 13) || c == ' ' || c == 0x85 || c == 0xA0 || c == 0x1680 ||
           (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F ||
           c == 0x205F || c == 0x3000;
}

// A locale with the letters of all scripts, whatever the system's language.
locale_t LetterLocale()
{
    // Created at the first call and kept. If the system can't provide it, newlocale returns null,
    // and Lower and Upper then change ASCII letters only.
    static const locale_t letters = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return letters;
}

char32_t Lower(char32_t c)
{
    if (c < 0x80 || !LetterLocale())
        return c >= 'A' && c <= 'Z' ? c + 32 : c;
    return static_cast<char32_t>(towlower_l(static_cast<wint_t>(c), LetterLocale()));
}

char32_t Upper(char32_t c)
{
    if (c < 0x80 || !LetterLocale())
        return c >= 'a' && c <= 'z' ? c - 32 : c;
    return static_cast<char32_t>(towupper_l(static_cast<wint_t>(c), LetterLocale()));
}

template <class Change> std::string ConvertCharacters(std::string_view text, Change change)
{
    std::string changed;
    // Only an estimate, as the number of bytes can change: a single invalid byte becomes the three
    // bytes of U+FFFD.
    changed.reserve(text.size());
    while (!text.empty())
        Append(changed, change(TakeCharacter(text)));
    return changed;
}

template <class Number> std::string NumberToText(Number number, int digits)
{
    if (std::isnan(number))
        return "NaN";
    if (std::isinf(number))
        return number > 0 ? "Infinity" : "-Infinity";
    // Also true for negative zero, which would otherwise print as "-0".
    if (number == 0)
        return "0";
    // The longest result has 22 characters: a sign, 15 digits, a point and an exponent such as
    // e-308.
    char text[32];
    char* const end =
        std::to_chars(text, text + sizeof text, number, std::chars_format::general, digits).ptr;
    std::replace(text, end, 'e', 'E');
    return std::string(text, end);
}
}    // namespace

size_t CharacterCount(std::string_view text)
{
    // Each character has exactly one byte that isn't a continuation byte, so "aé" has 3 - 1 = 2
    // characters. This relies on valid UTF-8.
    return text.size() - static_cast<size_t>(std::ranges::count_if(text, ContinuesCharacter));
}

std::string_view Substring(std::string_view text, size_t first, size_t count)
{
    // Returns the byte position after the given number of characters, or the end of the text if
    // there are fewer. A start beyond the end therefore gives an empty view, and a count of npos
    // gives the rest.
    const auto skip = [text](size_t from, size_t characters)
    {
        while (characters > 0 && from < text.size())
        {
            do
                ++from;
            while (from < text.size() && ContinuesCharacter(text[from]));
            --characters;
        }
        return from;
    };
    const size_t begin = skip(0, first);
    return text.substr(begin, skip(begin, count) - begin);
}

std::u32string ToCharacters(std::string_view text)
{
    std::u32string characters;
    while (!text.empty())
        characters += TakeCharacter(text);
    return characters;
}

std::string FromCharacters(std::u32string_view characters)
{
    std::string text;
    for (const char32_t character : characters)
        Append(text, character < 0x110000 ? character : ReplacementCharacter);
    return text;
}

std::string_view Trim(std::string_view text)
{
    // TakeCharacter shortens `rest` before the test, so `text` follows only once the removed
    // character has proved to be white space.
    for (std::string_view rest = text; !rest.empty() && IsWhiteSpace(TakeCharacter(rest));)
        text = rest;
    while (!text.empty())
    {
        // Steps back to the first byte of the last character, because decoding works only
        // forwards.
        size_t last = text.size() - 1;
        while (last > 0 && ContinuesCharacter(text[last]))
            --last;
        std::string_view character = text.substr(last);
        if (!IsWhiteSpace(TakeCharacter(character)))
            break;
        text = text.substr(0, last);
    }
    return text;
}

// Returns at least one part. Empty parts are kept: "a,,b" gives "a", "" and "b", and a separator
// at the end adds an empty part.
std::vector<std::string_view> Split(std::string_view text, char separator)
{
    std::vector<std::string_view> parts;
    while (true)
    {
        const size_t end = text.find(separator);
        parts.push_back(text.substr(0, end));
        if (end == std::string_view::npos)
            return parts;
        text.remove_prefix(end + 1);
    }
}

std::string ToLower(std::string_view text)
{
    return ConvertCharacters(text, Lower);
}

std::string ToUpper(std::string_view text)
{
    return ConvertCharacters(text, Upper);
}

int CompareIgnoringCase(std::string_view a, std::string_view b)
{
    while (!a.empty() && !b.empty())
    {
        const char32_t x = Upper(TakeCharacter(a));
        const char32_t y = Upper(TakeCharacter(b));
        if (x != y)
            return x < y ? -1 : 1;
    }
    // One text is now used up, and the shorter one sorts first: "ab" against "ABC" gives 0 - 1 =
    // -1.
    return int(!a.empty()) - int(!b.empty());
}

std::string_view WithoutPlus(std::string_view number)
{
    number = Trim(number);
    // from_chars rejects a leading plus, so it is removed here. "+-5" keeps its plus, so that it
    // fails to parse instead of becoming -5.
    if (number.size() > 1 && number[0] == '+' && number[1] != '-')
        number.remove_prefix(1);
    return number;
}

ParsedNumber<double> ParseDouble(std::string_view text)
{
    text = WithoutPlus(text);
    if (text.find_first_not_of("0123456789+-.eE") != std::string_view::npos)
        return {};    // from_chars would also accept "inf" and "nan"
    double value = 0;
    const char* const textEnd = text.data() + text.size();
    const auto [end, error] = std::from_chars(text.data(), textEnd, value);
    // For empty text `end` equals `textEnd`, so only the error code tells that there was no
    // number.
    if (end != textEnd || error == std::errc::invalid_argument)
        return {};
    if (error == std::errc())
        return {value, ParseStatus::Done};
    // from_chars reports numbers that are too large and too small with the same error and leaves
    // `value` unset, so the text has to decide: 1e-400 is read as 0, while 1e400 is OutOfRange.
    const bool isTiny = text.find("e-") != std::string_view::npos ||
                        text.find("E-") != std::string_view::npos || text.find("0.") == 0;
    return {0, isTiny ? ParseStatus::Done : ParseStatus::OutOfRange};
}

std::optional<bool> ParseFlag(std::string_view text)
{
    const std::string flag = ToLower(Trim(text));
    if (flag == "true" || flag == "on" || flag == "1")
        return true;
    if (flag == "false" || flag == "off" || flag == "0")
        return false;
    return std::nullopt;
}

std::string ToText(float number)
{
    return NumberToText(number, 7);
}

std::string ToText(double number)
{
    return NumberToText(number, 15);
}
}    // namespace engine
