// Asks whether the player will pay to change a chip. No menu opens this popup. Pressing OK always
// shows the message that the player doesn't have enough gold, with a button to the shop.
#pragma once

#include "game/player/YxInvenItem.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
class CostConfirmPopupUI : public BasicPopupUI
{
    COMPONENT(CostConfirmPopupUI, BasicPopupUI)

public:
    DESCRIBED_NESTED_ENUM(COSTCONFIRM_POPUI_STATE, EQUIP_STATE, UNLOCK_STATE)

    struct CostConfirmInfo : PopupInfo
    {
        COSTCONFIRM_POPUI_STATE PopUIState = COSTCONFIRM_POPUI_STATE::EQUIP_STATE;
        eRESOURCE_INDEX ChipIndex = eRESOURCE_INDEX::NONE;
    };

    void OnPressDefaultButtons(ButtonReponse response) override;

private:
    static void Confirm();
};
}    // namespace game
