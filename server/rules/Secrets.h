// User ids and session ids. Whoever knows one is that player, so only their digests are kept.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace server
{
std::string NewSecret();    // 128 random bits, as 32 hexadecimal digits
std::string DigestOf(std::string_view secret);

// The time that it takes doesn't tell how much of a guess was right.
bool IsSameSecret(std::string_view given, std::string_view expected);
bool IsWhite(std::string_view userId, const std::vector<std::string>& whiteList);    // empty: all
}    // namespace server
