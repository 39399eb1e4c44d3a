// The parts of the reward popup, which are shown one after another.
#pragma once

#include "game/results/rewards/GameResultRewardPopupUI.h"

namespace engine
{
class Label;
class Sprite;
class Table;
class TextureWidget;
}    // namespace engine

namespace game
{
class RewardItemSlot;
class UILabelNumberAnimator;

class GameResultRewardUI : public TweenableUI
{
    COMPONENT(GameResultRewardUI, TweenableUI)

public:
    using Reward = GameResultRewardPopupUI::PopupInfo;

    bool StartClosed = true;    // if false, the part is visible from the start and stays visible

    using TweenableUI::Initialize;
    void Initialize(const Reward& reward);
    void Close();

protected:
    virtual void Fill() {}

    Reward m_Info;
};

// The player's place: a cup, a number, or the team's result.
class GameResultRewardRankingUI : public GameResultRewardUI
{
    COMPONENT(GameResultRewardRankingUI, GameResultRewardUI)

protected:
    void Fill() override;

private:
    engine::Handle<engine::SceneObject> speedModeRoot, itemTeamModeRoot;
    engine::Handle<engine::SceneObject> winBGImage, loseBGImage;
    engine::Handle<engine::SceneObject> itemTeamWinImage, itemTeamLoseImage;
    engine::Handle<engine::Sprite> rankImage;
    engine::Handle<engine::Label> rankLabel;
};

// Shows the driver. The image plays the tweens "Won" or "Lost".
class GameResultRewardCharacterUI : public GameResultRewardUI
{
    COMPONENT(GameResultRewardCharacterUI, GameResultRewardUI)

protected:
    void Fill() override;
    void ShowUIInternal() override;

private:
    engine::Handle<engine::TextureWidget> characterImage;
};

// Once shown, the rating counts up or down to its new value, then the emblem changes.
class GameResultRewardRatingUI : public GameResultRewardUI
{
    COMPONENT(GameResultRewardRatingUI, GameResultRewardUI)

protected:
    void Fill() override;
    void OnShowComplete() override;
    void PreClose() override;

private:
    void SetRating();
    void ShowEmblemFor(int rating);
    void OnRatingCounted(int rating);
    void OnCountComplete() { ShowEmblemFor(m_Info.newRating); }
    void StopListening();

    engine::Handle<engine::Sprite> leagueClassImage;
    engine::Handle<engine::Label> ratingLabel;
    engine::Handle<UILabelNumberAnimator> labelAnimator;
    engine::Handle<engine::Sprite> leagueRatingChangeImage;    // the arrow
    engine::Handle<engine::Label> ratingChangeLabel;
    engine::Colour ratingIncreasedColor;
    engine::Colour ratingDecreasedColor{1, 0, 0, 1};
    engine::Handle<engine::Table> ratingTable;    // lays out the labels and the arrow
};

class GameResultRewardChestUI : public GameResultRewardUI
{
    COMPONENT(GameResultRewardChestUI, GameResultRewardUI)

protected:
    void Fill() override { CloseSlots(); }
    void ShowUIInternal() override;
    void PreClose() override;

private:
    void CloseSlots();

    engine::Handle<RewardItemSlot> rewardSlot1;    // gold
    engine::Handle<RewardItemSlot> rewardSlot2;    // chest
};
}    // namespace game
