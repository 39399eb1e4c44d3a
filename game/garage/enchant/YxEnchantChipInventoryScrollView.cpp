/*
 * Lists the spare chips of one socket that can go into an upgrade, and picks a group of them on
 * request. The socket, the grade filter and the sort order decide the rows: a change is stored
 * first, and ResetScrollView then builds the rows anew. The menu sets the filter, while the tabs
 * and the popup list set the other two. Changes to the upgrade slots are only requested by event:
 * a reset when the socket changes, and a list of chips after an automatic selection.
 */
#include "game/garage/enchant/YxEnchantChipInventoryScrollView.h"

#include "game/data/YxCSVDataPool.h"
#include "game/data/YxLocalization.h"
#include "game/garage/chips/ChipOrder.h"
#include "game/garage/enchant/EnchantEvents.h"
#include "game/player/YxInventory.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/popups/BasicPopupUI.h"

namespace game
{
DESCRIBE(YxEnchantChipInventoryScrollView, m_BtnAutoSelect, m_PopupList, m_LablePopupList,
         m_UsableColour, m_UnusableColour, m_LableEmpty, m_EnchantInvenFilter, OnLanguageChange)
REQUIRED(YxEnchantChipInventoryScrollView, m_BtnAutoSelect, m_PopupList, m_LablePopupList,
         m_LableEmpty, m_EnchantInvenFilter)

void YxEnchantChipInventoryScrollView::OnCreate()
{
    Super::OnCreate();
    m_BtnAutoSelect->m_OnClick.Set([this] { OnPressAutoSelect(); });
    for (size_t i = 0; i < ChipSockets.size(); ++i)
        m_EnchantInvenFilter.at(i)->m_OnChange.Add([this, i] { OnToggleSocket(ChipSockets[i]); });
    m_PopupList->m_OnChange.Add([this] { OnChangeSortOrder(); });
    // Called by hand to fill the sort list for the first time, before any change of language.
    OnLanguageChange();
}

void YxEnchantChipInventoryScrollView::OnLanguageChange()
{
    const YxLocalization& texts = YxLocalization::Get();
    // The order of the entries is fixed by OnChangeSortOrder, which takes index 0 to mean best
    // first.
    m_PopupList->SetItems({texts.GetFormattedText("Text_EnchantBestFirst"),
                           texts.GetFormattedText("Text_EnchantWorstFirst")});
    Refresh();
}

void YxEnchantChipInventoryScrollView::ShowSocket(eRESOURCE_INDEX socket)
{
    const int filter = GetChangeFilterNum(socket);
    m_EnchantInvenFilter[filter]->SetOn(true);
    // Covers the case where the tab was already on. If switching it on has already set the socket
    // through OnToggleSocket, this call finds no change and returns. ChipSockets[filter] is used
    // instead of the argument, so that the list matches the tab even if the argument isn't a chip
    // socket.
    SetEnchantInventory(ChipSockets[filter]);
}

// --- what is listed ---

InvenItems YxEnchantChipInventoryScrollView::SpareChips(Grade grade) const
{
    InvenItems chips =
        YxInventory::Get().GetInventoryItemListExceptEquipped(m_CurrentEnchantInventory);
    std::erase_if(chips,
                  [grade](const InvenItem& chip)
                  {
                      // Grade::None means no particular grade, but still leaves out SR_GRADE and
                      // above. D_GRADE, for example, keeps only chips of exactly that grade.
                      return grade == Grade::None ? GradeOfChip(*chip) >= Grade::SR_GRADE
                                                  : GradeOfChip(*chip) != grade;
                  });
    return chips;
}

InvenItems YxEnchantChipInventoryScrollView::GetScrollListData()
{
    // The sort order can't be changed while the grade filter is on, but the one chosen earlier
    // still applies to the rows below.
    m_PopupList->SetEnabled(!m_OnFilterGrade);
    m_PopupList->Get<engine::Button>()->SetUsable(!m_OnFilterGrade);
    m_LablePopupList->SetColour(m_OnFilterGrade ? m_UnusableColour : m_UsableColour);

    InvenItems chips = SpareChips(m_OnFilterGrade ? m_iFilterGrade : Grade::None);
    m_LableEmpty->Object().SetActive(chips.empty());
    // One chip is enough to make the button usable. Whether a grade has enough for an upgrade is
    // checked in AutoSelect, which shows a notice if none has.
    m_BtnAutoSelect->SetUsable(!chips.empty());
    // Swapping the arguments reverses the order. Negating the result wouldn't do, because two
    // equal chips would then each come before the other, which a sort doesn't allow.
    std::ranges::stable_sort(chips, [this](const InvenItem& x, const InvenItem& y)
                             { return m_bSortDescending ? ChipCompare(x, y) : ChipCompare(y, x); });
    return chips;
}

void YxEnchantChipInventoryScrollView::SetOnFilterGrade(bool on, Grade grade)
{
    m_OnFilterGrade = on;
    m_iFilterGrade = grade;
}

void YxEnchantChipInventoryScrollView::ResetEnchantInventoryScrollView()
{
    SetOnFilterGrade(false, Grade::None);
    ResetScrollView();
}

void YxEnchantChipInventoryScrollView::OnToggleSocket(eRESOURCE_INDEX socket)
{
    if (!engine::Toggle::Current()->IsOn())
        return;
    // The filter came from a chip of the socket being left, so it is dropped before the new
    // socket's rows are built.
    m_OnFilterGrade = false;
    SetEnchantInventory(socket);
}

void YxEnchantChipInventoryScrollView::SetEnchantInventory(eRESOURCE_INDEX socket)
{
    // Choosing the same socket again keeps the chips in the slots. On a real change the slots are
    // emptied before the rows are rebuilt.
    if (std::exchange(m_CurrentEnchantInventory, socket) == socket)
        return;
    EnchantSlotsResetRequested.Send();
    ResetScrollView();
}

void YxEnchantChipInventoryScrollView::OnChangeSortOrder()
{
    const bool isDescending = m_PopupList->Index() == 0;
    if (std::exchange(m_bSortDescending, isDescending) != isDescending)
        ResetScrollView();
}

void YxEnchantChipInventoryScrollView::SelectScrollToItemPos()
{
    constexpr float SpringStrength = 15;
    const auto selected = std::ranges::find_if(m_ScrollListData, [](const InvenItem& chip)
                                               { return YxInventory::Get().IsSelectedItem(chip); });
    // Dividing the index by LineCount gives the position to scroll to: with a LineCount of 4, a
    // chip at index 9 is at position 2, counted from 0. If no listed chip is selected, the list
    // stays where it is.
    if (selected != m_ScrollListData.end())
        scrollView->ScrollToItemPos(
            int(selected - m_ScrollListData.begin()) / scrollView->LineCount, SpringStrength);
}

// --- automatic selection ---

void YxEnchantChipInventoryScrollView::OnPressAutoSelect()
{
    // The question is asked only if chips of this socket are selected already, because the
    // automatic selection empties the slots before it fills them.
    if (YxInventory::Get().GetSelectedItemList(m_CurrentEnchantInventory).empty())
        return AutoSelect();
    BasicPopupUI::PopupInfo warning;
    warning.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
    warning.mainText = "Text_EnchantWarning";
    warning.buttonResponseCallback = {this,
                                      &YxEnchantChipInventoryScrollView::OnAutoSelectAnswered};
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(warning);
}

void YxEnchantChipInventoryScrollView::OnAutoSelectAnswered(PopupUI::ButtonReponse response)
{
    // The answer comes later, when another menu may be open, so the current menu is checked again.
    const MenuUI* const menu = YxUIMgr::Get()->CurrentMenu();
    if (response == PopupUI::ButtonReponse::OK && menu &&
        menu->ID() == ManagedUI::ViewID::EnchantUI)
        AutoSelect();
}

// Selects chips of the lowest grade that has enough for an upgrade. The menu then filters the list
// by that grade.
void YxEnchantChipInventoryScrollView::AutoSelect()
{
    for (int grade = int(Grade::D_GRADE); grade <= int(Grade::S_GRADE); ++grade)
    {
        InvenItems chips = SpareChips(Grade(grade));
        const tagEquipSettingList* const setting =
            chips.empty() ? nullptr : YxCSVDataPool::Init().IfEquipSetting.GetValue(grade);
        // If an upgrade takes 3 chips, a grade with 2 is passed over and the next one with 3 or
        // more is taken. A grade without a table entry is skipped as well.
        if (!setting || std::ssize(chips) < setting->i_UpgradeItemCount)
            continue;
        // Sorting by data index puts chips of the same kind next to each other. The whole grade is
        // sent, even if it holds more chips than one upgrade takes.
        std::ranges::stable_sort(chips, {}, &YxInvenItem::ItemDataIndex);
        return EnchantChipsAutoSelected.Send(chips);
    }
    BasicPopupUI::PopupInfo notice;
    notice.mainText = "Text_EnchantAutoSelectWarning";
    YxUIMgr::Get()->ShowPopup<BasicPopupUI>(notice);
}
}    // namespace game
