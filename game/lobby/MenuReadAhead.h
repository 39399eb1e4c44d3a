// Preloads the menus' assets while the player is in the lobby, and keeps them until the scene ends,
// so that menus open without decoding textures. Lobby/ReadAhead.json lists the assets.
#pragma once

#include "engine/content/Asset.h"
#include "engine/object/Component.h"

namespace game
{
class MenuReadAhead : public engine::Component
{
    COMPONENT(MenuReadAhead, engine::Component)

protected:
    void CheckContent(engine::FieldReader& file) const override;
    void OnStart() override { Start(&MenuReadAhead::ReadAll); }

private:
    using AssetRequest = std::pair<const engine::AssetKind*, std::string>;

    std::vector<AssetRequest> AssetRequests() const;
    engine::Routine ReadAll();

    // The assets to preload. Each layout is loaded together with its atlases and textures.
    std::vector<std::string> m_Atlases;
    std::vector<std::string> m_Pictures;
    std::vector<std::string> m_Layouts;

    std::vector<std::shared_ptr<engine::Asset>> m_LoadedAssets;
};
}    // namespace game
