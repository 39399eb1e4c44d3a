// A web page on top of the interface:
//
//     WebView& view = WebView::Create(Object(), [](const std::string& message) { Log(message); });
//     view.SetMargins({10, 95, 10, 90});
//     view.SetVisible(true);
//     view.Load("https://example.com/news");
//
// Platforms with a browser can derive their own class. Others show the page's text with
// TextWebView.
#pragma once

#include "engine/base/Callback.h"
#include "engine/object/SceneObject.h"

namespace engine
{
class WebView : public Component
{
    COMPONENT(WebView, Component)

public:
    using MessageHandler = Callback<const std::string&>;

    // To send a message, the page's script navigates a frame to this scheme, followed by the
    // message.
    static constexpr char MessageScheme[] = "message:";

    // Creates a hidden, empty view on a new object. It is destroyed with that object.
    static WebView& Create(SceneObject& parent, MessageHandler onMessage);
    static void UseKind(const ClassInfo& kind);    // for views created from now on

    // The player's language, such as "ko", for views that can't determine it. Empty: the page
    // decides.
    static inline std::string Language;

    // Left, top, right, bottom: distance from the parent's edges, in UI units.
    virtual void SetMargins(const glm::ivec4& margins) = 0;
    virtual void SetVisible(bool isVisible) = 0;
    virtual void Load(const std::string& url) = 0;
    virtual void RunScript(const std::string& script) = 0;

protected:
    MessageHandler m_OnMessage;
};
}    // namespace engine
