/*
 * Takes one chest from tap to rewards. Initialize sets the images and creates closed reward slots,
 * then OnPressButton_Open asks the server through m_Wait, which passes the answer to
 * OnReceiveRewardItems. A null answer closes the popup; otherwise the chest gives way to the
 * opening tweens and the base class throws the rewards. The inventory isn't touched here, so
 * whoever shows the popup takes the chest out in OnChestOpenCompleteCallback.
 */
#include "game/shop/chests/ChestOpenAnimationPopupUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/layout/Grid.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/core/time/DeferUtil.h"
#include "game/results/rewards/RewardItemSlot.h"
#include "game/screens/ChestTextures.h"
#include "game/settings/YxServerTime.h"

namespace game
{
DESCRIBE(ChestOpenAnimationPopupUI, clickObject, openTweenObject, openTweenTextObject,
         closedChestImage, m_RattlingChestImage, openedChestImage, rewardRoot, rewardGrid,
         openChestButton)
REQUIRED(ChestOpenAnimationPopupUI, clickObject, openTweenObject, openTweenTextObject,
         closedChestImage, m_RattlingChestImage, openedChestImage, rewardRoot, rewardGrid,
         openChestButton)

void ChestOpenAnimationPopupUI::Initialize(const BasePopupInfo* settings)
{
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    // Lets the player leave if the chest can't be opened.
    m_HandleBackButton = !m_Info.chestInvenItem || !ServerWait::WebClient();
    openChestButton->m_OnClick.Set({this, &ChestOpenAnimationPopupUI::OnPressButton_Open});
    // Counts the slots already there, so a repeated call adds no more.
    while (m_Rewards.size() < SlotCount)
        AddSlot(*rewardRoot);

    const auto& chest = m_Info.chestInvenItem;
    const auto* const kind = chest ? chest->GetItemData<YxChestItemData>() : nullptr;
    closedChestImage->SetTexture(ClosedChestTexture(kind));
    m_RattlingChestImage->SetTexture(closedChestImage->GetTexture());
    openedChestImage->SetTexture(OpenChestTexture(kind));
}

void ChestOpenAnimationPopupUI::OnPressButton_Open()
{
    const auto& chest = m_Info.chestInvenItem;
    if (!chest || IsClosing())
        return;

    // A chest already shows as ready in its last second. Wait until that second is over, so that
    // opening is free.
    constexpr char DelayedOpening[] = "DelayedOpening";
    // With 0.4 seconds left, this method runs again 0.4 seconds later; with none left, or a full
    // second or more, it goes on to the request now. Stopping the pending run first keeps several
    // taps from queuing several calls.
    const TimeSpan left = YxServerTime::Get().GetRemainingTime(chest->ChestOpenTime());
    Stop(DelayedOpening);
    if (left > TimeSpan::zero() && left < std::chrono::seconds(1))
    {
        Run(DeferUtil::AfterSeconds(std::chrono::duration<float>(left).count(),
                                    [this] { OnPressButton_Open(); }),
            DelayedOpening);
        return;
    }
    if (Web* const web = m_Wait.ForWeb(&Web::OnResponseRequestChestOpenListeners,
                                       {this, &ChestOpenAnimationPopupUI::OnReceiveRewardItems}))
        web->RequestChestOpen(chest->Index(), chest->GetChestOpenPrice());
    else if (!m_Wait.IsWaiting())
        DestroyUI();
}

void ChestOpenAnimationPopupUI::OnReceiveRewardItems(
    const std::vector<YxNetwork::NetChestItems>* rows)
{
    if (!rows)
        return DestroyUI();

    // Counts across all rows: a row with gold and a car takes two slots, and a sixth reward is
    // dropped. Slots left over stay closed, and ThrowRewards skips them.
    size_t filled = 0;
    for (const YxNetwork::NetChestItems& row : *rows)
        for (const ChestReward& reward : ChestReward::AllOf(row))
            if (filled < SlotCount)
                reward.ShowIn(*m_Rewards[filled++]);
    // Must come before PresentRewards, because each card's flight ends at the place that the
    // layout gave it.
    rewardGrid->LayOut();

    clickObject->SetActive(false);
    openTweenObject->SetActive(true);
    openTweenTextObject->SetActive(true);
    m_Info.OnChestOpenCompleteCallback();
    PresentRewards();
}
}    // namespace game
