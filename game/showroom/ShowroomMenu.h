// A menu that has a view of the models alone derives from this, too: the shop and the garage.
#pragma once

#include "game/ui/screens/ManagedUI.h"

namespace game
{
class ShowroomMenu
{
public:
    virtual void ToggleModelView() = 0;    // a tap on the models
    virtual bool IsZoomed() const { return false; }

    // The menu with this ID, from its creation on and while no other lies above it; else none.
    static ShowroomMenu* OnTop(ManagedUI::ViewID view);

protected:
    ~ShowroomMenu() = default;
};
}    // namespace game
