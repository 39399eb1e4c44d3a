#include "game/net/login/StandInSdk.h"

#include "engine/base/Format.h"
#include "engine/base/MainThread.h"
#include "engine/base/Switch.h"
#include "engine/base/Text.h"
#include "game/core/YxPrefs.h"
#include "game/core/ciphers/AESCryptor.h"
#include "game/data/YxGlobals.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/protocol/ciphers/Bytes.h"

namespace game
{
namespace
{
engine::Switch s_ShowSdkCalls("sdk", "what the publisher's SDK is asked to do",
                              engine::Switch::Other);

std::string ArgumentText(const engine::Value& value)
{
    if (const auto text = value.Find<std::string>())
        return *text;
    if (const auto flag = value.Find<bool>())
        return *flag ? "true" : "false";
    return std::to_string(value.Get<int64_t>());
}
}    // namespace

void StandInSdk::Call(std::string_view method, std::span<const engine::Value> arguments)
{
    if (s_ShowSdkCalls)
    {
        std::string line = "SDK: " + std::string(method);
        for (const engine::Value& argument : arguments)
            line += " " + ArgumentText(argument);
        engine::Log(line);
    }
    if (method == "CheckLogin")
        engine::RunOnMainThread(
            [login = YxGlobals::login]
            {
                if (login)
                    login->m_LoadData->GetOIDRequestToken(Token());
            });
}

// The token survives "Logout", because the player couldn't return to the account without it. If the
// stored tokens can't be decrypted, for example because the encryption key has changed, a new one
// is stored in front of them.
std::string StandInSdk::Token()
{
    constexpr char Key[] = "StandInSdkToken";
    constexpr size_t Length = 32;
    const std::string storedTokens = YxPrefs::GetString(Key);
    for (const std::string_view encryptedToken : engine::Split(storedTokens, ' '))
        if (std::string token = AESCryptor::Decrypt(encryptedToken); token.size() == Length)
            return token;
    std::string token = ToHex(RandomBytes(Length / 2));
    YxPrefs::SetString(Key, AESCryptor::Encrypt(token) +
                                (storedTokens.empty() ? "" : ' ' + storedTokens));
    YxPrefs::Save();
    return token;
}
}    // namespace game
