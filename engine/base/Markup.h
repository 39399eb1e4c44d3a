// Markup in texts for players: "[RRGGBB]" and "[RRGGBBAA]" colour the text up to "[-]". Other
// brackets are plain text.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace engine
{
struct ColourTag
{
    size_t length = 0;               // in characters; 0 if there is no tag
    std::optional<uint32_t> rgba;    // null: restores the previous colour
};

// The tag at the start of a text.
ColourTag TagAt(std::u32string_view text);
}    // namespace engine
