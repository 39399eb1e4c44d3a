// A web page over the interface:
//
//     WebView& view = WebView::Create(Object(), [](const std::string& message) { Log(message); });
//     view.SetMargins({10, 95, 10, 90});
//     view.SetVisible(true);
//     view.Load("https://example.com/news");
//
// A platform that has a browser derives its own kind. Others show the page's text: TextWebView.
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

    // A page's script sends a message by leading a frame to this scheme, followed by the message.
    static constexpr char MessageScheme[] = "message:";

    // On a new object, hidden and empty. It is released with that object.
    static WebView& Create(SceneObject& parent, MessageHandler onMessage);
    static void UseKind(const ClassInfo& kind);    // for those that are created from now on

    // Asked for by kinds that don't know the player's own, such as "ko"; empty: the page's choice.
    static inline std::string Language;

    // Left, top, right and bottom, in units of the interface, from the sides of its parent.
    virtual void SetMargins(const glm::ivec4& margins) = 0;
    virtual void SetVisible(bool isVisible) = 0;
    virtual void Load(const std::string& url) = 0;    // in place of the page before
    virtual void RunScript(const std::string& script) = 0;

protected:
    MessageHandler m_OnMessage;
};
}    // namespace engine
