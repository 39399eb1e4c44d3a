// The cipher of the web server's replies, and of single values in requests: AES-256 in CBC mode
// from a start vector of zeros, written as Base64. Its key travels in a header of each request, so
// it hides nothing from a listener; but peers speak it so.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game::YxNetwork::Encrypt
{
inline constexpr size_t KeySize = 32;

// `key` is ServerSettings::CipherKey(). Empty for a key of another size.
std::string Encode(std::string_view plainText, std::string_view key);

// None for what is no Base64, is cut short or wrongly padded, and for a key of another size.
std::optional<std::string> Decode(std::string_view cipherText, std::string_view key);
}    // namespace game::YxNetwork::Encrypt
