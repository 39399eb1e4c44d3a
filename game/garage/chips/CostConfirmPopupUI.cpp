/*
 * Closes the price question on either answer, and follows OK with a second popup whose own OK
 * button leads to the shop menu.
 */
#include "game/garage/chips/CostConfirmPopupUI.h"

#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(CostConfirmPopupUI)

void CostConfirmPopupUI::OnPressDefaultButtons(ButtonReponse response)
{
    // Once the popup is closing, further presses are ignored, so a double tap on OK can't open the
    // offer twice.
    if (IsClosing())
        return;
    if (response == ButtonReponse::OK)
        Confirm();
    DestroyUI();
}

void CostConfirmPopupUI::Confirm()
{
    PopupInfo offer;
    offer.buttonLayout = ButtonLayout::OK_Cancel;
    offer.mainText = "Text_EquipChipFail";
    offer.okTextKey = "Text_Charge";
    offer.buttonResponseCallback = [](ButtonReponse response)
    {
        // Found by name, because game/garage can't depend on the shop.
        const engine::ClassInfo* const shop = engine::ClassInfo::Find("ShopMenuUI");
        if (response == ButtonReponse::OK && shop)
            YxUIMgr::Get()->ShowMenu(*shop);
    };
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(offer);
}
}    // namespace game
