/*
 * Hands a closed popup to the manager for disposal, or destroys it without one.
 */
#include "game/ui/popups/PopupUI.h"

#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(PopupUI)

void PopupUI::Discard()
{
    if (YxUIMgr* const manager = YxUIMgr::Get())
        manager->OnDestroyPopup(*this);
    else
        Super::Discard();
}
}    // namespace game
