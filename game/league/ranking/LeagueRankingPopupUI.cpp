/*
 * Fills a popup's ranking board from the settings it is opened with.
 */
#include "game/league/ranking/LeagueRankingPopupUI.h"

#include "engine/widget/control/Button.h"

namespace game
{
DESCRIBE(LeagueRankingPopupUI, m_Board, closeButton)
REQUIRED(LeagueRankingPopupUI, m_Board, closeButton)

void LeagueRankingPopupUI::Initialize(const BasePopupInfo* settings)
{
    // If no settings can be read, the default PopupInfo supplies the player's own rows and the
    // speed tab.
    const PopupInfo info = Read<PopupInfo>(settings).value_or(PopupInfo());
    closeButton->m_OnClick.Set({this, &LeagueRankingPopupUI::DestroyUI});
    m_Board->Initialize(info.initialGameMode, info.userSpeedModeRankData,
                        info.userItemModeRankData);
}
}    // namespace game
