// The player's profile: driver, car, and results in each league.
#pragma once

#include "game/player/YxUserLeagueInfo.h"
#include "game/showroom/PopupModel.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
class Sprite;
class TextureWidget;
class Toggle;
}    // namespace engine

namespace game
{
class UILocalizedLabel;

class ProfilePopupUI : public PopupUI
{
    COMPONENT(ProfilePopupUI, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        std::string nickname;
        std::string characterIconName;
        LeagueInfo speedModeInfo;
        LeagueInfo itemModeInfo;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;

protected:
    void OnCreate() override;
    void PreClose() override;

private:
    using Text = engine::Handle<UILocalizedLabel>;

    void OnToggle_GameMode(eGameMode mode);
    void SetInfo(const LeagueInfo& league);
    engine::Routine ShowModelView();
    void HideModelView();

    engine::Handle<engine::Sprite> characterIcon;
    Text userNicknameLabel;
    engine::Handle<engine::Sprite> leagueClassIcon;
    Text userLeagueClassLabel;
    // The layout sets these labels' text keys; the code fills in the numbers.
    Text userRatingLabel, userRankLabel, userWinRateLabel, userPlayCountLabel, userWinCountLabel,
        userPeakRatingLabel;
    engine::Handle<engine::Toggle> toggleSpeedMode, toggleItemMode;
    Text speedModeTitleLabel, itemModeTitleLabel;
    engine::Colour selectedLabelColor, unselectedLabelColor;
    engine::Handle<engine::TextureWidget> targetModelTexture;
    engine::Handle<YxDragRotator> modelDragRotator;
    engine::Handle<engine::Sprite> m_Portrait;    // replaces the models if there is no showroom
    engine::Handle<engine::Button> closeButton;

    PopupInfo m_Info;
    std::string m_RankFormatKey;    // a copy, because the label loses its key when it shows a dash
    PopupModel m_Models;
};
}    // namespace game
