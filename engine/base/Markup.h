// The markup of texts that players read: "[RRGGBB]" and "[RRGGBBAA]" colour what follows, until
// "[-]". Other brackets are text.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace engine
{
struct ColourTag
{
    size_t length = 0;               // characters; 0: there is no tag
    std::optional<uint32_t> rgba;    // none: back to the colour before
};

// The tag with which a text begins.
ColourTag TagAt(std::u32string_view text);
}    // namespace engine
