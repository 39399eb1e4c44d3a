// The component on the root of every screen, from a menu down to a small panel inside one. A screen
// is shown, then closed: hidden to come back, or destroyed.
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
    virtual bool HandleBackButton() = 0;    // true if the key is dealt with
};

class BaseUI : public engine::Component, public IBackButtonHandler
{
    COMPONENT(BaseUI, engine::Component)

public:
    engine::CallbackList<> CloseCompleteListeners;    // called once, then forgotten

    // Right after loading; for a menu also whenever it comes back to the top.
    virtual void Initialize() { m_IsClosed = false; }

    void ShowUI();
    void CloseUI();
    // Closes first. Without a close animation a menu or a popup is gone when this returns.
    virtual void DestroyUI();
    void SetActive(bool active) { Object().SetActive(active); }
    bool HandleBackButton() override { return true; }

    bool IsShowing() const { return m_IsShowing; }    // while its show animation runs
    bool IsClosing() const { return m_IsClosing; }
    bool IsClosed() const { return m_IsClosed; }
    bool DoDestroy() const { return m_DoDestroy; }    // the running close ends in destruction

    YxUILayer Layer() const { return m_Layer; }
    void SetUILayer(YxUILayer layer) { m_Layer = layer; }

    // Lifts all its panels from their authored depths.
    void RefreshPanels(int baseDepth);
    void RemovePanelDepth();    // undoes that once
    int MaxPanelDepth() const { return m_MaxPanelDepth; }
    int RootPanelDepth() const;    // 0 without a panel on its own object

    // Whether what is loaded later lies above it. Not so for the task bar, which joins each menu.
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
    // The last step of a close that ends in destruction.
    virtual void Discard() { Object().Destroy(); }

    void MarkClosing() { m_IsClosing = true; }    // ahead of its close: it takes no more input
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
