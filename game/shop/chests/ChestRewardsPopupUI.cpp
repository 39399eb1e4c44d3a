/*
 * Turns the server's reward rows into cards and throws them out of the chest. A derived popup
 * creates its slots with AddSlot, fills them through ChestReward::ShowIn, lays out its grid and
 * then calls PresentRewards. That starts two independent timers: ThrowRewards brings in the cards
 * in the order of m_Rewards, and ShowExit later unlocks both the exit button and the back key.
 */
#include "game/shop/chests/ChestRewardsPopupUI.h"

#include "engine/audio/AudioSource.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/widget/control/Button.h"
#include "game/core/time/DeferUtil.h"
#include "game/results/rewards/RewardItemSlot.h"
#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(ChestRewardsPopupUI, rewardPrefab, exitButton, closeButtonDelay, m_Mouth,
         m_FirstRewardDelay, ThrowRewards)
REQUIRED(ChestRewardsPopupUI, rewardPrefab, exitButton, m_Mouth)

std::vector<ChestReward> ChestReward::AllOf(const YxNetwork::NetChestItems& row)
{
    std::vector<ChestReward> rewards;
    // Each part of a row is optional and adds its own entry. Zero amounts are left out, so gold 0
    // and star 20 give a single reward of 20 without a category.
    if (row.goods)
        for (const int32_t amount : {row.goods->gold, row.goods->star})
            if (amount != 0)
                rewards.push_back({std::nullopt, amount});
    if (row.car_set)
        rewards.push_back({eSHARE_INDEX::CAR, row.car_set->cca_index});
    if (row.tire)
        rewards.push_back({eSHARE_INDEX::TIRE, row.tire->cti_index});
    if (row.spoiler)
        rewards.push_back({eSHARE_INDEX::SPOILER, row.spoiler->csp_index});
    if (row.character)
        rewards.push_back({eSHARE_INDEX::CHARACTER, row.character->cch_index});
    if (row.chip)
        rewards.push_back({eSHARE_INDEX::CHIP, row.chip->cchi_index});
    return rewards;
}

void ChestReward::ShowIn(RewardItemSlot& slot) const
{
    if (category)
        slot.SetItemRewardSlotUI(*category, amountOrIndex);
    else
        slot.SetGoldRewardSlotUI(amountOrIndex);
}

void ChestRewardsPopupUI::OnCreate()
{
    Super::OnCreate();
    exitButton->m_OnClick.Set({this, &ChestRewardsPopupUI::OnPressButton_Exit});
    exitButton->Object().SetActive(false);
}

RewardItemSlot& ChestRewardsPopupUI::AddSlot(engine::SceneObject& root)
{
    m_Rewards.emplace_back(YxUIMgr::Get()->LoadUI<RewardItemSlot>(rewardPrefab, &root));
    // ThrowRewards skips slots that are still closed, so a slot that is never filled costs neither
    // time nor a step in pitch.
    m_Rewards.back()->CloseUI();
    return *m_Rewards.back();
}

void ChestRewardsPopupUI::PresentRewards()
{
    Start(&ChestRewardsPopupUI::ThrowRewards);
    // The delay counts from the start of the presentation, not from the last card. With the
    // default delays, five cards leave at 0 to 0.72 seconds, the last lands at 1.12, and the exit
    // appears at 3.
    Run(DeferUtil::AfterSeconds(closeButtonDelay, [this] { ShowExit(); }));
}

// Each reward's chime is a whole tone higher than the last.
engine::Routine ChestRewardsPopupUI::ThrowRewards()
{
    constexpr float CardFlightSeconds = 0.4f;
    constexpr float SecondsApart = 0.18f;
    constexpr float WholeTone = 1.122f;

    // Hides every card first, or the later ones would already be lying in place before their turn.
    for (const auto& slot : m_Rewards)
        slot->SetActive(false);
    co_await engine::Seconds(m_FirstRewardDelay);

    float pitch = 0.75f;
    for (const auto& slot : m_Rewards)
    {
        if (slot->IsClosed())
            continue;
        engine::SceneObject& card = slot->Object();
        card.SetActive(true);
        // The move runs backwards: it starts at the mouth and ends where the layout put the card.
        // The mouth's position is converted because the card moves in its parent's space.
        engine::MoveLocallyTo(card, card.Parent()->PointToLocal(m_Mouth->Position()),
                              CardFlightSeconds)
            .From()
            .With(engine::Ease::BackOut);
        if (engine::AudioSource* const chime = card.Get<engine::AudioSource>())
            chime->SetPitch(pitch);
        // The pitches run 0.75, 0.84, 0.94, 1.06, 1.19 for five cards.
        pitch *= WholeTone;
        co_await engine::Seconds(SecondsApart);
    }
}

void ChestRewardsPopupUI::ShowExit()
{
    exitButton->Object().SetActive(true);
    m_HandleBackButton = true;
}

bool ChestRewardsPopupUI::HandleBackButton()
{
    if (m_HandleBackButton)
        DestroyUI();
    // Also true while the popup is locked, so the key press counts as handled although nothing
    // closes.
    return true;
}
}    // namespace game
