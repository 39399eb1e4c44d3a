// The popup with the result of a race against others. The back key doesn't close it.
#pragma once

#include "game/results/places/ModeResultUI.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class GameResultPopupUI : public PopupUI
{
    COMPONENT(GameResultPopupUI, PopupUI)

public:
    struct PopupInfo : BasePopupInfo
    {
        RankedCars rankedList;
        eGameMode resultType = eGameMode::SPEED;
        DqTeamColor teamOnTop = DqTeamColor::NONE;
        bool hasWinningTeam = true;
        bool isWinner = false;
        bool showRewardPopupAfter = false;    // the reward popup is queued behind this one
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override { return true; }

protected:
    void PreClose() override;

private:
    bool IsTeamRace() const { return m_Info.resultType == eGameMode::ITEMTEAM; }
    void RegisterUIEvents();
    void SetTitleText();
    void ShowModePanel();

    void OnPressButton_Next();
    void OnPressButton_Restart() { CloseUI(); }
    void OnPressButton_ExitGame();

    engine::Handle<engine::Button> nextButton, restartButton, exitButton;
    engine::Handle<UILocalizedLabel> nextButtonLabel;
    engine::Handle<ItemModeResultUI> itemModeUI;
    engine::Handle<SpeedModeResultUI> speedModeUI;
    engine::Handle<UILocalizedLabel> resultPopupTitleLabel;
    engine::Handle<engine::SceneObject> m_Celebration;    // shown if the player won
    PopupInfo m_Info;
};
}    // namespace game
