/*
 * Makes the identifiers of package editions from file bytes, version numbers or text, and computes
 * CRC-32 checksums.
 */
#include "engine/package/Digest.h"

#include <charconv>
#include <openssl/sha.h>
#include <zlib.h>

namespace engine
{
Digest Digest::Of(std::string_view bytes)
{
    uint8_t whole[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size(), whole);
    Digest digest;
    std::copy_n(whole, digest.bytes.size(), digest.bytes.begin());
    return digest;
}

Digest Digest::OfVersion(uint32_t version)
{
    Digest digest;
    // Fills the array from its end, lowest byte first, so version 258 ends in 01 02. Version 0
    // leaves only zeros, so IsZero() is true for it.
    for (auto byte = digest.bytes.rbegin(); version != 0; version >>= 8)
        *byte++ = uint8_t(version);
    return digest;
}

std::optional<Digest> Digest::FromText(std::string_view text)
{
    Digest digest;
    if (text.size() != digest.bytes.size() * 2)
        return std::nullopt;
    for (const char* pair = text.data(); uint8_t & byte : digest.bytes)
    {
        // from_chars stops at the first character that isn't a digit, so the end pointer exposes
        // pairs such as "1g", which would otherwise pass as 1.
        if (std::from_chars(pair, pair + 2, byte, 16).ptr != pair + 2)
            return std::nullopt;
        pair += 2;
    }
    return digest;
}

std::string Digest::Text() const
{
    constexpr char Digits[] = "0123456789abcdef";
    std::string text;
    for (const uint8_t byte : bytes)
        text += {Digits[byte >> 4], Digits[byte & 15]};
    return text;
}

uint32_t Crc32(std::string_view bytes)
{
    return uint32_t(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}
}    // namespace engine
