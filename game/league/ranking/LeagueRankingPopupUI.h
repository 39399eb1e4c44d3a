// A popup with the rankings of the speed and item leagues.
#pragma once

#include "game/league/ranking/LeagueRankingBoard.h"
#include "game/ui/popups/PopupUI.h"

namespace game
{
class LeagueRankingPopupUI : public PopupUI
{
    COMPONENT(LeagueRankingPopupUI, PopupUI)

public:
    // The defaults call OwnRow whenever a PopupInfo is created without these values, so a caller
    // that sets nothing still shows the player's own rows. Setting one row leaves the default of
    // the other league in place.
    struct PopupInfo : BasePopupInfo
    {
        YxLeagueRankData userSpeedModeRankData = LeagueRankingBoard::OwnRow(eGameMode::SPEED);
        YxLeagueRankData userItemModeRankData = LeagueRankingBoard::OwnRow(eGameMode::ITEMTEAM);
        eGameMode initialGameMode = eGameMode::SPEED;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;

private:
    engine::Handle<LeagueRankingBoard> m_Board;
    engine::Handle<engine::Button> closeButton;
};
}    // namespace game
