// The spare chips of one socket that can be upgraded. From the first chip in the panel on, it lists
// only those of that grade.
#pragma once

#include "engine/widget/control/PickList.h"
#include "engine/widget/control/Toggle.h"
#include "game/garage/enchant/YxEnchantChipInventoryScrollViewInvenItemContents.h"
#include "game/ui/lists/YxScrollViewController.h"
#include "game/ui/popups/PopupUI.h"

namespace game
{
class YxEnchantChipInventoryScrollView
    : public YxScrollViewController<YxEnchantChipInventoryScrollViewInvenItemContents>
{
    COMPONENT(YxEnchantChipInventoryScrollView, YxScrollViewController)

public:
    using Grade = YxCommonChipInfo::Grade;

    void ShowSocket(eRESOURCE_INDEX socket);
    void ResetScrollView() { SetScrollView(true); }
    void ResetEnchantInventoryScrollView();    // with all grades again
    void SetOnFilterGrade(bool on, Grade grade);
    void SetEnchantInventory(eRESOURCE_INDEX socket);    // another one empties the panel
    void SelectScrollToItemPos();                        // to the first selected chip

protected:
    void OnCreate() override;
    InvenItems GetScrollListData() override;

private:
    InvenItems SpareChips(Grade grade) const;    // None: all that can be upgraded
    void OnToggleSocket(eRESOURCE_INDEX socket);
    void OnChangeSortOrder();
    void OnLanguageChange();
    void OnPressAutoSelect();
    void OnAutoSelectAnswered(PopupUI::ButtonReponse response);
    void AutoSelect();

    engine::Handle<engine::Button> m_BtnAutoSelect;
    engine::Handle<engine::PickList> m_PopupList;    // of the orders; beside a button
    engine::Handle<UILocalizedLabel> m_LablePopupList;
    engine::Colour m_UsableColour;
    engine::Colour m_UnusableColour;
    engine::Handle<UILocalizedLabel> m_LableEmpty;
    std::vector<engine::Handle<engine::Toggle>> m_EnchantInvenFilter;    // as ChipSockets

    eRESOURCE_INDEX m_CurrentEnchantInventory = eRESOURCE_INDEX::NONE;
    bool m_OnFilterGrade = false;
    Grade m_iFilterGrade = Grade::None;
    bool m_bSortDescending = true;
};
}    // namespace game
