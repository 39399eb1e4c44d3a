/*
 * Lists the player's owned items of one category, narrowed by a type filter. Two fields hold the
 * choice, m_CurrentInventory and m_FilterIndex: the toggles change them and then call
 * SetScrollView, and GetScrollListData reads both. Changing the category also resets the filter
 * and tells the listener that Initialize stored.
 */
#include "game/garage/inventory/YxInventoryScrollView.h"

#include "game/garage/filters/YxCommonUIDefine.h"
#include "game/player/YxInventory.h"

namespace game
{
DESCRIBE(YxInventoryScrollView, toggleVehicle, toggleCharacter, toggleFilters, m_SlidingFilter)
REQUIRED(YxInventoryScrollView, toggleVehicle, toggleCharacter, toggleFilters)

void YxInventoryScrollView::OnCreate()
{
    Super::OnCreate();
    toggleVehicle->m_OnChange.Add([this] { OnToggleCategory(eRESOURCE_INDEX::CAR); });
    toggleCharacter->m_OnChange.Add([this] { OnToggleCategory(eRESOURCE_INDEX::CHARACTER); });
    for (int i = 0; i < std::ssize(toggleFilters); ++i)
        toggleFilters[i]->m_OnChange.Add([this, i] { OnToggleFilter(i); });
}

void YxInventoryScrollView::Initialize(SetInventoryCallback callback)
{
    YxInventory::Get().SelectEquippedItems();
    // Stored before SetInventory, which calls it: on the first call the new listener hears CAR at
    // once. When a category is already set, it isn't called here.
    m_InventorySetListener = std::move(callback);
    if (m_CurrentInventory == eRESOURCE_INDEX::NONE)
        SetInventory(eRESOURCE_INDEX::CAR);
    if (m_SlidingFilter)
        m_SlidingFilter->Reset();
}

void YxInventoryScrollView::SetInventory(eRESOURCE_INDEX inventory)
{
    // The exchange stores the new category and yields the old one, so ResetFilter and the listener
    // already see the new value. Choosing the category that is shown ends here and keeps the
    // filter.
    if (std::exchange(m_CurrentInventory, inventory) == inventory)
        return;
    // Must precede SetScrollView, or the new list would still be cut down by the old category's
    // filter.
    ResetFilter();
    SetScrollView(true);
    m_InventorySetListener(inventory);
}

void YxInventoryScrollView::ResetFilter()
{
    using enum YxCommonUIDefine::UIScrollViewListType;
    const auto list = m_CurrentInventory == eRESOURCE_INDEX::CHARACTER ? Character : Car;
    // Set before the toggles below: if SetOn reports a change, OnToggleFilter finds index 0
    // unchanged and doesn't refresh the list.
    m_FilterIndex = 0;
    for (int type = 0; type < std::ssize(toggleFilters); ++type)
    {
        const engine::SceneObject& toggle = toggleFilters[type]->Object();
        if (auto* const label = toggle.GetInSubtree<UILocalizedLabel>(engine::Search::WithInactive))
            label->SetText(TypeKey(list, type));
        if (const engine::SceneObject* const icon = toggle.FindBelow("Icon"))
            icon->Get<engine::Sprite>()->SetSpriteName(TypeIcon(list, type));
        toggleFilters[type]->SetOn(type == 0);
    }
    if (m_SlidingFilter)
        m_SlidingFilter->ShowCurrentFilter();
}

InvenItems YxInventoryScrollView::GetScrollListData()
{
    InvenItems items = YxInventory::Get().GetInventoryItemList(m_CurrentInventory);
    std::erase_if(items, [this](const InvenItem& item) { return !FilterByType(item); });
    return items;
}

bool YxInventoryScrollView::FilterByType(const InvenItem& item) const
{
    // A toggle's position is the type it lets through: index 3 keeps items of type 3. Index 0
    // keeps everything, even an item without ItemData, which the other filters drop.
    return m_FilterIndex == 0 || (item->ItemData() && item->ItemData()->Type() == m_FilterIndex);
}

void YxInventoryScrollView::OnToggleCategory(eRESOURCE_INDEX inventory)
{
    if (engine::Toggle::Current()->IsOn())
        SetInventory(inventory);
}

void YxInventoryScrollView::OnToggleFilter(int index)
{
    // The order matters: a toggle going off must not store its index. From filter 0 to 2, toggle 0
    // is ignored, while toggle 2 replaces 0 with 2 and refreshes.
    if (engine::Toggle::Current()->IsOn() && std::exchange(m_FilterIndex, index) != index)
        SetScrollView(true);
}
}    // namespace game
