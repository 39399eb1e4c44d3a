// The owned cars or drivers, with two tabs and a filter by type. Tapping a card only selects the
// item; the menu that contains the list equips it.
#pragma once

#include "engine/widget/control/Toggle.h"
#include "game/garage/filters/SlidingFilter.h"
#include "game/garage/inventory/YxScrollViewInvenItemContents.h"
#include "game/ui/lists/YxScrollViewController.h"

namespace game
{
class YxInventoryScrollView : public YxScrollViewController<YxScrollViewInvenItemContents>
{
    COMPONENT(YxInventoryScrollView, YxScrollViewController)

public:
    using SetInventoryCallback = engine::Callback<eRESOURCE_INDEX>;

    using BaseUI::Initialize;
    // Selects the equipped items. Lists the player's cars, unless a list is shown already. Calls
    // `callback` whenever CurrentInventory changes.
    void Initialize(SetInventoryCallback callback);

    eRESOURCE_INDEX CurrentInventory() const { return m_CurrentInventory; }
    void SetInventory(eRESOURCE_INDEX inventory);

protected:
    void OnCreate() override;
    InvenItems GetScrollListData() override;

private:
    void ResetFilter();
    bool FilterByType(const InvenItem& item) const;
    void OnToggleCategory(eRESOURCE_INDEX inventory);
    void OnToggleFilter(int index);

    engine::Handle<engine::Toggle> toggleVehicle;
    engine::Handle<engine::Toggle> toggleCharacter;
    // Filters by item type. The first one shows all types.
    std::vector<engine::Handle<engine::Toggle>> toggleFilters;
    engine::Handle<SlidingFilter> m_SlidingFilter;    // can be null

    eRESOURCE_INDEX m_CurrentInventory = eRESOURCE_INDEX::NONE;
    int m_FilterIndex = 0;
    SetInventoryCallback m_InventorySetListener;
};
}    // namespace game
