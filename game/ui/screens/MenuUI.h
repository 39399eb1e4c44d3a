// A screen of the menu stack: see YxUIMgr::ShowMenu. Its template is named after its class.
#pragma once

#include "game/ui/screens/ManagedUI.h"

namespace engine
{
class Sprite;
class TextureWidget;
}    // namespace engine

namespace game
{
class MenuUI : public ManagedUI
{
    COMPONENT(MenuUI, ManagedUI)

public:
    bool IsBackgroundShown() const;    // true if the menu's background hides the showroom

protected:
    void Discard() override;

    engine::Handle<engine::Sprite> m_BackgroundSprite;
    engine::Handle<engine::TextureWidget> m_BackgroundTexture;
};
}    // namespace game
