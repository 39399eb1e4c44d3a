// What a league race has brought, told step by step: the place, the driver, the rating, gold and
// chest, a change of class. The way to the lobby comes last.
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
    // Seconds from the start of the show. A part counts its own from its appearance, so the count
    // of the rating and the first reward wait twice.
    struct PopupTimers
    {
        RECORD(PopupTimers)
        float showPopupDuration = 0;
        float showRankingDelay = 0;
        float showCharacterDelay = 0;
        float ratingChangeDelay = 0;
        float ratingChangeDuration = 0;
        float showReward1Delay = 0;
        float showReward2Delay = 0;
        float showLeagueChangePopupDelay = 0;
        float showExitButtonDelay = 0;
    };

    struct PopupInfo : BasePopupInfo
    {
        eGameMode gameMode = eGameMode::SPEED;
        int rewardChestSlot = -1;    // -1: no chest
        int ranking = 0;
        bool isWinner = false;
        int currentRating = 0;    // before the race
        int newRating = 0;
        int characterIndex = 0;
        int gold = -1;         // -1: the server has named none
        PopupTimers timers;    // the popup puts in its own

        bool HasCup() const { return ranking >= 1 && ranking <= 3; }
        bool HasWon() const { return gameMode == eGameMode::ITEMTEAM ? isWinner : HasCup(); }
    };

    using PopupUI::Initialize;
    void Initialize(const BasePopupInfo* settings) override;
    bool HandleBackButton() override;    // is the exit button, once that is shown

protected:
    void ShowUIInternal() override;
    void OnShowComplete() override {}    // that is when the slide ends
    void PreClose() override;

private:
    using Part = engine::Handle<GameResultRewardUI>;

    std::vector<Part> Parts() const;    // that the layout has
    void SetButtons();
    void SetSmokeEffectScale();
    void ShowRoot();
    void SetRootOffset(int offset);    // of its right edge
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
