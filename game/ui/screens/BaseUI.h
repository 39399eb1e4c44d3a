// The component on the root of every screen, from menus to small panels inside them. Closing a
// screen either hides it for reuse or destroys it.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/ui/YxUILayer.h"
#include "game/ui/screens/UIPanelDepthStack.h"

namespace engine
{
class Panel;
}

namespace game
{
class IBackButtonHandler
{
public:
    virtual ~IBackButtonHandler() = default;
    virtual bool HandleBackButton() = 0;    // true if the key was handled
};

class BaseUI : public engine::Component, public IBackButtonHandler
{
    COMPONENT(BaseUI, engine::Component)

public:
    engine::CallbackList<> CloseCompleteListeners;    // called once, then removed

    // Called after loading, and for a menu also whenever the menu above it closes.
    virtual void Initialize() { m_IsClosed = false; }

    void ShowUI();
    void CloseUI();
    // Closes the screen first. Without a close animation, a menu or popup is already destroyed when
    // this function returns.
    virtual void DestroyUI();
    void SetActive(bool active) { Object().SetActive(active); }
    bool HandleBackButton() override { return true; }

    bool IsShowing() const { return m_IsShowing; }    // true while its show animation runs
    bool IsClosing() const { return m_IsClosing; }
    bool IsClosed() const { return m_IsClosed; }
    bool DoDestroy() const { return m_DoDestroy; }    // the screen is destroyed once closed

    YxUILayer Layer() const { return m_Layer; }
    void SetUILayer(YxUILayer layer) { m_Layer = layer; }

    // Sets the screen's panels to their authored depths plus `baseDepth`.
    void RefreshPanels(int baseDepth);
    void RemovePanelDepth();    // undoes the latest RefreshPanels, unless it is the only one
    int MaxPanelDepth() const { return m_MaxPanelDepth; }
    int RootPanelDepth() const;    // 0 if the root object has no panel

    // Whether screens loaded later are placed above this one. False for the task bar, which moves
    // to each new menu.
    virtual bool RaisesLayerDepth() const { return true; }
    virtual bool OutlivesScenes() const { return false; }

protected:
    void OnCreate() override { RegisterEventListeners(); }
    void OnDisable() override { ResetUI(); }
    void OnDestroy() override;

    virtual void RegisterEventListeners() {}
    virtual void ResetUI();
    virtual void OnShowComplete() { m_IsShowing = false; }
    virtual void PreClose() { StopAllRoutines(); }
    virtual void DoClose() { OnCloseComplete(); }
    virtual void OnCloseComplete();
    virtual void Discard() { Object().Destroy(); }

    void MarkClosing() { m_IsClosing = true; }    // blocks input before the close starts
    void BroadcastCloseCompleteEvent() { std::exchange(CloseCompleteListeners, {})(); }

    bool m_IsShowing = false;

private:
    struct PanelDepths
    {
        engine::Handle<engine::Panel> panel;
        UIPanelDepthStack depths = {};
    };

    bool m_IsClosing = false;
    bool m_IsClosed = false;
    bool m_DoDestroy = false;
    YxUILayer m_Layer = YxUILayer::None;
    std::vector<PanelDepths> m_PanelList;
    int m_MaxPanelDepth = -1;
};
}    // namespace game
