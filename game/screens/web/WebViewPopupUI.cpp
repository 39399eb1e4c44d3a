/*
 * Shows a page in a web view that belongs to the popup, and logs the messages that the page sends.
 * Initialize keeps the info in m_Info, because SetInfo builds the view anew from it whenever a
 * toggle is turned on. Two scripts give the page a Game.call function and make it report clicks
 * through that function.
 */
#include "game/screens/web/WebViewPopupUI.h"

#include "engine/base/Format.h"
#include "engine/webview/WebView.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/control/Toggle.h"
#include "game/data/YxLocalization.h"

namespace game
{
DESCRIBE(WebViewPopupUI, closeButton, OnToggle_GameMode)
REQUIRED(WebViewPopupUI, closeButton)

namespace
{
// A page can reach the app by requesting a URL: Game.call('clicked') points a hidden frame at
// MessageScheme followed by "clicked". The frame is removed at once, so frames don't pile up in
// the page.
const std::string BridgeScript = R"(
    window.addEventListener('load', function() {
        window.Game = {
            call: function(msg) {
                var frame = document.createElement('iframe');
                frame.style.display = 'none';
                frame.src = ')" + std::string(engine::WebView::MessageScheme) +
                                 R"(' + msg;
                document.documentElement.appendChild(frame);
                frame.remove();
            }
        };
    });)";

const std::string ClickScript = R"(
    window.addEventListener('load', function() {
        window.addEventListener('click', function() { Game.call('clicked'); });
    });)";

void LogMessageOfPage(const std::string& message)
{
    engine::Log(engine::Format("CallFromJS[{0}]", message));
}
}    // namespace

void WebViewPopupUI::Initialize(const BasePopupInfo* settings)
{
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    closeButton->m_OnClick.Set({this, &WebViewPopupUI::DestroyUI});
    SetInfo();
}

void WebViewPopupUI::SetInfo()
{
    if (m_WebView)
        m_WebView->Object().Destroy();
    engine::WebView::Language = LanguageOfLocale(YxLocalization::Get().Locale());
    m_WebView = engine::WebView::Create(Object(), &LogMessageOfPage);
    m_WebView->SetMargins({10, 95, 10, 90});
    m_WebView->SetVisible(true);
    m_WebView->Load(m_Info.url);
    m_WebView->RunScript(BridgeScript);
    m_WebView->RunScript(ClickScript);
}

void WebViewPopupUI::OnToggle_GameMode()
{
    // A toggle that has just been turned off is ignored, so the page isn't loaded again for it.
    if (const engine::Toggle* const toggle = engine::Toggle::Current(); toggle && toggle->IsOn())
        SetInfo();
}

void WebViewPopupUI::PreClose()
{
    Super::PreClose();
    // There is no view yet if the popup closes before Initialize has run.
    if (m_WebView)
        m_WebView->SetVisible(false);
}
}    // namespace game
