// A cipher in CBC mode with PKCS#7 padding. It takes and gives whole messages.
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
        Aes,               // a key of 16, 24 or 32 bytes, a start vector of 16
        TwoKeyTripleDes    // 16 and 8
    };

    // Throws std::invalid_argument for a key or start vector of another length.
    BlockCipher(Kind kind, ByteView key, ByteView iv);

    std::optional<Bytes> Encrypt(ByteView plain) const { return Transform(plain, true); }
    // None for bytes that are cut short or end in no padding, as most do under another key.
    std::optional<Bytes> Decrypt(ByteView secret) const { return Transform(secret, false); }

private:
    std::optional<Bytes> Transform(ByteView input, bool encrypts) const;

    const evp_cipher_st* m_Cipher;
    Bytes m_Key;
    Bytes m_Iv;
};
}    // namespace game
