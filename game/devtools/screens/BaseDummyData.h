// Sample data for opening a screen without a server or a race. Each screen's data is in a template
// with the screen's name, such as "Editor/DummyUIData/BasicPopupUI".
#pragma once

#include "game/ui/popups/PopupUI.h"

namespace game
{
class MenuUI;

class BaseDummyData : public engine::Component
{
    COMPONENT(BaseDummyData, engine::Component)

public:
    // Opens a menu or popup by class name, with its sample data if there is any.
    static BaseUI* Open(const std::string& screenName, bool isQueued = false);

    virtual void Initialize() {}    // called before the screen opens

protected:
    virtual std::shared_ptr<const PopupUI::BasePopupInfo> Settings() { return nullptr; }
    virtual void SetUpMenu(MenuUI& menu) {}    // called after the menu has opened
};

template <class T> class BasePopupDummyData : public BaseDummyData
{
public:
    virtual T GetDummyPopupInfo() = 0;

private:
    std::shared_ptr<const PopupUI::BasePopupInfo> Settings() final
    {
        return std::make_shared<T>(GetDummyPopupInfo());
    }
};
}    // namespace game
