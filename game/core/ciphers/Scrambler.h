// Scrambles a string, which only hides it from a casual glance. The result starts with "HB" and may
// not be valid UTF-8. Returns null for an empty passphrase.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game
{
std::optional<std::string> SimpleEncryptString(std::string_view message,
                                               std::string_view passphrase);
// Returns null for an empty passphrase, or if `scrambled` is too short to start with "HB".
std::optional<std::string> SimpleDecryptString(std::string_view scrambled,
                                               std::string_view passphrase);

// Combines the text with the passphrase, which must not be empty. Applying it twice restores the
// text.
std::string MixWithPassphrase(std::string_view text, std::string_view passphrase);
}    // namespace game
