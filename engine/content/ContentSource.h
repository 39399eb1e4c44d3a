// Content that doesn't lie in the content folder, such as a package. While it is mounted, Content
// finds its files by their names, before those of the folder.
#pragma once

#include "engine/content/Asset.h"

#include <optional>
#include <set>

namespace engine
{
class ContentSource
{
public:
    virtual ~ContentSource() = default;

    virtual const std::string& Name() const = 0;
    // Two sources of one name and edition hold the same.
    virtual std::string Edition() const = 0;

    // As paths below the content folder: "Tables/cs_Skill.txt".
    virtual const std::set<std::string>& Files() const = 0;
    virtual std::optional<std::string> Read(const std::string& file) const = 0;

    // The file that holds the asset of a name; none if the source has none of that kind.
    std::optional<std::string> FindFile(const AssetKind& kind, const std::string& name) const;
    // This source's own asset, also where a later one has the same name. It must be mounted.
    std::shared_ptr<Asset> Load(const AssetKind& kind, const std::string& name) const;
};

// The latest comes first. An edition that is new makes Content read anew whatever came from any
// source; who holds an asset keeps it as it is.
void Mount(std::shared_ptr<const ContentSource> source);
// What was loaded from it stays, unless `forgetsAssets`.
void Unmount(const ContentSource& source, bool forgetsAssets = false);
// Whether any mounted source has the asset.
bool IsMounted(const AssetKind& kind, const std::string& name);

// For the readers of assets: the bytes at the path that they were given, or at one beside it.
std::optional<std::string> ReadContentFile(const std::string& path);
}    // namespace engine
