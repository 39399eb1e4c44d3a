// A screen above the menus: see YxUIMgr::ShowPopup. Its template is "UI_Prefabs/" plus its class
// name.
#pragma once

#include "game/ui/screens/ManagedUI.h"

namespace game
{
class PopupUI : public ManagedUI
{
    COMPONENT(PopupUI, ManagedUI)

public:
    struct BasePopupInfo
    {
        virtual ~BasePopupInfo() = default;
    };

    DESCRIBED_NESTED_ENUM(ButtonLayout, None, OK, OK_Cancel, OK_Cancel_Close, Close)
    DESCRIBED_NESTED_ENUM(ButtonReponse, OK, Cancel, Close)

    using BaseUI::Initialize;
    // `settings` can be null, and is only valid during the call.
    virtual void Initialize(const BasePopupInfo* settings) = 0;
    virtual void OnPressDefaultButtons(ButtonReponse response) {}

protected:
    void Discard() override;

    // Copies the settings. Throws if they belong to another popup.
    template <class Info> static std::optional<Info> Read(const BasePopupInfo* settings)
    {
        return settings ? std::optional(dynamic_cast<const Info&>(*settings)) : std::nullopt;
    }
};

struct WebViewPopupInfo : PopupUI::BasePopupInfo
{
    std::string url;
};
}    // namespace game
