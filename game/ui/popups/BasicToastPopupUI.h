// A short message that closes automatically and ignores the back key.
#pragma once

#include "game/ui/popups/PopupUI.h"

namespace game
{
class UILocalizedLabel;

class BasicToastPopupUI : public PopupUI
{
    COMPONENT(BasicToastPopupUI, PopupUI)

public:
    struct ToastPopupInfo : BasePopupInfo
    {
        std::string mainText;       // a text key
        std::string rawMainText;    // plain text, shown instead of mainText
        float waitTime = 2;         // seconds
        // Called when the popup starts to close after `waitTime`, but not if it is closed earlier.
        engine::Callback<> toastPopupClosedCallback;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override { return true; }

private:
    engine::Routine CloseAfter(float seconds, engine::Callback<> closed);

    engine::Handle<UILocalizedLabel> descLabel;
};
}    // namespace game
