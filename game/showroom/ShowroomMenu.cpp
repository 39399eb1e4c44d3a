/*
 * Takes the top menu of the default layer and returns it only if both its ID and its type match.
 */
#include "game/showroom/ShowroomMenu.h"

#include "game/ui/YxUIMgr.h"

namespace game
{
ShowroomMenu* ShowroomMenu::FindIfOnTop(ManagedUI::ViewID view)
{
    YxUIMgr* const screens = YxUIMgr::Get();
    MenuUI* const menu = screens ? screens->GetTopUI<MenuUI>(YxUILayer::Default) : nullptr;
    return menu && menu->ID() == view ? dynamic_cast<ShowroomMenu*>(menu) : nullptr;
}
}    // namespace game
