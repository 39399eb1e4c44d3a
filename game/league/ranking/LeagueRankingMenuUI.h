// The ranking of both leagues, as the cache has it.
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
    // At this league's tab, with the player's own rows. None if it is on top already.
    static LeagueRankingMenuUI* Open(eGameMode mode);
    // Asks for the ranking first if the cache's is old. Without an answer nothing opens.
    static void OpenRefreshed(ServerWait& wait, eGameMode mode);

    using MenuUI::Initialize;
    void Initialize(eGameMode mode, YxLeagueRankData ownSpeedRow, YxLeagueRankData ownItemRow);

private:
    engine::Handle<LeagueRankingBoard> m_Board;
    engine::Handle<engine::Button> closeButton;
};
}    // namespace game
