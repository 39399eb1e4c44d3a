// The chests that the player has won, on a shelf for each league.
#pragma once

#include "game/ui/screens/MenuUI.h"

namespace game
{
class UserChestListUI;

class UserChestMenuUI : public MenuUI
{
    COMPONENT(UserChestMenuUI, MenuUI)

public:
    static UserChestMenuUI* Get() { return s_Instance.Get(); }    // none unless it is open

    engine::CallbackList<> OnUpdateSlotUIListeners;    // its clock calls them once a second

    // Makes the listener one of those, once, or no longer. Without the menu there is no clock.
    static void FollowClock(const engine::Callback<>& listener, bool follows);

    void Initialize() override;

protected:
    void OnCreate() override;
    void PreClose() override;

private:
    engine::Routine UpdateChestSlotUI_cr();

    inline static engine::Handle<UserChestMenuUI> s_Instance;

    engine::Handle<UserChestListUI> speedModeChestList;
    engine::Handle<UserChestListUI> itemTeamModeChestList;
};
}    // namespace game
