// Hides a text from a casual look, no more. The scrambled one is "HB" and bytes that need not be
// UTF-8. Both give none for an empty passphrase.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game
{
std::optional<std::string> SimpleEncryptString(std::string_view message,
                                               std::string_view passphrase);
// None also for a text that is shorter than its mark.
std::optional<std::string> SimpleDecryptString(std::string_view scrambled,
                                               std::string_view passphrase);

// The bare bytes, without the mark; twice gives the text back. The passphrase isn't empty.
std::string MixWithPassphrase(std::string_view text, std::string_view passphrase);
}    // namespace game
