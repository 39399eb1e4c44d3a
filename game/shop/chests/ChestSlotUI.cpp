/*
 * Displays one chest slot and starts the opening of its chest. SetSlotUI stores the chest and
 * picks the state; a waiting slot then updates on each tick of UserChestMenuUI until less than a
 * second is left, when it turns ready and stops listening. A tap on a waiting chest leads to the
 * confirmation with its price, and a tap on a ready one goes straight to the opening animation.
 * The popups share ownership of the chest with the slot.
 */
#include "game/shop/chests/ChestSlotUI.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/core/text/TimeUtil.h"
#include "game/player/YxInventory.h"
#include "game/screens/ChestTextures.h"
#include "game/settings/YxServerTime.h"
#include "game/shop/chests/ChestOpenAnimationPopupUI.h"
#include "game/shop/chests/ChestOpenConfirmPopupUI.h"
#include "game/shop/chests/UserChestMenuUI.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/widgets/TableText.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(ChestSlotUI, emptySlot, waitingSlot, readySlot, waitingSlotButton, readySlotButton,
         nameLabel, chestIcons, remainingTimeLabel, priceLabel)
REQUIRED(ChestSlotUI, emptySlot, waitingSlot, readySlot, waitingSlotButton, readySlotButton,
         remainingTimeLabel, priceLabel)

void ChestSlotUI::Initialize()
{
    Super::Initialize();
    InitializeButtons();
}

void ChestSlotUI::InitializeButtons()
{
    waitingSlotButton->m_OnClick.Set({this, &ChestSlotUI::OnPressButton_WaitingSlot});
    readySlotButton->m_OnClick.Set({this, &ChestSlotUI::OnPressButton_ReadySlot});
}

void ChestSlotUI::DisableButtons()
{
    // Has to run after InitializeButtons, which would set the handlers again.
    for (const auto& button : {waitingSlotButton, readySlotButton})
    {
        button->m_OnClick.Clear();
        button->SetEnabled(false);
    }
}

void ChestSlotUI::PreClose()
{
    Super::PreClose();
    ListenToSlotUpdates(false);
}

// --- the three states ---

void ChestSlotUI::SetSlotUI(eGameMode gameMode, int slotIndex)
{
    // The league and index are needed later to remove the chest from the inventory. The other
    // overload leaves them unchanged, so a slot filled that way should only display its chest.
    m_ChestGameMode = gameMode;
    m_ChestSlotIndex = slotIndex;
    SetSlotUI(YxInventory::Get().GetChestInvenItem(gameMode, slotIndex));
}

void ChestSlotUI::SetSlotUI(std::shared_ptr<YxInvenChestItem> chest)
{
    m_ChestInvenItem = std::move(chest);
    if (!m_ChestInvenItem)
        return ShowEmptySlot();

    const auto* const kind = m_ChestInvenItem->GetItemData<YxChestItemData>();
    for (const auto& label : nameLabel)
        if (kind)
            ShowTableText(*label, kind->Name());
        else
            label->SetText("Text_Chest");
    for (const auto& icon : chestIcons)
        icon->SetTexture(ClosedChestTexture(kind));
    // Starts as waiting even if the chest is ready, then lets OnUpdateSlotUI correct that at once.
    // In the other order, ShowWaitingSlot would hide the ready state again. The direct call also
    // fills in the price and time without waiting for the next tick.
    ShowWaitingSlot();
    OnUpdateSlotUI();
}

void ChestSlotUI::ShowEmptySlot()
{
    emptySlot->SetActive(true);
    waitingSlot->SetActive(false);
    readySlot->SetActive(false);
    // Needed for more than saving work: OnUpdateSlotUI dereferences m_ChestInvenItem, which is
    // null in an empty slot.
    ListenToSlotUpdates(false);
}

void ChestSlotUI::ShowWaitingSlot()
{
    emptySlot->SetActive(true);
    waitingSlot->SetActive(true);
    readySlot->SetActive(false);
    ListenToSlotUpdates(true);
}

void ChestSlotUI::ShowReadySlot()
{
    emptySlot->SetActive(false);
    waitingSlot->SetActive(false);
    readySlot->SetActive(true);
    ListenToSlotUpdates(false);
}

void ChestSlotUI::ListenToSlotUpdates(bool follows)
{
    // Subscribing has no effect while the chest menu isn't open; the slot then keeps the values
    // from its last direct update.
    UserChestMenuUI::ListenToSlotUpdates({this, &ChestSlotUI::OnUpdateSlotUI}, follows);
}

void ChestSlotUI::OnUpdateSlotUI()
{
    const TimeSpan left = YxServerTime::Get().GetRemainingTime(m_ChestInvenItem->ChestOpenTime());
    const double seconds = std::chrono::duration<double>(left).count();
    // With 0.6 seconds left, the slot is already ready, and ChestOpenAnimationPopupUI waits out
    // the rest after a tap. With exactly 1 second left, it is still waiting.
    if (seconds < 1)
        return ShowReadySlot();
    // Prices the chest from the same reading of the clock as the time below, so that the two
    // labels agree.
    priceLabel->SetRawText(std::to_string(m_ChestInvenItem->GetChestOpenPrice(seconds)));
    remainingTimeLabel->SetRawText(TimeUtil::GetRemaningTimeString(left));
}

// --- opening ---

void ChestSlotUI::OnPressButton_WaitingSlot()
{
    ChestOpenConfirmPopupUI::PopupInfo info;
    // The confirmation removes the chest itself after opening, so it needs the league and slot as
    // well.
    info.chestItem = m_ChestInvenItem;
    info.gameMode = m_ChestGameMode;
    info.slotIndex = m_ChestSlotIndex;
    YxUIMgr::Get()->ShowPopup<ChestOpenConfirmPopupUI>(std::move(info));
}

void ChestSlotUI::OnPressButton_ReadySlot()
{
    ChestOpenAnimationPopupUI::PopupInfo info;
    info.chestInvenItem = m_ChestInvenItem;
    info.OnChestOpenCompleteCallback = {this, &ChestSlotUI::OnChestOpenComplete};
    YxUIMgr::Get()->ShowPopup<ChestOpenAnimationPopupUI>(std::move(info));
}

void ChestSlotUI::OnChestOpenComplete()
{
    // Doesn't redraw this slot. UserChestListUI refreshes its slots through the inventory's
    // OnRemoveChestListeners.
    YxInventory::Get().RemoveChestInvenItem(m_ChestGameMode, m_ChestSlotIndex);
}
}    // namespace game
