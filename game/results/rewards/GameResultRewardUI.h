// The parts of the reward popup, which shows them one after the other.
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

    bool StartClosed = true;    // otherwise it is there from the start, and stays

    using TweenableUI::Initialize;
    void Initialize(const Reward& reward);
    void Close();

protected:
    virtual void Fill() {}    // from m_Info

    Reward m_Info;
};

// The place: a cup, a number, or how the team has done.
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

// His picture plays its tweens "Won" or "Lost".
class GameResultRewardCharacterUI : public GameResultRewardUI
{
    COMPONENT(GameResultRewardCharacterUI, GameResultRewardUI)

protected:
    void Fill() override;
    void ShowUIInternal() override;

private:
    engine::Handle<engine::TextureWidget> characterImage;
};

// Once it stands, the rating counts to its new value; then the emblem follows.
class GameResultRewardRatingUI : public GameResultRewardUI
{
    COMPONENT(GameResultRewardRatingUI, GameResultRewardUI)

protected:
    void Fill() override;
    void OnShowComplete() override;
    void PreClose() override;

private:
    void SetRating();
    void ShowEmblemOf(int rating);
    void OnRatingCounted(int rating);
    void OnCountComplete() { ShowEmblemOf(m_Info.newRating); }
    void StopListening();

    engine::Handle<engine::Sprite> leagueClassImage;
    engine::Handle<engine::Label> ratingLabel;
    engine::Handle<UILabelNumberAnimator> labelAnimator;
    engine::Handle<engine::Sprite> leagueRatingChangeImage;    // the arrow
    engine::Handle<engine::Label> ratingChangeLabel;
    engine::Colour ratingIncreasedColor;
    engine::Colour ratingDecreasedColor{1, 0, 0, 1};
    engine::Handle<engine::Table> ratingTable;    // of the labels and the arrow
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

    engine::Handle<RewardItemSlot> rewardSlot1;    // the gold
    engine::Handle<RewardItemSlot> rewardSlot2;    // the chest
};
}    // namespace game
