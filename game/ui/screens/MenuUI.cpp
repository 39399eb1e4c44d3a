/*
 * Lets a menu report whether either of its optional backgrounds is enabled, and routes its
 * disposal through YxUIMgr.
 */
#include "game/ui/screens/MenuUI.h"

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(MenuUI, m_BackgroundSprite, m_BackgroundTexture)

bool MenuUI::IsBackgroundShown() const
{
    return (m_BackgroundSprite && m_BackgroundSprite->IsEnabled()) ||
           (m_BackgroundTexture && m_BackgroundTexture->IsEnabled());
}

void MenuUI::Discard()
{
    // Without a manager, the base class disposes of the screen.
    if (YxUIMgr* const manager = YxUIMgr::Get())
        manager->OnDestroyMenu(*this);
    else
        Super::Discard();
}
}    // namespace game
