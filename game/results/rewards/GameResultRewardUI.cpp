/*
 * Fills and animates the parts of the reward popup. Initialize stores the reward, lets the part's
 * Fill set the opening picture, and closes the part if it starts closed. When the popup shows a
 * part later, the overrides start its tween, its count or its slot timers. They all work from the
 * stored m_Info, so the reward and its timers must be complete when Initialize is called.
 */
#include "game/results/rewards/GameResultRewardUI.h"

#include "engine/base/Format.h"
#include "engine/tween/Tween.h"
#include "engine/widget/layout/Table.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/assets/ResourceLoader.h"
#include "game/core/time/DeferUtil.h"
#include "game/player/YxDataManager.h"
#include "game/results/ProfileIcon.h"
#include "game/results/classes/LeagueEmblem.h"
#include "game/results/rewards/RewardItemSlot.h"
#include "game/ui/widgets/UILabelNumberAnimator.h"

namespace game
{
DESCRIBE(GameResultRewardUI, StartClosed)

void GameResultRewardUI::Initialize(const Reward& reward)
{
    // Fill takes its data from m_Info, so the copy comes first.
    m_Info = reward;
    Fill();
    Close();
}

void GameResultRewardUI::Close()
{
    // A part that doesn't start closed ignores this call, also when the popup closes and calls
    // Close on all its parts.
    if (StartClosed)
        CloseUI();
}

// --- the place ---

DESCRIBE(GameResultRewardRankingUI, speedModeRoot, itemTeamModeRoot, winBGImage, loseBGImage,
         itemTeamWinImage, itemTeamLoseImage, rankImage, rankLabel)
REQUIRED(GameResultRewardRankingUI, speedModeRoot, itemTeamModeRoot, winBGImage, loseBGImage,
         itemTeamWinImage, itemTeamLoseImage, rankImage, rankLabel)

void GameResultRewardRankingUI::Fill()
{
    constexpr std::array Cups{"Img_Rank_1st", "Img_Rank_2nd", "Img_Rank_3rd"};
    const bool isSpeedMode = m_Info.gameMode == eGameMode::SPEED;
    const bool isTeam = m_Info.gameMode == eGameMode::ITEMTEAM;
    const bool hasCup = m_Info.HasCup();
    // In SPEED a cup counts as a win, so place 3 gets the winner's background and place 4 the
    // loser's. In other modes only isWinner counts: a team's 4th car can still have won.
    const bool hasWon = isSpeedMode ? hasCup : m_Info.isWinner;

    speedModeRoot->SetActive(isSpeedMode);
    itemTeamModeRoot->SetActive(isTeam);
    winBGImage->SetActive(hasWon);
    loseBGImage->SetActive(!hasWon);
    itemTeamWinImage->SetActive(isTeam && hasWon);
    itemTeamLoseImage->SetActive(isTeam && !hasWon);
    // A team race shows neither cup nor number. Otherwise exactly one of them is visible.
    rankImage->Object().SetActive(!isTeam && hasCup);
    rankLabel->Object().SetActive(!isTeam && !hasCup);
    // hasCup limits the ranking to 1 to 3, which keeps the index within 0 to 2: place 1 takes
    // "Img_Rank_1st".
    if (hasCup)
        rankImage->SetSpriteName(Cups[size_t(m_Info.ranking - 1)]);
    else
        rankLabel->SetText(std::to_string(m_Info.ranking));
}

// --- the driver ---

DESCRIBE(GameResultRewardCharacterUI, characterImage)

void GameResultRewardCharacterUI::Fill()
{
    // The layout may leave out the image, so it is tested here and again when the part is shown.
    if (characterImage)
        characterImage->SetTexture(ResourceLoader::Load<engine::Texture>(
            "Sprites/Portraits/" + CharacterIconName(m_Info.characterIndex) + "_Reward"));
}

void GameResultRewardCharacterUI::ShowUIInternal()
{
    if (characterImage)
        engine::RestartTweens(characterImage->Object(), m_Info.HasWon() ? "Won" : "Lost");
}

// --- the rating ---

DESCRIBE(GameResultRewardRatingUI, leagueClassImage, ratingLabel, labelAnimator,
         leagueRatingChangeImage, ratingChangeLabel, ratingIncreasedColor, ratingDecreasedColor,
         ratingTable)
REQUIRED(GameResultRewardRatingUI, leagueClassImage, ratingLabel, leagueRatingChangeImage,
         ratingChangeLabel, ratingTable)

void GameResultRewardRatingUI::Fill()
{
    SetRating();
    // Starts with the class from before the race. OnCountComplete changes the emblem once the
    // count has ended.
    ShowEmblemFor(m_Info.currentRating);
}

void GameResultRewardRatingUI::SetRating()
{
    // Widened before subtracting, so that two distant ratings can't overflow an int.
    const int64_t change = int64_t(m_Info.newRating) - m_Info.currentRating;
    const bool isUp = change > 0;
    ratingLabel->SetText(std::to_string(m_Info.currentRating));
    // With no change, the arrow and the bracketed number are both hidden, so the "down" sprite and
    // colour chosen below for 0 are not seen.
    leagueRatingChangeImage->Object().SetActive(change != 0);
    ratingChangeLabel->Object().SetActive(change != 0);
    // Only the plus sign has to be added, as a negative number brings its own: 1500 to 1512 gives
    // "(+12)", and 1500 to 1480 gives "(-20)".
    ratingChangeLabel->SetText(engine::Format("({0}{1})", isUp ? "+" : "", change));
    ratingChangeLabel->SetColour(isUp ? ratingIncreasedColor : ratingDecreasedColor);
    leagueRatingChangeImage->SetSpriteName(isUp ? "Img_LeaguePointArrow_Up"
                                                : "Img_LeaguePointArrow_Down");
}

void GameResultRewardRatingUI::ShowEmblemFor(int rating)
{
    leagueClassImage->SetSpriteName(
        EmblemName(YxDataManager::Get().GetLeagueClassFromRating(rating)));
}

void GameResultRewardRatingUI::OnShowComplete()
{
    Super::OnShowComplete();
    // Without an animator, the part stays as Fill left it, with the old rating and emblem.
    if (!labelAnimator)
        return;
    // Removing the listeners first keeps them from being added twice if the part is shown again.
    StopListening();
    labelAnimator->OnLabelValueChangeListeners.Add(
        {this, &GameResultRewardRatingUI::OnRatingCounted});
    labelAnimator->OnAnimationCompleteListeners.Add(
        {this, &GameResultRewardRatingUI::OnCountComplete});
    // The timing is set before Play, so that this count already uses it.
    labelAnimator->duration = m_Info.timers.ratingChangeDuration;
    labelAnimator->delay = m_Info.timers.ratingChangeDelay;
    labelAnimator->Play(m_Info.currentRating, m_Info.newRating);
}

// The label still shows the old number during this call, so the table is laid out later.
void GameResultRewardRatingUI::OnRatingCounted(int rating)
{
    // The table is laid out only when the number of characters changes: 999 to 1000 needs it, 1000
    // to 1001 doesn't.
    if (std::to_string(rating).size() != ratingLabel->Text().size())
        Run(DeferUtil::AfterUpdate([this] { ratingTable->LayOut(); }));
}

void GameResultRewardRatingUI::StopListening()
{
    labelAnimator->OnLabelValueChangeListeners.Remove(
        {this, &GameResultRewardRatingUI::OnRatingCounted});
    labelAnimator->OnAnimationCompleteListeners.Remove(
        {this, &GameResultRewardRatingUI::OnCountComplete});
}

void GameResultRewardRatingUI::PreClose()
{
    Super::PreClose();
    // Once closed, the part no longer reacts to the animator, so a late step can't lay out the
    // table or change the emblem.
    if (labelAnimator)
        StopListening();
}

// --- gold and chest ---

DESCRIBE(GameResultRewardChestUI, rewardSlot1, rewardSlot2)
REQUIRED(GameResultRewardChestUI, rewardSlot1, rewardSlot2)

void GameResultRewardChestUI::ShowUIInternal()
{
    // Both delays start when this part is shown, so the chest doesn't wait for the gold. If
    // showReward2Delay is the shorter one, the chest comes first.
    Run(DeferUtil::AfterSeconds(m_Info.timers.showReward1Delay,
                                [this] { rewardSlot1->SetGoldRewardSlotUI(m_Info.gold); }));
    Run(DeferUtil::AfterSeconds(
        m_Info.timers.showReward2Delay,
        [this] { rewardSlot2->SetChestRewardSlotUI(m_Info.gameMode, m_Info.rewardChestSlot); }));
}

void GameResultRewardChestUI::PreClose()
{
    Super::PreClose();
    // The timers open the slots separately from the part, so they are closed along with it here.
    CloseSlots();
}

void GameResultRewardChestUI::CloseSlots()
{
    // Fill calls this as well, so both slots begin closed until their timers run out.
    rewardSlot1->CloseUI();
    rewardSlot2->CloseUI();
}
}    // namespace game
