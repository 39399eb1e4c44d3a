#include "game/core/YxPrefs.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/core/ciphers/AESCryptor.h"
#include "game/core/ciphers/Scrambler.h"
#include "game/core/logs/YxLog.h"

namespace game
{
namespace
{
constexpr const char* m_PrefsNone = "%sQ!";    // GetACEString's default, to detect a missing text

template <class T> T GetLongNumber(const std::string& key, T defaultValue, const char* errorText)
{
    const std::string text = YxPrefs::GetString(key, std::to_string(defaultValue));
    if (const auto number = engine::ParseNumber<T>(text))
        return number.value;
    YxLog::Toast(errorText, key);
    YxPrefs::DeleteKey(key);
    return defaultValue;
}

// Returns a printable checksum character. Changing any one character of the text changes it,
// because the weights and the differences between Base64 characters are all smaller than the prime.
char ChecksumOf(std::string_view text, std::string_view passphrase)
{
    constexpr size_t ChecksumPrime = 89;
    size_t sum = 0, position = 0;
    for (const std::string_view part : {passphrase, text})
        for (const char letter : part)
            sum += (position++ % (ChecksumPrime - 1) + 1) * static_cast<uint8_t>(letter);
    return static_cast<char>('!' + sum % ChecksumPrime);
}
}    // namespace

std::string YxPrefs::GetString(const std::string& key, std::string defaultValue)
{
    return GetText(key, std::move(defaultValue));
}

void YxPrefs::SetString(const std::string& key, std::string value)
{
    SetText(key, std::move(value));
}

int64_t YxPrefs::GetInt64(const std::string& key, int64_t defaultValue)
{
    return GetLongNumber(key, defaultValue, "GetInt64 Exception - ");
}

uint64_t YxPrefs::GetUInt64(const std::string& key, uint64_t defaultValue)
{
    return GetLongNumber(key, defaultValue, "GetUInt64 Exception - ");
}

void YxPrefs::SetInt64(const std::string& key, int64_t value)
{
    SetText(key, std::to_string(value));
}

void YxPrefs::SetUInt64(const std::string& key, uint64_t value)
{
    SetText(key, std::to_string(value));
}

std::string YxPrefs::GetACEString(const std::string& key)
{
    const std::string ciphertext = GetText(key, m_PrefsNone);
    if (ciphertext.empty() || ciphertext == m_PrefsNone)
        return {};
    std::string value = AESCryptor::Decrypt(std::string_view(ciphertext));
    if (value.empty())
    {
        engine::Warn("the preference " + key + " can't be decrypted and is deleted");
        Delete(key);
    }
    return value;
}

void YxPrefs::SetACEString(const std::string& key, std::string_view value)
{
    if (value.empty())
        return;
    if (std::string ciphertext = AESCryptor::Encrypt(value); !ciphertext.empty())
        SetText(key, std::move(ciphertext));
}

std::optional<std::string> YxPrefs::SimpleEncryptString(std::string_view message,
                                                        std::string_view passphrase)
{
    if (passphrase.empty())
        return std::nullopt;
    const std::string text = ToBase64(AsBytes(MixWithPassphrase(message, passphrase)));
    return text + ChecksumOf(text, passphrase);
}

std::optional<std::string> YxPrefs::SimpleDecryptString(std::string_view scrambled,
                                                        std::string_view passphrase)
{
    if (scrambled.empty() || passphrase.empty())
        return std::nullopt;
    const std::string_view text = scrambled.substr(0, scrambled.size() - 1);
    const char sum = ChecksumOf(text, passphrase);
    const std::optional<Bytes> mixed = FromBase64(text);
    if (mixed && sum == scrambled.back())
        return MixWithPassphrase(AsText(*mixed), passphrase);
    YxLog::Error(YxLog::E_Category::None, "Checksum Error ", int{sum}, " ",
                 int{static_cast<uint8_t>(scrambled.back())});
    return std::nullopt;
}
}    // namespace game
