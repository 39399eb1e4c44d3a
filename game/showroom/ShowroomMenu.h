// The base of menus with a view that shows only the models: the shop and the garage.
#pragma once

#include "game/ui/screens/ManagedUI.h"

namespace game
{
class ShowroomMenu
{
public:
    virtual void ToggleModelView() = 0;    // called when the models are tapped
    virtual bool IsZoomed() const { return false; }

    // The menu with this ID, if it exists and no other menu is above it; otherwise null.
    static ShowroomMenu* FindIfOnTop(ManagedUI::ViewID view);

protected:
    ~ShowroomMenu() = default;
};
}    // namespace game
