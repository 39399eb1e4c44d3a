// Content outside the content folder, such as a package. While a source is mounted, Content finds
// its files by name, in preference to those in the folder.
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
    // Sources of the same name and edition have the same content.
    virtual std::string Edition() const = 0;

    // Paths below the content folder: "Tables/cs_Skill.txt".
    virtual const std::set<std::string>& Files() const = 0;
    virtual std::optional<std::string> Read(const std::string& file) const = 0;

    // The file with the asset of this name, or null if the source has none.
    std::optional<std::string> FindFile(const AssetKind& kind, const std::string& name) const;
    // Loads this source's own asset, even if a source mounted later has one of the same name. The
    // source must be mounted.
    std::shared_ptr<Asset> Load(const AssetKind& kind, const std::string& name) const;
};

// Mounts a source, which has priority over those mounted before. If its edition is new, Content
// forgets the loaded assets of all sources and reads them again when they are next requested;
// objects that use the old assets keep them.
void Mount(std::shared_ptr<const ContentSource> source);
// Keeps the source's assets loaded, unless `forgetsAssets` is set.
void Unmount(const ContentSource& source, bool forgetsAssets = false);
// True if any mounted source has the asset.
bool IsMounted(const AssetKind& kind, const std::string& name);

// Like ReadFile, but also reads the files of mounted sources. Asset readers should use this.
std::optional<std::string> ReadContentFile(const std::string& path);
}    // namespace engine
