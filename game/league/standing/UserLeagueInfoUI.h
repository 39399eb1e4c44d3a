// The league menu's panel with the player's standing, and buttons to the ranking and the classes.
#pragma once

#include "game/player/YxLeagueData.h"
#include "game/screens/ServerWait.h"
#include "game/ui/screens/BaseUI.h"

namespace engine
{
class Button;
class TextureWidget;
}    // namespace engine

namespace game
{
class EmblemShine;
class UILocalizedLabel;

class UserLeagueInfoUI : public BaseUI
{
    COMPONENT(UserLeagueInfoUI, BaseUI)

public:
    using BaseUI::Initialize;
    void Initialize(eGameMode mode);

private:
    void SetLeagueInfo();
    void SetUserInfo();

    void OnPressButton_Rank();
    void OnPressButton_LeagueDetail();

    engine::Handle<UILocalizedLabel> leagueLabel;
    engine::Handle<UILocalizedLabel> leagueRatingLabel;
    // The layout sets the text keys of these four labels.
    engine::Handle<UILocalizedLabel> userRatingLabel;
    engine::Handle<UILocalizedLabel> userRankingLabel;
    engine::Handle<UILocalizedLabel> userPlayCountLabel;
    engine::Handle<UILocalizedLabel> userWinCountLabel;
    engine::Handle<engine::TextureWidget> leagueIcon;
    engine::Handle<EmblemShine> leagueIconEffect;
    engine::Handle<engine::Button> leagueRankingButton;
    engine::Handle<engine::Button> leagueDetailButton;

    eGameMode m_CurrentMode = eGameMode::NONE;
    LeagueClass m_LeagueClass = LeagueClass::None;
    std::optional<YxLeagueRatingRange> m_LeagueRatingRange;
    ServerWait m_Wait;
};
}    // namespace game
