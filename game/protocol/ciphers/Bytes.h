// Byte buffers, their text encodings, hashes and random bytes.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
using Bytes = std::vector<uint8_t>;
using ByteView = std::span<const uint8_t>;

// Reinterpret the same memory without copying.
inline ByteView AsBytes(std::string_view text)
{
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
inline std::string_view AsText(ByteView bytes)
{
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::string ToHex(ByteView bytes);    // lower case

// Standard alphabet with padding, on one line. Decoding ignores white space.
std::string ToBase64(ByteView bytes);
std::optional<Bytes> FromBase64(std::string_view text);

// From the system's random source, so not reproducible with a seed.
Bytes RandomBytes(size_t count);

Bytes Md5(ByteView bytes);
Bytes Sha256(ByteView bytes);
}    // namespace game
