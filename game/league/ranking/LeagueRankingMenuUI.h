// Shows the cached rankings of the speed and item leagues.
#pragma once

#include "game/player/YxRankData.h"
#include "game/ui/screens/MenuUI.h"

namespace engine
{
class Button;
}

namespace game
{
class LeagueRankingBoard;
class ServerWait;

class LeagueRankingMenuUI : public MenuUI
{
    COMPONENT(LeagueRankingMenuUI, MenuUI)

public:
    // Opens the menu at this league's tab. Returns null if the menu is already on top.
    static LeagueRankingMenuUI* Open(eGameMode mode);
    // If the cached ranking is old and the player is signed in, requests a new one first. The menu
    // then only opens if the new ranking arrives.
    static void RefreshAndOpen(ServerWait& wait, eGameMode mode);

    using MenuUI::Initialize;
    void Initialize(eGameMode mode, YxLeagueRankData ownSpeedRow, YxLeagueRankData ownItemRow);

private:
    engine::Handle<LeagueRankingBoard> m_Board;
    engine::Handle<engine::Button> closeButton;
};
}    // namespace game
