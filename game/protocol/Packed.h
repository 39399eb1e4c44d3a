// The folders into which the build packs content/ (see tools/packer).
#pragma once

#include <filesystem>
#include <optional>

namespace game
{
struct PackedFolders
{
    // The folders of the build that this program belongs to.
    static PackedFolders OfThisBuild();

    // Content that is needed before packages are loaded.
    std::filesystem::path BuiltIn() const { return root / "BuiltIn"; }
    std::filesystem::path Shipped() const { return root / "Shipped"; }    // one folder per platform
    std::filesystem::path Served() const { return root / "Served"; }      // for the content server
    // The server's tables and settings.
    std::filesystem::path Server() const { return root / "Server"; }

    // Subfolders of Served(), also used in the content server's URLs.
    static constexpr char PackagesFolder[] = "packages";
    static constexpr char PatchFolder[] = "patch";
    static constexpr char UrlPath[] = "/content/";    // URL path of the files in Served()

    std::filesystem::path root;
};

// The build folder that contains this program, or the folder where it is installed, which has the
// same layout (cmake/Install.cmake). Empty if there is neither.
std::filesystem::path BuildFolder();

// The content/ folder that this program was built from. Null for an installed program.
std::optional<std::filesystem::path> SourceContentFolder();
}    // namespace game
