// "_version.txt": the edition of each package that the patcher keeps up to date.
#pragma once

#include "engine/package/PackageCache.h"
#include "game/assets/manager/AssetKinds.h"

namespace game
{
struct PatchPackage
{
    // Stored in the preferences once the package is there.
    std::string Mark() const { return std::to_string(version) + "_" + std::to_string(crc); }
    engine::PackageOrder Order(std::string url) const { return {std::move(url), {}, version, crc}; }
    std::string ShortName() const;    // the kind's or the track's

    KIND kind = KIND::END;
    std::string name;    // the kind's, or "TRACK_" and the track's
    uint32_t version = 0;
    uint32_t crc = 0;
    uint32_t size = 0;
};

struct VersionFile
{
    // None, with a line, for a text that is no such file. A kind that it gives no version has no
    // package; a missing CRC or size is 0.
    static std::optional<VersionFile> Read(std::string_view text);
    std::string Write() const;
    // From an object of short names, for all tracks or for all other packages.
    void ReadCrcs(std::string_view text, bool ofTracks);

    int32_t mainVersion = 0;
    std::vector<PatchPackage> packages;    // in the order of the kinds, tracks in that of the file
};
}    // namespace game
