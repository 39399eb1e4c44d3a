/*
 * Flattens the groups of the styles file into one map, so a name must be unique across groups, and
 * serves lookups from the asset that Content holds.
 */
#include "engine/object/Styles.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/ContentSource.h"

namespace engine
{
Json Styles::Find(std::string_view name)
{
    // The shared pointer keeps the map alive during the search, and the result is returned by
    // value.
    const std::shared_ptr<Styles> styles = Content::Find<Styles>("Styles");
    if (!styles)
        return {};
    const auto found = styles->m_ByName.find(name);
    return found == styles->m_ByName.end() ? Json() : found->second;
}

const AssetKind& Styles::Kind()
{
    static const AssetKind kind{"styles", {".json"}, &Read};
    return kind;
}

std::shared_ptr<Asset> Styles::Read(const std::string& path)
{
    const std::optional<Json> json = Json::Parse(ReadContentFile(path).value_or(""), path);
    if (!json)
        return nullptr;
    const auto styles = std::make_shared<Styles>();
    // Groups are only named in the warning; emplace keeps the entry that was read first.
    for (const auto& [group, members] : json->Members())
        for (const auto& [name, style] : members.Members())
            if (!styles->m_ByName.emplace(name, style).second)
                Warn(path + ": " + group + ": " + name + " already exists, the first one is used");
    return styles;
}
}    // namespace engine
