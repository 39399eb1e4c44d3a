/*
 * Locates the build by climbing from the running executable until a folder holds the server
 * program or the packed content.
 */
#include "game/protocol/Packed.h"

#include "engine/storage/Files.h"

namespace game
{
std::filesystem::path BuildFolder()
{
    std::error_code ignored;
    std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe", ignored);
    // The condition is false for "/" and for an empty path, so the climb ends at the root and is
    // skipped if the link can't be read.
    while (folder.has_relative_path())
    {
        folder = folder.parent_path();
        if (engine::FileExists(folder / "server/karts_server") ||
            engine::FileExists(folder / "packed"))
            return folder;
    }
    return {};
}

std::optional<std::filesystem::path> SourceContentFolder()
{
    std::error_code missing;
    // canonical fails if the folder doesn't exist, which gives null.
    std::filesystem::path folder = std::filesystem::canonical(BuildFolder() / "content", missing);
    return missing ? std::nullopt : std::optional(std::move(folder));
}

PackedFolders PackedFolders::OfThisBuild()
{
    return {BuildFolder() / "packed"};
}
}    // namespace game
