// The menu stack, the back key, and the check whether screens take input.
#include "game/ui/YxUIMgr.h"

namespace game
{
MenuUI* YxUIMgr::ShowMenu(const engine::ClassInfo& kind, YxUILayer layer)
{
    // Removes menus that were destroyed in the meantime, so that back() can be dereferenced below.
    std::erase(m_MenuStack, nullptr);
    if (!m_MenuStack.empty() && &m_MenuStack.back()->Class() == &kind)
        return nullptr;

    // A menu of this class that is already in the layer is used again, even if hidden. One object
    // can therefore be in the stack several times.
    const std::vector<BaseUI*> existing = ScreensIn(layer, kind, true);
    BaseUI* found = existing.empty() ? nullptr : existing.front();
    if (engine::SceneObject* const root = GetLayerRootObject(layer); root && !found)
        found = InitializeUI(kind, InstantiateLayout(std::string(kind.Name()), *root), layer);
    const engine::Handle<MenuUI> menu = dynamic_cast<MenuUI*>(found);
    if (!menu)
        return nullptr;

    // The previous menu is closed but keeps its place in the stack, so OnDestroyMenu can return to
    // it.
    if (m_CurrentMenu)
        m_CurrentMenu->CloseUI();
    m_MenuStack.push_back(menu);
    BringForward(*menu);
    UIServices::taskBar->Show(*menu);
    return menu.Get();
}

void YxUIMgr::OnDestroyMenu(MenuUI& menu)
{
    const auto isThis = [&](const engine::Handle<MenuUI>& each) { return each == &menu; };
    // Has to be read before the erase, after which back() is a different entry.
    const bool wasTop = !m_MenuStack.empty() && isThis(m_MenuStack.back());
    // Removes only the newest entry of this menu. If A is closed with A, B, A on the stack, A and
    // B remain: A is hidden and B comes forward.
    if (const auto last = std::find_if(m_MenuStack.rbegin(), m_MenuStack.rend(), isThis);
        last != m_MenuStack.rend())
        m_MenuStack.erase(std::next(last).base());

    // A menu that is also further down the stack is hidden instead of destroyed.
    if (std::ranges::any_of(m_MenuStack, isThis) && !m_IsUnloading)
    {
        menu.RemovePanelDepth();
        menu.SetActive(false);
    }
    else
        menu.Object().DestroyNow();

    // Destroying the menu empties its handles. While unloading, some can still be further down the
    // stack.
    std::erase(m_MenuStack, nullptr);
    if (m_MenuStack.empty())
        m_CurrentMenu = nullptr;
    else if (wasTop && !m_IsUnloading)
    {
        const engine::Handle<MenuUI> top = m_MenuStack.back();
        BringForward(*top);
        top->Initialize();
        UIServices::taskBar->Show(*top);
    }
}

void YxUIMgr::BringForward(MenuUI& menu)
{
    SetCurrentMenu(menu);
    if (menu.IsClosing())
        menu.SetActive(false);    // stops the close animation, which would hide the menu again
    menu.ShowUI();
}

void YxUIMgr::SetCurrentMenu(MenuUI& menu)
{
    if (m_CurrentMenu == &menu)
        return;
    // The listeners run before m_CurrentMenu changes, so CurrentMenu() still gives them the
    // previous menu; the new one is the argument.
    MenuChangeListeners(&menu);
    CheckBgm();
    m_CurrentMenu = menu;
}

void YxUIMgr::CheckBgm()
{
    BgmChangeListeners(GetTopUI<ManagedUI>(YxUILayer::Default));
}

bool YxUIMgr::HandleBackButton()
{
    if (m_LoadingUI && m_LoadingUI->IsRunning())
        return false;
    PopupUI* const popup = FrontPopup();
    // A popup gets the key only if it is above the current menu. With a popup at depth 110 and a
    // menu at 120, the menu gets it.
    if (popup && !popup->IsClosed() &&
        (!m_CurrentMenu || popup->RootPanelDepth() > m_CurrentMenu->RootPanelDepth()))
        return popup->HandleBackButton();
    return m_CurrentMenu && m_CurrentMenu->HandleBackButton();
}

bool YxUIMgr::UpdateInput() const
{
    const auto isOpeningOrClosing = [](const BaseUI* screen)
    { return screen && (screen->IsShowing() || screen->IsClosing()); };
    // A missing menu or popup doesn't block input.
    return !isOpeningOrClosing(m_CurrentMenu.Get()) && !isOpeningOrClosing(m_CurrentPopup.Get());
}
}    // namespace game
