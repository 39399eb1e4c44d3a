// The web view of platforms without a browser: shows the page's text in a scroll view, or the
// address if it can't be loaded.
//
// It doesn't run scripts. A click sends the message "clicked", as the script that the game adds to
// the page would.
#pragma once

#include "engine/web/Http.h"
#include "engine/webview/PageText.h"
#include "engine/webview/WebView.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class TextWebView : public WebView, public TouchListener
{
    COMPONENT(TextWebView, WebView)

public:
    static constexpr size_t MaxBytes = 256 * 1024;

    void SetMargins(const glm::ivec4& margins) override;
    void SetVisible(bool isVisible) override { Object().SetActive(isVisible); }
    void Load(const std::string& url) override;
    void RunScript(const std::string& script) override {}

protected:
    void OnCreate() override;
    void OnDestroy() override { m_Http.reset(); }
    void OnClick() override { m_OnMessage("clicked"); }

private:
    void Show(const std::vector<PageBlock>& blocks);

    // Replaced for each page, which cancels the previous request.
    std::optional<HttpClient> m_Http;
};
}    // namespace engine
