// Keys for the ciphers are settings; none are in the source. The environment variable KARTS_<name>
// sets one. Otherwise the key is generated on first use and stored as Keys/<name> in the player's
// folder, readable only by the player. Data encrypted with one key can't be read with another.
//
// Invalid keys in a variable or file are logged and ignored.
#pragma once

#include <string>

namespace game::SecretKeys
{
std::string Base64Key(const std::string& name);    // 16 bytes, as 24 characters
std::string TextKey(const std::string& name);      // 16 ASCII characters
}    // namespace game::SecretKeys
