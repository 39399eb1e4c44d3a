// The encryption of the web server's replies, and of single values in requests: AES-256 in CBC mode
// with a zero IV, encoded as Base64. The key is sent in a header of each request, so this hides
// nothing from an eavesdropper, but the protocol requires it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game::YxNetwork::Encrypt
{
inline constexpr size_t KeySize = 32;

// `key` is ServerSettings::CipherKey(). Returns an empty string if the key has the wrong size.
std::string Encode(std::string_view plainText, std::string_view key);

// Null for invalid Base64, truncated or wrongly padded data, or a key of the wrong size.
std::optional<std::string> Decode(std::string_view cipherText, std::string_view key);
}    // namespace game::YxNetwork::Encrypt
