// Explains the league classes. The first tab shows their ratings; each of the others shows which
// tracks a class can use.
#pragma once

#include "game/context/GameMode.h"
#include "game/data/YxTrackData.h"
#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Toggle;
}

namespace game
{
class DetailTrackScrollView;
class LeagueRatingOverviewUI;

class LeagueInfoMenuUI : public MenuUI
{
    COMPONENT(LeagueInfoMenuUI, MenuUI)

public:
    void Initialize() override;
    void SetGameMode(eGameMode mode) { m_GameMode = mode; }

private:
    void InitializeToggleButtons();
    void OnPressButton_LeagueClass(LeagueClass leagueClass);

    // By LeagueClass; the one for None opens the overview.
    std::vector<engine::Handle<engine::Toggle>> leagueToggle;
    engine::Handle<DetailTrackScrollView> trackList;
    engine::Handle<LeagueRatingOverviewUI> leagueRatingUI;    // can be null
    engine::Colour disabledColor;                             // for a class that isn't open yet

    eGameMode m_GameMode = eGameMode::SPEED;
};
}    // namespace game
