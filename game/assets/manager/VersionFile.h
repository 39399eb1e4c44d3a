// "_version.txt": the version of each package that the patcher updates.
#pragma once

#include "engine/package/PackageCache.h"
#include "game/assets/manager/AssetKinds.h"

namespace game
{
struct PatchPackage
{
    // Stored in the preferences once the package has been downloaded.
    std::string VersionStamp() const { return std::to_string(version) + "_" + std::to_string(crc); }
    engine::PackageOrder Order(std::string url) const { return {std::move(url), {}, version, crc}; }
    std::string ShortName() const;    // the name without "TRACK_"

    KIND kind = KIND::END;
    std::string name;    // the KIND, such as "SOUND"; for tracks, "TRACK_" and the track's name
    uint32_t version = 0;
    uint32_t crc = 0;
    uint32_t size = 0;
};

struct VersionFile
{
    // Logs and returns null if the text isn't a valid version file. Leaves out packages without a
    // version; other missing numbers are read as 0.
    static std::optional<VersionFile> Read(std::string_view text);
    std::string Write() const;
    // Reads new CRCs for all tracks, or for all other packages, from a JSON object keyed by short
    // name.
    void ReadCrcs(std::string_view text, bool isForTracks);

    int32_t mainVersion = 0;
    std::vector<PatchPackage> packages;    // sorted by kind; tracks in file order
};
}    // namespace game
