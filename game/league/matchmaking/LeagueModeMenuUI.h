// The menu of one league: the player's standing, the league's tracks, and the Play button, which
// starts the search for opponents.
#pragma once

#include "game/context/GameMode.h"
#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Button;
}

namespace game
{
class OpponentSearch;
class UserLeagueInfoUI;
class UserLeagueTrackInfoUI;

class LeagueModeMenuUI : public MenuUI
{
    COMPONENT(LeagueModeMenuUI, MenuUI)

public:
    static LeagueModeMenuUI* Open(eGameMode mode);    // null if the menu is already on top

    ViewID ID() const override;
    void Initialize() override;
    void Initialize(eGameMode mode);

protected:
    void OnCreate() override;

private:
    void ShowTitle() const;
    void OnPressButton_Play();

    engine::Handle<engine::Button> playButton;
    engine::Handle<UserLeagueInfoUI> userLeagueInfoUI;
    engine::Handle<UserLeagueTrackInfoUI> userLeagueTrackInfoUI;

    eGameMode m_GameMode = eGameMode::NONE;
    engine::Handle<OpponentSearch> m_Search;
};
}    // namespace game
