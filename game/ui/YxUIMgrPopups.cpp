// Popups, and the queue that shows one popup at a time.
#include "game/ui/YxUIMgr.h"

#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
// The class name is also the template's name: BasicPopupUI gives UI_Prefabs/BasicPopupUI.
std::string YxUIMgr::TemplateOfPopup(std::string_view className)
{
    return "UI_Prefabs/" + std::string(className);
}

PopupUI* YxUIMgr::ShowPopup(const PopupRequest& request)
{
    const engine::Handle<PopupUI> popup = LoadUI<PopupUI>(request.templateName, request.layer);
    if (!popup)
        return nullptr;
    // Set before Initialize, so a popup that is queued from there waits for this one.
    if (request.isQueued)
        m_ShownQueuedPopup = popup;
    SetCurrentPopup(popup.Get());
    popup->Initialize(request.info.get());
    return popup.Get();    // null if Initialize destroyed it
}

PopupUI* YxUIMgr::QueuePopup(PopupRequest request)
{
    // Needed even if the caller left it out, because only popups with this flag hold back the
    // queue.
    request.isQueued = true;
    m_PopupQueue.push_back(std::move(request));
    PopupUI* const shown = ShowNextPopup();
    // The new request is the last in the queue. If anything is left, it is still waiting, and a
    // popup shown just now belongs to an earlier request.
    return m_PopupQueue.empty() ? shown : nullptr;
}

// Drops requests whose template doesn't load.
PopupUI* YxUIMgr::ShowNextPopup()
{
    PopupUI* shown = nullptr;
    while (!m_ShownQueuedPopup && !m_PopupQueue.empty())
    {
        // Taken out of the queue before it is shown, since Initialize may add to the queue or show
        // the next popup.
        const PopupRequest request = std::move(m_PopupQueue.front());
        m_PopupQueue.pop_front();
        shown = ShowPopup(request);
    }
    return shown;
}

void YxUIMgr::OnDestroyPopup(PopupUI& popup)
{
    if (m_CurrentPopup == &popup)
        SetCurrentPopup(nullptr);
    // Destroying the popup empties m_ShownQueuedPopup if it came from the queue. Before that,
    // ShowNextPopup would show nothing.
    popup.Object().DestroyNow();
    if (!m_IsUnloading && !ShowNextPopup())
        SetCurrentPopup(GetTopUI<PopupUI>(YxUILayer::Default));
}

void YxUIMgr::SetCurrentPopup(PopupUI* popup)
{
    // The listeners run while m_CurrentPopup still holds the old popup.
    CheckBgm();
    m_CurrentPopup = popup;
}

PopupUI* YxUIMgr::FrontPopup()
{
    const std::vector<BaseUI*> messages =
        ScreensIn(YxUILayer::System, PopupUI::StaticClass(), false);
    return messages.empty() ? m_CurrentPopup.Get() : static_cast<PopupUI*>(messages.back());
}

PopupUI* YxUIMgr::ShowWebviewPopup(std::string url, bool isQueued)
{
    const auto info = std::make_shared<WebViewPopupInfo>();
    info->url = std::move(url);
    const PopupRequest request{info, YxUILayer::Default, isQueued,
                               TemplateOfPopup("WebViewPopupUI")};
    return isQueued ? QueuePopup(request) : ShowPopup(request);
}

PopupUI* YxUIMgr::ShowTestPopup(std::string message)
{
    BasicPopupUI::PopupInfo info;
    info.rawMainText = std::move(message);
    return ShowSystemPopup<BasicPopupUI>(info);
}
}    // namespace game
