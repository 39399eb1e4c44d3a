/*
 * Runs the life cycle of a screen and the depths of its panels. CloseUI leads through PreClose and
 * DoClose to OnCloseComplete, which calls the listeners and then hides the screen, or discards it
 * if DestroyUI asked for that. RefreshPanels pushes a depth for each panel, and RemovePanelDepth
 * pops it again.
 */
#include "game/ui/screens/BaseUI.h"

#include "engine/widget/Panel.h"
#include "game/core/YxEventManager.h"

namespace game
{
using engine::Panel;

DESCRIBE(BaseUI, ShowUI, CloseUI, DestroyUI)

void BaseUI::ShowUI()
{
    m_IsClosed = false;
    SetActive(true);
}

void BaseUI::CloseUI()
{
    if (m_IsClosed)
        return;
    m_IsClosing = true;
    PreClose();
    DoClose();
}

void BaseUI::DestroyUI()
{
    m_DoDestroy = true;
    CloseUI();
}

void BaseUI::OnCloseComplete()
{
    m_IsClosing = false;
    m_IsClosed = true;
    // The handle turns null if a listener destroys this screen, so it is tested before any member
    // is used again.
    const engine::Handle<BaseUI> self = this;
    BroadcastCloseCompleteEvent();
    if (!self)    // a listener changed the scene, which destroyed this screen
        return;
    if (m_DoDestroy)
        Discard();
    else
        SetActive(false);
}

void BaseUI::ResetUI()
{
    m_IsShowing = false;
    m_IsClosing = false;
    m_DoDestroy = false;
}

void BaseUI::OnDestroy()
{
    YxEventManager::Init().RemoveEventListener(*this);
}

void BaseUI::RefreshPanels(int baseDepth)
{
    for (Panel* const panel : Object().GetAllInSubtree<Panel>(engine::Search::WithInactive))
    {
        auto entry = std::ranges::find_if(m_PanelList,
                                          [&](const auto& each) { return each.panel == panel; });
        if (entry == m_PanelList.end())
            entry = m_PanelList.insert(entry, {panel});
        // Starts from the authored depth, so repeated calls do not add up: 3 with a base of 100
        // gives 103 each time.
        panel->SetDepth(panel->InitialDepth() + baseDepth);
        entry->depths.Push(panel->Depth());
        m_MaxPanelDepth = std::max(m_MaxPanelDepth, panel->Depth());
    }
}

void BaseUI::RemovePanelDepth()
{
    // Restarts the maximum, because the restored depths can be lower than the removed ones.
    m_MaxPanelDepth = -1;
    for (auto& [panel, depths] : m_PanelList)
    {
        depths.Pop();
        if (!panel)
            continue;
        panel->SetDepth(depths.Current());
        m_MaxPanelDepth = std::max(m_MaxPanelDepth, depths.Current());
    }
}

int BaseUI::RootPanelDepth() const
{
    for (const auto& [panel, depths] : m_PanelList)
        if (panel && &panel->Object() == &Object())
            return depths.Current();
    return 0;
}
}    // namespace game
