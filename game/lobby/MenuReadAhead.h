// Reads what the menus are made of while the player looks at the lobby, and holds it as long as the
// scene lasts: a menu then opens without decoding a picture. Lobby/ReadAhead.json names it all.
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
    using Wish = std::pair<const engine::AssetKind*, std::string>;

    std::vector<Wish> Wishes() const;
    engine::Routine ReadAll();

    // A layout brings the atlases and pictures that it names; these are the ones that code asks
    // for.
    std::vector<std::string> m_Atlases;
    std::vector<std::string> m_Pictures;
    std::vector<std::string> m_Layouts;

    std::vector<std::shared_ptr<engine::Asset>> m_Held;
};
}    // namespace game
