/*
 * Creates web views of the class registered with UseKind, or TextWebView if there is none.
 */
#include "engine/webview/WebView.h"

#include "engine/webview/TextWebView.h"

namespace engine
{
DESCRIBE(WebView)

static const ClassInfo* s_Kind = nullptr;

WebView& WebView::Create(SceneObject& parent, MessageHandler onMessage)
{
    SceneObject& object = SceneObject::Create("WebView", &parent);
    // Throws std::bad_cast if the registered class isn't a WebView.
    auto& view = dynamic_cast<WebView&>(object.Add(s_Kind ? *s_Kind : TextWebView::StaticClass()));
    view.m_OnMessage = std::move(onMessage);
    view.SetVisible(false);
    return view;
}

void WebView::UseKind(const ClassInfo& kind)
{
    s_Kind = &kind;
}
}    // namespace engine
