// One side of the ItemDetailInfoPopupUI: a chip's icon, name and effects.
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

    // The panel of the fitted chip only has m_BtnClose; the other two buttons are null.
    engine::Handle<engine::Button> m_BtnClose;
    engine::Handle<engine::Button> m_BtnEquip;
    engine::Handle<engine::Button> m_BtnOK;

    void SetInfo(int32_t chipId, State state);    // hides itself if there is no such chip

private:
    void SetUIState(State state);

    engine::Handle<YxChipOptionDescriptionScrollView> m_ChipOptionDescriptionScrollView;
    engine::Handle<UILocalizedLabel> m_TitleLabel;
    engine::Handle<UILocalizedLabel> m_ItemText;
    engine::Handle<engine::Sprite> m_IconImage;
};
}    // namespace game
