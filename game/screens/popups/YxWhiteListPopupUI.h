// The publisher's bulletin, for a player who can't sign in now. There is no way past it.
#pragma once

#include "game/ui/popups/BasicPopupUI.h"

namespace engine
{
class ScrollView;
}

namespace game
{
class YxWhiteListPopupUI : public BasicPopupUI
{
    COMPONENT(YxWhiteListPopupUI, BasicPopupUI)

public:
    // This text, `titleText` and `rawMainText` are no keys: they are shown as they are.
    struct WhiteListPopupInfo : PopupInfo
    {
        std::string timeText;
    };

    using BasicPopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override { return true; }

private:
    engine::Handle<engine::ScrollView> _scrollView;
    engine::Handle<UILocalizedLabel> _lblTime;
};
}    // namespace game
