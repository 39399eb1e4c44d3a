// Describes one chip, or two side by side: the fitted one, and a spare one that the player can fit
// from here. The caller must have selected the spare one in the inventory.
#pragma once

#include "game/garage/ItemIcons.h"
#include "game/player/YxInvenItem.h"
#include "game/ui/popups/PopupUI.h"

namespace game
{
class ChipDetailInfoUI;

class ItemDetailInfoPopupUI : public PopupUI
{
    COMPONENT(ItemDetailInfoPopupUI, PopupUI)

public:
    // What the popup shows: the fitted chip, a spare one, both, or the result of an upgrade.
    DESCRIBED_NESTED_ENUM(ITEMDETAIL_POPUI_STATE, EQUIP_STATE, INVEN_STATE, EQUIP_AND_INVEN_STATE,
                          ENCHANT_STATE)

    struct PopupInfo : BasePopupInfo
    {
        ITEMDETAIL_POPUI_STATE PopUIState = ITEMDETAIL_POPUI_STATE::EQUIP_STATE;
        eRESOURCE_INDEX Chip_rIndex = eRESOURCE_INDEX::NONE;    // the socket of the chips
        int32_t EquipChipID = NoChip;                           // an id in cs_EquipMent
        int32_t InvenChipID = NoChip;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override;

private:
    void SetPopupInfo();
    void RegisterButtonEvents();
    void OnPressButton_Equip();
    static void EquipChipItem(eRESOURCE_INDEX socket);

    engine::Handle<ChipDetailInfoUI> m_EquipItemPopup;
    engine::Handle<ChipDetailInfoUI> m_InvenItemPopup;
    engine::Handle<engine::SceneObject> m_Celebration;    // shown behind the result of an upgrade
    PopupInfo m_Info;
};
}    // namespace game
