// Packs the content folder for the game, the content server and the local server.
#pragma once

#include "game/protocol/Packed.h"

namespace packer
{
// `plan` is the text of packages.txt. The same content always gives the same bytes. Returns the
// number of files written or deleted. If packing fails or is refused, logs the reason and returns
// nullopt.
std::optional<int> Pack(const std::filesystem::path& content, std::string_view plan,
                        const game::PackedFolders& packed);
}    // namespace packer
