// AES for bytes and for texts. What fails gives none, silently.
#pragma once

#include "game/protocol/ciphers/BlockCipher.h"

namespace game
{
class Aes
{
public:
    Aes();    // with a fresh key of 128 bits
    // Both throw std::invalid_argument for what is no key or start vector.
    Aes(ByteView key, ByteView iv) : rijndael(BlockCipher::Kind::Aes, key, iv) {}
    Aes(std::string_view base64Key, std::string_view base64Iv);

    std::optional<Bytes> Encrypt(ByteView plain) const { return rijndael.Encrypt(plain); }
    std::optional<Bytes> Decrypt(ByteView secret) const { return rijndael.Decrypt(secret); }

    // What is enciphered is written in Base64. None for the empty text.
    std::optional<std::string> Encrypt(std::string_view text) const;
    std::optional<std::string> Decrypt(std::string_view base64) const;

    // The digest of a text: 32 lower-case hexadecimal digits.
    static std::string md5(std::string_view text) { return ToHex(Md5(AsBytes(text))); }

private:
    BlockCipher rijndael;
};
}    // namespace game
