// The player's portrait, name and level on a button that opens their profile. Its template is
// "UI_Prefabs/Results/ProfileButton". Layouts may leave out any part except the button and the
// portrait.
#pragma once

#include "game/results/profile/ProfilePopupUI.h"

namespace engine
{
class Slider;
}

namespace game
{
class YxProfileInfo : public engine::Component
{
    COMPONENT(YxProfileInfo, engine::Component)

public:
    // Fit shows the player's level and its caption in one label. The others use separate labels.
    DESCRIBED_NESTED_ENUM(LevelUIType, None, Full, Fit)

    static ProfilePopupUI::PopupInfo OwnProfile();

    void SetButtonText();    // shows the name and the level
    void SetLevel();
    void SetCharacterIcon();
    void SetUserExp();    // animates the experience bar
    void ResetUI();       // empties the experience bar
    void SetLeagurTier();

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OnPressButton_Profile();

    engine::Handle<engine::Button> m_Button;
    engine::Handle<UILocalizedLabel> m_NameText, m_LevelTitleText, m_LevelText;
    LevelUIType m_LevelType = LevelUIType::None;
    engine::Handle<engine::Slider> m_UserExp;
    engine::Handle<engine::Sprite> m_LeagueTier;
    engine::Handle<engine::Sprite> userCharacterIcon;
};
}    // namespace game
