// User ids and session ids. Anyone who knows one can act as that player, so the database only
// stores their hashes.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace server
{
std::string NewSecret();    // 128 random bits, as 32 hexadecimal digits
std::string DigestOf(std::string_view secret);

// Compares hashes, so that the duration doesn't reveal how much of a guess was right.
bool IsSameSecret(std::string_view given, std::string_view expected);
// An empty list allows everybody.
bool IsOnWhiteList(std::string_view userId, const std::vector<std::string>& whiteList);
}    // namespace server
