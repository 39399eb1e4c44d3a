// Announces that a race has moved the player up or down a league class.
#pragma once

#include "game/data/YxTrackData.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
class Sprite;
class TextureWidget;
}    // namespace engine

namespace game
{
class EmblemShine;
class UILocalizedLabel;

class LeaguePromotionPopupUI : public PopupUI
{
    COMPONENT(LeaguePromotionPopupUI, PopupUI)

public:
    // Whoever opens the popup must fill in both classes, as their order alone tells a promotion
    // from a demotion. An equal class counts as a demotion.
    struct PopupInfo : BasePopupInfo
    {
        LeagueClass prevLeagueClass = LeagueClass::None;
        LeagueClass newLeagueClass = LeagueClass::None;
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override { return true; }    // only the popup's button closes it

protected:
    // Starts the wait for the confirm button.
    void ShowUIInternal() override;

private:
    // The icon and its effect are optional, unlike the other handles: REQUIRED doesn't list them,
    // and ShowEmblem accepts null.
    engine::Handle<engine::TextureWidget> leagueClassIcon;
    engine::Handle<EmblemShine> leagueIconEffect;
    engine::Handle<engine::Button> confirmButton;
    engine::Handle<engine::SceneObject> leaguePromotionEffect;
    // Exactly one of these two roots is active after Initialize.
    engine::Handle<engine::SceneObject> promotedRoot;
    engine::Handle<engine::SceneObject> demotedRoot;
    engine::Handle<UILocalizedLabel> leagueChangeTitleText;
    engine::Handle<UILocalizedLabel> leagueClassText;
    engine::Handle<engine::Sprite> leagueChangeTitleBG;
    // The two colours tint leagueChangeTitleBG.
    engine::Colour promotedColor;
    engine::Colour demotedColor;
    // Counts from ShowUIInternal. Until it has passed, the player can't close the popup with the
    // button.
    float showButtonDelay = 0.5f;    // seconds
};
}    // namespace game
