// Maps sprites to the atlases that hold them. art/make writes SpriteAtlasConfig.json, which this
// class reads.
#pragma once

#include "engine/content/Asset.h"
#include "engine/reflect/Describe.h"

namespace engine
{
class Atlas;
}

namespace game
{
class SpriteAtlasConfig : public engine::Asset
{
    RECORD(SpriteAtlasConfig)

    struct AtlasSpriteList
    {
        RECORD(AtlasSpriteList)
        std::string atlasName;
        std::vector<std::string> spriteList;
    };

    // The first atlas that lists the sprite; null if none does.
    const std::string* GetAtlas(const std::string& spriteName) const;

    void AddInfo(const engine::Atlas& atlas);    // takes effect at the next Initialize
    void Initialize();
    void Clear();

    static const engine::AssetKind& Kind();

private:
    std::vector<AtlasSpriteList> m_Info;
    std::unordered_map<std::string, std::string> m_SpriteAtlas;
};
}    // namespace game
