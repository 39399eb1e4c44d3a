/*
 * Connects the list of chips with the upgrade slots and passes the server's answers to the slots.
 * The first chip chosen fixes the grade, which is kept in m_CurrentItemGrade of the slot panel,
 * and the list is then limited to that grade. Whether a chip is the first one is read from the
 * inventory's selection, so the selection and the slots have to stay in step.
 */
#include "game/garage/enchant/EnchantMenuUI.h"

#include "game/garage/chips/ChipOrder.h"
#include "game/garage/enchant/EnchantEvents.h"
#include "game/player/YxInventory.h"
#include "game/screens/ServerWait.h"

namespace game
{
DESCRIBE(EnchantMenuUI, m_EnchantChipinventoryScrollView, m_EnchantItemInfo)
REQUIRED(EnchantMenuUI, m_EnchantChipinventoryScrollView, m_EnchantItemInfo)

// Subscribes to the responses directly, because ServerWait would show a spinner over the upgrade's
// own animation.
void EnchantMenuUI::OnCreate()
{
    Super::OnCreate();
    s_Instance = this;
    Web* const web = ServerWait::WebClient();
    m_Subscriptions.Add(web, &Web::OnEnchantSuccess, {this, &EnchantMenuUI::OnEnchantSuccess});
    m_Subscriptions.Add(web, &Web::OnEnchantFailed, {this, &EnchantMenuUI::OnEnchantFailed});
    m_Subscriptions.Add(web, &Web::OnGarageReloadedListeners,
                        {this, &EnchantMenuUI::OnGarageReloaded});
}

void EnchantMenuUI::RegisterEventListeners()
{
    EnchantSlotsResetRequested.Subscribe(*this, &EnchantMenuUI::OnResetEnchantItemInfo);
    EnchantChipsAutoSelected.Subscribe(*this, &EnchantMenuUI::OnAutoSelectEnchantItem);
    EnchantChipSelected.Subscribe(*this, &EnchantMenuUI::OnSelectEnchantInventoryScrollItem);
    EnchantChipDeselected.Subscribe(*this, &EnchantMenuUI::OnCancelEnchantInventoryScrollItem);
    EnchantListResetRequested.Subscribe(*this, &EnchantMenuUI::OnResetEnchantInventoryScrollView);
    EnchantListRefreshRequested.Subscribe(*this, &EnchantMenuUI::OnRefreshEnchantInvenotry);
}

void EnchantMenuUI::Initialize()
{
    Super::Initialize();
    // The steps below run once per menu object. When the menu is initialised again, the socket
    // shown last is kept.
    if (std::exchange(m_IsInitialized, true))
        return;
    m_EnchantItemInfo->InitEnchantItemInfo();
    ShowSocket(ChipSockets.front());
}

bool EnchantMenuUI::HandleBackButton()
{
    if (m_EnchantItemInfo->IsEnchanting())
        return true;
    // Empties the slots on the way out, because InitEnchantItemInfo runs only the first time and
    // wouldn't clear them later.
    m_EnchantItemInfo->ResetItemSlot();
    return Super::HandleBackButton();
}

// After the player's items have been reloaded, the chips in the upgrade slots may no longer exist.
void EnchantMenuUI::OnGarageReloaded()
{
    // The slots let go of their chips first. Then the list is rebuilt without the grade filter,
    // which came from those chips.
    m_EnchantItemInfo->ResetItemSlot();
    OnResetEnchantInventoryScrollView();
}

void EnchantMenuUI::OnSelectEnchantInventoryScrollItem(InvenItem chip)
{
    if (YxInventory::Get().GetSelectedItemList(chip->Slot()).empty())
    {
        // The order matters: FilterListByGrade reads the stored grade, and SelectScrollToItemPos
        // looks for a selected chip in the rebuilt rows, so the chip has to be in its slot by
        // then.
        m_EnchantItemInfo->m_CurrentItemGrade = GradeOfChip(*chip);
        m_EnchantItemInfo->SetEnchantItemInfo(chip);
        FilterListByGrade();
        m_EnchantChipinventoryScrollView->SelectScrollToItemPos();
    }
    else if (GradeOfChip(*chip) == m_EnchantItemInfo->m_CurrentItemGrade)
    {
        // Further chips must have the grade of the first; others are ignored without a message.
        // The filter doesn't change, so the rows are refreshed and not rebuilt.
        m_EnchantItemInfo->SetEnchantItemInfo(chip);
        m_EnchantChipinventoryScrollView->Refresh();
    }
}

void EnchantMenuUI::OnCancelEnchantInventoryScrollItem(InvenItem chip)
{
    m_EnchantItemInfo->CancelEnchantItemSlot(chip);
}

void EnchantMenuUI::OnAutoSelectEnchantItem(InvenItems chips)
{
    m_EnchantItemInfo->ResetItemSlot();
    // at(0) throws on an empty list, but AutoSelect skips grades without chips before it sends.
    // Its chips share one grade, so the first one can speak for all.
    m_EnchantItemInfo->m_CurrentItemGrade = GradeOfChip(*chips.at(0));
    m_EnchantItemInfo->SetEnchantItemInfoList(chips);
    FilterListByGrade();
}

void EnchantMenuUI::FilterListByGrade()
{
    // Must come before the rebuild, because GetScrollListData reads the filter.
    m_EnchantChipinventoryScrollView->SetOnFilterGrade(true, m_EnchantItemInfo->m_CurrentItemGrade);
    m_EnchantChipinventoryScrollView->ResetScrollView();
}

void EnchantMenuUI::OnResetEnchantInventoryScrollView()
{
    m_EnchantChipinventoryScrollView->ResetEnchantInventoryScrollView();
}
}    // namespace game
