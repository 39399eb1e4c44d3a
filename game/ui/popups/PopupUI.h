// A screen above the menus: see YxUIMgr::ShowPopup. Its template is "UI_Prefabs/" and the name of
// its class.
#pragma once

#include "game/ui/screens/ManagedUI.h"

namespace game
{
class PopupUI : public ManagedUI
{
    COMPONENT(PopupUI, ManagedUI)

public:
    // Each popup derives the record of its settings from this.
    struct BasePopupInfo
    {
        virtual ~BasePopupInfo() = default;
    };

    DESCRIBED_NESTED_ENUM(ButtonLayout, None, OK, OK_Cancel, OK_Cancel_Close, Close)
    DESCRIBED_NESTED_ENUM(ButtonReponse, OK, Cancel, Close)

    using BaseUI::Initialize;
    // The settings may be none, and last for the call only.
    virtual void Initialize(const BasePopupInfo* settings) = 0;
    virtual void OnPressDefaultButtons(ButtonReponse response) {}

protected:
    void Discard() override;

    // A copy to keep. Settings of another popup are the caller's mistake, and throw.
    template <class Info> static std::optional<Info> Read(const BasePopupInfo* settings)
    {
        return settings ? std::optional(dynamic_cast<const Info&>(*settings)) : std::nullopt;
    }
};

// The settings of the popup that shows a web page.
struct WebViewPopupInfo : PopupUI::BasePopupInfo
{
    std::string url;
};
}    // namespace game
