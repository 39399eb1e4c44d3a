/*
 * Shows a lobby message as a popup and runs onClosed when its button responds, or immediately if
 * there is no UI manager or popup.
 */
#include "game/net/lobby/RoomCallbacks.h"

#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
void RoomCallbacks::ShowLobbyMessage(const std::string& textKey, std::function<void()> onClosed)
{
    BasicPopupUI::PopupInfo info;
    info.mainText = textKey;
    info.buttonResponseCallback = [onClosed](PopupUI::ButtonReponse) { onClosed(); };
    if (!YxUIMgr::Get() || !YxUIMgr::Get()->ShowPopup<BasicPopupUI>(std::move(info)))
        onClosed();
}
}    // namespace game
