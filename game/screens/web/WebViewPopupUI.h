// Shows a web page, such as the news: see YxUIMgr::ShowWebviewPopup.
#pragma once

#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
class WebView;
}    // namespace engine

namespace game
{
class WebViewPopupUI : public PopupUI
{
    COMPONENT(WebViewPopupUI, PopupUI)

public:
    using PopupInfo = WebViewPopupInfo;

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;

protected:
    void PreClose() override;

private:
    void SetInfo();    // creates a new web view
    void OnToggle_GameMode();

    engine::Handle<engine::Button> closeButton;
    engine::Handle<engine::WebView> m_WebView;
    PopupInfo m_Info;
};
}    // namespace game
