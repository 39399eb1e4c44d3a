/*
 * Opens a page from a local fake server in the web popup, then checks that clicks reach the log
 * and that closing destroys the view.
 */
#include "engine/webview/WebView.h"
#include "tests/engine/web/FakePeer.h"
#include "tests/game/ui/InterfaceTest.h"

using WebPage = InterfaceTest;

TEST_F(WebPage, ClicksAreLoggedAndTheCloseButtonDestroysTheView)
{
    const FakePeer site([](const std::string&)
                        { return FakePeer::Reply("<h1>News</h1>None today"); });
    const engine::LogCapture log;
    m_UI.ShowWebviewPopup("http://" + site.Address() + "/news");
    const engine::Handle view = m_World.FindComponent<engine::WebView>();

    // Real pace is needed because the page loads in real time, while simulated frames would rush
    // through the timeout.
    ASSERT_TRUE(Play(R"({ "pace": "real", "timeout": 30, "steps": [
        { "shown": "WebView", "text": "None today" }, { "tap": "WebView" }, { "tap": "WebView" },
        { "size": [3840, 2160] }, { "tap": "Close" }, { "gone": "WebViewPopupUI" }, { "wait": 0.2 } ] })"));
    EXPECT_EQ(log.Text(), "CallFromJS[clicked]\nCallFromJS[clicked]\n");
    EXPECT_FALSE(view);
}
