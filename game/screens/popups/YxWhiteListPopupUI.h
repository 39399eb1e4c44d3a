// Shows the publisher's notice to players who can't sign in at the moment. The back key doesn't
// close it.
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
    // `timeText`, `titleText` and `rawMainText` are plain texts, not text keys.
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
