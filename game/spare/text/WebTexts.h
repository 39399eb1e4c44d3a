// Texts and addresses as web servers want them.
#pragma once

#include <string>
#include <string_view>

namespace game
{
std::string URLEncode(std::string_view text);    // only blanks, plus and equals signs

// All but letters, digits and .'-_)(*!~ by its UTF-16 code, not by its bytes: "%E9", "&#x4E2D".
std::string EscapeURL(std::string_view text);

// "0:0:0:0:0:FFFF:A00:1" for "10.0.0.1"; "INVALID IPV4 ADDRESS" for what is none.
std::string ipv4Toipv6(std::string_view address);
}    // namespace game
