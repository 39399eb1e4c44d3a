// The folders into which the build packs content/ (tools/packer).
#pragma once

#include <filesystem>
#include <optional>

namespace game
{
struct Packed
{
    // Those of the build folder that this program lies in.
    static Packed OfThisBuild();

    std::filesystem::path BuiltIn() const { return root / "BuiltIn"; }    // needed before packages
    std::filesystem::path Shipped() const { return root / "Shipped"; }    // a folder per platform
    std::filesystem::path Served() const { return root / "Served"; }      // by the content server
    std::filesystem::path Server() const { return root / "Server"; }      // its tables and settings

    // Below Served(), and so below the content server's address.
    static constexpr char PackagesFolder[] = "packages";
    static constexpr char PatchFolder[] = "patch";
    static constexpr char Route[] = "/content/";

    std::filesystem::path root;
};

// The build folder that this program lies in, or its installed likeness (cmake/Install.cmake);
// empty if it lies in none.
std::filesystem::path BuildFolder();

// The content/ that this program was built beside. An installed one has none.
std::optional<std::filesystem::path> LooseContentFolder();
}    // namespace game
