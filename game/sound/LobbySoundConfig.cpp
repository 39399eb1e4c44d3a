/*
 * Reads the lobby's music table from a JSON asset and tells which music belongs to a screen. The
 * reader named in Kind turns the file into a record, and Initialize then copies its list into a
 * map. GetViewBgm looks only in that map, so Initialize has to run first.
 */
#include "game/sound/LobbySoundConfig.h"

#include "engine/content/ContentSource.h"
#include "game/core/logs/YxLog.h"

namespace game
{
DESCRIBE(LobbySoundConfig::LobbySoundInfo, viewID, bgmName)
DESCRIBE(LobbySoundConfig, titleBgm, viewBgmNames)

void LobbySoundConfig::Initialize()
{
    // emplace doesn't overwrite, so running this again keeps the names already stored.
    for (const LobbySoundInfo& info : viewBgmNames)
        if (info.viewID != ManagedUI::ViewID::None)
            diViewBgm.emplace(info.viewID, info.bgmName);
    YxLog::Nor("LobbySoundConfig Init");
}

std::string LobbySoundConfig::GetViewBgm(ManagedUI::ViewID viewID) const
{
    const auto found = diViewBgm.find(viewID);
    return found == diViewBgm.end() ? "" : found->second;
}

static std::shared_ptr<engine::Asset> ReadLobbySoundConfig(const std::string& path)
{
    const auto read =
        engine::ReadRecord<LobbySoundConfig>(engine::ReadContentFile(path).value_or(""), path);
    return read ? std::make_shared<LobbySoundConfig>(*read) : nullptr;
}

const engine::AssetKind& LobbySoundConfig::Kind()
{
    static const engine::AssetKind kind{"configuration", {".json"}, &ReadLobbySoundConfig};
    return kind;
}
}    // namespace game
