/*
 * Creates random secrets, turns them into digests and compares texts by their SHA-256 digests.
 */
#include "server/rules/Secrets.h"

#include "game/protocol/ciphers/Bytes.h"

namespace server
{
std::string NewSecret()
{
    // 16 bytes become 32 hexadecimal digits.
    return game::ToHex(game::RandomBytes(16));
}

std::string DigestOf(std::string_view secret)
{
    return game::ToHex(game::Sha256(game::AsBytes(secret)));
}

bool IsSameSecret(std::string_view given, std::string_view expected)
{
    return game::Sha256(game::AsBytes(given)) == game::Sha256(game::AsBytes(expected));
}

bool IsOnWhiteList(std::string_view userId, const std::vector<std::string>& whiteList)
{
    // An empty list admits everybody. Otherwise, one matching entry is enough.
    return whiteList.empty() || std::ranges::any_of(whiteList, [&](const std::string& listed)
                                                    { return IsSameSecret(userId, listed); });
}
}    // namespace server
