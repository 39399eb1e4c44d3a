/*
 * Loads a list of atlases with their sprites and finds the atlas of a given sprite. Only the list
 * m_Info is stored in the file; Initialize builds the map that GetAtlas searches, and Read calls
 * it right after loading.
 */
#include "game/ui/config/SpriteAtlasConfig.h"

#include "engine/content/ContentSource.h"
#include "engine/widget/picture/Atlas.h"

namespace game
{
namespace
{
std::shared_ptr<engine::Asset> Read(const std::string& path)
{
    auto config =
        engine::ReadRecord<SpriteAtlasConfig>(engine::ReadContentFile(path).value_or(""), path);
    if (!config)
        return nullptr;
    config->Initialize();
    return std::make_shared<SpriteAtlasConfig>(std::move(*config));
}
}    // namespace

DESCRIBE(SpriteAtlasConfig::AtlasSpriteList, atlasName, spriteList)
DESCRIBE(SpriteAtlasConfig, m_Info)

const std::string* SpriteAtlasConfig::GetAtlas(const std::string& spriteName) const
{
    // The returned pointer refers to the map's own string, so it is invalid after the next
    // Initialize or Clear.
    const auto found = m_SpriteAtlas.find(spriteName);
    return found == m_SpriteAtlas.end() ? nullptr : &found->second;
}

void SpriteAtlasConfig::AddInfo(const engine::Atlas& atlas)
{
    m_Info.push_back({atlas.Name(), atlas.SpriteNames()});
}

void SpriteAtlasConfig::Initialize()
{
    m_SpriteAtlas.clear();
    // emplace keeps an entry that already exists: if atlases A and B both list a sprite, it maps
    // to A.
    for (const AtlasSpriteList& atlas : m_Info)
        for (const std::string& sprite : atlas.spriteList)
            m_SpriteAtlas.emplace(sprite, atlas.atlasName);
}

void SpriteAtlasConfig::Clear()
{
    m_Info.clear();
    m_SpriteAtlas.clear();
}

const engine::AssetKind& SpriteAtlasConfig::Kind()
{
    static const engine::AssetKind kind{"table of atlases", {".json"}, &Read};
    return kind;
}
}    // namespace game
