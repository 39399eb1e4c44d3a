// Turns the content folder into what the game, the content server and the local server start from.
#pragma once

#include "game/protocol/Packed.h"

namespace packer
{
// `plan` is the text of packages.txt. The same content gives the same bytes. Gives the count of
// files that it wrote or deleted; none, after a line, if it has failed or refused.
std::optional<int> Pack(const std::filesystem::path& content, std::string_view plan,
                        const game::Packed& packed);
}    // namespace packer
