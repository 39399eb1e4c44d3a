/*
 * Checks how PageText turns HTML into blocks of plain text, and how a WebView loads and shows such
 * a page inside a popup. The fixture owns a FakePeer whose Answer picks a page by the start of the
 * request, and LoadPageText runs frames until the view has a "Text" label. Messages from the view
 * are collected in one string, each followed by a space.
 */
#include "engine/base/Text.h"
#include "engine/webview/TextWebView.h"
#include "engine/widget/text/Label.h"
#include "tests/engine/web/FakePeer.h"
#include "tests/engine/widget/InterfaceTest.h"

namespace engine
{
using Blocks = std::vector<PageBlock>;

TEST(PageText, KeepsOnlyVisibleText)
{
    // In order: inline tags don't split words, while paragraphs and breaks become new lines;
    // scripts, styles and comments vanish, even with tags inside them; a quoted ">" does not end a
    // tag, and table cells are spaced apart. A lone "<" and unknown or invalid character codes
    // stay as written. An unfinished tag or script is dropped. The second value of a block marks a
    // heading.
    const std::pair<const char*, Blocks> pages[] = {
        {"<!DOCTYPE html><title>No</title><H1 id=a>News</h1>\n <p>One\n "
         "<b>t</b>wo</p><p>Three<br/>Four",
         {{"News", true}, {"One two\nThree\nFour"}}},
        {"a<script>if (1 <b) x = '</p>'</SCRIPT >b<style>p {}</style><!-- <p>no</p> -->c",
         {{"abc"}}},
        {R"(<a title="1 > 0" href='>'>link</a><td>1<td>2)", {{"link 1 2"}}},
        {"1 < 2 &amp;&lt;b&gt; &#65;&#x4E2D; R&D &none; &#0; &#xD800;",
         {{"1 < 2 &<b> A中 R&D &none; &#0; &#xD800;"}}},
        {"cut <a href=\"short", {{"cut"}}},
        {"<script>never closed", {}},
        {"", {}}};
    for (const auto& [html, blocks] : pages)
        EXPECT_EQ(PageText(html), blocks) << html;
}

TEST(PageText, TheLongestPagesMakeFewBlocksThatLabelsCanShow)
{
    // The pieces alternate headings with text, give one unbroken run, and mix in a character of
    // several bytes. The letter b occurs in no tag here, so counting it shows whether text was
    // lost in splitting.
    for (const std::string piece : {"<h1>a</h1>b", "b", "<p>中b"})
    {
        std::string html;
        while (html.size() < TextWebView::MaxBytes)
            html += piece;
        const Blocks blocks = PageText(html);
        EXPECT_LT(blocks.size(), 500u);
        std::ptrdiff_t kept = 0;
        for (const PageBlock& block : blocks)
        {
            EXPECT_LE(CharacterCount(block.text), TextLayout::MaxCharacters);
            kept += std::ranges::count(block.text, 'b');
        }
        EXPECT_EQ(kept, std::ranges::count(html, 'b')) << piece;
    }
}

class WebViewTest : public InterfaceTest
{
protected:
    WebViewTest()
    {
        Show(R"({ "name": "Popup" })");
        m_View = WebView::Create(Node("Popup"), [this](const std::string& message)
                                 { m_ReceivedMessages += message + " "; });
        m_View->SetMargins({10, 95, 10, 90});
        m_View->SetVisible(true);
    }

    std::string Address(const std::string& path) const
    {
        return "http://" + m_Peer.Address() + path;
    }
    std::string LoadPageText(const std::string& url)
    {
        m_View->Load(url);
        // Whatever "Text" is found counts as the new page's, so this relies on Load having removed
        // the old one.
        for (int frame = 0; frame < 20'000 && !m_Root.FindBelow("Text"); ++frame)
        {
            Frames(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return The<Label>("Text").Text();
    }

    // Runs on the peer's thread; being static, it cannot touch the fixture's members.
    static std::optional<std::string> Answer(const std::string& request)
    {
        if (request.starts_with("GET /silent"))
            return std::nullopt;
        if (request.starts_with("GET /missing"))
            return FakePeer::Reply("Not here", "404 Not Found");
        if (request.starts_with("GET /huge"))
            return FakePeer::Reply(std::string(TextWebView::MaxBytes + 1, 'a'));
        std::string page;
        // The "[b]" would be markup in a label, so it shows whether page text is displayed
        // literally.
        for (int line = 0; line < (request.starts_with("GET /long") ? 60 : 1); ++line)
            page += "<p>[b]Hello</p>";
        return FakePeer::Reply(page);
    }

    FakePeer m_Peer{Answer};
    Handle<WebView> m_View;
    std::string m_ReceivedMessages;
};

TEST_F(WebViewTest, ShowsThePageOrElseItsAddress)
{
    EXPECT_EQ(LoadPageText(Address("/news")), "[b]Hello");
    EXPECT_FALSE(The<Label>("Text").HasMarkup());
    EXPECT_EQ(m_Peer.Requests().at(0),
              "GET /news HTTP/1.1\r\nHost: " + m_Peer.Address() + "\r\n\r\n");

    // An error status, a page one byte over the limit, another protocol and an empty address all
    // leave the address itself as the text.
    for (const std::string& url :
         {Address("/missing"), Address("/huge"), std::string("file:///etc/passwd"), std::string()})
        EXPECT_EQ(LoadPageText(url), url);

    // The next load replaces this one, which is still waiting for its reply.
    m_View->Load(Address("/silent"));
    EXPECT_EQ(LoadPageText(Address("/news")), "[b]Hello");
}

TEST_F(WebViewTest, KeepsItsMarginsInUiUnitsScrollsAndReportsClicks)
{
    Screen::SetSize(2560, 1440);
    LoadPageText(Address("/long"));
    Frames(2);
    // The sides are left, bottom, right and top on a screen of 1280 by 720 units: -640 + 10, -360
    // + 90, 640 - 10 and 360 - 95. The doubled pixel size must not change them.
    EXPECT_EQ(SidesOf("WebView"), glm::ivec4(-630, -270, 630, 265));

    Tap({0, 0});
    // This point is above the view's top side at 265, so it reports nothing.
    Tap({0, 300});
    EXPECT_EQ(m_ReceivedMessages, "clicked ");

    const int top = SidesOf("Text").w;
    Press({0, 0});
    Slide({0, 50});
    Slide({0, 150});
    Lift();
    // The text follows the finger upwards. The messages compared below also show that the drag did
    // not count as a click.
    EXPECT_GT(SidesOf("Text").w, top + 50);

    m_View->SetVisible(false);
    Tap({0, 0});
    EXPECT_EQ(m_ReceivedMessages, "clicked ");
}
}    // namespace engine
