// One side of the ItemDetailInfoPopupUI: a chip's picture, name and effects.
#pragma once

#include "engine/widget/control/Button.h"
#include "game/garage/chips/ItemDetailInfoPopupUI.h"
#include "game/garage/chips/YxChipOptionDescriptionScrollView.h"

namespace game
{
class ChipDetailInfoUI : public engine::Component
{
    COMPONENT(ChipDetailInfoUI, engine::Component)

public:
    using State = ItemDetailInfoPopupUI::ITEMDETAIL_POPUI_STATE;

    // The side of the fitted chip has only the first.
    engine::Handle<engine::Button> m_BtnClose;
    engine::Handle<engine::Button> m_BtnEquip;
    engine::Handle<engine::Button> m_BtnOK;

    void SetInfo(int32_t chipId, State state);    // hidden for none, and for an unknown one

private:
    void SetUIState(State state);

    engine::Handle<YxChipOptionDescriptionScrollView> m_ChipOptionDescriptionScrollView;
    engine::Handle<UILocalizedLabel> m_TitleLabel;
    engine::Handle<UILocalizedLabel> m_ItemText;
    engine::Handle<engine::Sprite> m_IconImage;
};
}    // namespace game
