// The player's face, name and level on a button that opens his profile. Its template is
// "Results/ProfileButton". It keeps nothing, and whatever the layout leaves out is skipped.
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
    DESCRIBED_NESTED_ENUM(LevelUIType, None, Full, Fit)    // Fit has word and number in one label

    static ProfilePopupUI::PopupInfo OwnProfile();

    void SetButtonText();    // the name and the level
    void SetLevel();
    void SetCharacterIcon();
    void SetUserExp();    // the bar glides there
    void ResetUI();       // and is empty again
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
