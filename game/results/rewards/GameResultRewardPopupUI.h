// The rewards of an online race, shown step by step: driver, place, rating, gold and chest, and a
// change of league class. The button to the lobby appears last.
#pragma once

#include "engine/tween/Tween.h"
#include "game/context/GameMode.h"
#include "game/ui/popups/PopupUI.h"

namespace engine
{
class Button;
}

namespace game
{
class GameResultRewardUI;

class GameResultRewardPopupUI : public PopupUI
{
    COMPONENT(GameResultRewardPopupUI, PopupUI)

public:
    // In seconds. Delays count from the start of the popup, unless stated otherwise.
    struct PopupTimers
    {
        RECORD(PopupTimers)
        float showPopupDuration = 0;
        float showRankingDelay = 0;
        float showCharacterDelay = 0;
        // Used twice: until the rating appears, and then until it starts to count.
        float ratingChangeDelay = 0;
        float ratingChangeDuration = 0;
        // Used twice: until the rewards' panel appears, and then until the gold appears.
        float showReward1Delay = 0;
        // Starts when the rewards panel appears, and ends when the chest appears.
        float showReward2Delay = 0;
        float showLeagueChangePopupDelay = 0;
        float showExitButtonDelay = 0;
    };

    struct PopupInfo : BasePopupInfo
    {
        eGameMode gameMode = eGameMode::SPEED;
        int rewardChestSlot = -1;    // -1 if there is no chest
        int ranking = 0;
        bool isWinner = false;
        int currentRating = 0;    // the rating before the race
        int newRating = 0;
        int characterIndex = 0;
        int gold = -1;         // -1 if the server sent none
        PopupTimers timers;    // filled in by the popup

        bool HasCup() const { return ranking >= 1 && ranking <= 3; }
        bool HasWon() const { return gameMode == eGameMode::ITEMTEAM ? isWinner : HasCup(); }
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override;    // acts like exitButton once that button is visible

protected:
    void ShowUIInternal() override;
    void OnShowComplete() override {}    // m_IsShowing is cleared later, when the panel has slid in
    void PreClose() override;

private:
    using Part = engine::Handle<GameResultRewardUI>;

    std::vector<Part> Parts() const;    // only the parts that the layout has
    void SetButtons();
    void SetSmokeEffectScale();
    void ShowRoot();
    void SetRootOffset(int offset);    // moves the panel's right edge
    void ShowLater(const Part& part, float seconds);
    void ShowLeagueClassChangePopup();
    void OnPressButton_GoLobby();

    engine::Handle<engine::Panel> rootPanel;
    Part rankingUI, characterUI, ratingUI, chestUI;
    engine::Handle<engine::SceneObject> winEffectRoot, loseEffectRoot;
    engine::Handle<engine::Button> exitButton;
    PopupTimers timers;
    engine::Ease showPopupEase = engine::Ease::Linear;

    engine::Tween m_RootTween;
    engine::Rect m_OriginalClipRegion;
    PopupInfo m_Info;
};
}    // namespace game
