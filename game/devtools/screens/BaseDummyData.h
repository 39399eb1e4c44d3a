// Made-up data with which developers open a screen without server or race. Each is the one
// component of the template "Editor/DummyUIData/" and the screen's name.
#pragma once

#include "game/ui/popups/PopupUI.h"

namespace game
{
class MenuUI;

class BaseDummyData : public engine::Component
{
    COMPONENT(BaseDummyData, engine::Component)

public:
    // Opens a menu or a popup by the name of its class, with its data if there is any.
    static BaseUI* Open(const std::string& screenName, bool isQueued = false);

    virtual void Initialize() {}    // before the screen opens

protected:
    virtual std::shared_ptr<const PopupUI::BasePopupInfo> Settings() { return nullptr; }
    virtual void SetUpMenu(MenuUI& menu) {}    // as its opener would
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
