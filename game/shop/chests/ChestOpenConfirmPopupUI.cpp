/*
 * Shows the chest, its current price and the player's balance, and passes the chest on to
 * ChestOpenAnimationPopupUI if the player agrees. While the price is above zero, RefreshUI runs on
 * each tick of UserChestMenuUI, so the text follows the falling price. This popup stays open
 * beneath the animation until OnChestOpenComplete reports that the rewards have arrived; only then
 * is the chest removed from the inventory.
 */
#include "game/shop/chests/ChestOpenConfirmPopupUI.h"

#include "engine/widget/control/Button.h"
#include "game/core/text/UtilEnum.h"
#include "game/data/YxLocalization.h"
#include "game/player/YxInventory.h"
#include "game/shop/chests/ChestOpenAnimationPopupUI.h"
#include "game/shop/chests/ChestSlotUI.h"
#include "game/shop/chests/UserChestMenuUI.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
DESCRIBE(ChestOpenConfirmPopupUI, okButton, cancelButton, closeButton, chestSlotParent, descLabel,
         currentMoneyLabel, enoughMoneyColor, notEnoughMoneyColor)
REQUIRED(ChestOpenConfirmPopupUI, okButton, cancelButton, closeButton, chestSlotParent, descLabel,
         currentMoneyLabel)

void ChestOpenConfirmPopupUI::Initialize(const BasePopupInfo* settings)
{
    m_Info = Read<PopupInfo>(settings).value_or(PopupInfo());
    if (!m_Info.chestItem)
        return DestroyUI();

    m_ChestSlotUI = YxUIMgr::Get()->LoadUI<ChestSlotUI>("ChestSlotItem", chestSlotParent.Get());
    m_ChestSlotUI->SetSlotUI(m_Info.chestItem);
    // Without this, a tap on the displayed chest would show a second confirmation. This slot also
    // doesn't know its league and index, because it was only given the chest.
    m_ChestSlotUI->DisableButtons();

    m_ChestOpenMoneyTypeText = YxLocalization::Get().GetFormattedText(
        UtilEnum::GetString(m_Info.chestItem->ChestOpenMoneyType()));
    // Subscribes before the first refresh, because RefreshUI ends the subscription if the price is
    // already zero. In the other order, a free chest would be subscribed again.
    ListenToSlotUpdates(true);
    RefreshUI();

    okButton->m_OnClick.Set({this, &ChestOpenConfirmPopupUI::OnPressButton_Open});
    for (const auto& button : {cancelButton, closeButton})
        button->m_OnClick.Set({this, &ChestOpenConfirmPopupUI::OnPressButton_Cancel});
}

void ChestOpenConfirmPopupUI::PreClose()
{
    Super::PreClose();
    // Unset if Initialize found no chest and returned early.
    if (m_ChestSlotUI)
        m_ChestSlotUI->CloseUI();
    ListenToSlotUpdates(false);
}

void ChestOpenConfirmPopupUI::ListenToSlotUpdates(bool follows)
{
    UserChestMenuUI::ListenToSlotUpdates({this, &ChestOpenConfirmPopupUI::RefreshUI}, follows);
}

const char* ChestOpenConfirmPopupUI::GetUserMoneyStringKey(MoneyType moneyType)
{
    // Every type other than Diamond uses the gold text.
    return moneyType == MoneyType::Diamond ? "FText_CurrentDiamond_1" : "FText_CurrentGold_1";
}

void ChestOpenConfirmPopupUI::RefreshUI()
{
    const YxInvenChestItem& chest = *m_Info.chestItem;
    if (!YxInventory::Get().GetInventoryItem(eRESOURCE_INDEX::CHEST, chest.Index()))
        return DestroyUI();    // the server has opened the chest, but its reply was lost

    const int32_t price = chest.GetChestOpenPrice();
    // Once opening is free, there is no cost or balance left to show, and the ticks are no longer
    // needed. The OK button keeps working.
    if (price == 0)
    {
        ListenToSlotUpdates(false);
        currentMoneyLabel->Object().SetActive(false);
        descLabel->Object().SetActive(false);
        return;
    }
    const int32_t balance = YxAccountInfo::GetUserMoneyByType(chest.ChestOpenMoneyType());
    // A balance equal to the price is enough: with 50 in hand, a price of 51 shows the warning
    // colour, and the next drop to 50 shows the normal one.
    currentMoneyLabel->SetColour(balance < price ? notEnoughMoneyColor : enoughMoneyColor);
    currentMoneyLabel->SetText(GetUserMoneyStringKey(chest.ChestOpenMoneyType()), balance);
    descLabel->SetText("Msg_OpenChestCost", m_ChestOpenMoneyTypeText, price);
}

void ChestOpenConfirmPopupUI::OnPressButton_Open()
{
    const YxInvenChestItem& chest = *m_Info.chestItem;
    if (YxAccountInfo::GetUserMoneyByType(MoneyType::Gold) < chest.GetChestOpenPrice() &&
        !chest.CanOpen())
    {
        BasicPopupUI::PopupInfo refusal;
        refusal.mainText = "Msg_Error_Shop_4";
        YxUIMgr::Get()->ShowSystemPopup<BasicPopupUI>(std::move(refusal));
        return;
    }
    ChestOpenAnimationPopupUI::PopupInfo info;
    info.chestInvenItem = m_Info.chestItem;
    // Only a successful opening calls this back. If the animation popup closes without rewards,
    // this popup is still there and the chest stays in the inventory.
    info.OnChestOpenCompleteCallback = {this, &ChestOpenConfirmPopupUI::OnChestOpenComplete};
    YxUIMgr::Get()->ShowPopup<ChestOpenAnimationPopupUI>(std::move(info));
}

void ChestOpenConfirmPopupUI::OnChestOpenComplete()
{
    // Uses the league and slot from PopupInfo, so the caller must fill them in to match chestItem.
    YxInventory::Get().RemoveChestInvenItem(m_Info.gameMode, m_Info.slotIndex);
    DestroyUI();
}
}    // namespace game
