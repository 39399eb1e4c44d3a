/*
 * Encrypts or decrypts a whole message in one call through OpenSSL. The constructor picks the
 * cipher from the kind and key length and copies the key and IV; each call to Transform then
 * starts afresh from these, so calls don't depend on each other.
 */
#include "game/protocol/ciphers/BlockCipher.h"

#include <memory>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <stdexcept>

namespace game
{
namespace
{
// For AES, any length other than 32 or 24 yields AES-128. A 20 byte key thus gets a cipher that
// needs 16 bytes, and the constructor's length check rejects it. The returned objects belong to
// OpenSSL and must not be freed.
const EVP_CIPHER* CipherFor(BlockCipher::Kind kind, size_t keyBytes)
{
    if (kind == BlockCipher::Kind::TwoKeyTripleDes)
        return EVP_des_ede_cbc();
    return keyBytes == 32   ? EVP_aes_256_cbc()
           : keyBytes == 24 ? EVP_aes_192_cbc()
                            : EVP_aes_128_cbc();
}
}    // namespace

BlockCipher::BlockCipher(Kind kind, ByteView key, ByteView iv)
    : m_Cipher(CipherFor(kind, key.size())),
      m_Key(key.begin(), key.end()),
      m_Iv(iv.begin(), iv.end())
{
    if (std::ssize(key) != EVP_CIPHER_key_length(m_Cipher) ||
        std::ssize(iv) != EVP_CIPHER_iv_length(m_Cipher))
        throw std::invalid_argument("the cipher's key or IV has the wrong length");
}

// The same steps serve both directions; `encrypts` selects which one.
std::optional<Bytes> BlockCipher::Transform(ByteView input, bool encrypts) const
{
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                             EVP_CIPHER_CTX_free);
    // Leaves room for the padding, which adds a whole block if the input already fills its last
    // one: 16 bytes of AES input become 32.
    Bytes output(input.size() + EVP_MAX_BLOCK_LENGTH);
    int first = 0;
    int last = 0;
    // The order matters: the final step writes behind the `first` bytes from the update, and when
    // decrypting, it is the step that checks the padding. A failure skips the remaining steps.
    const bool isDone =
        context &&
        EVP_CipherInit_ex(context.get(), m_Cipher, nullptr, m_Key.data(), m_Iv.data(), encrypts) &&
        EVP_CipherUpdate(context.get(), output.data(), &first, input.data(), int(input.size())) &&
        EVP_CipherFinal_ex(context.get(), output.data() + first, &last);
    if (!isDone)
    {
        ERR_clear_error();    // so that other users of the library don't see this error
        return std::nullopt;
    }
    // Cuts off the unused reserve, since only these two counts tell how much was written.
    output.resize(size_t(first + last));
    return output;
}
}    // namespace game
