// A block cipher in CBC mode with PKCS#7 padding, for whole messages.
#pragma once

#include "game/protocol/ciphers/Bytes.h"

struct evp_cipher_st;

namespace game
{
class BlockCipher
{
public:
    enum class Kind
    {
        Aes,               // 16, 24 or 32 byte key, 16 byte IV
        TwoKeyTripleDes    // 16 byte key, 8 byte IV
    };

    // Throws std::invalid_argument if the key or IV has the wrong length.
    BlockCipher(Kind kind, ByteView key, ByteView iv);

    std::optional<Bytes> Encrypt(ByteView plaintext) const { return Transform(plaintext, true); }
    // Null if the input is truncated or its padding is invalid, as it usually is with the wrong
    // key.
    std::optional<Bytes> Decrypt(ByteView encrypted) const { return Transform(encrypted, false); }

private:
    std::optional<Bytes> Transform(ByteView input, bool encrypts) const;

    const evp_cipher_st* m_Cipher;
    Bytes m_Key;
    Bytes m_Iv;
};
}    // namespace game
