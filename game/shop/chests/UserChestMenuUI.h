// The chests that the player has won, in separate slots for each league.
#pragma once

#include "game/ui/screens/MenuUI.h"

namespace game
{
class UserChestListUI;

class UserChestMenuUI : public MenuUI
{
    COMPONENT(UserChestMenuUI, MenuUI)

public:
    static UserChestMenuUI* Get() { return s_Instance.Get(); }    // null unless the menu is open

    engine::CallbackList<> OnUpdateSlotUIListeners;    // called once a second

    // Adds the listener to OnUpdateSlotUIListeners, at most once, or removes it if `follows` is
    // false. Does nothing if the menu isn't open.
    static void ListenToSlotUpdates(const engine::Callback<>& listener, bool follows);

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
