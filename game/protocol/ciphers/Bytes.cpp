/*
 * Converts bytes to and from text and wraps OpenSSL's hashes and random source. Failures of the
 * library itself are thrown as exceptions, whereas malformed Base64, which is a matter of input,
 * gives null.
 */
#include "game/protocol/ciphers/Bytes.h"

#include "engine/base/Format.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace game
{
namespace
{
// The buffer is sized from the hash kind beforehand, so the library needn't report the length: 16
// bytes for MD5, 32 for SHA-256.
Bytes Digest(ByteView bytes, const EVP_MD* kind)
{
    Bytes digest(size_t(EVP_MD_size(kind)));
    if (EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, kind, nullptr) != 1)
        throw std::runtime_error(std::string("the system has no ") + EVP_MD_name(kind));
    return digest;
}
}    // namespace

std::string ToHex(ByteView bytes)
{
    std::string digits;
    for (const uint8_t byte : bytes)
        digits += engine::Format("{0:x2}", byte);
    return digits;
}

std::string ToBase64(ByteView bytes)
{
    // Each group of up to 3 bytes becomes 4 characters. For 5 bytes this reserves 2 * 4 + 1 = 9,
    // and the resize to the returned count of 8 drops the null byte.
    Bytes text((bytes.size() + 2) / 3 * 4 + 1);    // the library appends a null byte
    text.resize(size_t(EVP_EncodeBlock(text.data(), bytes.data(), int(bytes.size()))));
    return std::string(AsText(text));
}

std::optional<Bytes> FromBase64(std::string_view text)
{
    constexpr std::string_view alphabet =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string compactText(text);
    // White space must go first, because the length check and the padding check below count
    // characters.
    std::erase_if(compactText,
                  [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });

    // Check the padding here, because the library accepts it anywhere and decodes it as zeros.
    const size_t digits = std::min(compactText.find_first_not_of(alphabet), compactText.size());
    // Everything from the first character outside the alphabet on must be padding. This also
    // catches foreign characters: "AB=C" leaves "=C" and is refused.
    const std::string_view padding = std::string_view(compactText).substr(digits);
    if (compactText.size() % 4 != 0 || (padding != "" && padding != "=" && padding != "=="))
        return std::nullopt;
    Bytes bytes(compactText.size() / 4 * 3);
    EVP_DecodeBlock(bytes.data(), AsBytes(compactText).data(), int(compactText.size()));
    // The library writes 3 bytes for every 4 characters, padding included. "QUI=" thus decodes to
    // 3 bytes, of which the last is removed.
    bytes.resize(bytes.size() - padding.size());
    return bytes;
}

Bytes RandomBytes(size_t count)
{
    Bytes bytes(count);
    // Throws on failure, so that a caller never takes the zero-filled buffer for random bytes.
    if (RAND_bytes(bytes.data(), int(count)) != 1)
        throw std::runtime_error("the system has no random source");
    return bytes;
}

Bytes Md5(ByteView bytes)
{
    return Digest(bytes, EVP_md5());
}

Bytes Sha256(ByteView bytes)
{
    return Digest(bytes, EVP_sha256());
}
}    // namespace game
