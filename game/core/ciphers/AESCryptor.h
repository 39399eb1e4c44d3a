// The cipher for encrypted preferences. Despite its name it uses Triple DES. The key is derived
// from the secret text PREFERENCES_KEY. Encrypt and Decrypt log errors and return an empty result.
#pragma once

#include "game/protocol/ciphers/Bytes.h"

namespace game
{
class AESCryptor
{
public:
    // The encrypted form is Base64.
    static std::string Encrypt(std::string_view text);
    static std::string Decrypt(std::string_view base64);

    static Bytes Encrypt(ByteView plaintext);
    static Bytes Decrypt(ByteView ciphertext);

    // Decodes Base64, despite its name. The padding may be missing, and plus signs may have become
    // blanks.
    static std::optional<Bytes> EncodeBase64(std::string_view text);
};
}    // namespace game
