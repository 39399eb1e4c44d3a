// What ciphers work on, and how it is written as text.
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

// The same memory, seen the other way.
inline ByteView AsBytes(std::string_view text)
{
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
inline std::string_view AsText(ByteView bytes)
{
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::string ToHex(ByteView bytes);    // two lower-case digits for each

// The standard alphabet, padded, in one line. Reading passes over white space.
std::string ToBase64(ByteView bytes);
std::optional<Bytes> FromBase64(std::string_view text);

// From the system's random source: no seed repeats them.
Bytes RandomBytes(size_t count);

Bytes Md5(ByteView bytes);
Bytes Sha256(ByteView bytes);
}    // namespace game
