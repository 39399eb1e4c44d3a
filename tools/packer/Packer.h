// Packs the content folder into what the game, the content server and the local server start from.
#pragma once

#include "game/protocol/Packed.h"

namespace packer
{
// `plan` is the text of packages.txt. The same content always gives the same bytes. Returns how
// many files were written or deleted, or nullopt, after logging why, if packing failed or was
// refused.
std::optional<int> Pack(const std::filesystem::path& content, std::string_view plan,
                        const game::PackedFolders& packed);
}    // namespace packer
