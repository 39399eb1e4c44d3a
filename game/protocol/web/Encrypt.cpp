/*
 * Chains the block cipher and Base64: Encode encrypts and then encodes, and Decode undoes this in
 * reverse order. Both check the key size before they build the cipher.
 */
#include "game/protocol/web/Encrypt.h"

#include "game/protocol/ciphers/BlockCipher.h"

namespace game::YxNetwork::Encrypt
{
namespace
{
// The key length selects AES-256. The temporary IV may be passed as a view, since the cipher
// copies it.
BlockCipher CipherFor(std::string_view key)
{
    return {BlockCipher::Kind::Aes, AsBytes(key), Bytes(16)};
}
}    // namespace

std::string Encode(std::string_view plainText, std::string_view key)
{
    // Shorter AES keys must stop here, because the cipher would accept 16 or 24 bytes. Padding
    // makes even an empty text encrypt to 16 bytes, so an empty result always means failure.
    if (key.size() != KeySize)
        return {};
    return ToBase64(CipherFor(key).Encrypt(AsBytes(plainText)).value_or(Bytes()));
}

std::optional<std::string> Decode(std::string_view cipherText, std::string_view key)
{
    const std::optional<Bytes> encrypted = FromBase64(cipherText);
    if (!encrypted || key.size() != KeySize)
        return std::nullopt;
    const std::optional<Bytes> plaintext = CipherFor(key).Decrypt(*encrypted);
    return plaintext ? std::optional(std::string(AsText(*plaintext))) : std::nullopt;
}
}    // namespace game::YxNetwork::Encrypt
