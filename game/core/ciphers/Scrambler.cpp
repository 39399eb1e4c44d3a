#include "game/core/ciphers/Scrambler.h"

namespace game
{
static constexpr std::string_view Prefix = "HB";

std::string MixWithPassphrase(std::string_view text, std::string_view passphrase)
{
    std::string mixed(text);
    for (size_t i = 0; i < mixed.size(); ++i)
        mixed[i] ^= passphrase[i % passphrase.size()];
    return mixed;
}

std::optional<std::string> SimpleEncryptString(std::string_view message,
                                               std::string_view passphrase)
{
    if (passphrase.empty())
        return std::nullopt;
    return std::string(Prefix) + MixWithPassphrase(message, passphrase);
}

std::optional<std::string> SimpleDecryptString(std::string_view scrambled,
                                               std::string_view passphrase)
{
    if (passphrase.empty() || scrambled.size() < Prefix.size())
        return std::nullopt;
    return MixWithPassphrase(scrambled.substr(Prefix.size()), passphrase);
}
}    // namespace game
