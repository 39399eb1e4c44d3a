#include "game/core/ciphers/AESCryptor.h"

#include "engine/base/Text.h"
#include "game/core/ciphers/SecretKeys.h"
#include "game/core/logs/YxLog.h"
#include "game/protocol/ciphers/BlockCipher.h"

namespace game
{
namespace
{
BlockCipher Cipher()
{
    const Bytes digest = Md5(AsBytes(SecretKeys::TextKey("PREFERENCES_KEY")));
    return {BlockCipher::Kind::TwoKeyTripleDes, digest, ByteView(digest).first(8)};
}

Bytes ValueOrLog(std::optional<Bytes> result, std::string_view failure)
{
    if (!result)
        YxLog::Toast(failure, "Bytes");
    return std::move(result).value_or(Bytes());
}
}    // namespace

std::string AESCryptor::Encrypt(std::string_view text)
{
    return ToBase64(Encrypt(AsBytes(text)));
}

std::string AESCryptor::Decrypt(std::string_view base64)
{
    if (const std::optional<Bytes> ciphertext = FromBase64(base64))
        return std::string(AsText(Decrypt(*ciphertext)));
    YxLog::Toast("SetACEString Decrypt - ", base64);
    return {};
}

Bytes AESCryptor::Encrypt(ByteView plaintext)
{
    return ValueOrLog(Cipher().Encrypt(plaintext), "SetACEString Exception - ");
}

Bytes AESCryptor::Decrypt(ByteView ciphertext)
{
    return ValueOrLog(Cipher().Decrypt(ciphertext), "GetACEString Decrypt - ");
}

std::optional<Bytes> AESCryptor::EncodeBase64(std::string_view text)
{
    std::string paddedText(engine::Trim(text));
    std::ranges::replace(paddedText, ' ', '+');
    paddedText.resize((paddedText.size() + 3) / 4 * 4, '=');
    return FromBase64(paddedText);
}
}    // namespace game
