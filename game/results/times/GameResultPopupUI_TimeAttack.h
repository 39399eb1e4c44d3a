/*
 * Declares the result popup of a time attack and the data it is opened with. The opener fills a
 * PopupInfo, Initialize reads it, and the handles are the widgets that it then fills.
 */
#pragma once

#include "game/context/GameMode.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class TimeAttackModeResultUI;
class UILocalizedLabel;

class GameResultPopupUI_TimeAttack : public PopupUI
{
    COMPONENT(GameResultPopupUI_TimeAttack, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        // One entry for each lap. The lap rows are filled only for one to three entries.
        std::vector<float> laptimeList;    // seconds
        eGameMode resultType = eGameMode::TIMEATTACK;
        float resultLapTime = 0;    // total time in seconds
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    // Does nothing except report the press as handled, so the player leaves through the popup's
    // buttons.
    bool HandleBackButton() override { return true; }

protected:
    void ShowUIInternal() override;
    void PreClose() override;

private:
    void OnPressButton_GoLobby();
    void OnPressButton_ExitGame();

    engine::Handle<engine::Button> lobbyButton;
    engine::Handle<UILocalizedLabel> lobbyButtonLabel;
    engine::Handle<engine::Button> exitButton;
    engine::Handle<TimeAttackModeResultUI> timeAttackModeUI;
    engine::Handle<UILocalizedLabel> resultPopupTitleLabel;
    engine::Handle<engine::SceneObject> m_Celebration;    // shown for a personal best
};
}    // namespace game
