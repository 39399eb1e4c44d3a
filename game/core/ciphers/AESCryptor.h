// The cipher of preferences that aren't stored in the clear. Despite its name it is Triple DES,
// under the secret key "PREFERENCES_KEY". What fails gives an empty result, after one line in the
// log.
#pragma once

#include "game/protocol/ciphers/Bytes.h"

namespace game
{
class AESCryptor
{
public:
    // What is enciphered is written in Base64.
    static std::string Encrypt(std::string_view text);
    static std::string Decrypt(std::string_view base64);

    static Bytes Encrypt(ByteView plain);
    static Bytes Decrypt(ByteView secret);

    // Reads Base64 that has lost its padding, and whose plus signs have become blanks.
    static std::optional<Bytes> EncodeBase64(std::string_view text);
};
}    // namespace game
