/*
 * Converts the version file between JSON text and a flat list of packages. Read builds one entry
 * per kind, or one per track, by joining the "VERSION", "CRC" and "SIZE" objects, and ReadCrcs
 * later overwrites the CRCs of part of that list. Write turns the list back into nested objects.
 */
#include "game/assets/manager/VersionFile.h"

#include "engine/base/Log.h"
#include "engine/reflect/Json.h"
#include "game/core/text/PlainTexts.h"

#include <cstring>

namespace game
{
using engine::Json;

std::string PatchPackage::ShortName() const
{
    return name.substr(kind == KIND::TRACK ? std::strlen(TrackPackagePrefix) : 0);
}

std::optional<VersionFile> VersionFile::Read(std::string_view text)
{
    const auto refuse = [](const std::string& why)
    {
        engine::LogError("the version file " + why);
        return std::nullopt;
    };
    const std::optional<Json> json = Json::Parse(GetStringNoBOM(text), "the version file");
    if (!json)
        return std::nullopt;
    if (!(*json)["VERSION"].IsObject())
        return refuse("has no versions");

    VersionFile file{int32_t((*json)["MAIN_VERSION"].WholeNumber()), {}};
    // Walks the kinds in enum order and stops at the first that isn't a bundle kind, so the bundle
    // kinds must come first in KIND, without gaps.
    for (KIND kind{}; IsBundleKind(kind); kind = KIND(int32_t(kind) + 1))
    {
        const std::string kindName = engine::EnumName(kind);
        const Json version = (*json)["VERSION"][kindName];
        if (!version.IsWholeNumber())
            continue;
        const auto add = [&](const std::string& name, const Json& crc)
        {
            file.packages.push_back({kind, name, uint32_t(version.WholeNumber()),
                                     uint32_t(crc.WholeNumber()),
                                     uint32_t((*json)["SIZE"][name].WholeNumber())});
        };
        // Tracks share the version of their kind but have their own CRCs and sizes. With "TRACK":
        // 7 under "VERSION" and "a": 5 under the tracks' CRCs, the package is "TRACK_a", version
        // 7, CRC 5, and its size is looked up as "TRACK_a".
        if (kind != KIND::TRACK)
            add(kindName, (*json)["CRC"][kindName]);
        else
            for (const auto& [track, crc] : (*json)["CRC"][kindName].Members())
                add(TrackPackagePrefix + track, crc);
    }
    // Track names come from the file itself, so they are checked here. A single bad one rejects
    // the whole file.
    if (!std::ranges::all_of(file.packages, engine::IsPackageName, &PatchPackage::name))
        return refuse("contains a track name that is invalid for a package");
    return file;
}

void VersionFile::ReadCrcs(std::string_view text, bool isForTracks)
{
    // A text that isn't a JSON object leaves the present CRCs alone.
    const std::optional<Json> crcs = Json::Parse(GetStringNoBOM(text), "the list of CRCs");
    if (!crcs || !crcs->IsObject())
        return;
    // A package that the list doesn't mention gets CRC 0 instead of keeping its old one, which
    // also changes its version stamp.
    for (PatchPackage& package : packages)
        if ((package.kind == KIND::TRACK) == isForTracks)
            package.crc = uint32_t((*crcs)[package.ShortName()].WholeNumber());
}

std::string VersionFile::Write() const
{
    engine::JsonWriter json;
    // Leaves the object open, so that "TRACK" can be nested in "CRC". The caller has to close it
    // with EndObject.
    const auto writeObject = [&](const char* member, auto writeOne)
    {
        json.Member(member).BeginObject();
        std::ranges::for_each(packages, writeOne);
    };
    const auto put = [&](std::string_view name, uint32_t number)
    { json.Member(name).Value(uint64_t(number)); };

    json.BeginObject();
    json.Member("MAIN_VERSION").Value(int64_t(mainVersion));
    writeObject("VERSION",
                [&](const PatchPackage& each) { put(engine::EnumName(each.kind), each.version); });
    json.EndObject();
    writeObject("CRC",
                [&](const PatchPackage& each)
                {
                    if (each.kind != KIND::TRACK)
                        put(each.name, each.crc);
                });
    writeObject("TRACK",    // "TRACK" is a member of "CRC"
                [&](const PatchPackage& each)
                {
                    if (each.kind == KIND::TRACK)
                        put(each.ShortName(), each.crc);
                });
    json.EndObject();
    json.EndObject();
    // Sizes use full names, with "TRACK_" for tracks, while the CRCs above use short ones. Read
    // expects the same.
    writeObject("SIZE", [&](const PatchPackage& each) { put(each.name, each.size); });
    json.EndObject();
    json.EndObject();
    return json.Text(2);
}
}    // namespace game
