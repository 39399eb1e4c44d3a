// AES for bytes and strings. Errors return null without logging.
#pragma once

#include "game/protocol/ciphers/BlockCipher.h"

namespace game
{
class Aes
{
public:
    Aes();    // creates a new 128-bit key
    // Both throw std::invalid_argument for an invalid key or initialisation vector.
    Aes(ByteView key, ByteView iv) : rijndael(BlockCipher::Kind::Aes, key, iv) {}
    Aes(std::string_view base64Key, std::string_view base64Iv);

    std::optional<Bytes> Encrypt(ByteView plaintext) const { return rijndael.Encrypt(plaintext); }
    std::optional<Bytes> Decrypt(ByteView ciphertext) const { return rijndael.Decrypt(ciphertext); }

    // The encrypted form is Base64. Null for an empty string.
    std::optional<std::string> Encrypt(std::string_view text) const;
    std::optional<std::string> Decrypt(std::string_view base64) const;

    // The MD5 digest as 32 lower-case hexadecimal digits.
    static std::string md5(std::string_view text) { return ToHex(Md5(AsBytes(text))); }

private:
    BlockCipher rijndael;
};
}    // namespace game
