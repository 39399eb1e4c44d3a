// The upgradable spare chips for one socket. Once the player has put a chip into the upgrade panel,
// only chips of the same grade are listed.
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
    void ResetEnchantInventoryScrollView();    // shows all grades again
    void SetOnFilterGrade(bool on, Grade grade);
    // Changing the socket empties the upgrade panel.
    void SetEnchantInventory(eRESOURCE_INDEX socket);
    void SelectScrollToItemPos();    // scrolls to the first selected chip

protected:
    void OnCreate() override;
    InvenItems GetScrollListData() override;

private:
    InvenItems SpareChips(Grade grade) const;    // Grade::None: all that can be upgraded
    void OnToggleSocket(eRESOURCE_INDEX socket);
    void OnChangeSortOrder();
    void OnLanguageChange();
    void OnPressAutoSelect();
    void OnAutoSelectAnswered(PopupUI::ButtonReponse response);
    void AutoSelect();

    engine::Handle<engine::Button> m_BtnAutoSelect;
    engine::Handle<engine::PickList> m_PopupList;    // the sort orders
    engine::Handle<UILocalizedLabel> m_LablePopupList;
    engine::Colour m_UsableColour;
    engine::Colour m_UnusableColour;
    engine::Handle<UILocalizedLabel> m_LableEmpty;
    // In the order of ChipSockets.
    std::vector<engine::Handle<engine::Toggle>> m_EnchantInvenFilter;

    eRESOURCE_INDEX m_CurrentEnchantInventory = eRESOURCE_INDEX::NONE;
    bool m_OnFilterGrade = false;
    Grade m_iFilterGrade = Grade::None;
    bool m_bSortDescending = true;
};
}    // namespace game
