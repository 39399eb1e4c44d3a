// The web view of platforms without a browser: the page's text, dark on whatever lies behind it, in
// a scroll view. What can't be loaded shows its address.
//
// It runs no script. A click in it sends the message "clicked", which is all that the scripts of a
// page of news would do.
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
    static constexpr size_t MostBytes = 256 * 1024;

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

    std::optional<HttpClient> m_Http;    // of the latest page; a new one drops what is under way
};
}    // namespace engine
