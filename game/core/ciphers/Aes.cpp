#include "game/core/ciphers/Aes.h"

namespace game
{
Aes::Aes() : Aes(RandomBytes(16), RandomBytes(16)) {}

Aes::Aes(std::string_view base64Key, std::string_view base64Iv)
    : Aes(FromBase64(base64Key).value_or(Bytes()), FromBase64(base64Iv).value_or(Bytes()))
{
}

std::optional<std::string> Aes::Encrypt(std::string_view text) const
{
    const std::optional<Bytes> ciphertext = text.empty() ? std::nullopt : Encrypt(AsBytes(text));
    return ciphertext ? std::optional(ToBase64(*ciphertext)) : std::nullopt;
}

std::optional<std::string> Aes::Decrypt(std::string_view base64) const
{
    const std::optional<Bytes> ciphertext = FromBase64(base64);
    const std::optional<Bytes> plaintext = ciphertext ? Decrypt(*ciphertext) : std::nullopt;
    return plaintext ? std::optional(std::string(AsText(*plaintext))) : std::nullopt;
}
}    // namespace game
