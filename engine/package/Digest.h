// Identifies an edition of a package: the first 128 bits of its file's SHA-256.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine
{
struct Digest
{
    static Digest Of(std::string_view bytes);
    // Used if only a version number is known, not the digest. All but the last 32 bits are zero.
    static Digest OfVersion(uint32_t version);
    static std::optional<Digest> FromText(std::string_view text);    // 32 hexadecimal digits

    std::string Text() const;
    bool IsZero() const { return *this == Digest(); }
    bool operator==(const Digest&) const = default;

    std::array<uint8_t, 16> bytes{};
};

uint32_t Crc32(std::string_view bytes);
}    // namespace engine
