// The keys of the ciphers are settings; none stands in the source. The environment variable
// KARTS_<name> sets one. Without it the key is drawn at first use and kept as Keys/<name> in the
// player's folder, where only he can read it. What was stored under one key is lost under another.
//
// A setting or a file that holds no key of the right form is passed over, with one line in the log.
#pragma once

#include <string>

namespace game::SecretKeys
{
std::string Base64Key(const std::string& name);    // 16 bytes, as 24 characters
std::string TextKey(const std::string& name);      // 16 ASCII characters
}    // namespace game::SecretKeys
