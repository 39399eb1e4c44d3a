/*
 * Encodes a text by replacing three characters or by passing each one through Escaped, and packs
 * an IPv4 address into 32 bits to print it in IPv6 form.
 */
#include "game/spare/text/WebTexts.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "game/core/text/PlainTexts.h"

namespace game
{
namespace
{
std::string Escaped(uint32_t code)
{
    // U+1F600 becomes D83D and DE00: 0xF600 >> 10 is 0x3D, and the low ten bits are 0x200. Both
    // halves are below 0x10000, so the recursion ends after one level.
    if (code > 0xFFFF)    // a surrogate pair in UTF-16
        return Escaped(0xD800 + ((code - 0x10000) >> 10)) + Escaped(0xDC00 + (code & 0x3FF));
    if (code > 0xFF)
        return engine::Format("&#x{0:X4}", code);
    const std::string character(1, static_cast<char>(code));
    const bool isSafe = IsEnglishOrNumberLetter(character) ||
                        character.find_first_of(".'-_)(*!~") != std::string::npos;
    return isSafe ? character : engine::Format("%{0:X2}", code);
}
}    // namespace

std::string URLEncode(std::string_view text)
{
    return ReplaceAll(ReplaceAll(ReplaceAll(text, " ", "%20"), "+", "%2B"), "=", "%3D");
}

std::string EscapeURL(std::string_view text)
{
    std::string escaped;
    for (const char32_t character : engine::ToCharacters(text))
        escaped += Escaped(character);
    return escaped;
}

std::string ipv4Toipv6(std::string_view address)
{
    constexpr const char* invalid = "INVALID IPV4 ADDRESS";
    const std::vector<std::string_view> parts = engine::Split(address, '.');
    if (parts.size() != 4)
        return invalid;
    uint32_t addressBits = 0;
    for (const std::string_view part : parts)
    {
        const auto byte = engine::ParseNumber<uint8_t>(part);
        if (!byte)
            return invalid;
        addressBits = addressBits << 8 | byte.value;
    }
    return engine::Format("0:0:0:0:0:FFFF:{0:X}:{1:X}", addressBits >> 16, addressBits & 0xFFFF);
}
}    // namespace game
