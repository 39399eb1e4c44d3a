// What the lobby scene asks of showroom, menus, web view and tutorial. Each does nothing here.
#pragma once

#include "engine/base/Callback.h"
#include "engine/object/Component.h"
#include "game/context/GameMode.h"
#include "game/data/YxTrackData.h"

namespace game
{
class LobbyScreens : public engine::Component
{
    COMPONENT(LobbyScreens, engine::Component)

public:
    virtual void InitializeDisplayModels() {}

    virtual void ShowLobbyMenu() {}
    virtual void ShowLeagueMenu(eGameMode mode, LeagueClass promotedTo) {}    // or None
    virtual void ShowGameModeSelectPopup() {}
    virtual void ShowTimeAttackMenu() {}
    virtual void ShowNoticePage(const std::string& url) {}    // behind the popups that wait

    // True if a tutorial runs whose step has waited for this.
    virtual bool CheckingTutorialEvent() { return false; }
    virtual void ShowTutorialReward(engine::Callback<> onClosed) {}
};
}    // namespace game
