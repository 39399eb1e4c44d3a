// Encodes texts and addresses for web servers.
#pragma once

#include <string>
#include <string_view>

namespace game
{
std::string URLEncode(std::string_view text);    // only encodes spaces, plus and equals signs

// Encodes all characters except English letters, digits and .'-_)(*!~ as UTF-16 code units, not as
// bytes: "%E9", "&#x4E2D".
std::string EscapeURL(std::string_view text);

// "0:0:0:0:0:FFFF:A00:1" for "10.0.0.1"; "INVALID IPV4 ADDRESS" if the address is invalid.
std::string ipv4Toipv6(std::string_view address);
}    // namespace game
