/*
 * Opens the ranking menu with the player's own speed and item rows filled in, either at once from
 * the cached ranking or after a new list has come from the web server. RefreshAndOpen makes that
 * choice and ends in Open, which passes the rows through Initialize to the board.
 */
#include "game/league/ranking/LeagueRankingMenuUI.h"

#include "engine/widget/control/Button.h"
#include "game/league/ranking/LeagueRankingBoard.h"
#include "game/player/YxDataManager.h"
#include "game/screens/ServerWait.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(LeagueRankingMenuUI, m_Board, closeButton)
REQUIRED(LeagueRankingMenuUI, m_Board, closeButton)

LeagueRankingMenuUI* LeagueRankingMenuUI::Open(eGameMode mode)
{
    LeagueRankingMenuUI* const menu = YxUIMgr::Get()->ShowMenu<LeagueRankingMenuUI>();
    if (menu)
        menu->Initialize(mode, LeagueRankingBoard::OwnRow(eGameMode::SPEED),
                         LeagueRankingBoard::OwnRow(eGameMode::ITEMTEAM));
    return menu;
}

void LeagueRankingMenuUI::RefreshAndOpen(ServerWait& wait, eGameMode mode)
{
    const auto open = [mode](bool hasArrived)
    {
        if (hasArrived)
            Open(mode);
    };
    // The callback is handed over before the request is sent, so the response can't arrive
    // unheard.
    if (!YxDataManager::Get().RefreshLeagueRanking() || !ServerWait::WebClient())
        Open(mode);
    else if (Web* const web = wait.ForWeb(&Web::OnResponseLeagueRankingListListeners, open))
        web->RequestLeagueRankingList();
}

void LeagueRankingMenuUI::Initialize(eGameMode mode, YxLeagueRankData ownSpeedRow,
                                     YxLeagueRankData ownItemRow)
{
    closeButton->m_OnClick.Set({this, &LeagueRankingMenuUI::DestroyUI});
    m_Board->Initialize(mode, std::move(ownSpeedRow), std::move(ownItemRow));
}
}    // namespace game
