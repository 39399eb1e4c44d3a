/*
 * Shows a web page as a column of labels in a clipped scroll view. Load clears the view and sends
 * a request; its completion passes the body through PageText to Show, which creates a label for
 * each block. OnCreate must have run before, because the other methods use its panel and
 * ScrollView.
 */
#include "engine/webview/TextWebView.h"

#include "engine/widget/layout/ScrollView.h"
#include "engine/widget/text/Label.h"

namespace engine
{
DESCRIBE(TextWebView)

namespace
{
constexpr float MaxColumnWidth = 1040;
constexpr float Padding = 32;
constexpr Colour TextColour{0.13f, 0.14f, 0.31f, 1};

Label& AddLabel(SceneObject& page, const PageBlock& block, float width)
{
    auto& label = SceneObject::Create(block.isHeading ? "Heading" : "Text", &page).Add<Label>();
    label.SetPivot(Pivot::TopLeft);
    label.SetFit(TextFit::GrowHeight);
    label.SetSize({width, 1});
    label.SetFontSize(block.isHeading ? 34 : 22);
    label.SetLineSpacing(8);
    TextEffects effects;
    effects.m_Thickening = block.isHeading ? 0.03f : 0.016f;
    label.SetEffects(effects);
    label.SetColour(TextColour);
    label.SetUntrustedText(block.text);
    return label;
}
}    // namespace

void TextWebView::OnCreate()
{
    // Looked up before the new panel is added, or it would find that one.
    const Panel* const enclosingPanel = Object().GetAtOrAbove<Panel>();
    auto& window = Object().Add<Panel>();
    window.SetDepth(enclosingPanel ? enclosingPanel->Depth() : 0);
    window.SetClipping(Clipping::Soft);
    window.SetClipSoftness({0, Padding});
    window.SetAnchors(Anchors::Fill());
    Object().Add<ScrollView>();
}

void TextWebView::SetMargins(const glm::ivec4& margins)
{
    // Offsets point right and up, so top and right are negated: {10, 95, 10, 90} gives left 10,
    // top -95, right -10, bottom 90.
    Anchors anchors = Anchors::Fill();
    anchors.left.absolute = margins[0];
    anchors.top.absolute = -margins[1];
    anchors.right.absolute = -margins[2];
    anchors.bottom.absolute = margins[3];
    Get<Panel>()->SetAnchors(anchors);
}

void TextWebView::Load(const std::string& url)
{
    Show({});
    HttpHeaders headers;
    if (!Language.empty())
        headers.emplace_back("Accept-Language", Language);
    // The callback can capture `this` because the view owns the client, and destroying the client
    // drops the callback. A redirect or a page above MaxBytes isn't a success, so the address is
    // shown.
    m_Http.emplace().Send(
        {.url = url, .headers = headers, .maxBytes = MaxBytes, .stallSeconds = 10},
        [this, url](const HttpResponse& response)
        { Show(response.IsSuccess() ? PageText(response.body) : std::vector{PageBlock{url}}); });
}

void TextWebView::Show(const std::vector<PageBlock>& blocks)
{
    for (SceneObject* const old : Object().Children())
        old->DestroyNow();

    // A clip width of 800 gives 736, and 1200 gives the maximum of 1040.
    const float width = std::min(Get<Panel>()->ClipSize().x - 2 * Padding, MaxColumnWidth);
    float top = 0;
    for (const PageBlock& block : blocks)
    {
        Label& label = AddLabel(Object(), block, width);
        label.Object().SetLocalPosition({-width / 2, top, 0});
        // Uses the height the label has with its text. After a heading 40 units high, the next
        // block starts at -56.
        top -= float(label.Height()) + (block.isHeading ? Padding / 2 : Padding);
    }
    Get<ScrollView>()->ResetPosition();
}
}    // namespace engine
